/*
 * Finds a path between two points of a NavSurface, given the triangles that hold them. Search
 * spreads from the start and leaves in _visits how each triangle was reached; Find follows those
 * links back from the goal to list the edges crossed. PullString draws the path tight through
 * these portals, and CutDetours drops corners that a straight line can bypass. The buffers are
 * shared between calls, so one instance can run one search at a time.
 */
using System.Numerics;

namespace Ferrow;

/// <summary>A* over the triangles of a navigation mesh, then the funnel algorithm through the corridor. Reuses its buffers.</summary>
internal sealed class NavSearch(NavSurface surface)
{
    /// <summary>
    /// One entry per triangle, by its number. The entries of the last search stay here for Find and
    /// FindNearestReached to read.
    /// </summary>
    private readonly Visit[] _visits = new Visit[surface.Triangles.Length];
    private readonly PriorityQueue<int, float> _open = new();
    /// <summary>
    /// Ordered from start to goal, ending with the target as a portal of no width, which makes the
    /// funnel close on it.
    /// </summary>
    private readonly List<(Vector2 Right, Vector2 Left)> _portals = [];
    private readonly List<Vector2> _corners = [];

    /// <summary>The corners of the path, both ends included. The list is valid until the next search.</summary>
    public List<Vector2> Find(int start, Vector2 from, int goal, Vector2 to)
    {
        if (!Search(start, from, goal, to))
        {
            // A failed search has closed every triangle it could reach, the start among them, so
            // there is one to choose from. The second search is needed because the costs and
            // entries so far were aimed at the old target.
            goal = FindNearestReached(to);
            to = surface.Triangles[goal].Closest(to);
            Search(start, from, goal, to);
        }

        _portals.Clear();
        _portals.Add((to, to));
        // With the start as the goal this adds nothing, and the path is the straight line to the
        // target.
        for (int triangle = goal; triangle != start; triangle = _visits[triangle].Previous)
            _portals.Add(surface.Edge(_visits[triangle].Previous, _visits[triangle].Edge));
        _portals.Reverse();
        PullString(from, to);
        CutDetours();
        return _corners;
    }

    private bool Search(int start, Vector2 from, int goal, Vector2 to)
    {
        // An infinite cost marks a triangle as not reached, so the first way into it wins the
        // comparison in Cross.
        Array.Fill(_visits, new Visit { Cost = float.PositiveInfinity });
        _visits[start] = new Visit { Entry = from };
        _open.Clear();
        _open.Enqueue(start, 0);
        while (_open.TryDequeue(out int triangle, out _))
        {
            // The goal is tested when it leaves the queue, not when it is first seen, so that a
            // cheaper way in can still replace the first one.
            if (triangle == goal)
                return true;
            // Cross queues a triangle again when it finds a better way, so outdated entries turn
            // up here and are skipped.
            if (_visits[triangle].IsClosed)
                continue;
            _visits[triangle].IsClosed = true;
            for (int edge = 0; edge < 3; edge++)
                Cross(triangle, edge, to);
        }
        return false;
    }

    private void Cross(int triangle, int edge, Vector2 to)
    {
        int next = surface.Neighbour(triangle, edge);
        if (next < 0 || _visits[next].IsClosed)
            return;
        Vector2 from = _visits[triangle].Entry;
        Vector2 entry = FindCrossing(surface.Edge(triangle, edge), from, to);
        float cost = _visits[triangle].Cost + Vector2.Distance(from, entry);
        float estimate = cost + Vector2.Distance(entry, to);
        // Ways into a triangle enter at different points, so the distance still to go is compared
        // too: cost 5 with 3 left beats cost 4 with 5 left.
        if (estimate >= _visits[next].Cost + Vector2.Distance(_visits[next].Entry, to))
            return;
        _visits[next] = new Visit
        {
            Cost = cost,
            Entry = entry,
            Previous = triangle,
            Edge = edge,
        };
        _open.Enqueue(next, estimate);
    }

    /// <summary>The point of an edge through which the way between two points is shortest. Midpoints would misjudge long edges.</summary>
    private static Vector2 FindCrossing((Vector2 A, Vector2 B) edge, Vector2 from, Vector2 to)
    {
        float fromDepth = MathF.Abs(Plan.Side(edge.A, edge.B, from));
        float toDepth = MathF.Abs(Plan.Side(edge.A, edge.B, to));
        // The straight line meets the edge in proportion to the two depths: 1 and 3 give a share
        // of 0.25. A start on the edge's own line gives 0, which also avoids 0 / 0. Where the line
        // misses the edge, the edge's closest point is used.
        float share = fromDepth > 0 ? fromDepth / (fromDepth + toDepth) : 0;
        return Lines.Closest(edge.A, edge.B, Vector2.Lerp(from, to, share));
    }

    private int FindNearestReached(Vector2 point)
    {
        int nearest = -1;
        float shortest = float.PositiveInfinity;
        for (int triangle = 0; triangle < _visits.Length; triangle++)
        {
            if (!_visits[triangle].IsClosed)
                continue;
            // Squared distances suffice for comparing; on a tie the lower triangle number stays.
            float distance = Vector2.DistanceSquared(surface.Triangles[triangle].Closest(point), point);
            if (distance >= shortest)
                continue;
            nearest = triangle;
            shortest = distance;
        }
        return nearest;
    }

    /// <summary>Narrows a funnel from portal to portal; where its sides cross, the path has a corner and a new funnel starts.</summary>
    private void PullString(Vector2 from, Vector2 to)
    {
        _corners.Clear();
        _corners.Add(from);
        int left = 0;
        int right = 0;
        for (int i = 1; i < _portals.Count; i++)
        {
            Vector2 apex = _corners[^1];
            // A side moves only if the new point does not widen the funnel as seen from the apex,
            // which is the latest corner.
            bool narrowsRight = Plan.Side(apex, _portals[right].Right, _portals[i].Right) >= 0;
            bool narrowsLeft = Plan.Side(apex, _portals[left].Left, _portals[i].Left) <= 0;
            bool passesLeft = narrowsRight && Plan.Side(apex, _portals[left].Left, _portals[i].Right) > 0;
            bool passesRight = narrowsLeft && Plan.Side(apex, _portals[right].Right, _portals[i].Left) < 0;
            if (passesLeft || passesRight)
            {
                AddCorner(passesLeft ? _portals[left].Left : _portals[right].Right);
                // Scanning resumes behind the portal that gave the corner, going back over some
                // already seen. If left is 3, portal 4 forms the new funnel and the loop goes on
                // with 5.
                i = (passesLeft ? left : right) + 1;
                left = i;
                right = i;
                continue;
            }
            if (narrowsRight)
                right = i;
            if (narrowsLeft)
                left = i;
        }
        AddCorner(to);
    }

    private void AddCorner(Vector2 corner)
    {
        // Neighbouring portals often share an end, which would give the same corner twice. If the
        // start and target coincide, the path has a single corner.
        if (!Maths.Same(corner, _corners[^1]))
            _corners.Add(corner);
    }

    /// <summary>A* only estimates lengths, so its corridor can pass an obstacle on the far side; a corner that can be skipped is.</summary>
    private void CutDetours()
    {
        // Running backwards keeps the numbers of the corners still to be checked valid after a
        // removal. The two ends are not touched.
        for (int i = _corners.Count - 2; i > 0; i--)
        {
            if (surface.Raycast(_corners[i - 1], _corners[i + 1]) >= 1)
                _corners.RemoveAt(i);
        }
    }

    private struct Visit
    {
        /// <summary>
        /// The length of the way from the start to Entry, the point where the path enters this
        /// triangle.
        /// </summary>
        public float Cost;
        public Vector2 Entry;
        public int Previous;
        public int Edge; // of the previous triangle
        public bool IsClosed;
    }
}
