using System.Collections;

namespace Corvel;

/// <summary>
/// The story's way to another scene. It has hidden the old place by the time that the scene is loaded, so when the scene cannot
/// be opened, the player gets the old place back.
/// </summary>
internal static class SceneDeparture
{
    private static string _destination = "";
    private static ScenePhase _phaseBefore;
    private static string? _unplayableScene;

    static SceneDeparture() => GameRun.RegisterReset(static () => _unplayableScene = null);

    /// <summary>The story waits for a scene whose load is over, so that scene will not come.</summary>
    public static bool HasFailed =>
        RuntimeGameState.IsInkAwaitingLoaded
        && !KickStarter.sceneChanger.IsLoading()
        && (RuntimeGameState.ScenePhase == ScenePhase.Leaving || IsBack);

    /// <summary>The old place has been opened again in exchange for a scene that could not be played.</summary>
    public static bool IsBack => _unplayableScene is not null && _unplayableScene != SettingsResolver.CurrentSceneName;

    /// <summary>Holds the story back until the scene has loaded. False if there is no point in loading it.</summary>
    public static bool Begin(string sceneName)
    {
        Remember(sceneName);
        RuntimeGameState.ScenePhase = ScenePhase.Leaving;
        RuntimeGameState.IsInkAwaitingLoaded = true;
        return FindObstacle() is null;
    }

    /// <summary>Changes to the title screen, for which no section waits.</summary>
    public static void ToTitleScreen()
    {
        Remember(LibraryConstants.TitleScreenSceneName);
        KickStarter.sceneChanger.ChangeScene(_destination, saveRoomData: false);
        RuntimeSceneLogic.Instance.StartRoutine(AwaitTitleScreen());
    }

    /// <summary>Nothing runs in a scene without the framework's engine object, so the player would never get out of it.</summary>
    public static void ReturnIfUnplayable(Scene scene)
    {
        if (
            RuntimeGameState.IsFirstAppScene
            || !SettingsResolver.CheckSceneExists(scene.Name)
            || scene.Find<KickStarter>() is not null
        )
            return;
        Log.Error($"The scene \"{scene.Name}\" has no GameEngine object: begin it with the template that the other scenes use");
        _unplayableScene = scene.Name;
        Scenes.Load(KickStarter.sceneChanger.PreviousSceneName);
    }

    public static void GiveOldPlaceBack(InkPath? section = null)
    {
        string reason = FindObstacle() ?? $"The scene \"{_destination}\" could not be opened";
        Log.Error(section is null ? reason : $"{reason} ({section})");

        RuntimeGameState.IsInkAwaitingLoaded = false;
        RuntimeGameState.IsInitializingNewGame = false;
        if (!IsBack)
            RuntimeGameState.ScenePhase = _phaseBefore;
        _unplayableScene = null;
        Unveil();
        if (SettingsResolver.IsInTitleScreenScene)
        {
            RuntimeSceneLogic.OnTitleScreenShow();
            return;
        }
        StateCommand.RaiseGameState(KnownGameState.InGameMenuEnabled, true);
        RuntimeMenu.HighlightCurrentPlayerButton();
        RuntimePlayerHotspot.SetHotspotState(false);
    }

    /// <summary>Shows and sounds the scene again, whatever the story has hidden it behind.</summary>
    public static void Unveil()
    {
        RuntimeInk.SetVar(KnownInkVar._isGameHidden, false);
        InteractionUtils.CursorEnabled = !RuntimeGameState.IsInAutomationMode;
        AudioMixerUtils.SetSnapshot(AudioMixerSnapshotName.Standard, 0);
        KickStarter.mainCamera?.FadeIn(0);
        MenuUtils.GetMenu(MenuName.Backdrop).TurnOff();
    }

    private static void Remember(string sceneName)
    {
        _destination = sceneName;
        _phaseBefore = RuntimeGameState.ScenePhase;
    }

    /// <summary>Without a knot the scene's hotspots would have no interactions, and the player could not leave it again.</summary>
    private static string? FindObstacle()
    {
        if (!SettingsResolver.CheckSceneExists(_destination))
            return InkUtils.DescribeUnknownScene(_destination);
        if (!KickStarter.sceneChanger.HasScene(_destination))
            return $"The scene \"{_destination}\" is missing from the scenes of game.json";
        return _destination != LibraryConstants.TitleScreenSceneName && InkUtils.GetKnotFromMetadata(_destination) is null
            ? $"The story has no knot for the scene \"{_destination}\""
            : null;
    }

    private static IEnumerator AwaitTitleScreen()
    {
        while (KickStarter.sceneChanger.IsLoading())
            yield return null;
        if (!SettingsResolver.IsInTitleScreenScene)
            GiveOldPlaceBack();
    }
}
