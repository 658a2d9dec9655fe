namespace Ferrow;

public sealed class PlainDisplay : IDisplay
{
    public PlainDisplay(int width, int height) { }
    public int Width { get => throw null!; set => throw null!; }
    public int Height { get => throw null!; set => throw null!; }
    public void Show(DrawList list) => throw null!;
    public void Read(Rect area, Span<uint> pixels) => throw null!;
}
