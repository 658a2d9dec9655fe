using System.Numerics;

namespace Ferrow;

/// <summary>A box that turns and scales with its object.</summary>
public class BoxCollider3D : Collider3D
{
    /// <summary>The middle of the box, in its object's space.</summary>
    public Vector3 Center { get; set; }

    /// <summary>The lengths of its edges, before its object's scale.</summary>
    public Vector3 Size { get; set; } = Vector3.One;

    internal override ColliderForm Form => new(Center, Size);

    private protected override void AddPieces(List<Convex> pieces) =>
        pieces.Add(
            Convex.Box(Transform.PointToWorld(Center), HalfEdge(Vector3.UnitX), HalfEdge(Vector3.UnitY), HalfEdge(Vector3.UnitZ))
        );

    private Vector3 HalfEdge(Vector3 axis) => Transform.VectorToWorld(axis * Size / 2);
}
