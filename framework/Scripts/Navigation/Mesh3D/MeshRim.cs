namespace TLW;

/// <summary>The vertices of a walkable mesh, in the world, and the corners of its rim.</summary>
internal sealed class MeshRim
{
    /// <summary>In degrees: a straight rim has no corners, however many vertices it has.</summary>
    private const float StraightTolerance = 1;

    private readonly List<Vector3> _vertices = [];
    private readonly List<float> _angles = []; // by vertex, the sum over its triangles
    private readonly List<float> _reaches = []; // by vertex, the length of its longest edge
    private readonly Dictionary<Vector3, int> _indices = [];
    private readonly HashSet<(int, int)> _rim = []; // the edges that belong to one triangle only

    public MeshRim(Mesh mesh, Transform transform)
    {
        // A vertex that is stored once for each of its triangles is still one place.
        int[] indices = Array.ConvertAll(mesh.Vertices, vertex => Add(vertex, transform));
        for (int i = 0; i + 2 < mesh.Triangles.Length; i += 3)
        {
            int a = indices[mesh.Triangles[i]],
                b = indices[mesh.Triangles[i + 1]],
                c = indices[mesh.Triangles[i + 2]];
            AddAngle(a, b, c);
            AddAngle(b, c, a);
            AddAngle(c, a, b);
        }
        Vertices = [.. _vertices];
        int[] corners = [.. _rim.SelectMany(edge => new[] { edge.Item1, edge.Item2 }).Distinct().Where(IsCorner)];
        Corners = [.. corners.Select(At)];
        InnerCorners = [.. corners.Where(index => _angles[index] > 180).Select(At)];
    }

    public Vector3[] Vertices { get; }
    public Vector3[] Corners { get; }

    /// <summary>Those that a shortest path can bend at.</summary>
    public Vector3[] InnerCorners { get; }

    public float GetHeight(Vector3 up) =>
        Vertices.Max(vertex => Vector3.Dot(vertex, up)) - Vertices.Min(vertex => Vector3.Dot(vertex, up));

    /// <summary>Adds every vertex of a triangle that an obstacle may stand on: a way round it can bend there.</summary>
    public Vector3[] AddCornersAround(IEnumerable<Collider3D> obstacles, Vector3[] rimCorners, Vector3 up)
    {
        HashSet<Vector3> corners = [.. rimCorners];
        foreach (Bounds bounds in obstacles.Select(obstacle => obstacle.Bounds))
        {
            Vector3 low = bounds.Center - bounds.Extents;
            Vector3 high = bounds.Center + bounds.Extents;
            for (int i = 0; i < Vertices.Length; i++)
            {
                Vector3 gap = Vector3.Clamp(Vertices[i], low, high) - Vertices[i];
                if ((gap - up * Vector3.Dot(gap, up)).Length() <= _reaches[i])
                    corners.Add(Vertices[i]);
            }
        }
        return [.. corners];
    }

    private Vector3 At(int index) => _vertices[index];

    private bool IsCorner(int index) => MathF.Abs(_angles[index] - 180) > StraightTolerance;

    private int Add(Vector3 vertex, Transform transform)
    {
        if (_indices.TryGetValue(vertex, out int index))
            return index;
        _vertices.Add(transform.PointToWorld(vertex));
        _angles.Add(0);
        _reaches.Add(0);
        return _indices[vertex] = _angles.Count - 1;
    }

    /// <summary>Adds a triangle's angle at its first corner, and the edge from there to the second one.</summary>
    private void AddAngle(int a, int b, int c)
    {
        _angles[a] += Maths.Angle(At(b) - At(a), At(c) - At(a));
        float length = Vector3.Distance(At(a), At(b));
        _reaches[a] = Math.Max(_reaches[a], length);
        _reaches[b] = Math.Max(_reaches[b], length);
        (int, int) edge = (Math.Min(a, b), Math.Max(a, b));
        if (!_rim.Add(edge))
            _rim.Remove(edge);
    }
}
