using System.Numerics;

namespace Ferrow;

/// <summary>The height of the walkable ground at each point of the ground plan.</summary>
internal sealed class HeightField
{
    private readonly Vector3[] _heights; // of each triangle's three corners
    private readonly TriangleGrid _grid;

    /// <param name="ground">Triangles that are anticlockwise in the ground plan.</param>
    public HeightField(List<(Vector3 A, Vector3 B, Vector3 C)> ground)
    {
        Triangles = [.. ground.Select(face => new NavTriangle(Plan.Of(face.A), Plan.Of(face.B), Plan.Of(face.C)))];
        _heights = [.. ground.Select(face => new Vector3(face.A.Y, face.B.Y, face.C.Y))];
        _grid = new TriangleGrid(Triangles);
    }

    public NavTriangle[] Triangles { get; }

    /// <summary>The highest ground there; null where there is none.</summary>
    public float? At(Vector2 point)
    {
        float? highest = null;
        foreach (int i in _grid.Near(point))
        {
            if (!Triangles[i].Contains(point))
                continue;
            (Vector2 a, Vector2 b, Vector2 c) = Triangles[i];
            Vector3 weights = new(Plan.Side(b, c, point), Plan.Side(c, a, point), Plan.Side(a, b, point));
            float height = Vector3.Dot(weights, _heights[i]) / Vector3.Sum(weights);
            highest = MathF.Max(height, highest ?? height);
        }
        return highest;
    }
}
