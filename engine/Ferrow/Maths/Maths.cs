using System.Numerics;

namespace Ferrow;

public static class Maths
{
    public static bool Same(float a, float b) => throw null!;
    public static bool Same(Vector2 a, Vector2 b) => throw null!;
    public static bool Same(Vector3 a, Vector3 b) => throw null!;
    public static bool Same(Quaternion a, Quaternion b) => throw null!;
    public static Vector3 Direction(Vector3 v) => throw null!;
    public static float Angle(Vector3 a, Vector3 b) => throw null!;
    public static float Angle(Quaternion a, Quaternion b) => throw null!;
    public static float SignedAngle(Vector3 a, Vector3 b, Vector3 axis) => throw null!;
    public static Quaternion Rotation(Vector3 angles) => throw null!;
    public static Vector3 Angles(Quaternion q) => throw null!;
    public static Quaternion Turn(float degrees, Vector3 axis) => throw null!;
    public static Quaternion Look(Vector3 forward) => throw null!;
    public static Quaternion Look(Vector3 forward, Vector3 up) => throw null!;
    public static float Lerp(float a, float b, float share) => throw null!;
    public static Quaternion Lerp(Quaternion a, Quaternion b, float share) => throw null!;
    public static Quaternion Slerp(Quaternion a, Quaternion b, float share) => throw null!;
    public static Vector3 TurnTowards(Vector3 from, Vector3 to, float maxRadians, float maxLength) => throw null!;
    public static int Whole(float value) => throw null!;
}
