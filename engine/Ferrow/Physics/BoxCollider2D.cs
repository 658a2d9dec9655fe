using System.Numerics;

namespace Ferrow;

public class BoxCollider2D : Collider2D
{
    public Vector2 Size { get => throw null!; set => throw null!; }
}
