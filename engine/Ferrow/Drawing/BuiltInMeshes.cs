/*
 * Generates the box, plane and sphere meshes in code. Create picks the shape by its exact name and
 * has a Builder collect the vertices and triangles. All surfaces pass through AddGrid, which
 * samples a function from texture coordinates to position and normal: AddSquare supplies a flat
 * one, PointOnSphere a round one.
 */
using System.Numerics;

namespace Ferrow;

/// <summary>The primitives that content can name without a model. They are subdivided because lighting is per vertex.</summary>
internal static class BuiltInMeshes
{
    /// <summary>
    /// Create expects the name without this prefix.
    /// </summary>
    public const string Prefix = "builtin:";

    /// <summary>A new mesh, one unit across and centred on its origin; null for an unknown name.</summary>
    public static Mesh? Create(string name)
    {
        var builder = new Builder();
        switch (name)
        {
            case "Box":
                // Six separate faces of 25 vertices each make 150. Edges share none, so each face
                // keeps its own flat normal.
                foreach (Vector3 axis in (Vector3[])[Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ])
                {
                    builder.AddSquare(4, axis, 0.5f);
                    builder.AddSquare(4, -axis, 0.5f);
                }
                break;
            case "Plane":
                builder.AddSquare(10, Vector3.UnitY, 0);
                break;
            case "Sphere":
                builder.AddGrid(16, PointOnSphere);
                break;
            default:
                return null;
        }
        return builder.ToMesh(name);
    }

    /// <summary>
    /// Y runs from pole to pole and X once around. For example, (0.25, 0.5) gives the normal (0, 0,
    /// 1) and the position (0, 0, 0.5).
    /// </summary>
    private static (Vector3 Position, Vector3 Normal) PointOnSphere(Vector2 at)
    {
        (float up, float radius) = float.SinCosPi(at.Y - 0.5f);
        (float sin, float cos) = float.SinCosPi(at.X * 2);
        var normal = new Vector3(cos * radius, up, sin * radius);
        return (normal / 2, normal);
    }

    private sealed class Builder
    {
        private readonly List<Vector3> _vertices = [];
        private readonly List<Vector3> _normals = [];
        private readonly List<Vector2> _coordinates = [];
        private readonly List<int> _triangles = [];

        public void AddSquare(int cells, Vector3 normal, float distance)
        {
            // The up vector must not be parallel to the normal, or the cross product would be
            // zero; hence Z for faces that look up or down.
            Vector3 up = normal.Y == 0 ? Vector3.UnitY : Vector3.UnitZ;
            Vector3 right = Vector3.Cross(normal, up);
            AddGrid(cells, at => (normal * distance + right * (at.X - 0.5f) + up * (at.Y - 0.5f), normal));
        }

        /// <summary>Adds a surface given by its texture coordinates, which run right and up as seen from its front.</summary>
        public void AddGrid(int cells, Func<Vector2, (Vector3 Position, Vector3 Normal)> surface)
        {
            for (int row = 0; row <= cells; row++)
            {
                for (int column = 0; column <= cells; column++)
                {
                    // Counting from the current end of the list lets several grids share one mesh.
                    int corner = _vertices.Count;
                    int above = corner + cells + 1;
                    // The last row and column only close the grid and start no cell. With 4 cells,
                    // corner 0 has 5 above it and yields the triangles 0, 5, 6 and 0, 6, 1,
                    // clockwise as seen from the front.
                    if (row < cells && column < cells)
                        _triangles.AddRange(corner, above, above + 1, corner, above + 1, corner + 1);
                    Vector2 at = new Vector2(column, row) / cells;
                    (Vector3 position, Vector3 normal) = surface(at);
                    _vertices.Add(position);
                    _normals.Add(normal);
                    _coordinates.Add(at);
                }
            }
        }

        public Mesh ToMesh(string name) =>
            new()
            {
                Name = name,
                Vertices = [.. _vertices],
                Normals = [.. _normals],
                Coordinates = [.. _coordinates],
                Triangles = [.. _triangles],
            };
    }
}
