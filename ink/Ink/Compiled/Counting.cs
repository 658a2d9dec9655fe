namespace Ink;

/// <summary>A container's visit-counting flags, as the compiler writes them.</summary>
[Flags]
internal enum Counting
{
    Nothing = 0,
    Visits = 1,
    Turns = 2,

    /// <summary>Only entering it at its first element counts.</summary>
    AtStart = 4,
}
