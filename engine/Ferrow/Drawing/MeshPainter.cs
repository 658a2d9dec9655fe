/*
 * Turns a mesh into lit, projected vertices and front-facing triangles for the draw list. Pose
 * must run first: it copies the mesh into shared buffers, morphs it there and moves it into the
 * world, rigidly or by its bones. Paint then lights, tints and projects the vertex range of one
 * submesh, culls its triangles and adds them to the list. The buffers hold one mesh at a time, so
 * the Paint calls for a mesh must come before the next Pose.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>
/// The vertex stage for meshes, on the processor: blend shapes, skinning, lighting, projection and back-face culling. It
/// needs no shaders and has no limit on bones or lights, and a headless run draws what a window would.
/// </summary>
internal sealed class MeshPainter(Lighting lighting)
{
    private readonly List<int> _indices = [];
    private Vector3[] _positions = [];
    private Vector3[] _normals = [];
    private DepthVertex[] _vertices = [];
    private bool _isMirrored;

    /// <summary>Plain white, for a renderer without materials.</summary>
    public Material DefaultMaterial { get; } = new();

    /// <summary>Brings the mesh's vertices into the world, for the calls of <see cref="Paint"/> that follow.</summary>
    public void Pose(Mesh mesh, ReadOnlySpan<float> shapeWeights, ReadOnlySpan<Matrix4x4> skin, in Matrix4x4 toWorld)
    {
        int count = mesh.Vertices.Length;
        // The three buffers grow together and never shrink, so they may be longer than the current
        // mesh; loops must stop at its own count.
        if (_positions.Length < count)
        {
            _positions = new Vector3[count];
            _normals = new Vector3[count];
            _vertices = new DepthVertex[count];
        }
        // Working on copies keeps the mesh intact; the cached normals may be the very array the
        // mesh holds.
        mesh.Vertices.CopyTo(_positions, 0);
        mesh.Geometry.Normals.CopyTo(_normals, 0);
        for (int i = 0; i < Math.Min(shapeWeights.Length, mesh.BlendShapes.Length); i++)
            if (shapeWeights[i] != 0)
                Morph(mesh.BlendShapes[i], shapeWeights[i] / 100, count);

        // A mirroring transform, such as a scale of (-1, 1, 1) with determinant -1, reverses the
        // winding on screen. For a skinned mesh the first bone decides for all triangles.
        _isMirrored = (skin.IsEmpty ? toWorld : skin[0]).GetDeterminant() < 0;
        if (skin.IsEmpty)
            Place(toWorld, count);
        else
            Skin(mesh.Weights, skin);
    }

    public void Paint(
        DrawList list,
        MeshRenderer renderer,
        Submesh submesh,
        Material material,
        in Matrix4x4 toClip,
        DepthMode depth
    )
    {
        Mesh mesh = renderer.Mesh!;
        (int first, int count) = submesh.Vertices.GetOffsetAndLength(mesh.Vertices.Length);
        var tint = new Vector4(material.Color.R, material.Color.G, material.Color.B, material.Color.A);
        for (int i = first; i < first + count; i++)
        {
            Vector4 color = i < mesh.Colors.Length ? tint * mesh.Colors[i] : tint;
            if (!material.IsUnlit)
                color *= new Vector4(lighting.At(_positions[i], _normals[i]), 1);
            // Clamping after lighting lets a tint above 1 make up for dim light: 2 * 0.4 gives
            // 0.8, while 2 * 0.8 stops at 1.
            color = Vector4.Min(color, Vector4.One);
            _vertices[i] = new DepthVertex(
                Vector4.Transform(_positions[i], toClip),
                i < mesh.Coordinates.Length ? mesh.Coordinates[i] : default,
                DrawList.Pack(new Color(color.X, color.Y, color.Z, material.Blends ? color.W : 1))
            );
        }

        _indices.Clear();
        ReadOnlySpan<int> triangles = mesh.Triangles.AsSpan(submesh.Indices);
        // Culling reads the projected vertices, so the loop above must have finished. Indices are
        // rebased because the list gets only the submesh's slice: with first at 100, index 102
        // becomes 2.
        for (int i = 0; i + 2 < triangles.Length; i += 3)
            if (material.IsDoubleSided || FacesCamera(triangles[i], triangles[i + 1], triangles[i + 2]))
                _indices.AddRange(triangles[i] - first, triangles[i + 1] - first, triangles[i + 2] - first);
        ReadOnlySpan<int> indices = CollectionsMarshal.AsSpan(_indices);
        list.Add(renderer, material.Texture.OrNull(), _vertices.AsSpan(first, count), indices, depth);
    }

    private void Morph(BlendShape shape, float share, int count)
    {
        for (int i = 0; i < Math.Min(count, shape.Offsets.Length); i++)
        {
            _positions[i] += shape.Offsets[i] * share;
            _normals[i] += shape.NormalOffsets[i] * share;
        }
    }

    /// <summary>
    /// A matrix without an inverse, such as one with a scale of 0 on an axis, transforms the
    /// normals itself.
    /// </summary>
    private void Place(in Matrix4x4 toWorld, int count)
    {
        // Under an uneven scale only the inverse transpose keeps normals upright on their surface.
        Matrix4x4 forNormals = Matrix4x4.Invert(toWorld, out Matrix4x4 inverse) ? Matrix4x4.Transpose(inverse) : toWorld;
        for (int i = 0; i < count; i++)
        {
            _positions[i] = Vector3.Transform(_positions[i], toWorld);
            _normals[i] = Maths.Direction(Vector3.TransformNormal(_normals[i], forNormals));
        }
    }

    private void Skin(BoneWeights[] weights, ReadOnlySpan<Matrix4x4> skin)
    {
        for (int i = 0; i < weights.Length; i++)
        {
            Matrix4x4 toWorld = default;
            // Slots without weight are skipped, so their bone index is never looked up. The
            // weights must add up to 1, as the sum scales the whole matrix: a total of 0.5 would
            // halve the world position.
            for (int slot = 0; slot < 4; slot++)
                if (weights[i].Weights[slot] > 0)
                    toWorld += skin[(int)weights[i].Bones[slot]] * weights[i].Weights[slot];
            _positions[i] = Vector3.Transform(_positions[i], toWorld);
            _normals[i] = Maths.Direction(Vector3.TransformNormal(_normals[i], toWorld));
        }
    }

    /// <summary>The winding by the homogeneous determinant, which also holds for a triangle that reaches behind the camera.</summary>
    private bool FacesCamera(int a, int b, int c)
    {
        // This equals the determinant of the three corners as (x, y, w). Corners (0, 0, 1), (0, 1,
        // 1) and (1, 0, 1), clockwise with y up, give -1 and face the camera; a triangle seen
        // edge-on gives 0 and is culled, mirrored or not.
        Vector3 origin = Flatten(a);
        float winding = Vector3.Dot(origin, Vector3.Cross(Flatten(b) - origin, Flatten(c) - origin));
        return _isMirrored ? winding > 0 : winding < 0;
    }

    private Vector3 Flatten(int vertex)
    {
        Vector4 position = _vertices[vertex].Position;
        return new Vector3(position.X, position.Y, position.W);
    }
}
