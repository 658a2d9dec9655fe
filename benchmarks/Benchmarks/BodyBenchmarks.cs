/*
 * Steps a physics scene of 50 boxes and 50 balls that start in a 10 by 10 grid above a floor. Open
 * builds the scene and keeps the bodies in a list. Step gives each body its spin again before the
 * frame, because bodies left alone could settle and make later steps cheaper.
 */
namespace Benchmarks;

/// <summary>What a physics step costs with many 3D bodies that never come to rest.</summary>
[MemoryDiagnoser]
public class BodyBenchmarks
{
    private readonly List<Body3D> _bodies = [];
    private GameRun _run = null!;

    [GlobalSetup]
    public void Open()
    {
        _run = new GameRun(new RunOptions { Seed = 1 });
        _run.Frame(1 / 60f);
        new GameObject("Floor").Add<BoxCollider3D>().Size = new Vector3(100, 1, 100);
        for (int i = 0; i < 100; i++)
        {
            GameObject thing = new("Thing");
            // Integer division picks the row: thing 37 goes to column 7, row 3, so x = 10.5 and z
            // = 4.5.
            thing.Transform.Position = new Vector3(i % 10 * 1.5f, 1.5f, i / 10 * 1.5f);
            _ = i % 2 == 0 ? thing.Add<BoxCollider3D>() : (Collider3D)thing.Add<SphereCollider3D>();
            _bodies.Add(thing.Add<Body3D>());
        }
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    [Benchmark(Description = "One step of 100 spinning boxes and balls on a floor")]
    public void Step()
    {
        foreach (Body3D body in _bodies)
            body.Spin = Vector3.UnitY;
        _run.Frame(Time.Step);
    }
}
