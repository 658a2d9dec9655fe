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

    /// <summary>The story waits for a scene whose load is over, so that scene will not come.</summary>
    public static bool HasFailed =>
        RuntimeGameState.IsInkAwaitingLoaded
        && RuntimeGameState.ScenePhase == ScenePhase.Leaving
        && !KickStarter.sceneChanger.IsLoading();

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

    public static void GiveOldPlaceBack(InkPath? section = null)
    {
        string reason = FindObstacle() ?? $"The scene \"{_destination}\" could not be opened";
        Log.Error(section is null ? reason : $"{reason} ({section})");

        RuntimeGameState.IsInkAwaitingLoaded = false;
        RuntimeGameState.IsInitializingNewGame = false;
        RuntimeGameState.ScenePhase = _phaseBefore;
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
