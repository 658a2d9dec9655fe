using System.Numerics;

namespace Ferrow;

/// <summary>
/// 2D raycasts and overlap queries. Hits are sorted nearest first, ties front-most first; the caller's span limits their number.
/// Triggers are included, disabled colliders are not.
/// </summary>
public static class Physics2D
{
    private static PhysicsWorld2D World => GameRun.Current.Physics;

    /// <summary>A raycast for the first collider; a zero direction tests the starting point.</summary>
    public static bool First(Vector2 from, Vector2 direction, float length, int layers, out Hit2D hit)
    {
        hit = default;
        return World.Cast(from, direction, length, layers, new Span<Hit2D>(ref hit)) > 0;
    }

    /// <summary>A raycast for all colliders along the ray; returns the number of hits written.</summary>
    public static int All(Vector2 from, Vector2 direction, float length, int layers, Span<Hit2D> hits) =>
        World.Cast(from, direction, length, layers, hits);

    /// <summary>The colliders that overlap a circle; a radius of 0 tests a point.</summary>
    public static int Touching(Vector2 center, float radius, int layers, Span<Collider2D> found) =>
        World.FindTouching(center, radius, layers, found);

    /// <summary>Lets two colliders pass through each other without a contact.</summary>
    public static void Ignore(Collider2D a, Collider2D b, bool ignore = true) => World.Ignored.Set(a, b, ignore);
}
