namespace Ferrow;

/// <summary>One thing in the picture: triangles with one texture.</summary>
public readonly struct DrawItem
{
    internal DrawItem(FerrowObject? source, Texture? texture, Rect area, string? text, int firstIndex, int indexCount, Rect? clip)
    {
        (Source, Texture, Area, Text) = (source, texture, area, text);
        (FirstIndex, IndexCount, Clip) = (firstIndex, indexCount, clip);
    }

    /// <summary>The component that drew it; none for the immediate GUI.</summary>
    public FerrowObject? Source { get; }

    /// <summary>Without one the triangles have plain colours.</summary>
    public Texture? Texture { get; }

    /// <summary>The pixels it covers, counted from the window's bottom left.</summary>
    public Rect Area { get; }

    /// <summary>What it says, for a piece of text.</summary>
    public string? Text { get; }

    internal int FirstIndex { get; init; }
    internal int IndexCount { get; }

    internal DepthMode Depth { get; init; }

    /// <summary>The first item with depth that its camera draws: the depth buffer is cleared before it.</summary>
    internal bool ClearsDepth { get; init; }

    /// <summary>Nothing is drawn outside this part of the window.</summary>
    internal Rect? Clip { get; }
}
