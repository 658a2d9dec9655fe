namespace Ferrow;

public readonly struct DrawItem
{
    public FerrowObject? Source { get => throw null!; }
    public Texture? Texture { get => throw null!; }
    public Rect Area { get => throw null!; }
    public string? Text { get => throw null!; }
}
