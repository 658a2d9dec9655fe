/*
 * Measures a frame with no characters and with 30, so that the difference between the two figures
 * is the cost of the walkers. Open gives each one a looping path of its own, then plays 600 frames
 * before anything is measured.
 */
using TLW;

namespace Benchmarks;

/// <summary>What do characters cost in each frame while they walk?</summary>
[MemoryDiagnoser]
public class CharacterBenchmarks
{
    private GameRun _run = null!;

    [Params(0, 30)]
    public int Characters { get; set; }

    [GlobalSetup]
    public void Open()
    {
        _run = FrameworkRun.Open();
        KickStarter.settingsManager.movingTurning = MovingTurning.Ferrow2D;
        Sprite picture = new(new Texture(64, 128), new Rect(0, 0, 64, 128));
        // Walkers start one unit apart, ten to a row: number 23 stands at x = -2, y = 0.
        for (int i = 0; i < Characters; i++)
            AddWalker(new Vector3(i % 10 - 5, i / 10 - 2, 0), picture);
        for (int i = 0; i < 600; i++)
            _run.Frame(FrameworkRun.Tick);
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    [Benchmark(Description = "a frame of an empty scene with that number of characters on looping paths")]
    public void Frame() => _run.Frame(FrameworkRun.Tick);

    private static void AddWalker(Vector3 corner, Sprite picture)
    {
        GameObject round = new("Round");
        round.Transform.Position = corner;
        Paths path = round.Add<Paths>();
        path.pathType = TLW_PathType.Loop;
        // A square with sides of 2 whose first node is the place where the walker starts.
        path.nodes = [corner, corner + new Vector3(2, 0, 0), corner + new Vector3(2, 2, 0), corner + new Vector3(0, 2, 0)];

        GameObject walker = Assets.Find<GameObject>("Walker")!.Copy(corner, Quaternion.Identity);
        walker.Get<SpriteRenderer>(Scope.Children)!.Sprite = picture;
        walker.Get<NPC>()!.SetPath(path);
    }
}
