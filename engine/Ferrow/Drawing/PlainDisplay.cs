namespace Ferrow;

/// <summary>A headless display: it has a size, and reads back as one plain colour.</summary>
public sealed class PlainDisplay(int width, int height) : IDisplay
{
    private const uint Plain = 0xFF808080;

    public int Width { get; set; } = width;
    public int Height { get; set; } = height;

    public void Show(DrawList list) { }

    public void Read(Rect area, Span<uint> pixels) => pixels.Fill(Plain);
}
