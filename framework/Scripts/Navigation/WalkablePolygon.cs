namespace TLW;

/// <summary>
/// One polygon of a walkable area as routes see it: its corners, and how far a straight line stays on the area.
/// Which corners see each other is found out when a route first asks, and kept: the polygon is made anew when it changes.
/// </summary>
internal sealed class WalkablePolygon
{
    /// <summary>Corners so near to a line count as lying on it.</summary>
    private const float Hair = 0.0001f;

    private readonly PolygonCollider2D _collider;
    private readonly int _layers;
    private readonly float _leeway;
    private readonly List<Vector2> _corners = [];
    private readonly List<int> _pathEnds = [];
    private bool?[]? _sights;

    private readonly List<float> _cuts = [];
    private readonly Collider2D[] _found = new Collider2D[1];

    /// <param name="collider">The polygon.</param>
    /// <param name="leeway">How far a line may leave the area; without any, none could lead along an edge.</param>
    public WalkablePolygon(PolygonCollider2D collider, float leeway)
    {
        (_collider, _leeway) = (collider, leeway);
        _layers = Layers.Mask(collider.GameObject.Layer);
        for (int path = 0; path < collider.PathCount; path++)
        {
            foreach (Vector2 point in collider.GetPath(path))
            {
                Vector3 corner = collider.Transform.PointToWorld(new Vector3(point + collider.Offset, 0));
                _corners.Add(new Vector2(corner.X, corner.Y));
            }
            _pathEnds.Add(_corners.Count);
        }
    }

    public IReadOnlyList<Vector2> Corners => _corners;

    public bool Contains(Vector2 point) => _collider.Contains(point);
    public Vector2 Closest(Vector2 point) => _collider.Closest(point);

    public bool HasShapeOf(WalkablePolygon other) =>
        _leeway == other._leeway && _layers == other._layers && _corners.SequenceEqual(other._corners) && _pathEnds.SequenceEqual(other._pathEnds);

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
        if (length < Hair) return length;

        Vector2 direction = (to - from) / length;
        Cut(from, direction, length);
        float reached = 0;
        foreach (float cut in _cuts)
        {
            bool isInside = _collider.Contains(from + direction * ((reached + cut) / 2));
            for (float at = reached + _leeway; at < cut && !isInside; at += _leeway * 2)
            {
                if (Physics2D.Touching(from + direction * at, _leeway, _layers, _found) == 0) return reached;
            }
            reached = cut;
        }
        return length;
    }

    /// <summary>Notes, from near to far, where the edges and corners lie on the way.</summary>
    private void Cut(Vector2 from, Vector2 direction, float length)
    {
        _cuts.Clear();
        _cuts.Add(length);
        int first = 0;
        foreach (int end in _pathEnds)
        {
            if (end > first) CutPath(first, end);
            first = end;
        }
        _cuts.Sort();

        void CutPath(int first, int end)
        {
            Vector2 a = _corners[end - 1] - from;
            float aside = Cross(direction, a);
            for (int i = first; i < end; i++)
            {
                Vector2 b = _corners[i] - from;
                float bside = Cross(direction, b);
                if (MathF.Abs(bside) < Hair) Add(Vector2.Dot(direction, b));
                else if (MathF.Abs(aside) >= Hair && aside > 0 != bside > 0)
                {
                    Add(Vector2.Dot(direction, Vector2.Lerp(a, b, aside / (aside - bside))));
                }
                (a, aside) = (b, bside);
            }
        }

        void Add(float cut)
        {
            if (cut > Hair && cut < length - Hair) _cuts.Add(cut);
        }
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
