/*
 * Stores polygon edges and answers point, circle, closest-point and ray queries on them. Clear
 * must come before the first Add, as it sets the corners that Add widens. Contains and Touches
 * call IsWithin first, which rejects points outside the box and sorts the edges into rows if they
 * have changed; RowAt is valid only after that. Closest and Distance read the edges directly and
 * need no rows.
 */
using System.Numerics;

namespace Ferrow;

/// <summary>
/// Polygons in world space, filled by the even-odd rule: one inside another is a hole. The edges are bucketed into rows by
/// height, so that a point test checks only one row: pathfinding may run a million tests for one click.
/// </summary>
internal sealed class Outline
{
    private const int MaxRows = 256;

    private readonly List<(Vector2 A, Vector2 B)> _edges = [];
    /// <summary>
    /// Row r owns the entries of _rowEdges from _rowStarts[r] up to, but not including,
    /// _rowStarts[r + 1]; each entry is an index into _edges.
    /// </summary>
    private int[] _rowStarts = [];
    private int[] _rowEdges = [];
    private int _rowCount;
    private float _rowsPerUnit;
    private bool _hasRows;

    public Vector2 Low { get; private set; }
    public Vector2 High { get; private set; }
    public List<(Vector2 A, Vector2 B)> Edges => _edges;

    public void Clear()
    {
        _edges.Clear();
        // An inside-out box, so that the first point added sets both corners.
        Low = new Vector2(float.MaxValue);
        High = new Vector2(float.MinValue);
        _hasRows = false;
    }

    /// <summary>Adds a closed polygon.</summary>
    public void Add(ReadOnlySpan<Vector2> points)
    {
        _hasRows = false;
        for (int i = 0; i < points.Length; i++)
        {
            _edges.Add((points[i], points[i + 1 < points.Length ? i + 1 : 0]));
            Low = Vector2.Min(Low, points[i]);
            High = Vector2.Max(High, points[i]);
        }
    }

    public bool Contains(Vector2 point)
    {
        if (!IsWithin(point, 0))
            return false;
        int row = RowAt(point.Y);
        bool isInside = false;
        for (int i = _rowStarts[row]; i < _rowStarts[row + 1]; i++)
        {
            (Vector2 a, Vector2 b) = _edges[_rowEdges[i]];
            // Each crossing to the right of the point flips the result. For (1, 2) and the edge
            // (0, 0) to (4, 4), the crossing is at x = 2, so it flips. An end level with the point
            // counts as not above, so level edges are skipped and nothing divides by 0.
            if (a.Y > point.Y != b.Y > point.Y && point.X < a.X + (point.Y - a.Y) * (b.X - a.X) / (b.Y - a.Y))
                isInside = !isInside;
        }
        return isInside;
    }

    /// <summary>Whether a circle touches the filled area.</summary>
    public bool Touches(Vector2 center, float radius)
    {
        if (!IsWithin(center, radius))
            return false;
        // A circle wholly inside reaches no edge, so its center is tested by itself.
        if (Contains(center))
            return true;
        int last = RowAt(center.Y + radius);
        for (int row = RowAt(center.Y - radius); row <= last; row++)
        for (int i = _rowStarts[row]; i < _rowStarts[row + 1]; i++)
        {
            (Vector2 a, Vector2 b) = _edges[_rowEdges[i]];
            if (Vector2.DistanceSquared(center, Lines.Closest(a, b, center)) <= radius * radius)
                return true;
        }
        return false;
    }

    /// <summary>The closest point on any edge.</summary>
    public Vector2 Closest(Vector2 point)
    {
        Vector2 best = point;
        float shortest = float.PositiveInfinity;
        foreach ((Vector2 a, Vector2 b) in _edges)
        {
            Vector2 closest = Lines.Closest(a, b, point);
            float distance = Vector2.DistanceSquared(point, closest);
            if (distance < shortest)
            {
                best = closest;
                shortest = distance;
            }
        }
        return best;
    }

    /// <summary>The raycast distance to the first edge; infinity on a miss.</summary>
    public float Distance(Vector2 from, Vector2 direction)
    {
        float nearest = float.PositiveInfinity;
        foreach ((Vector2 a, Vector2 b) in _edges)
        {
            Vector2 edge = b - a,
                start = a - from;
            float slant = Lines.Cross(direction, edge);
            if (slant == 0)
                continue;
            // Solves from + direction * along = a + edge * onEdge. From (0, 0) along (1, 0), the
            // edge (3, -1) to (3, 1) gives along = 6 / 2 = 3 and onEdge = 1 / 2, a hit.
            float along = Lines.Cross(start, edge) / slant,
                onEdge = Lines.Cross(start, direction) / slant;
            if (along >= 0 && onEdge is >= 0 and <= 1)
                nearest = MathF.Min(nearest, along);
        }
        return nearest;
    }

    private bool IsWithin(Vector2 point, float margin)
    {
        if (point.X < Low.X - margin || point.X > High.X + margin || point.Y < Low.Y - margin || point.Y > High.Y + margin)
            return false;
        if (!_hasRows)
            SortIntoRows();
        return true;
    }

    private int RowAt(float y) => Math.Clamp((int)((y - Low.Y) * _rowsPerUnit), 0, _rowCount - 1);

    private void SortIntoRows()
    {
        _hasRows = true;
        _rowCount = Math.Clamp(_edges.Count, 1, MaxRows);
        // A flat outline has no height to divide by, so 0 puts all its edges in row 0.
        _rowsPerUnit = High.Y > Low.Y ? _rowCount / (High.Y - Low.Y) : 0;
        if (_rowStarts.Length <= _rowCount + 1)
            _rowStarts = new int[_rowCount + 2];
        Array.Clear(_rowStarts);

        // Counted first and filled second, so that all rows share one array.
        foreach ((Vector2 a, Vector2 b) in _edges)
            for (int row = RowAt(MathF.Min(a.Y, b.Y)); row <= RowAt(MathF.Max(a.Y, b.Y)); row++)
                _rowStarts[row + 2]++;
        // Counts sit two places up, so this sum leaves the start of row r at r + 1, and filling
        // moves it on to the row's end, which is the next row's start. Counts 2, 1, 3 go from 0,
        // 0, 2, 1, 3 to 0, 0, 2, 3, 6 and end as 0, 2, 3, 6, 6.
        for (int row = 2; row <= _rowCount + 1; row++)
            _rowStarts[row] += _rowStarts[row - 1];
        if (_rowEdges.Length < _rowStarts[_rowCount + 1])
            _rowEdges = new int[_rowStarts[_rowCount + 1] * 2];
        for (int i = 0; i < _edges.Count; i++)
        {
            (Vector2 a, Vector2 b) = _edges[i];
            for (int row = RowAt(MathF.Min(a.Y, b.Y)); row <= RowAt(MathF.Max(a.Y, b.Y)); row++)
                _rowEdges[_rowStarts[row + 1]++] = i;
        }
    }
}
