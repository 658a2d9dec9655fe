using System.Numerics;

namespace Ferrow;

public record struct Rect(float X, float Y, float Width, float Height)
{
    public bool Contains(Vector2 point) => throw null!;
}
