using System.Numerics;

namespace Ferrow;

/// <summary>
/// The navigation mesh: where an agent can stand, baked from the active <see cref="NavSource"/> objects whenever a scene opens
/// or closes. It has one level: where grounds overlap, the highest counts.
/// </summary>
public static class NavMesh
{
    /// <summary>How far the mesh keeps from obstacles and edges.</summary>
    public const float AgentRadius = 0.4f;

    /// <summary>An obstacle that hangs higher than this above the ground blocks nothing.</summary>
    public const float AgentHeight = 2;

    /// <summary>Neighbouring grounds whose heights differ by more than this are not connected.</summary>
    public const float StepHeight = 0.4f;

    /// <summary>Whether the open scenes have no walkable ground.</summary>
    public static bool IsEmpty => Surface is null;

    private static NavSurface? Surface => GameRun.Current.Navigation.Surface;

    /// <summary>Bakes the mesh again, after sources have moved or been switched on or off.</summary>
    public static void Build() => GameRun.Current.Navigation.Build();

    /// <summary>
    /// Finds a path, both ends included; false when either end is off the mesh. When the ends are not connected, the path
    /// stops at the nearest point that can be reached.
    /// </summary>
    public static bool Route(Vector3 from, Vector3 to, List<Vector3> corners)
    {
        corners.Clear();
        return Surface?.Route(from, to, corners) ?? false;
    }

    /// <summary>The point of the mesh that is nearest seen from above, if it lies within the radius.</summary>
    public static bool Nearest(Vector3 point, float radius, out Vector3 found)
    {
        found = point;
        if (Surface is not { } surface || !point.IsFinite())
            return false;
        Vector3 nearest = surface.Lift(surface.Closest(Plan.Of(point)));
        if (Vector3.Distance(nearest, point) > radius)
            return false;
        found = nearest;
        return true;
    }

    /// <summary>A raycast along the mesh: whether the straight line leaves it, and where. Off the mesh it is blocked at its start.</summary>
    public static bool Blocked(Vector3 from, Vector3 to, out Vector3 at)
    {
        at = from;
        if (Surface is not { } surface || !surface.Contains(Plan.Of(from)) || !to.IsFinite())
            return true;
        float share = surface.Raycast(Plan.Of(from), Plan.Of(to));
        at = surface.Lift(Plan.Of(Vector3.Lerp(from, to, share)));
        return share < 1;
    }
}
