using System.Numerics;

namespace Ferrow;

/// <summary>
/// Triangulates a polygon by ear clipping. A self-intersecting polygon, an easy authoring mistake, has no correct result, but
/// still gets one and terminates.
/// </summary>
internal static class Triangulation
{
    private const float SmallestArea = 1e-6f;

    public static IEnumerable<(Vector2 A, Vector2 B, Vector2 C)> Cut(IEnumerable<Vector2> line)
    {
        List<Vector2> left = [.. line];
        float area = 0;
        for (int i = 0; i < left.Count; i++)
            area += Lines.Cross(left[i], left[(i + 1) % left.Count]);
        if (area < 0)
            left.Reverse();

        while (left.Count > 2)
        {
            int corner = Math.Max(0, Enumerable.Range(0, left.Count).FirstOrDefault(i => IsEar(left, i), -1));
            (Vector2 a, Vector2 b, Vector2 c) = Around(left, corner);
            left.RemoveAt(corner);
            if (Lines.Cross(b - a, c - a) > 2 * SmallestArea)
                yield return (a, b, c);
        }
    }

    /// <summary>True if the corner is an ear: its triangle lies inside the polygon and contains no other vertex.</summary>
    private static bool IsEar(List<Vector2> line, int corner)
    {
        (Vector2 a, Vector2 b, Vector2 c) = Around(line, corner);
        return Lines.Cross(b - a, c - a) > 0
            && !line.Exists(point =>
                point != a
                && point != b
                && point != c
                && Lines.Cross(b - a, point - a) >= 0
                && Lines.Cross(c - b, point - b) >= 0
                && Lines.Cross(a - c, point - c) >= 0
            );
    }

    private static (Vector2, Vector2, Vector2) Around(List<Vector2> line, int corner) =>
        (line[(corner + line.Count - 1) % line.Count], line[corner], line[(corner + 1) % line.Count]);
}
