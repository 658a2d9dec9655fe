using System.Numerics;

namespace Ferrow;

/// <summary>A cylinder with round ends, along its object's up axis.</summary>
public class CapsuleCollider3D : Collider3D
{
    /// <summary>The middle of the capsule, in its object's space.</summary>
    public Vector3 Center { get; set; }

    /// <summary>Scaled by the larger of its object's x and z scales.</summary>
    public float Radius { get; set; } = 0.5f;

    /// <summary>From tip to tip.</summary>
    public float Height { get; set; } = 2;

    internal override ColliderForm Form => new(Center, new Vector3(0, Height, 0), Radius);

    private protected override void AddPieces(List<Convex> pieces)
    {
        Vector3 scale = Vector3.Abs(Transform.Scale);
        float radius = MathF.Abs(Radius) * MathF.Max(scale.X, scale.Z);
        Vector3 half = Transform.Up * MathF.Max(Height * scale.Y / 2 - radius, 0);
        Vector3 center = Transform.PointToWorld(Center);
        pieces.Add(Convex.Capsule(center - half, center + half, radius));
    }
}
