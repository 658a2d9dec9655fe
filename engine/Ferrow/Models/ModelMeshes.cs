/*
 * Flattens the primitives of a glTF mesh into one set of vertex arrays and one triangle list, with
 * a submesh to mark the share of each primitive. Every array is joined in the order of
 * source.Primitives, so one vertex number fits them all. Read gathers positions, normals and
 * triangles itself and leaves optional attributes to ReadAttribute, which pads the primitives that
 * lack one. Vectors pass through ModelSpace on the way, and texture coordinates are flipped to
 * match the engine.
 */
using System.Numerics;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;

namespace Ferrow;

/// <summary>Converts a glTF mesh: each of its primitives becomes a submesh.</summary>
internal static class ModelMeshes
{
    public static Mesh Read(SharpGLTF.Schema2.Mesh source)
    {
        List<Vector3> vertices = [];
        List<Vector3> normals = [];
        List<int> triangles = [];
        List<Submesh> submeshes = [];
        foreach (MeshPrimitive primitive in source.Primitives)
        {
            Vector3[] positions = ReadVectors(primitive, primitive.GetVertexAccessor("POSITION"));
            // Mirroring reverses the winding.
            int[] indices = [.. primitive.GetTriangleIndices().SelectMany(static it => (int[])[it.A, it.C, it.B])];
            // Indices count from the primitive's own first vertex, so they are shifted to fit the
            // joined list. After a primitive of 4 vertices, the triangle (0, 2, 1) of the next one
            // becomes (4, 6, 5).
            int firstVertex = vertices.Count;
            int firstIndex = triangles.Count;
            vertices.AddRange(positions);
            triangles.AddRange(indices.Select(index => index + firstVertex));
            // AverageNormals gets the unshifted indices, because it is given the positions of this
            // primitive alone.
            normals.AddRange(
                primitive.GetVertexAccessor("NORMAL") is { } given
                    ? ReadVectors(primitive, given)
                    : MeshGeometry.AverageNormals(positions, indices)
            );
            // The ends of both ranges are exclusive: 3 vertices after the first 4 give 4..7.
            submeshes.Add(new Submesh(firstVertex..vertices.Count, firstIndex..triangles.Count));
        }

        return new Mesh
        {
            Name = ModelImporter.NameOf(source),
            Vertices = [.. vertices],
            Normals = [.. normals],
            Triangles = [.. triangles],
            Submeshes = [.. submeshes],
            Coordinates = ReadAttribute(source, CoordinatesOf, Vector2.Zero, ReadCoordinates),
            Colors = ReadAttribute(
                source,
                static it => it.GetVertexAccessor("COLOR_0"),
                Vector4.One,
                static (_, it) => it.AsColorArray().Select(ModelSpace.ToDisplayColor)
            ),
            Weights = ReadAttribute(
                source,
                static it => it.GetVertexAccessor("JOINTS_0"),
                new BoneWeights(Vector4.Zero, Vector4.UnitX),
                ReadWeights
            ),
            BlendShapes = ReadShapes(source),
        };
    }

    /// <summary>
    /// ReadAttribute and ReadVectors pad by this count, which keeps their arrays as long as the
    /// vertex list.
    /// </summary>
    private static int VertexCount(MeshPrimitive primitive) => primitive.GetVertexAccessor("POSITION")?.Count ?? 0;

    /// <summary>One vector for each vertex; zeros without an accessor.</summary>
    private static Vector3[] ReadVectors(MeshPrimitive primitive, Accessor? accessor) =>
        accessor is null ? new Vector3[VertexCount(primitive)] : [.. accessor.AsVector3Array().Select(ModelSpace.Mirror)];

    /// <summary>One value for each vertex of the mesh; none at all when no primitive has the attribute.</summary>
    private static T[] ReadAttribute<T>(
        SharpGLTF.Schema2.Mesh source,
        Func<MeshPrimitive, Accessor?> find,
        T missing,
        Func<MeshPrimitive, Accessor, IEnumerable<T>> read
    )
    {
        // An empty array marks the attribute as absent from the whole mesh, instead of storing
        // defaults throughout.
        if (source.Primitives.All(primitive => find(primitive) is null))
            return [];
        // With primitives of 4 and 3 vertices of which the second alone has colours, the result is
        // four times white and then the three colours read. Leaving out the padding would give the
        // second primitive's colours to the first.
        return
        [
            .. source.Primitives.SelectMany(primitive =>
                find(primitive) is { } accessor ? read(primitive, accessor) : Enumerable.Repeat(missing, VertexCount(primitive))
            ),
        ];
    }

    private static MaterialChannel? TextureOf(MeshPrimitive primitive) => primitive.Material?.FindChannel("BaseColor");

    /// <summary>The set of coordinates that the primitive's texture is laid by.</summary>
    private static Accessor? CoordinatesOf(MeshPrimitive primitive)
    {
        MaterialChannel? texture = TextureOf(primitive);
        // The texture transform's own set wins over the channel's, and set 0 is the fallback, also
        // for a primitive without a material.
        int set = texture?.TextureTransform?.TextureCoordinateOverride ?? texture?.TextureCoordinate ?? 0;
        return primitive.GetVertexAccessor($"TEXCOORD_{set}");
    }

    /// <summary>Materials have no offset, scale and rotation of their texture, so the coordinates take them in.</summary>
    private static IEnumerable<Vector2> ReadCoordinates(MeshPrimitive primitive, Accessor coordinates)
    {
        // System.Numerics multiplies row vectors, so the leftmost matrix acts first: scale, then
        // rotation, then offset.
        Matrix3x2 place = TextureOf(primitive)?.TextureTransform is { } it
            ? Matrix3x2.CreateScale(it.Scale) * Matrix3x2.CreateRotation(-it.Rotation) * Matrix3x2.CreateTranslation(it.Offset)
            : Matrix3x2.Identity;
        foreach (Vector2 coordinate in coordinates.AsVector2Array())
        {
            // The flip of y must follow the transform, which is defined for glTF's coordinates
            // with y pointing down. With scale 2 and offset (0.5, 0), the point (0.1, 0.2) is
            // placed at (0.7, 0.4) and returned as (0.7, 0.6).
            Vector2 placed = Vector2.Transform(coordinate, place);
            yield return placed with
            {
                Y = 1 - placed.Y,
            };
        }
    }

    private static IEnumerable<BoneWeights> ReadWeights(MeshPrimitive primitive, Accessor joints)
    {
        Accessor shares = primitive.GetVertexAccessor("WEIGHTS_0")
            ?? throw new InvalidDataException("a mesh has joints without weights");
        foreach ((Vector4 bones, Vector4 weights) in joints.AsVector4Array().Zip(shares.AsVector4Array()))
        {
            // Influences beyond the first four are left out, so the rest may not add up to 1.
            float sum = Vector4.Sum(weights);
            // Weights of 0.5 and 0.3 sum to 0.8 and become 0.625 and 0.375. A vertex whose weights
            // are all zero goes wholly to its first bone, which avoids a division by zero.
            yield return new BoneWeights(bones, sum > 0 ? weights / sum : Vector4.UnitX);
        }
    }

    private static BlendShape[] ReadShapes(SharpGLTF.Schema2.Mesh source)
    {
        var names = (source.Extras as JsonObject)?["targetNames"] as JsonArray;
        // A shape needs offsets from every primitive, so the smallest count decides: primitives
        // with 3 and 2 targets give 2 shapes. DefaultIfEmpty supplies a 0 for a mesh without
        // primitives, where Min would throw.
        var shapes = new BlendShape[source.Primitives.Select(static it => it.MorphTargetsCount).DefaultIfEmpty().Min()];
        for (int i = 0; i < shapes.Length; i++)
            shapes[i] = new BlendShape(
                names?.ElementAtOrDefault(i)?.ToString() ?? $"Shape{i}",
                Offsets(i, "POSITION"),
                Offsets(i, "NORMAL")
            );
        return shapes;

        // A target without the attribute gives zeros, so its vertices stay put. Offsets are
        // mirrored like positions, since they are added to mirrored vertices.
        Vector3[] Offsets(int shape, string attribute) =>
            [
                .. source.Primitives.SelectMany(it =>
                    ReadVectors(it, it.GetMorphTargetAccessors(shape).GetValueOrDefault(attribute))
                ),
            ];
    }
}
