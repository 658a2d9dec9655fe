namespace Ferrow;

/// <summary>One entry of the draw list: triangles with one texture.</summary>
public readonly struct DrawItem
{
    internal DrawItem(FerrowObject? source, Texture? texture, Rect area, string? text, int firstIndex, int indexCount, Rect? clip)
    {
        Source = source;
        Texture = texture;
        Area = area;
        Text = text;
        FirstIndex = firstIndex;
        IndexCount = indexCount;
        Clip = clip;
    }

    /// <summary>The component that drew it; none for the immediate GUI.</summary>
    public FerrowObject? Source { get; }

    /// <summary>If null, the triangles use vertex colours only.</summary>
    public Texture? Texture { get; }

    /// <summary>The pixels it covers, counted from the window's bottom left.</summary>
    public Rect Area { get; }

    /// <summary>The string, if the item is text.</summary>
    public string? Text { get; }

    internal int FirstIndex { get; init; }
    internal int IndexCount { get; }

    internal DepthMode Depth { get; init; }

    /// <summary>The first item with depth that its camera draws: the depth buffer is cleared before it.</summary>
    internal bool ClearsDepth { get; init; }

    /// <summary>The scissor rectangle: nothing is drawn outside it.</summary>
    internal Rect? Clip { get; }
}
