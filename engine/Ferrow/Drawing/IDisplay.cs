namespace Ferrow;

public interface IDisplay
{
    int Width { get; }
    int Height { get; }
    void Show(DrawList list);
    void Read(Rect area, Span<uint> pixels);
}
