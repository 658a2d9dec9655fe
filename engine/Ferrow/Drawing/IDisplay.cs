namespace Ferrow;

/// <summary>The render target of a run: a window, or just a size when headless. The run does not depend on which.</summary>
public interface IDisplay
{
    /// <summary>The width in pixels; 0 while there is nothing to draw on, as in a minimised window.</summary>
    int Width { get; }

    /// <summary>The height in pixels.</summary>
    int Height { get; }

    /// <summary>Draws a frame. The list is reused for the next one.</summary>
    void Show(DrawList list);

    /// <summary>Reads back a part of the last frame: RGBA, in rows from the bottom.</summary>
    void Read(Rect area, Span<uint> pixels);
}
