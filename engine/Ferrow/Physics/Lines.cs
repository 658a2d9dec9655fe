using System.Numerics;

namespace Ferrow;

/// <summary>Distances between points and line segments.</summary>
internal static class Lines
{
    public static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>The closest point on the segment from a to b.</summary>
    public static Vector2 Closest(Vector2 a, Vector2 b, Vector2 point)
    {
        Vector2 along = b - a;
        float length = along.LengthSquared();
        return length == 0 ? a : a + along * Math.Clamp(Vector2.Dot(point - a, along) / length, 0, 1);
    }

    /// <summary>The distance between two segments; 0 if they cross.</summary>
    public static float Distance(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        if (Cross(b - a, c - a) * Cross(b - a, d - a) < 0 && Cross(d - c, a - c) * Cross(d - c, b - c) < 0)
            return 0;
        float nearest = MathF.Min(
            MathF.Min(Vector2.DistanceSquared(c, Closest(a, b, c)), Vector2.DistanceSquared(d, Closest(a, b, d))),
            MathF.Min(Vector2.DistanceSquared(a, Closest(c, d, a)), Vector2.DistanceSquared(b, Closest(c, d, b)))
        );
        return MathF.Sqrt(nearest);
    }
}
