using System.Numerics;

namespace Ferrow;

/// <summary>The triangles of a mesh, solid from both sides. It is a surface: nothing is inside it.</summary>
public class MeshCollider3D : Collider3D
{
    /// <summary>Its shape, without bones and blend shapes; with no mesh nothing collides.</summary>
    public Mesh? Mesh { get; set; }

    internal override ColliderForm Form => new(Mesh: Mesh, MeshVersion: Mesh?.Version ?? 0);

    private protected override void AddPieces(List<Convex> pieces)
    {
        if (Mesh is not { Triangles: var indices } mesh)
            return;
        if (
            indices.Length < 3
            || indices.AsSpan().ContainsAnyExceptInRange(0, mesh.Vertices.Length - 1)
            || mesh.Vertices.Length == 0
        )
        {
            Log.Warning($"The mesh of the collider on '{Name}' has no triangles, or names vertices that it lacks.", this);
            return;
        }
        for (int i = 0; i + 2 < indices.Length; i += 3)
            pieces.Add(Convex.Triangle(Corner(i), Corner(i + 1), Corner(i + 2)));
    }

    private protected override Vector2 CoordinateAt(int piece, Vector3 point)
    {
        Mesh mesh = Mesh!;
        if (mesh.Coordinates.Length != mesh.Vertices.Length)
            return default;

        // Each corner weighs as much as the area of the triangle that the point forms with the other two.
        Vector2 sum = default;
        float total = 0;
        int first = piece * 3;
        for (int i = 0; i < 3; i++)
        {
            float area = Vector3.Cross(Corner(first + (i + 1) % 3) - point, Corner(first + (i + 2) % 3) - point).Length();
            sum += mesh.Coordinates[mesh.Triangles[first + i]] * area;
            total += area;
        }
        return total > 0 ? sum / total : default;
    }

    private Vector3 Corner(int index) => Transform.PointToWorld(Mesh!.Vertices[Mesh.Triangles[index]]);
}
