using TLW;

namespace Benchmarks;

/// <summary>How long does a scene change take?</summary>
[MemoryDiagnoser]
public class SceneChangeBenchmarks
{
    private GameRun? _run;

    /// <summary>Whether both scenes have been visited before.</summary>
    [Params(false, true)]
    public bool IsKnown { get; set; }

    [IterationSetup]
    public void Begin()
    {
        _run = new GameRun(
            new RunOptions
            {
                Content = Path.Combine(AppContext.BaseDirectory, "Game"),
                Display = new PictureTakingDisplay(),
                Seed = 1,
            }
        );
        for (int i = 0; i < 10; i++)
            _run.Frame(FrameworkRun.Tick);
        if (!IsKnown)
            return;
        GoTo("Lighthouse");
        GoTo("Quay");
    }

    /// <summary>From the call to the first frame of the next scene.</summary>
    [Benchmark]
    public void GoToTheLighthouse() => GoTo("Lighthouse");

    [IterationCleanup]
    public void End() => _run!.Dispose();

    private void GoTo(string scene)
    {
        KickStarter.sceneChanger.ChangeScene(scene, true);
        while (KickStarter.sceneChanger.IsLoading())
            _run!.Frame(FrameworkRun.Tick);
    }
}
