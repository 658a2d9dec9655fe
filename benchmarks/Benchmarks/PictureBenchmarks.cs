namespace Benchmarks;

/// <summary>What does it cost to build the draw list of a full scene every frame?</summary>
[MemoryDiagnoser]
public class PictureBenchmarks
{
    private GameRun _run = null!;

    [Params(400, 2000)]
    public int Sprites { get; set; }

    [GlobalSetup]
    public void Open()
    {
        _run = new GameRun(new RunOptions { Seed = 1 });
        new GameObject("Camera").Add<Camera>().Transform.Position = new Vector3(0, 0, -10);
        var sprite = new Sprite(new Texture(64, 64), new Rect(0, 0, 64, 64));
        Transform? group = null;
        for (int i = 0; i < Sprites; i++)
        {
            // Every fourth sprite stands alone; the others are parts of characters, which sorting groups hold together.
            if (i % 4 == 0)
                group = new GameObject("Group").Add<SortingGroup>().Transform;
            var it = new GameObject("Sprite", i % 4 == 3 ? null : group);
            it.Transform.Position = new Vector3(Chance.Float(-8, 8), Chance.Float(-5, 5), Chance.Float(0, 5));
            it.Add<SpriteRenderer>().Sprite = sprite;
        }
        _run.Frame(1 / 60f);
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    [Benchmark]
    public void Paint() => _run.Painter.Paint();
}
