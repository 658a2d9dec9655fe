namespace TLW;

/// <summary>A* over the polygon's visibility graph, avoiding the characters in the way.</summary>
internal sealed class RouteSearch(WalkablePolygon polygon, Crowd crowd)
{
    private readonly List<Vector2> _places = [.. polygon.Corners];

    // Per node: the best known cost, the previous node, and whether it is closed.
    private float[] _lengths = [];
    private int[] _previous = [];
    private bool[] _isSettled = [];

    /// <summary>The waypoints in order; null if there is no path.</summary>
    public List<Vector2>? Find(Vector2 from, Vector2 to)
    {
        int start = _places.Count,
            target = start + 1;
        _places.Add(from);
        _places.Add(to);
        crowd.AddCorners(_places, polygon);
        _lengths = new float[_places.Count];
        _previous = new int[_places.Count];
        _isSettled = new bool[_places.Count];

        Array.Fill(_lengths, float.PositiveInfinity);
        _lengths[start] = 0;
        for (int place = start; place != target; place = FindNext(target))
        {
            if (place < 0)
                return null;
            RelaxEdges(place, target);
        }

        List<Vector2> way = [];
        for (int place = target; place != start; place = _previous[place])
            way.Add(_places[place]);
        way.Reverse();
        return way;
    }

    /// <summary>The open node with the lowest estimated total cost; -1 if there is none.</summary>
    private int FindNext(int target)
    {
        int next = -1;
        float shortest = float.PositiveInfinity;
        for (int place = 0; place < _places.Count; place++)
        {
            if (_isSettled[place] || float.IsInfinity(_lengths[place]))
                continue;
            float length = _lengths[place] + Distance(place, target);
            if (length < shortest)
            {
                next = place;
                shortest = length;
            }
        }
        return next;
    }

    /// <summary>
    /// Relaxes a node's edges. Visibility is tested only where the cost would improve, because that test is the expensive part.
    /// </summary>
    private void RelaxEdges(int place, int target)
    {
        _isSettled[place] = true;
        for (int other = 0; other < _places.Count; other++)
        {
            if (_isSettled[other])
                continue;
            float length = _lengths[place] + Distance(place, other);
            if (length >= _lengths[other] || length + Distance(other, target) >= _lengths[target] || !AreInSight(place, other))
                continue;
            _lengths[other] = length;
            _previous[other] = place;
        }
    }

    private bool AreInSight(int place, int other)
    {
        Vector2 from = _places[place],
            to = _places[other];
        if (crowd.IsInTheWay(from, to))
            return false;
        int corners = polygon.Corners.Count;
        return place < corners && other < corners ? polygon.AreInSight(place, other) : polygon.IsClear(from, to);
    }

    private float Distance(int place, int other) => Vector2.Distance(_places[place], _places[other]);
}
