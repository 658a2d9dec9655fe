using System.Numerics;

namespace Ferrow;

/// <summary>
/// Triangles in space, which renderers draw and colliders take their shape from. Content gets one from a model
/// ("Models/Room:Floor"), or as "builtin:Box", "builtin:Sphere" or "builtin:Plane", each one unit across.
/// </summary>
public sealed class Mesh : FerrowObject
{
    private MeshGeometry? _geometry;

    /// <summary>The positions in local space. Assign the array again after changing it.</summary>
    public Vector3[] Vertices
    {
        get;
        set
        {
            field = value;
            MarkChanged();
        }
    } = [];

    /// <summary>Three indices into <see cref="Vertices"/> for each triangle, clockwise as seen from its front.</summary>
    public int[] Triangles
    {
        get;
        set
        {
            field = value;
            MarkChanged();
        }
    } = [];

    /// <summary>The normal of each vertex; when empty, normals are averaged from the triangles.</summary>
    public Vector3[] Normals
    {
        get;
        set
        {
            field = value;
            MarkChanged();
        }
    } = [];

    /// <summary>The texture coordinate of each vertex; empty when the mesh has none.</summary>
    public Vector2[] Coordinates { get; set; } = [];

    /// <summary>The names of its blend shapes (morph targets), by index.</summary>
    public IReadOnlyList<string> Shapes { get; private init; } = [];

    internal BlendShape[] BlendShapes
    {
        get;
        init
        {
            field = value;
            Shapes = Array.ConvertAll(value, static shape => shape.Name);
        }
    } = [];

    /// <summary>The colour of each vertex; empty for white.</summary>
    internal Vector4[] Colors { get; init; } = [];

    /// <summary>The bones that move each vertex; empty for a rigid mesh.</summary>
    internal BoneWeights[] Weights { get; init; } = [];

    /// <summary>The portions that are drawn with one material each; empty when the whole mesh is one.</summary>
    internal Submesh[] Submeshes { get; init; } = [];

    /// <summary>Rises when the geometry is replaced. Changes inside the arrays go unnoticed.</summary>
    internal int Version { get; private set; }

    internal MeshGeometry Geometry => _geometry ??= new MeshGeometry(this);

    private void MarkChanged()
    {
        Version++;
        _geometry = null;
    }
}

/// <summary>A range of a mesh's vertices, and the range of its triangle indices that uses them.</summary>
internal readonly record struct Submesh(Range Vertices, Range Indices);

/// <summary>How far each vertex and normal moves at full weight.</summary>
internal sealed record BlendShape(string Name, Vector3[] Offsets, Vector3[] NormalOffsets);

/// <summary>Up to four bones by index, with weights that add up to 1.</summary>
internal readonly record struct BoneWeights(Vector4 Bones, Vector4 Weights);
