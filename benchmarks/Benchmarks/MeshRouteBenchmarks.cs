using TLW;

namespace Benchmarks;

/// <summary>How long does a click take to find its way round a wall, on a mesh collider of about 2,000 triangles?</summary>
[MemoryDiagnoser]
public class MeshRouteBenchmarks
{
    private const int Side = 32;

    private static readonly Vector3 _from = new(16, 0, 14);
    private static readonly Vector3 _to = new(16, 0, 19);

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
        Console.WriteLine($"// {Click().Length} points");
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    [Benchmark(Description = "a click across the wall")]
    public Vector3[] Click() => KickStarter.navigationManager.navigationEngine.GetPointsArray(_from, _to);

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
