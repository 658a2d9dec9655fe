namespace Ferrow;

/// <summary>A headless display: it has a size, and reads back as one plain colour.</summary>
public sealed class PlainDisplay(int width, int height) : IDisplay
{
    private const uint Plain = 0xFF808080;

    /// <summary>The width in pixels; setting it simulates a resize.</summary>
    public int Width { get; set; } = width;

    /// <summary>The height in pixels; setting it simulates a resize.</summary>
    public int Height { get; set; } = height;

    /// <summary>Draws nothing.</summary>
    public void Show(DrawList list) { }

    /// <summary>Fills the pixels with opaque grey.</summary>
    public void Read(Rect area, Span<uint> pixels) => pixels.Fill(Plain);
}
