/*
 * Counts how many of a million small circles touch a ragged polygon with two holes. Open builds
 * the polygon and draws 1,024 random points in advance, so the measured loop contains the overlap
 * tests and hardly anything else. Touch returns its sum so that the work can't be optimised away.
 */
namespace Benchmarks;

/// <summary>How fast is the test that pathfinding runs a million times: does a small circle overlap the walkable area?</summary>
[MemoryDiagnoser]
public class ColliderBenchmarks
{
    private const int Tests = 1_000_000;

    /// <summary>
    /// One buffer serves all tests, so the loop allocates no result arrays itself.
    /// </summary>
    private readonly Collider2D[] _found = new Collider2D[1];
    private readonly Vector2[] _points = new Vector2[1024];
    private GameRun _run = null!;

    [GlobalSetup]
    public void Open()
    {
        _run = new GameRun(new RunOptions { Seed = 1 });
        _run.Frame(1 / 60f);
        var ground = new GameObject("Ground").Add<PolygonCollider2D>();
        // The outline has 80 points and the holes 10 each, which makes the 100 of the description.
        ground.Paths = [Ring(Vector2.Zero, 10, 80), Ring(new Vector2(4, 0), 1, 10), Ring(new Vector2(-4, 2), 1.5f, 10)];
        for (int i = 0; i < _points.Length; i++)
            _points[i] = Chance.InCircle() * 11;
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    [Benchmark(Description = "1,000,000 small circles against 100 points with two holes")]
    public int Touch()
    {
        int count = 0;
        // The mask wraps the index and needs a power of two as the array's length: test 1024 uses
        // point 0 again.
        for (int i = 0; i < Tests; i++)
            count += Physics2D.Touching(_points[i & 1023], 0.05f, -1, _found);
        return count;
    }

    /// <summary>A polygon with a ragged edge.</summary>
    private static Vector2[] Ring(Vector2 center, float radius, int points) =>
        [
            .. Enumerable
                .Range(0, points)
                .Select(i =>
                    center
                    + radius
                        * (i % 2 == 0 ? 1 : 0.8f)
                        * new Vector2(MathF.Sin(i * MathF.Tau / points), MathF.Cos(i * MathF.Tau / points))
                ),
        ];
}
