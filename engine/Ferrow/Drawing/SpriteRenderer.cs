using System.Numerics;

namespace Ferrow;

public class SpriteRenderer : Renderer
{
    public Sprite? Sprite { get => throw null!; set => throw null!; }
    public Color Color { get => throw null!; set => throw null!; }
    public Vector2 Size { get => throw null!; set => throw null!; }
    public bool FlipX { get => throw null!; set => throw null!; }
    internal override Bounds LocalBounds => throw null!;
    internal override void Paint(DrawList list, Camera camera) => throw null!;
}
