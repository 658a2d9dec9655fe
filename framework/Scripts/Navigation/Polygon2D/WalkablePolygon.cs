namespace TLW;

/// <summary>
/// One polygon of a walkable area, for pathfinding: its vertices and line-of-sight tests. The visibility graph is computed lazily
/// and cached; a changed polygon needs a new instance.
/// </summary>
internal sealed class WalkablePolygon
{
    /// <summary>The tolerance within which a point counts as on a line.</summary>
    private const float Epsilon = 0.0001f;

    private readonly PolygonCollider2D _collider;
    private readonly int _layers;
    private readonly float _leeway;
    private readonly List<Vector2> _corners = [];
    private readonly List<int> _pathEnds = [];
    private bool?[]? _visibility;

    // Reused, because one route tests thousands of lines.
    private readonly List<float> _cuts = [];
    private readonly Collider2D[] _found = new Collider2D[1];

    /// <param name="collider">The polygon.</param>
    /// <param name="leeway">How far a line may leave the area; without some tolerance, no line could run along an edge.</param>
    public WalkablePolygon(PolygonCollider2D collider, float leeway)
    {
        _collider = collider;
        _leeway = leeway;
        _layers = Layers.Mask(collider.GameObject.Layer);
        for (int path = 0; path < collider.PathCount; path++)
        {
            foreach (Vector2 point in collider.GetPath(path))
            {
                _corners.Add(collider.Transform.PointToWorld(new Vector3(point + collider.Offset, 0)).AsVector2());
            }
            _pathEnds.Add(_corners.Count);
        }
    }

    /// <summary>Those of the outline first, then those of the holes.</summary>
    public IReadOnlyList<Vector2> Corners => _corners;

    public bool Contains(Vector2 point) => _collider.Contains(point);

    public Vector2 Closest(Vector2 point) => _collider.Closest(point);

    public bool HasShapeOf(WalkablePolygon other) =>
        _leeway == other._leeway
        && _layers == other._layers
        && _corners.SequenceEqual(other._corners)
        && _pathEnds.SequenceEqual(other._pathEnds);

    /// <summary>Whether two corners have a line of sight.</summary>
    public bool AreInSight(int corner, int other)
    {
        _visibility ??= new bool?[_corners.Count * _corners.Count];
        int pair = Math.Min(corner, other) * _corners.Count + Math.Max(corner, other);
        return _visibility[pair] ??= IsClear(_corners[corner], _corners[other]);
    }

    /// <summary>Whether the straight line between two points stays on the area.</summary>
    public bool IsClear(Vector2 from, Vector2 to) => GetReach(from, to) >= Vector2.Distance(from, to);

    /// <summary>
    /// How far a straight line from one point towards another stays on the area. The edges cut it into segments that are wholly
    /// inside or wholly outside the polygon. Only the outside ones need sampling: they may run along an edge, or over another
    /// polygon of the area.
    /// </summary>
    public float GetReach(Vector2 from, Vector2 to)
    {
        float length = Vector2.Distance(from, to);
        if (length < Epsilon)
            return length;

        Vector2 direction = (to - from) / length;
        FindCuts(from, direction, length);
        float reached = 0;
        foreach (float cut in _cuts)
        {
            if (!_collider.Contains(from + direction * ((reached + cut) / 2)) && !IsGround(from, direction, reached, cut))
                return reached;
            reached = cut;
        }
        return length;
    }

    /// <summary>Samples a segment with a row of small circles.</summary>
    private bool IsGround(Vector2 from, Vector2 direction, float start, float end)
    {
        for (float at = start + _leeway; at < end; at += _leeway * 2)
        {
            if (Physics2D.Touching(from + direction * at, _leeway, _layers, _found) == 0)
                return false;
        }
        return true;
    }

    /// <summary>Collects the distances at which a line crosses edges and corners, from near to far, plus its end.</summary>
    private void FindCuts(Vector2 from, Vector2 direction, float length)
    {
        _cuts.Clear();
        int start = 0;
        foreach (int end in _pathEnds)
        {
            // Each corner is converted to its distances along and across the line.
            Vector2 last = end > start ? ToLineSpace(_corners[end - 1]) : default;
            for (; start < end; start++)
            {
                Vector2 next = ToLineSpace(_corners[start]);
                if (MathF.Abs(next.Y) < Epsilon)
                    AddCut(next.X);
                else if (MathF.Abs(last.Y) >= Epsilon && last.Y > 0 != next.Y > 0)
                    AddCut(last.X + (next.X - last.X) * last.Y / (last.Y - next.Y));
                last = next;
            }
        }
        _cuts.Add(length);
        _cuts.Sort();

        Vector2 ToLineSpace(Vector2 corner)
        {
            Vector2 way = corner - from;
            return new Vector2(Vector2.Dot(direction, way), direction.X * way.Y - direction.Y * way.X);
        }

        void AddCut(float ahead)
        {
            if (ahead > Epsilon && ahead < length - Epsilon)
                _cuts.Add(ahead);
        }
    }
}
