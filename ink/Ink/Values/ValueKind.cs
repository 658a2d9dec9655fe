namespace Ink;

internal enum ValueKind : byte
{
    /// <summary>The result of a function that returns nothing.</summary>
    Void,
    Truth,
    Whole,
    Fraction,
    Text,

    /// <summary>The text of an option together with the tags written in it.</summary>
    OptionText,
    List,

    /// <summary>A divert target.</summary>
    Target,

    /// <summary>A reference to a global variable, passed to a function.</summary>
    GlobalReference,

    /// <summary>A reference to a temporary variable: its slot in the thread.</summary>
    TemporaryReference,
}
