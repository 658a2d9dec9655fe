namespace TLW;

/// <summary>The convex clearance around a character that a route avoids.</summary>
internal sealed class Bystander
{
    /// <summary>Clockwise, starting straight above the centre.</summary>
    private readonly Vector2[] _corners;

    /// <summary>Outward normals, one for the edge that begins at each corner.</summary>
    private readonly Vector2[] _normals;

    private readonly Vector2 _center;
    private readonly Vector2 _radius;

    public Bystander(Vector2 center, Vector2 radius, int corners)
    {
        _center = center;
        _radius = radius;
        _corners = new Vector2[corners];
        _normals = new Vector2[corners];
        for (int i = 0; i < corners; i++)
        {
            (float sin, float cos) = MathF.SinCos(MathF.Tau * i / corners);
            _corners[i] = center + new Vector2(sin, cos) * radius;
        }
        for (int i = 0; i < corners; i++)
        {
            Vector2 edge = _corners[(i + 1) % corners] - _corners[i];
            _normals[i] = Vector2.Normalize(new Vector2(-edge.Y, edge.X));
        }
    }

    public ReadOnlySpan<Vector2> Corners => _corners;

    public Bystander WithHalfClearance() => new(_center, _radius / 2, _corners.Length);

    /// <summary>Whether a line cuts into the clearance by more than the leeway.</summary>
    public bool Blocks(Vector2 from, Vector2 to, float leeway)
    {
        float enters = 0,
            leaves = 1;
        for (int i = 0; i < _corners.Length; i++)
        {
            float start = Vector2.Dot(_normals[i], from - _corners[i]) + leeway;
            float end = Vector2.Dot(_normals[i], to - _corners[i]) + leeway;
            if (start >= 0 && end >= 0)
                return false;
            if (start > 0)
                enters = MathF.Max(enters, start / (start - end));
            else if (end > 0)
                leaves = MathF.Min(leaves, start / (start - end));
        }
        return enters < leaves;
    }

    /// <summary>The point of the outline that is nearest to a point.</summary>
    public Vector2 Closest(Vector2 point)
    {
        Vector2 closest = _corners[0];
        for (int i = 0; i < _corners.Length; i++)
        {
            Vector2 edge = _corners[(i + 1) % _corners.Length] - _corners[i];
            Vector2 position =
                _corners[i] + edge * Math.Clamp(Vector2.Dot(point - _corners[i], edge) / edge.LengthSquared(), 0, 1);
            if (Vector2.DistanceSquared(position, point) < Vector2.DistanceSquared(closest, point))
                closest = position;
        }
        return closest;
    }
}
