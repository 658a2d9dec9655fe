using System.Numerics;

namespace Ferrow;

/// <summary>A rectangle, by its minimum corner and its size.</summary>
public record struct Rect(float X, float Y, float Width, float Height)
{
    /// <summary>
    /// The lower edges are inclusive and the upper ones exclusive, so adjacent rectangles never both contain a point.
    /// </summary>
    public readonly bool Contains(Vector2 point) => point.X >= X && point.X < X + Width && point.Y >= Y && point.Y < Y + Height;
}
