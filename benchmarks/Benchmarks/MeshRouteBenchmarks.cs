using TLW;

namespace Benchmarks;

/// <summary>How long does a click take to find its way round a wall or a barrier, on a mesh collider of about 2,000 triangles?</summary>
[MemoryDiagnoser]
public class MeshRouteBenchmarks
{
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
        KickStarter.sceneSettings.OnInitGameEngine();
        GameObject barrier = new("Barrier");
        barrier.MoveToLayer(KickStarter.settingsManager.navMeshLayer);
        barrier.Transform.Position = new Vector3(16, 0, 8);
        barrier.Add<BoxCollider3D>().Size = new Vector3(10, 1, 0.4f);
        Console.WriteLine($"// {CrossWall().Length} and {CrossBarrier().Length} points");
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    [Benchmark(Description = "a click across the wall")]
    public Vector3[] CrossWall() => Walk(fromZ: 14, toZ: 19);

    [Benchmark(Description = "a click across a barrier that stands on the mesh")]
    public Vector3[] CrossBarrier() => Walk(fromZ: 2, toZ: 14);

    private static Vector3[] Walk(float fromZ, float toZ) =>
        KickStarter.navigationManager.navigationEngine.GetPointsArray(new Vector3(16, 0, fromZ), new Vector3(16, 0, toZ));

    /// <summary>A square grid that leaves out a wall of 20 by 2 squares.</summary>
    private static Mesh MakeFloor()
    {
        List<Vector3> vertices = [];
        List<int> triangles = [];
        for (int i = 0; i < (Side + 1) * (Side + 1); i++)
            vertices.Add(new Vector3(i % (Side + 1), 0, i / (Side + 1)));
        for (int z = 0; z < Side; z++)
        {
            for (int x = 0; x < Side; x++)
            {
                int corner = z * (Side + 1) + x;
                if (x is < 6 or > 25 || z is < 16 or > 17)
                    triangles.AddRange([corner, corner + Side + 1, corner + 1, corner + 1, corner + Side + 1, corner + Side + 2]);
            }
        }
        return new Mesh { Vertices = [.. vertices], Triangles = [.. triangles] };
    }
}
