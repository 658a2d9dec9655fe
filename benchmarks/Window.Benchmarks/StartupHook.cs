using Benchmarks;

/// <summary>
/// The runtime calls this before the game's own entry point when DOTNET_STARTUP_HOOKS names this assembly, so that the published
/// game is measured as it is. The name of the class, and that it has no namespace, are the runtime's rules.
/// </summary>
internal static class StartupHook
{
    public static void Initialize() => GameRun.RegisterReset(static () => App.Post(PlaythroughMeter.Attach));
}
