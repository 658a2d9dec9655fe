namespace TLW;

/// <summary>
/// One polygon of a walkable area as routes see it: its corners, and how far a straight line stays on the area.
/// Which corners see each other is found out when a route first asks, and kept: a polygon that has changed is taken anew.
/// </summary>
internal sealed class WalkablePolygon
{
    /// <summary>What lies so near to a line lies on it.</summary>
    private const float Hair = 0.0001f;

    private readonly PolygonCollider2D _collider;
    private readonly int _layers;
    private readonly float _leeway;
    private readonly List<Vector2> _corners = [];
    private readonly List<int> _pathEnds = [];
    private bool?[]? _sights;

    // Kept, because a route asks for thousands of lines.
    private readonly List<float> _cuts = [];
    private readonly Collider2D[] _found = new Collider2D[1];

    /// <param name="collider">The polygon.</param>
    /// <param name="leeway">How far a line may leave the area; without any, none could lead along an edge.</param>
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

    /// <summary>Whether one corner is seen from another.</summary>
    public bool AreInSight(int corner, int other)
    {
        _sights ??= new bool?[_corners.Count * _corners.Count];
        int pair = Math.Min(corner, other) * _corners.Count + Math.Max(corner, other);
        return _sights[pair] ??= IsClear(_corners[corner], _corners[other]);
    }

    /// <summary>Whether the straight way between two places stays on the area.</summary>
    public bool IsClear(Vector2 from, Vector2 to) => GetReach(from, to) >= Vector2.Distance(from, to);

    /// <summary>
    /// How far one can go straight from one place towards another. The edges cut the way into pieces that are wholly inside
    /// the polygon or wholly outside, so that only the latter must be felt out: they may lead along an edge, or over another
    /// polygon of the area.
    /// </summary>
    public float GetReach(Vector2 from, Vector2 to)
    {
        float length = Vector2.Distance(from, to);
        if (length < Hair)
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

    /// <summary>Feels out a piece of a way with small circles, side by side.</summary>
    private bool IsGround(Vector2 from, Vector2 direction, float start, float end)
    {
        for (float at = start + _leeway; at < end; at += _leeway * 2)
        {
            if (Physics2D.Touching(from + direction * at, _leeway, _layers, _found) == 0)
                return false;
        }
        return true;
    }

    /// <summary>Notes where a way meets edges and corners, from near to far, and its end.</summary>
    private void FindCuts(Vector2 from, Vector2 direction, float length)
    {
        _cuts.Clear();
        int start = 0;
        foreach (int end in _pathEnds)
        {
            // Seen along the way, every corner lies so far ahead and so far aside.
            Vector2 last = end > start ? SeenAlong(_corners[end - 1]) : default;
            for (; start < end; start++)
            {
                Vector2 next = SeenAlong(_corners[start]);
                if (MathF.Abs(next.Y) < Hair)
                    AddCut(next.X);
                else if (MathF.Abs(last.Y) >= Hair && last.Y > 0 != next.Y > 0)
                    AddCut(last.X + (next.X - last.X) * last.Y / (last.Y - next.Y));
                last = next;
            }
        }
        _cuts.Add(length);
        _cuts.Sort();

        Vector2 SeenAlong(Vector2 corner)
        {
            Vector2 way = corner - from;
            return new Vector2(Vector2.Dot(direction, way), direction.X * way.Y - direction.Y * way.X);
        }

        void AddCut(float ahead)
        {
            if (ahead > Hair && ahead < length - Hair)
                _cuts.Add(ahead);
        }
    }
}
