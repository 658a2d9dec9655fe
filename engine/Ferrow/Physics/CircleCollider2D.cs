/*
 * Keeps a circle's world center and radius for queries and collisions. The base class calls
 * PlaceShape before it reads them after a move or a Reshape, and passes only points outside the
 * circle to the two edge methods.
 */
using System.Numerics;

namespace Ferrow;

/// <summary>A circular collider. Under non-uniform scale it stays a circle and uses the larger axis.</summary>
public class CircleCollider2D : Collider2D
{
    private float _radius = 0.5f;

    /// <summary>Before its object's scale.</summary>
    public float Radius
    {
        get => _radius;
        set
        {
            if (_radius == value)
                return;
            _radius = value;
            Reshape();
        }
    }

    internal Vector2 Center { get; private set; }
    internal float WorldRadius { get; private set; }

    private protected override void PlaceShape()
    {
        Vector3 scale = Vector3.Abs(Transform.Scale);
        Center = ToWorld(Vector2.Zero);
        WorldRadius = _radius * MathF.Max(scale.X, scale.Y);
        Low = Center - new Vector2(WorldRadius);
        High = Center + new Vector2(WorldRadius);
    }

    private protected override bool ShapeTouches(Vector2 center, float radius) =>
        Vector2.DistanceSquared(center, Center) <= (radius + WorldRadius) * (radius + WorldRadius);

    private protected override Vector2 ClosestOnEdge(Vector2 point) => Center + Vector2.Normalize(point - Center) * WorldRadius;

    private protected override float DistanceToEdge(Vector2 from, Vector2 direction)
    {
        Vector2 way = Center - from;
        float along = Vector2.Dot(way, direction);
        // Pythagoras gives the squared half chord, negative when the ray's line misses; direction
        // must have length 1. From (0, 0) along (1, 0) to a circle at (5, 3) with radius 5: 25 -
        // (34 - 25) = 16, so the hit is at 5 - 4 = 1.
        float inside = WorldRadius * WorldRadius - (way.LengthSquared() - along * along);
        return along < 0 || inside < 0 ? float.PositiveInfinity : along - MathF.Sqrt(inside);
    }
}
