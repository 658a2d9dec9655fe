using TLW;

namespace Benchmarks;

/// <summary>What do action lists cost in each frame while they wait?</summary>
[MemoryDiagnoser]
public class WaitingListBenchmarks
{
    private GameRun _run = null!;

    [Params(0, 200)]
    public int Lists { get; set; }

    [GlobalSetup]
    public void Open()
    {
        _run = FrameworkRun.Open();
        for (int i = 0; i < Lists; i++)
        {
            Cutscene list = new GameObject("List").Add<Cutscene>();
            list.actions = [new ActionWaitForever()];
            list.Interact();
        }
        for (int i = 0; i < 10; i++)
            _run.Frame(FrameworkRun.Tick);
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    [Benchmark(Description = "a frame of an empty scene with that number of waiting lists")]
    public void Frame() => _run.Frame(FrameworkRun.Tick);

    /// <summary>Asks to be called in every frame, as most actions do that wait for something.</summary>
    private sealed class ActionWaitForever : TLW.Action
    {
        public override float Run()
        {
            isRunning = true;
            return defaultPauseTime;
        }
    }
}
