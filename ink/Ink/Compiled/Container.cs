namespace Ink;

/// <summary>
/// A part of the story with its own path: a knot, a stitch, a choice's content, a branch. All its code, including named children,
/// lies in one address range.
/// </summary>
internal readonly record struct Container
{
    public required int Parent { get; init; }

    /// <summary>The index of its name, or <see cref="StoryMap.None"/>.</summary>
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
