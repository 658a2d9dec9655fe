using System.Numerics;

namespace Ferrow;

public static class Chance
{
    public static void Seed(int seed) => throw null!;
    public static int Int(int from, int below) => throw null!;
    public static float Float(float from, float to) => throw null!;
    public static Vector2 InCircle() => throw null!;
    public static Vector3 InSphere() => throw null!;
}
