using System.Numerics;

namespace Ferrow;

/// <summary>A collider of any shape: closed paths, filled by the even-odd rule, so that a path inside another is a hole.</summary>
public class PolygonCollider2D : OutlineCollider2D
{
    private readonly List<Vector2[]> _paths = [];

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
            Reshape();
        }
    }

    /// <summary>All paths at once, as content gives them.</summary>
    public Vector2[][] Paths
    {
        get => [.. _paths.Select(static path => (Vector2[])path.Clone())];
        set
        {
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

    private protected override void FillOutline()
    {
        Span<Vector2> world = stackalloc Vector2[128];
        foreach (Vector2[] path in _paths)
        {
            Span<Vector2> points = path.Length <= world.Length ? world[..path.Length] : new Vector2[path.Length];
            for (int i = 0; i < path.Length; i++)
                points[i] = ToWorld(path[i]);
            Outline.Add(points);
        }
    }
}
