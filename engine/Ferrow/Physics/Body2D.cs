using System.Numerics;

namespace Ferrow;

public class Body2D : Component
{
    public bool IsKinematic { get => throw null!; set => throw null!; }
    public float Mass { get => throw null!; set => throw null!; }
    public float GravityScale { get => throw null!; set => throw null!; }
    public Vector2 Velocity { get => throw null!; set => throw null!; }
    public Freeze2D Freeze { get => throw null!; set => throw null!; }
    public void MoveTo(Vector2 position) => throw null!;
    public void Push(Vector2 force) => throw null!;
    public int Sweep(Vector2 direction, float length, Span<Hit2D> hits) => throw null!;
}
