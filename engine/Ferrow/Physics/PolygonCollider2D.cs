using System.Numerics;

namespace Ferrow;

public class PolygonCollider2D : Collider2D
{
    public int PathCount { get => throw null!; set => throw null!; }
    public ReadOnlySpan<Vector2> GetPath(int index) => throw null!;
    public void SetPath(int index, ReadOnlySpan<Vector2> points) => throw null!;
}
