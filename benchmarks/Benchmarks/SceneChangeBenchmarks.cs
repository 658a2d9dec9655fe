using Corvel;
using TLW;

namespace Benchmarks;

/// <summary>How long does a scene change take?</summary>
[MemoryDiagnoser]
public class SceneChangeBenchmarks
{
    private const int MostFrames = 1_000_000;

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
                Display = new DecodingDisplay(),
                Seed = 1,
            }
        );
        PlayTheOpening();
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

    /// <summary>A game that starts in a place skips the title.</summary>
    private void PlayTheOpening()
    {
        Scenes.Load("Quay");
        Until(static () => KickStarter.Optional.playerInput?.activeConversation is not null);
        KickStarter.playerInput.activeConversation!.RunOption(0);
        Until(static () => !RuntimeGameState.IsRunningInk && KickStarter.stateHandler.IsInGameplay());
    }

    private void Until(Func<bool> isSo)
    {
        for (int frame = 0; !isSo(); frame++)
        {
            if (frame > MostFrames)
                throw new TimeoutException($"The game is stuck in {Scenes.Active.Name}.");
            _run!.Frame(FrameworkRun.Tick);
        }
    }

    private void GoTo(string scene)
    {
        KickStarter.sceneChanger.ChangeScene(scene, true);
        Until(() => Scenes.Active.Name == scene && !KickStarter.sceneChanger.IsLoading());
    }
}
