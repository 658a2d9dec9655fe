/*
 * Rebuilds its world edges in PlaceShape, through the subclass's FillOutline, and leaves the
 * queries to Outline. FillOutline must add points already in world space.
 */
using System.Numerics;

namespace Ferrow;

/// <summary>What boxes and polygons share: a shape made of straight edges.</summary>
public abstract class OutlineCollider2D : Collider2D
{
    internal Outline Outline { get; } = new();

    private protected override void PlaceShape()
    {
        Outline.Clear();
        FillOutline();
        bool hasEdges = Outline.Edges.Count > 0;
        // An empty outline has an inside-out box, so the shape shrinks to one point instead.
        Low = hasEdges ? Outline.Low : ToWorld(Vector2.Zero);
        High = hasEdges ? Outline.High : Low;
    }

    private protected override bool ShapeTouches(Vector2 center, float radius) =>
        radius == 0 ? Outline.Contains(center) : Outline.Touches(center, radius);

    private protected override Vector2 ClosestOnEdge(Vector2 point) => Outline.Closest(point);

    private protected override float DistanceToEdge(Vector2 from, Vector2 direction) => Outline.Distance(from, direction);

    private protected abstract void FillOutline();
}
