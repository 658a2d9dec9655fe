namespace Ferrow;

/// <summary>Where a run's pictures go: a window, or nothing but a size. A run never asks what is behind it.</summary>
public interface IDisplay
{
    /// <summary>Pixels; 0 while there is nothing to draw on, as in a minimised window.</summary>
    int Width { get; }
    int Height { get; }

    /// <summary>Draws a frame's picture. The list is used again for the next one.</summary>
    void Show(DrawList list);

    /// <summary>Copies a part of the picture shown last: RGBA, in rows from the bottom.</summary>
    void Read(Rect area, Span<uint> pixels);
}
