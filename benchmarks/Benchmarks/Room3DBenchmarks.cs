namespace Benchmarks;

/// <summary>What does a frame of the 3D test room cost before the display gets it: animation, skinning, lighting and all?</summary>
[MemoryDiagnoser]
public class Room3DBenchmarks
{
    private GameRun _run = null!;

    [GlobalSetup]
    public void Open()
    {
        _run = new GameRun(new RunOptions { Content = Path.Combine(AppContext.BaseDirectory, "Games", "Room3D"), Seed = 1 });
        for (int i = 0; i < 10; i++)
            Frame();
        Scenes.Find("Screen")!.IsActive = false; // video has a benchmark of its own
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    [Benchmark]
    public void Frame() => _run.Frame(FrameworkRun.Tick);
}
