using System.Numerics;

namespace Ferrow;

/// <summary>
/// Comparisons, angles and rotations in the engine's coordinates: left-handed, x right, y up, z into the screen. Angles are in
/// degrees: yaw clockwise seen from above, pitch downwards, roll anticlockwise on screen.
/// </summary>
public static class Maths
{
    private const float ToRadians = MathF.PI / 180;
    private const float ToDegrees = 180 / MathF.PI;
    private const float SameSquaredDistance = 9.99999944e-11f;
    private const float SmallestLength = 1e-5f;

    /// <summary>True when the numbers are approximately equal, within rounding error.</summary>
    public static bool Same(float a, float b) =>
        MathF.Abs(a - b) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8 * float.Epsilon);

    /// <summary>True when the two are approximately equal, within rounding error.</summary>
    public static bool Same(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < SameSquaredDistance;

    /// <summary>True when the two are approximately equal, within rounding error.</summary>
    public static bool Same(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < SameSquaredDistance;

    /// <summary>True when the rotations are approximately equal; a quaternion and its negative differ.</summary>
    public static bool Same(Quaternion a, Quaternion b) => Quaternion.Dot(a, b) > 0.999999f;

    /// <summary>The normalised vector; zero if it is too short to have a direction.</summary>
    public static Vector3 Direction(Vector3 v) => v.Length() is var length && length > SmallestLength ? v / length : Vector3.Zero;

    /// <summary>The angle between two directions, 0 to 180.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        float lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * ToDegrees;
    }

    /// <summary>The angle between two rotations, 0 to 180.</summary>
    public static float Angle(Quaternion a, Quaternion b)
    {
        float dot = MathF.Min(MathF.Abs(Quaternion.Dot(a, b)), 1);
        return dot > 0.999999f ? 0 : MathF.Acos(dot) * 2 * ToDegrees;
    }

    /// <summary>The angle from one direction to the other, negative when the turn about the axis goes the other way.</summary>
    public static float SignedAngle(Vector3 a, Vector3 b, Vector3 axis)
    {
        float angle = Angle(a, b);
        return Vector3.Dot(axis, Vector3.Cross(a, b)) < 0 ? -angle : angle;
    }

    /// <summary>The rotation for Euler angles: about z, then x, then y.</summary>
    public static Quaternion Rotation(Vector3 angles) =>
        Turn(angles.Y, Vector3.UnitY) * Turn(angles.X, Vector3.UnitX) * Turn(angles.Z, Vector3.UnitZ);

    /// <summary>The Euler angles of a rotation, each from 0 to below 360: the inverse of <see cref="Rotation"/>.</summary>
    public static Vector3 Angles(Quaternion q)
    {
        Vector3 forward = Vector3.Transform(Vector3.UnitZ, q);
        float pitch = MathF.Asin(Math.Clamp(-forward.Y, -1, 1));
        float yaw,
            roll;
        if (MathF.Abs(forward.Y) < 0.99999f)
        {
            yaw = MathF.Atan2(forward.X, forward.Z);
            roll = MathF.Atan2(Vector3.Transform(Vector3.UnitX, q).Y, Vector3.Transform(Vector3.UnitY, q).Y);
        }
        else
        {
            // Gimbal lock: looking straight up or down, yaw and roll are the same rotation, so all of it is reported as yaw.
            Vector3 right = Vector3.Transform(Vector3.UnitX, q);
            yaw = MathF.Atan2(-right.Z, right.X);
            roll = 0;
        }
        return new Vector3(FullTurn(pitch), FullTurn(yaw), FullTurn(roll));
    }

    /// <summary>The rotation by an angle about an axis.</summary>
    public static Quaternion Turn(float degrees, Vector3 axis) =>
        Quaternion.CreateFromAxisAngle(Direction(axis), degrees * ToRadians);

    /// <summary>A look rotation that keeps its up axis as close to the world's as possible.</summary>
    public static Quaternion Look(Vector3 forward) => Look(forward, Vector3.UnitY);

    /// <summary>
    /// A look rotation: maps forward to this direction, with its up axis as close to <paramref name="up"/> as possible.
    /// </summary>
    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        Vector3 z = Direction(forward);
        if (z == Vector3.Zero)
            return Quaternion.Identity;
        Vector3 x = Direction(Vector3.Cross(up, z));
        // Parallel to "up", as for a character walking up a 2D scene: any side axis will do, as long as it is consistent.
        if (x == Vector3.Zero)
            x = Direction(Vector3.Cross(MathF.Abs(z.Y) > 0.5f ? Vector3.UnitZ * -MathF.Sign(z.Y) : Vector3.UnitY, z));
        Vector3 y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(
            new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1)
        );
    }

    /// <summary>For limits that come from content: where they cross, the minimum wins and nothing throws.</summary>
    public static float Clamp(float value, float min, float max) => MathF.Max(MathF.Min(value, max), min);

    /// <summary>Linear interpolation; the share is clamped from 0 to 1.</summary>
    public static float Lerp(float a, float b, float share) => a + (b - a) * Math.Clamp(share, 0, 1);

    /// <summary>
    /// Normalised linear interpolation along the shorter arc; faster than <see cref="Slerp"/> and nearly as even.
    /// </summary>
    public static Quaternion Lerp(Quaternion a, Quaternion b, float share) => Quaternion.Lerp(a, b, Math.Clamp(share, 0, 1));

    /// <summary>Spherical interpolation along the shorter arc; the share is clamped from 0 to 1.</summary>
    public static Quaternion Slerp(Quaternion a, Quaternion b, float share) => Quaternion.Slerp(a, b, Math.Clamp(share, 0, 1));

    /// <summary>Turns a vector towards another one and changes its length, both by no more than given.</summary>
    public static Vector3 TurnTowards(Vector3 from, Vector3 to, float maxRadians, float maxLength)
    {
        float fromLength = from.Length(),
            toLength = to.Length();
        float length = fromLength + Math.Clamp(toLength - fromLength, -maxLength, maxLength);
        if (fromLength <= SmallestLength || toLength <= SmallestLength)
            return Direction(toLength <= SmallestLength ? from : to) * length;

        float angle = Angle(from, to) * ToRadians;
        if (angle <= maxRadians)
            return to / toLength * length;
        Vector3 axis = Direction(Vector3.Cross(from, to));
        if (axis == Vector3.Zero)
            axis = Direction(Vector3.Cross(from, MathF.Abs(from.Y) < 0.9f * fromLength ? Vector3.UnitY : Vector3.UnitX));
        return Vector3.Transform(from / fromLength, Quaternion.CreateFromAxisAngle(axis, maxRadians)) * length;
    }

    /// <summary>Truncates towards zero; NaN and out-of-range values give the smallest <see cref="int"/>.</summary>
    public static int Whole(float value) => value is >= int.MinValue and < 2147483648f ? (int)value : int.MinValue;

    /// <summary>Smoothstep: eases a value from 0 to 1 in and out.</summary>
    internal static float SmoothStep(float share) => share * share * (3 - 2 * share);

    private static float FullTurn(float radians)
    {
        float degrees = radians * ToDegrees % 360;
        if (degrees < 0)
            degrees += 360;
        return degrees >= 360 ? 0 : degrees;
    }
}
