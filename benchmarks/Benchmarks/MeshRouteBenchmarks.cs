/*
 * Times the navigation engine's search on a flat grid mesh with a wall cut out of it and box
 * barriers standing on it. Open builds the floor, hands it to the scene's navigation and then adds
 * the barriers. The four benchmarks differ only in the start and end points they pass to Walk.
 * Open also runs each once and prints the number of points, which shows whether the routes really
 * bend.
 */
using TLW;

namespace Benchmarks;

/// <summary>How long does a click take to find its way round walls and barriers, on a mesh collider of about 2,000 triangles?</summary>
[MemoryDiagnoser]
public class MeshRouteBenchmarks
{
    /// <summary>
    /// Squares along each edge. 32 by 32 squares less the 40 of the wall leave 984, or 1,968
    /// triangles.
    /// </summary>
    private const int Side = 32;

    private GameRun _run = null!;

    [GlobalSetup]
    public void Open()
    {
        _run = FrameworkRun.Open();
        GameObject floor = new("Floor");
        floor.Add<MeshCollider3D>().Mesh = MakeFloor();
        KickStarter.sceneSettings.navigationMethod = TLW_NavigationMethod.meshCollider;
        KickStarter.sceneSettings.navMesh = floor.Add<NavigationMesh>();
        // Comes after the method and the mesh are set, since it starts navigation with them.
        KickStarter.sceneSettings.OnInitGameEngine();
        AddBarrier(16, 8, 10, 0.4f);
        // This barrier covers x = 3 to 25 and the next one x = 7 to 29, so their wider gaps are on
        // opposite sides and the route has to wind between them.
        AddBarrier(14, 22, 22, 0.4f);
        AddBarrier(18, 24, 22, 0.4f);
        // Four barriers form a closed square around (4, 28). They are 4.4 long but 4 apart, so
        // they overlap at the corners and leave no gap.
        foreach (int side in new[] { -2, 2 })
        {
            AddBarrier(4 + side, 28, 0.4f, 4.4f);
            AddBarrier(4, 28 + side, 4.4f, 0.4f);
        }
        Console.WriteLine(
            $"// {CrossWall().Length}, {CrossBarrier().Length}, {CrossTwoBarriers().Length} and {SeekClosedPlace().Length} points"
        );
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    [Benchmark(Description = "a click across the wall")]
    public Vector3[] CrossWall() => Walk(fromZ: 14, toZ: 19);

    [Benchmark(Description = "a click across a barrier that stands on the mesh")]
    public Vector3[] CrossBarrier() => Walk(fromZ: 2, toZ: 14);

    [Benchmark(Description = "a click across two barriers")]
    public Vector3[] CrossTwoBarriers() => Walk(fromZ: 20, toZ: 26);

    [Benchmark(Description = "a click into a place that barriers close off")]
    public Vector3[] SeekClosedPlace() => Walk(fromZ: 20, toZ: 28, toX: 4);

    /// <summary>
    /// Routes start at x = 16 and, unless toX says otherwise, aim straight along z, through the
    /// middle of the wall or barrier.
    /// </summary>
    private static Vector3[] Walk(float fromZ, float toZ, float toX = 16) =>
        KickStarter.navigationManager.navigationEngine.GetPointsArray(new Vector3(16, 0, fromZ), new Vector3(toX, 0, toZ));

    private static void AddBarrier(float x, float z, float width, float depth)
    {
        GameObject barrier = new("Barrier");
        barrier.MoveToLayer(KickStarter.settingsManager.navMeshLayer);
        barrier.Transform.Position = new Vector3(x, 0, z);
        barrier.Add<BoxCollider3D>().Size = new Vector3(width, 1, depth);
    }

    /// <summary>A square grid that leaves out a wall of 20 by 2 squares.</summary>
    private static Mesh MakeFloor()
    {
        List<Vector3> vertices = [];
        List<int> triangles = [];
        // Vertices run row by row, 33 to a row: number 35 is at x = 2, z = 1.
        for (int i = 0; i < (Side + 1) * (Side + 1); i++)
            vertices.Add(new Vector3(i % (Side + 1), 0, i / (Side + 1)));
        for (int z = 0; z < Side; z++)
        {
            for (int x = 0; x < Side; x++)
            {
                int corner = z * (Side + 1) + x;
                // Skips the squares with x from 6 to 25 and z from 16 to 17. Any other square
                // gives two triangles: corner 35 yields 35, 68, 36 and 36, 68, 69.
                if (x is < 6 or > 25 || z is < 16 or > 17)
                    triangles.AddRange([corner, corner + Side + 1, corner + 1, corner + 1, corner + Side + 1, corner + Side + 2]);
            }
        }
        return new Mesh { Vertices = [.. vertices], Triangles = [.. triangles] };
    }
}
