/*
 * Measures baking a navigation mesh and finding a route across it. Open lays a floor, stands 324
 * randomly shifted and turned pillars on it and bakes once, because Route needs a finished mesh.
 * It prints the triangle count, so that a change in the mesh's size shows up beside the figures.
 */
namespace Benchmarks;

/// <summary>What baking and a route cost on a navigation mesh of about 2,000 triangles: a hall with 18 by 18 turned pillars.</summary>
[MemoryDiagnoser]
public class NavMeshBenchmarks
{
    private const int Rows = 18;
    private const float Spacing = 4;

    /// <summary>
    /// Handed to each route search, so the benchmark itself creates no new list.
    /// </summary>
    private readonly List<Vector3> _corners = [];
    private GameRun _run = null!;

    [GlobalSetup]
    public void Open()
    {
        _run = new GameRun(new RunOptions { Seed = 1 });
        _run.Frame(1 / 60f);
        // The floor's top lies at y = 0, and it reaches 2 units beyond the pillar grid on every
        // side.
        AddBox(
            new Vector3(Rows * Spacing / 2, -0.5f, Rows * Spacing / 2),
            new Vector3(Rows * Spacing + 4, 1, Rows * Spacing + 4)
        );
        for (int i = 0; i < Rows * Rows; i++)
        {
            // Each pillar stays near the middle of its 4-unit cell: number 20, in column 2 and row
            // 1, gets an x from 9.6 to 10.4. Neighbours therefore can't touch, however they are
            // turned.
            Vector3 center = new(
                (i % Rows + Chance.Float(0.4f, 0.6f)) * Spacing,
                1,
                (i / Rows + Chance.Float(0.4f, 0.6f)) * Spacing
            );
            NavSource pillar = AddBox(center, new Vector3(1, 2, 1));
            pillar.Transform.Angles = new Vector3(0, Chance.Float(0, 90), 0);
            pillar.IsObstacle = true;
        }
        NavMesh.Build();
        Console.WriteLine($"// {_run.Navigation.Surface!.Triangles.Length} triangles");
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    [Benchmark(Description = "A route from corner to corner")]
    public bool Route() => NavMesh.Route(Vector3.Zero, new Vector3(Rows * Spacing, 0, Rows * Spacing), _corners);

    [Benchmark(Description = "Baking")]
    public void Build() => NavMesh.Build();

    private static NavSource AddBox(Vector3 center, Vector3 size)
    {
        GameObject box = new("Box");
        box.Transform.Position = center;
        box.Add<BoxCollider3D>().Size = size;
        return box.Add<NavSource>();
    }
}
