using System.Numerics;

namespace Ferrow;

/// <summary>
/// Raycasts and overlap tests among the 3D colliders. Hits come nearest first; the caller's span says how many are wanted.
/// Colliders that are off do not count, nor does one in which a ray starts.
/// </summary>
public static class Physics3D
{
    /// <summary>World units a second squared. A value that is not finite is ignored.</summary>
    public static Vector3 Gravity
    {
        get => World.Gravity;
        set => World.Gravity = value.IsFinite() ? value : World.Gravity;
    }

    private static PhysicsWorld3D World => GameRun.Current.Physics3D;

    /// <summary>The first collider on a ray; with a radius it is a sphere cast.</summary>
    public static bool First(Ray ray, float length, int layers, out Hit3D hit, float radius = 0, bool triggers = true)
    {
        hit = default;
        return World.Cast(ray, length, layers, new Span<Hit3D>(ref hit), radius, triggers) > 0;
    }

    /// <summary>A raycast for all colliders along the ray; returns the number of hits written.</summary>
    public static int All(Ray ray, float length, int layers, Span<Hit3D> hits) => World.Cast(ray, length, layers, hits, 0, true);

    /// <summary>The colliders that overlap a capsule between two points, the asker's own included.</summary>
    public static int Touching(Vector3 from, Vector3 to, float radius, int layers, Span<Collider3D> found) =>
        World.FindTouching(Convex.Capsule(from, to, radius), layers, found);

    /// <summary>Lets two colliders pass through each other without a contact.</summary>
    public static void Ignore(Collider3D a, Collider3D b, bool ignore = true) => World.Ignore(a, b, ignore);
}
