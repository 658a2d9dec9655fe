using System.Numerics;

namespace Ferrow;

/// <summary>Geometry in the ground plan: the world seen from above, with x to the right and z as the second axis.</summary>
internal static class Plan
{
    /// <summary>A point this near to a triangle is in it, so that rounding cannot open gaps along edges.</summary>
    public const float Tolerance = 0.001f;

    public static Vector2 Of(Vector3 point) => new(point.X, point.Z);

    /// <summary>Twice the signed area of a triangle: positive when the point is left of the line from a to b.</summary>
    public static float Side(Vector2 a, Vector2 b, Vector2 point) => Lines.Cross(b - a, point - a);
}
