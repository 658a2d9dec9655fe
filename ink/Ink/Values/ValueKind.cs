namespace Ink;

internal enum ValueKind : byte
{
    /// <summary>What a function returns that returns nothing.</summary>
    Void,
    Truth,
    Whole,
    Fraction,
    Text,

    /// <summary>The text of an option together with the tags written in it.</summary>
    OptionText,
    List,

    /// <summary>The address of a place where the story can go.</summary>
    Target,

    /// <summary>A global variable handed to a function that may change it.</summary>
    GlobalReference,

    /// <summary>The same with a temporary variable: its slot in the thread.</summary>
    TemporaryReference,
}
