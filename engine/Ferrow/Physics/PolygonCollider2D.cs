using System.Numerics;

namespace Ferrow;

/// <summary>A collider of any shape: closed paths, filled by the even-odd rule, so that a path inside another is a hole.</summary>
public class PolygonCollider2D : OutlineCollider2D
{
    private readonly List<Vector2[]> _paths = [];

    /// <summary>The index of the first path of each hole made by <see cref="Cut"/>.</summary>
    private readonly List<int> _holeStarts = [];

    /// <summary>How many paths there are; new ones are empty.</summary>
    public int PathCount
    {
        get => _paths.Count;
        set
        {
            if (value == _paths.Count)
                return;
            while (_paths.Count < value)
                _paths.Add([]);
            _paths.RemoveRange(value, _paths.Count - value);
            _holeStarts.RemoveAll(start => start >= value);
            Reshape();
        }
    }

    /// <summary>All paths at once, as content gives them.</summary>
    public Vector2[][] Paths
    {
        get => [.. _paths.Select(static path => (Vector2[])path.Clone())];
        set
        {
            _holeStarts.Clear();
            PathCount = value.Length;
            for (int i = 0; i < value.Length; i++)
                SetPath(i, value[i]);
        }
    }

    /// <summary>The points of a path, in the object's own space.</summary>
    public ReadOnlySpan<Vector2> GetPath(int index) => _paths[index];

    /// <summary>Replaces the points of one of the <see cref="PathCount"/> paths.</summary>
    public void SetPath(int index, ReadOnlySpan<Vector2> points)
    {
        if (_paths[index].Length == points.Length)
            points.CopyTo(_paths[index]);
        else
            _paths[index] = points.ToArray();
        Reshape();
    }

    /// <summary>
    /// Adds the paths of a hole. A path that is merely set would fill the area again where it overlaps another hole or the edge;
    /// this one stays a hole everywhere.
    /// </summary>
    public void Cut(params Vector2[][] hole)
    {
        if (hole.Length == 0)
            return;
        _holeStarts.Add(_paths.Count);
        _paths.AddRange(hole);
        Reshape();
    }

    private protected override void FillOutline()
    {
        if (_holeStarts.Count > 0)
        {
            FillAroundHoles();
            return;
        }
        Span<Vector2> world = stackalloc Vector2[128];
        foreach (Vector2[] path in _paths)
        {
            Span<Vector2> points = path.Length <= world.Length ? world[..path.Length] : new Vector2[path.Length];
            for (int i = 0; i < path.Length; i++)
                points[i] = ToWorld(path[i]);
            Outline.Add(points);
        }
    }

    private void FillAroundHoles()
    {
        Vector2[][] world = [.. _paths.Select(path => Array.ConvertAll(path, ToWorld))];
        IEnumerable<Vector2[][]> holes = _holeStarts.Select(
            (start, i) => world[start..(i + 1 < _holeStarts.Count ? _holeStarts[i + 1] : world.Length)]
        );
        foreach (Vector2[] path in PolygonCutter.Subtract(world[.._holeStarts[0]], holes))
            Outline.Add(path);
    }
}
