namespace Corvel;

/// <summary>
/// Turns the engine's and the framework's scene notifications into the story layer's three scene events, raised in this order:
/// <see cref="BeforeSceneLoaded"/>, <see cref="SceneLoaded"/>, <see cref="ScenePlayable"/>.
/// </summary>
public sealed class RuntimeSceneEvents : Component
{
    /// <summary>The scene whose <see cref="ScenePlayable"/> is still to come.</summary>
    private string? _delayedLoadedScene;
    private bool _hasSeenFirstScene;

    static RuntimeSceneEvents() =>
        GameRun.RegisterReset(() =>
        {
            BeforeSceneLoaded = null;
            SceneLoaded = null;
            ScenePlayable = null;
            ShouldLogEvents = false;
        });

    /// <summary>The player has been spawned, but no saved state has been restored yet.</summary>
    public static event Action<SceneData>? BeforeSceneLoaded;

    /// <summary>The scene has its saved state.</summary>
    public static event Action<SceneData>? SceneLoaded;

    /// <summary>The first frame in which the player can act, or in which the story waits for this event.</summary>
    public static event Action<SceneData>? ScenePlayable;

    public static bool ShouldLogEvents { get; set; }

    public override void OnWake()
    {
        Scenes.ActiveChanged += OnActiveSceneChanged;
        EventManager.OnInitialiseScene += () => BeforeSceneLoaded?.Invoke(SettingsResolver.CurrentSceneData);
        EventManager.OnAfterChangeScene += OnAfterChangeScene;
        EventManager.OnRestartGame += () => _delayedLoadedScene = null;
    }

    public override void OnUpdate()
    {
        if (_delayedLoadedScene is null)
            return;

        if (_delayedLoadedScene != SettingsResolver.CurrentSceneName)
        {
            _delayedLoadedScene = null;
        }
        else if (KickStarter.stateHandler.IsInGameplay() || RuntimeGameState.IsInkAwaitingPlayable)
        {
            _delayedLoadedScene = null;
            Fire(ScenePlayable, nameof(ScenePlayable));
        }
    }

    private static void Fire(Action<SceneData>? sceneEvent, string name)
    {
        if (ShouldLogEvents)
            Ferrow.Log.Info($"{SettingsResolver.CurrentSceneName}: {name}");
        sceneEvent?.Invoke(SettingsResolver.CurrentSceneData);
    }

    private static void OnAppStart()
    {
        RuntimeGameState.ExtendedSaveState = VariableUtils.GetExtendedSaveState();
        RuntimeGameState.ExtendedOptionsState = VariableUtils.GetExtendedOptionsState();
        KickStarter.music?.audioSource?.IgnoresReverb = true;
        if (!SettingsResolver.IsInTitleScreenScene)
            RuntimeGameState.StartNewGameState = StartNewGameReason.GameStartedOnNonTitleScreen;
        RuntimeMenu.SetFeedbackMenuVisibility(SettingsResolver.Settings.IsFeedbackUIVisible);
    }

    private void OnActiveSceneChanged(Scene? previous, Scene scene)
    {
        RuntimeGameState.CurrentSceneName = scene.Name;
        RuntimeGameState.IsInLoaderScene = scene.Name == LibraryConstants.LoaderSceneName;
        RuntimeGameState.IsInTitleSceneScene = scene.Name == LibraryConstants.TitleScreenSceneName;
        RuntimeGameState.IsFirstAppScene = !_hasSeenFirstScene;
        _hasSeenFirstScene = true;
        if (RuntimeGameState.IsFirstAppScene)
            OnAppStart();
        SceneDeparture.ReturnIfUnplayable(scene);
    }

    private void OnAfterChangeScene(LoadingGame loadingGame)
    {
        _delayedLoadedScene = SettingsResolver.CurrentSceneName;
        Fire(SceneLoaded, nameof(SceneLoaded));
    }
}
