namespace Ferrow.Tests;

/// <summary>A test with a run of its own that begins in an empty scene.</summary>
public abstract class EngineTest : IDisposable
{
    protected const float Tick = 1 / 60f;

    protected EngineTest()
    {
        Recorder.Calls.Clear();
        Run = new GameRun(new RunOptions { Seed = 1 });
        Run.Frame(Tick);
    }

    protected GameRun Run { get; }

    protected void Frames(int count, float seconds = Tick)
    {
        for (int i = 0; i < count; i++)
            Run.Frame(seconds);
    }

    protected static Recorder NewRecorder(string name, Transform? parent = null) => new GameObject(name, parent).Add<Recorder>();

    public void Dispose()
    {
        Run.Dispose();
        GC.SuppressFinalize(this);
    }
}
