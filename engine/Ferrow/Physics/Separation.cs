using System.Numerics;

namespace Ferrow;

/// <summary>How far two colliders are apart.</summary>
internal static class Separation
{
    /// <summary>The distance between the shapes with the first one offset; 0 if they overlap.</summary>
    public static float Between(Collider2D a, Collider2D b, Vector2 shift)
    {
        a.Place();
        b.Place();
        return (a, b) switch
        {
            (CircleCollider2D circle, _) => ToCircle(b, circle.Center + shift, circle.WorldRadius),
            (_, CircleCollider2D circle) => ToCircle(a, circle.Center - shift, circle.WorldRadius),
            _ => BetweenOutlines(((OutlineCollider2D)a).Outline, ((OutlineCollider2D)b).Outline, shift),
        };
    }

    /// <summary>The broad phase: false if the bounding boxes are farther apart than this, which rules out most pairs.</summary>
    public static bool MayBeWithin(Collider2D a, Collider2D b, float distance)
    {
        a.Place();
        b.Place();
        return a.Low.X - distance <= b.High.X
            && b.Low.X - distance <= a.High.X
            && a.Low.Y - distance <= b.High.Y
            && b.Low.Y - distance <= a.High.Y;
    }

    private static float ToCircle(Collider2D shape, Vector2 center, float radius) =>
        MathF.Max(0, Vector2.Distance(center, shape.Closest(center)) - radius);

    private static float BetweenOutlines(Outline a, Outline b, Vector2 shift)
    {
        if (a.Edges.Count == 0 || b.Edges.Count == 0)
            return float.PositiveInfinity;
        if (a.Contains(b.Edges[0].A - shift) || b.Contains(a.Edges[0].A + shift))
            return 0;
        float nearest = float.PositiveInfinity;
        foreach ((Vector2 a1, Vector2 a2) in a.Edges)
        foreach ((Vector2 b1, Vector2 b2) in b.Edges)
            nearest = MathF.Min(nearest, Lines.Distance(a1 + shift, a2 + shift, b1, b2));
        return nearest;
    }
}
