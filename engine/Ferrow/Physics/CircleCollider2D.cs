namespace Ferrow;

public class CircleCollider2D : Collider2D
{
    public float Radius { get => throw null!; set => throw null!; }
}
