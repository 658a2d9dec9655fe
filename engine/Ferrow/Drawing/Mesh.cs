using System.Numerics;

namespace Ferrow;

/// <summary>Triangles in space, which renderers draw and colliders take their shape from.</summary>
public sealed partial class Mesh : FerrowObject
{
    public Vector3[] Vertices
    {
        get;
        set
        {
            field = value;
            Version++;
        }
    } = [];

    /// <summary>Three indices into <see cref="Vertices"/> for each triangle.</summary>
    public int[] Triangles
    {
        get;
        set
        {
            field = value;
            Version++;
        }
    } = [];

    /// <summary>The texture coordinate of each vertex; empty when the mesh has none.</summary>
    public Vector2[] Coordinates { get; set; } = [];

    /// <summary>Rises when the geometry is replaced. Changes inside the arrays go unnoticed.</summary>
    internal int Version { get; private set; }
}
