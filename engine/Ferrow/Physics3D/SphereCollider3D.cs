using System.Numerics;

namespace Ferrow;

/// <summary>A ball. Under an uneven scale it stays round, and takes the largest factor.</summary>
public class SphereCollider3D : Collider3D
{
    /// <summary>The middle of the ball, in its object's space.</summary>
    public Vector3 Center { get; set; }

    /// <summary>Before its object's scale.</summary>
    public float Radius { get; set; } = 0.5f;

    internal override ColliderForm Form => new(Center, Radius: Radius);

    private protected override void AddPieces(List<Convex> pieces)
    {
        Vector3 scale = Vector3.Abs(Transform.Scale);
        Vector3 center = Transform.PointToWorld(Center);
        pieces.Add(Convex.Capsule(center, center, MathF.Abs(Radius) * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z))));
    }
}
