using System.Numerics;

namespace Ferrow;

/// <summary>
/// Asks which colliders lie where. Hits come nearest first, and of equal ones the front-most first; the caller's span says
/// how many are wanted. Triggers count, colliders that are off do not.
/// </summary>
public static class Physics2D
{
    private static PhysicsWorld2D World => GameRun.Current.Physics;

    /// <summary>The first collider on a ray; a direction of zero asks for the point it starts at.</summary>
    public static bool First(Vector2 from, Vector2 direction, float length, int layers, out Hit2D hit)
    {
        hit = default;
        return World.Cast(from, direction, length, layers, new Span<Hit2D>(ref hit)) > 0;
    }

    public static int All(Vector2 from, Vector2 direction, float length, int layers, Span<Hit2D> hits) =>
        World.Cast(from, direction, length, layers, hits);

    /// <summary>The colliders that a circle touches; a radius of 0 asks for a point.</summary>
    public static int Touching(Vector2 center, float radius, int layers, Span<Collider2D> found) =>
        World.FindTouching(center, radius, layers, found);

    /// <summary>Lets two colliders pass through each other without a contact.</summary>
    public static void Ignore(Collider2D a, Collider2D b, bool ignore = true) => World.Ignored.Set(a, b, ignore);
}
