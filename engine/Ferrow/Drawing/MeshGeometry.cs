/*
 * Checks a mesh once and derives from it the submeshes, normals and boxes that drawing needs. The
 * constructor does all the work: validation comes first, because the later steps index vertices by
 * triangle without checks of their own, and a mesh that fails it keeps empty arrays. Mesh.Geometry
 * holds the result until vertices, triangles or normals are assigned again. MeshRenderer reads the
 * submeshes and boxes, MeshPainter the normals.
 */
using System.Numerics;

namespace Ferrow;

/// <summary>What drawing needs of a mesh and is worth caching: validated triangles, normals and bounding boxes.</summary>
internal sealed class MeshGeometry
{
    public MeshGeometry(Mesh mesh)
    {
        Vector3[] vertices = mesh.Vertices;
        if (FindProblem(mesh) is { } problem)
        {
            Log.Warning($"The mesh \"{mesh.Name}\" is not drawn: {problem}.", mesh);
            return;
        }

        Submeshes = mesh.Submeshes.Length > 0 && Fits(mesh.Submeshes[^1], mesh) ? mesh.Submeshes : [new Submesh(.., ..)];
        Normals = mesh.Normals.Length == vertices.Length ? mesh.Normals : AverageNormals(vertices, mesh.Triangles);
        Bounds = Enclose(mesh, Enumerable.Range(0, vertices.Length));
        // Weights that do not match the vertices one to one leave BoneBounds empty, which makes
        // MeshRenderer.FindSkin treat the mesh as rigid.
        if (mesh.Weights.Length != vertices.Length)
            return;
        ILookup<int, int> verticesByBone = (
            from vertex in Enumerable.Range(0, vertices.Length)
            from slot in Enumerable.Range(0, 4)
            where mesh.Weights[vertex].Weights[slot] > 0
            select (Bone: (int)mesh.Weights[vertex].Bones[slot], Vertex: vertex)
        ).ToLookup(static it => it.Bone, static it => it.Vertex);
        // Ascending order puts the highest bone in use last, the one that MeshRenderer.FindSkin
        // compares with its bone count before anything indexes the skin.
        BoneBounds = [.. verticesByBone.OrderBy(static bone => bone.Key).Select(bone => (bone.Key, Enclose(mesh, bone)))];
    }

    /// <summary>Empty for a mesh that cannot be drawn.</summary>
    public Submesh[] Submeshes { get; } = [];
    public Vector3[] Normals { get; } = [];
    public Bounds Bounds { get; }

    /// <summary>The box around the vertices that each bone moves, in order of the bones; empty for a rigid mesh.</summary>
    public (int Bone, Bounds Bounds)[] BoneBounds { get; } = [];

    public static Vector3[] AverageNormals(Vector3[] vertices, int[] triangles)
    {
        var normals = new Vector3[vertices.Length];
        for (int i = 0; i + 2 < triangles.Length; i += 3)
        {
            Vector3 first = vertices[triangles[i]];
            // The length of this product is twice the triangle's area, so larger triangles weigh
            // more in the average.
            Vector3 normal = Vector3.Cross(vertices[triangles[i + 1]] - first, vertices[triangles[i + 2]] - first);
            for (int corner = 0; corner < 3; corner++)
                normals[triangles[i + corner]] += normal;
        }
        // A vertex that no triangle uses keeps a zero normal, since normalizing zero would give
        // NaN.
        return Array.ConvertAll(normals, static normal => normal == Vector3.Zero ? normal : Vector3.Normalize(normal));
    }

    private static string? FindProblem(Mesh mesh)
    {
        if (mesh.Triangles.Length < 3 || mesh.Vertices.Length == 0)
            return "it has no triangles";
        if (mesh.Triangles.AsSpan().ContainsAnyExceptInRange(0, mesh.Vertices.Length - 1))
            return "its triangles name vertices that it lacks";
        // The squared length also overflows for huge finite coordinates: 1e20 squared exceeds the
        // range of a float, so such a vertex is refused too.
        return Array.TrueForAll(mesh.Vertices, static vertex => float.IsFinite(vertex.LengthSquared()))
            ? null
            : "a vertex is not a finite position";
    }

    /// <summary>False once a model's arrays were replaced by others of a different size.</summary>
    private static bool Fits(Submesh last, Mesh mesh) =>
        last.Vertices.End.Value == mesh.Vertices.Length && last.Indices.End.Value == mesh.Triangles.Length;

    /// <summary>The box around these vertices, wherever the blend shapes may take them.</summary>
    private static Bounds Enclose(Mesh mesh, IEnumerable<int> vertices)
    {
        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        foreach (int index in vertices)
        {
            Vector3 lowest = mesh.Vertices[index];
            Vector3 highest = lowest;
            foreach (BlendShape shape in mesh.BlendShapes)
            {
                Vector3 offset = index < shape.Offsets.Length ? shape.Offsets[index] : default;
                // Each shape widens only the side it moves towards, and shapes add up: x offsets
                // of 1, 3 and -2 stretch the box from x - 2 to x + 4. This covers weights from 0
                // to 100.
                lowest += Vector3.Min(offset, Vector3.Zero);
                highest += Vector3.Max(offset, Vector3.Zero);
            }
            low = Vector3.Min(low, lowest);
            high = Vector3.Max(high, highest);
        }
        return Bounds.Between(low, high);
    }
}
