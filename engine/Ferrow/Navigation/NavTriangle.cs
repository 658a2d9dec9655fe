/*
 * Tests points of the ground plan against one triangle. Closest returns a point inside unchanged
 * and otherwise the nearest point on the three edges; Contains accepts whatever lies within
 * Plan.Tolerance of that result.
 */
using System.Numerics;

namespace Ferrow;

/// <summary>A triangle of the ground plan, anticlockwise. Edge i leads from corner i to the next.</summary>
internal readonly record struct NavTriangle(Vector2 A, Vector2 B, Vector2 C)
{
    /// <summary>
    /// Wraps around, so edge 2 can ask for corner 3 and get A.
    /// </summary>
    public Vector2 this[int corner] =>
        (corner % 3) switch
        {
            0 => A,
            1 => B,
            _ => C,
        };

    public Vector2 Low => Vector2.Min(A, Vector2.Min(B, C));
    public Vector2 High => Vector2.Max(A, Vector2.Max(B, C));

    public bool Contains(Vector2 point) => Vector2.DistanceSquared(Closest(point), point) <= Plan.Tolerance * Plan.Tolerance;

    public Vector2 Closest(Vector2 point)
    {
        // Left of all three edges means inside, which holds only for anticlockwise corners.
        if (Plan.Side(A, B, point) >= 0 && Plan.Side(B, C, point) >= 0 && Plan.Side(C, A, point) >= 0)
            return point;
        Vector2 closest = A;
        for (int edge = 0; edge < 3; edge++)
        {
            Vector2 candidate = Lines.Closest(this[edge], this[edge + 1], point);
            if (Vector2.DistanceSquared(candidate, point) < Vector2.DistanceSquared(closest, point))
                closest = candidate;
        }
        return closest;
    }
}
