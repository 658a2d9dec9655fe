namespace Ink;

/// <summary>What the story remembers of a container, as the compiler marks it.</summary>
[Flags]
internal enum Counting
{
    Nothing = 0,
    Visits = 1,
    Turns = 2,

    /// <summary>Only entering it at its first element counts.</summary>
    AtStart = 4,
}
