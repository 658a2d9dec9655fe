using System.Numerics;

namespace Ferrow;

public abstract class Collider2D : Component
{
    public bool IsTrigger { get => throw null!; set => throw null!; }
    public Vector2 Offset { get => throw null!; set => throw null!; }
    public Bounds Bounds { get => throw null!; }
    public bool Contains(Vector2 point) => throw null!;
    public Vector2 Closest(Vector2 point) => throw null!;
}
