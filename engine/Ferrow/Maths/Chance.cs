using System.Numerics;

namespace Ferrow;

/// <summary>The random number generator: the same seed gives the same sequence on every machine.</summary>
public static class Chance
{
    private static ulong _state;

    /// <summary>Restarts the sequence.</summary>
    public static void Seed(int seed) => _state = (ulong)(uint)seed;

    /// <summary>
    /// A random integer from the first bound (inclusive) to the second (exclusive); the second may be the lower one.
    /// </summary>
    public static int Int(int from, int below)
    {
        if (from == below)
            return from;
        long span = (long)below - from;
        long offset = (long)(Next() % (ulong)Math.Abs(span));
        return (int)(from + Math.Sign(span) * offset);
    }

    /// <summary>A random number between the bounds, both inclusive.</summary>
    public static float Float(float from, float to) =>
        (float)(from + ((double)to - from) * ((Next() >> 11) / (double)((1UL << 53) - 1)));

    /// <summary>A random point in the unit circle.</summary>
    public static Vector2 InCircle()
    {
        Vector2 point;
        do point = new Vector2(Float(-1, 1), Float(-1, 1));
        while (point.LengthSquared() > 1);
        return point;
    }

    /// <summary>A random point in the unit sphere.</summary>
    public static Vector3 InSphere()
    {
        Vector3 point;
        do point = new Vector3(Float(-1, 1), Float(-1, 1), Float(-1, 1));
        while (point.LengthSquared() > 1);
        return point;
    }

    // SplitMix64: small, fast and random enough for a game.
    private static ulong Next()
    {
        ulong z = _state += 0x9E3779B97F4A7C15;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }
}
