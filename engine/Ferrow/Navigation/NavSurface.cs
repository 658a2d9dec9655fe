using System.Numerics;

namespace Ferrow;

/// <summary>A baked navigation mesh: connected triangles in the ground plan, and the ground's heights.</summary>
internal sealed class NavSurface
{
    private readonly HeightField _heights;
    private readonly TriangleGrid _grid;
    private readonly int[] _neighbours; // three for each triangle; -1 at the border
    private readonly List<(Vector2 From, Vector2 To)> _border = []; // with the mesh on the left
    private readonly NavSearch _search;

    public NavSurface(NavTriangle[] triangles, HeightField heights)
    {
        Triangles = triangles;
        _heights = heights;
        _grid = new TriangleGrid(triangles);
        _neighbours = new int[triangles.Length * 3];
        _search = new NavSearch(this);

        Dictionary<(Vector2, Vector2), int> owners = [];
        for (int i = 0; i < _neighbours.Length; i++)
            owners[Edge(i / 3, i % 3)] = i / 3;
        for (int i = 0; i < _neighbours.Length; i++)
        {
            (Vector2 from, Vector2 to) = Edge(i / 3, i % 3);
            _neighbours[i] = owners.GetValueOrDefault((to, from), -1);
            if (_neighbours[i] < 0)
                _border.Add((from, to));
        }
    }

    public NavTriangle[] Triangles { get; }

    public (Vector2 From, Vector2 To) Edge(int triangle, int edge) => (Triangles[triangle][edge], Triangles[triangle][edge + 1]);

    public int Neighbour(int triangle, int edge) => _neighbours[triangle * 3 + edge];

    public bool Contains(Vector2 point) => Locate(point) >= 0;

    /// <summary>A point of the mesh with its height. In a seam between two grounds, the ground beside it gives the height.</summary>
    public Vector3 Lift(Vector2 point) =>
        new(point.X, _heights.At(point) ?? _heights.At(point + new Vector2(0.01f, 0.017f)) ?? 0, point.Y);

    public Vector2 Closest(Vector2 point)
    {
        if (Contains(point))
            return point;
        Vector2 closest = _border[0].From;
        foreach ((Vector2 from, Vector2 to) in _border)
        {
            Vector2 candidate = Lines.Closest(from, to, point);
            if (Vector2.DistanceSquared(candidate, point) < Vector2.DistanceSquared(closest, point))
                closest = candidate;
        }
        return closest;
    }

    /// <summary>The share of a line, starting on the mesh, that lies before it first leaves the mesh; 1 when it never does.</summary>
    public float Raycast(Vector2 from, Vector2 to)
    {
        float nearest = 1;
        foreach ((Vector2 a, Vector2 b) in _border)
        {
            float before = Plan.Side(a, b, from);
            float after = Plan.Side(a, b, to);
            float outside = -3 * Plan.Tolerance * Vector2.Distance(a, b);
            if (after >= outside || after >= before)
                continue;
            float share = MathF.Max(before / (before - after), 0);
            Vector2 crossing = Vector2.Lerp(from, to, share);
            if (share >= nearest || Vector2.Distance(Lines.Closest(a, b, crossing), crossing) > 2 * Plan.Tolerance)
                continue;

            // A line that only grazes a corner, or runs along the border, is still on the mesh a little further on.
            if (!Contains(Vector2.Lerp(from, to, (before - outside) / (before - after))))
                nearest = share;
        }
        return nearest;
    }

    public bool Route(Vector3 from, Vector3 to, List<Vector3> corners)
    {
        int start = Locate(from);
        int goal = Locate(to);
        if (start < 0 || goal < 0)
            return false;
        foreach (Vector2 corner in _search.Find(start, Plan.Of(from), goal, Plan.Of(to)))
            corners.Add(Lift(corner));
        return true;
    }

    private int Locate(Vector3 point) =>
        MathF.Abs(Lift(Plan.Of(point)).Y - point.Y) <= NavMesh.AgentHeight ? Locate(Plan.Of(point)) : -1;

    private int Locate(Vector2 point)
    {
        foreach (int triangle in _grid.Near(point))
        {
            if (Triangles[triangle].Contains(point))
                return triangle;
        }
        return -1;
    }
}
