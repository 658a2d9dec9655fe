using System.Numerics;

namespace Ferrow;

/// <summary>Tests for NaN and infinity. A value whose squared length overflows is not finite either.</summary>
internal static class Finite
{
    public static bool IsFinite(this Vector2 value) => float.IsFinite(value.LengthSquared());

    public static bool IsFinite(this Vector3 value) => float.IsFinite(value.LengthSquared());

    public static bool IsFinite(this Quaternion value) => float.IsFinite(value.LengthSquared());
}
