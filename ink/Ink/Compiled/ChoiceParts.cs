namespace Ink;

/// <summary>A choice's flags, as the compiler writes them.</summary>
[Flags]
internal enum ChoiceParts
{
    None = 0,
    Condition = 1,

    /// <summary>Text that is shown and, when chosen, printed.</summary>
    SharedText = 2,

    /// <summary>Text in brackets: only shown.</summary>
    ShownText = 4,

    /// <summary>Never shown; taken when nothing else is left.</summary>
    Fallback = 8,
    OnceOnly = 16,
}
