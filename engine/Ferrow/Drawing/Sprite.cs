using System.Numerics;

namespace Ferrow;

public sealed class Sprite : FerrowObject
{
    public Sprite(Texture texture, Rect area) { }
    public Texture Texture { get => throw null!; }
    public Rect Area { get => throw null!; }
    public Vector2 Pivot { get => throw null!; }
    public float PixelsPerUnit { get => throw null!; }
}
