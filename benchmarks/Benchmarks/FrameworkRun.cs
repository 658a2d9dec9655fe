namespace Benchmarks;

/// <summary>A game in which the framework has started in an empty scene.</summary>
internal static class FrameworkRun
{
    public const float Tick = 1 / 60f;

    public static GameRun Open(IDisplay? display = null)
    {
        GameRun run = new(
            new RunOptions
            {
                Content = Path.Combine(AppContext.BaseDirectory, "Content"),
                Display = display,
                Seed = 1,
            }
        );
        Scenes.Load("Yard");
        for (int i = 0; i < 10; i++)
            run.Frame(Tick);
        return run;
    }
}
