namespace TLW;

/// <summary>A* over the polygon's visibility graph, avoiding the characters in the way.</summary>
internal sealed class RouteSearch(WalkablePolygon polygon, Crowd crowd)
{
    private readonly List<Vector2> _nodes = [.. polygon.Corners];

    // Per node: the best known cost, the previous node, and whether it is closed.
    private float[] _costs = [];
    private int[] _previous = [];
    private bool[] _isClosed = [];

    /// <summary>The waypoints in order; null if there is no path.</summary>
    public List<Vector2>? Find(Vector2 from, Vector2 to)
    {
        int start = _nodes.Count,
            target = start + 1;
        _nodes.Add(from);
        _nodes.Add(to);
        crowd.AddCorners(_nodes, polygon);
        _costs = new float[_nodes.Count];
        _previous = new int[_nodes.Count];
        _isClosed = new bool[_nodes.Count];

        Array.Fill(_costs, float.PositiveInfinity);
        _costs[start] = 0;
        for (int node = start; node != target; node = FindNext(target))
        {
            if (node < 0)
                return null;
            RelaxEdges(node, target);
        }

        List<Vector2> route = [];
        for (int node = target; node != start; node = _previous[node])
            route.Add(_nodes[node]);
        route.Reverse();
        return route;
    }

    /// <summary>The open node with the lowest estimated total cost; -1 if there is none.</summary>
    private int FindNext(int target)
    {
        int next = -1;
        float lowest = float.PositiveInfinity;
        for (int node = 0; node < _nodes.Count; node++)
        {
            if (_isClosed[node] || float.IsInfinity(_costs[node]))
                continue;
            float cost = _costs[node] + Distance(node, target);
            if (cost < lowest)
            {
                next = node;
                lowest = cost;
            }
        }
        return next;
    }

    /// <summary>
    /// Relaxes a node's edges. Visibility is tested only where the cost would improve, because that test is the expensive part.
    /// </summary>
    private void RelaxEdges(int node, int target)
    {
        _isClosed[node] = true;
        for (int other = 0; other < _nodes.Count; other++)
        {
            if (_isClosed[other])
                continue;
            float cost = _costs[node] + Distance(node, other);
            if (cost >= _costs[other] || cost + Distance(other, target) >= _costs[target] || !AreInSight(node, other))
                continue;
            _costs[other] = cost;
            _previous[other] = node;
        }
    }

    private bool AreInSight(int node, int other)
    {
        Vector2 from = _nodes[node],
            to = _nodes[other];
        if (crowd.Blocks(from, to))
            return false;
        int corners = polygon.Corners.Count;
        return node < corners && other < corners ? polygon.AreInSight(node, other) : polygon.IsClear(from, to);
    }

    private float Distance(int node, int other) => Vector2.Distance(_nodes[node], _nodes[other]);
}
