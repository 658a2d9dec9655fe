using System.Numerics;

namespace Ferrow;

public static class Physics2D
{
    public static bool First(Vector2 from, Vector2 direction, float length, int layers, out Hit2D hit) => throw null!;
    public static int All(Vector2 from, Vector2 direction, float length, int layers, Span<Hit2D> hits) => throw null!;
    public static int Touching(Vector2 center, float radius, int layers, Span<Collider2D> found) => throw null!;
    public static void Ignore(Collider2D a, Collider2D b, bool ignore = true) => throw null!;
}
