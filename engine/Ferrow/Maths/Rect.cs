using System.Numerics;

namespace Ferrow;

/// <summary>A rectangle by its corner with the lowest numbers and its size.</summary>
public record struct Rect(float X, float Y, float Width, float Height)
{
    /// <summary>The lower edges belong to it and the upper ones do not: two that touch are never both hit.</summary>
    public readonly bool Contains(Vector2 point) => point.X >= X && point.X < X + Width && point.Y >= Y && point.Y < Y + Height;
}
