/*
 * Narrows a point lookup to one cell of a square grid: the constructor lists each triangle's index
 * in every cell its bounding box touches, and Near returns the list of the point's cell, as
 * candidates for the caller to test.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Ferrow;

/// <summary>A uniform grid that narrows down which triangles can contain a point.</summary>
internal sealed class TriangleGrid
{
    private readonly Vector2 _low;
    private readonly Vector2 _cellsPerUnit;
    private readonly int _side;
    private readonly List<int>?[] _cells;

    public TriangleGrid(NavTriangle[] triangles)
    {
        // Matches the reach of NavTriangle.Contains, so that a point just outside a triangle,
        // across a cell boundary, still finds it.
        Vector2 margin = new(Plan.Tolerance);
        _low = triangles.Select(triangle => triangle.Low).Aggregate(Vector2.Min) - margin;
        Vector2 high = triangles.Select(triangle => triangle.High).Aggregate(Vector2.Max) + margin;
        // About one cell per triangle: 100 triangles give 10 by 10 cells.
        _side = Math.Clamp((int)MathF.Sqrt(triangles.Length), 1, 128);
        _cellsPerUnit = new Vector2(_side) / (high - _low);
        _cells = new List<int>?[_side * _side];

        for (int i = 0; i < triangles.Length; i++)
        {
            (int left, int bottom) = CellOf(triangles[i].Low - margin);
            (int right, int top) = CellOf(triangles[i].High + margin);
            for (int y = bottom; y <= top; y++)
            {
                for (int x = left; x <= right; x++)
                    (_cells[y * _side + x] ??= []).Add(i);
            }
        }
    }

    public ReadOnlySpan<int> Near(Vector2 point)
    {
        (int x, int y) = CellOf(point);
        // A cell that no triangle touches is null, which gives an empty span.
        return CollectionsMarshal.AsSpan(_cells[y * _side + x]);
    }

    private (int X, int Y) CellOf(Vector2 point)
    {
        Vector2 cell = (point - _low) * _cellsPerUnit;
        return (Math.Clamp((int)cell.X, 0, _side - 1), Math.Clamp((int)cell.Y, 0, _side - 1));
    }
}
