namespace Ink;

/// <summary>
/// A piece of the story with a path of its own: a knot, a stitch, an option's content, a branch. Everything inside it,
/// named children included, stands between two addresses.
/// </summary>
internal readonly record struct Container
{
    public required int Parent { get; init; }

    /// <summary>The number of its name, or <see cref="StoryMap.None"/>.</summary>
    public required int Name { get; init; }

    /// <summary>Its position among the parent's elements; <see cref="StoryMap.None"/> for a child that is only reached by name.</summary>
    public required int Index { get; init; }

    public required int Start { get; init; }

    public required int End { get; init; }

    /// <summary>Where the addresses of its elements begin in the story's table of elements, and how many there are.</summary>
    public required int FirstElement { get; init; }

    public required int ElementCount { get; init; }

    public required Counting Counting { get; init; }

    public bool CountsAtStartOnly => (Counting & Counting.AtStart) != 0;

    public bool Holds(int address) => address >= Start && address < End;
}
