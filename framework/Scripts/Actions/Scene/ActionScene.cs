/*
 * Turns an authored scene reference into a switch or a preload. AssignValues fills in the number,
 * name and marker from the parameters and has to come before Run, which reads them. Run resolves
 * the reference to a SceneChoice and hands it either to Preload or, once the marker has been
 * passed on, to SceneChoice.Open. It returns 0 on each path, so the action itself never waits for
 * a scene to load.
 */
namespace TLW;

/// <summary>Switches to another scene, or preloads it so that a later switch is instant.</summary>
public class ActionScene : SceneAction
{
    /// <summary>
    /// Shared with ActionSceneSwitchPrevious, which logs it when its own preload finds async
    /// loading switched off.
    /// </summary>
    internal const string NeedsAsyncLoading =
        "To pre-load scenes, 'Load scenes asynchronously?' must be enabled in the Settings Manager.";

    /// <summary>The last frame of this scene covers the start of the next.</summary>
    public bool assignScreenOverlay;
    public bool onlyPreload;
    public bool forceReload;

    /// <summary>The player's offset from the marker is carried over to the player start of the next scene.</summary>
    public bool relativePosition;
    public Marker? relativeMarker;
    public int relativeMarkerID;
    public int relativeMarkerParameterID = -1;

    private Marker? _marker;

    public override ActionCategory Category => ActionCategory.Scene;
    public override string Title => "Switch";
    public override string Description => "Switches to another scene, or preloads it.";

    /// <summary>A scene's list ends with its scene.</summary>
    public override int NumSockets => onlyPreload || isAssetFile ? 1 : 0;

    public static ActionScene CreateNew_Switch(int newSceneIndex, bool forceReload, bool overlayCurrentScreen) =>
        new()
        {
            sceneNumber = newSceneIndex,
            forceReload = forceReload,
            assignScreenOverlay = overlayCurrentScreen,
        };

    public static ActionScene CreateNew_Switch(string newSceneName, bool forceReload, bool overlayCurrentScreen) =>
        new()
        {
            chooseSceneBy = ChooseSceneBy.Name,
            sceneNumber = -1,
            sceneName = newSceneName,
            forceReload = forceReload,
            assignScreenOverlay = overlayCurrentScreen,
        };

    public static ActionScene CreateNew_PreloadOnly(int preloadSceneIndex) =>
        new() { sceneNumber = preloadSceneIndex, onlyPreload = true };

    public static ActionScene CreateNew_PreloadOnly(string preloadSceneName) =>
        new()
        {
            chooseSceneBy = ChooseSceneBy.Name,
            sceneNumber = -1,
            sceneName = preloadSceneName,
            onlyPreload = true,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        base.AssignValues(parameters);
        _marker = AssignFile(parameters, relativeMarkerParameterID, relativeMarkerID, relativeMarker);
    }

    public override float Run()
    {
        SceneChoice scene = ChosenScene;
        // A negative number or an empty name makes the choice invalid; the action then does
        // nothing and logs no warning.
        if (!scene.IsValid)
            return 0;
        if (onlyPreload)
        {
            Preload(scene);
            return 0;
        }
        // The offset has to be stored before Open starts the switch. Without a live marker no
        // offset is set, and the switch still goes ahead.
        if (relativePosition && _marker.Alive())
            KickStarter.sceneChanger.SetRelativePosition(_marker);
        scene.Open(forceReload, assignScreenOverlay);
        return 0;
    }

    private void Preload(SceneChoice scene)
    {
        // The loading screen setting only matters while async loading is off, where it picks the
        // warning. With both settings on, the scene is preloaded.
        SettingsManager settings = KickStarter.settingsManager;
        if (settings.useAsyncLoading)
            scene.Preload();
        else if (settings.useLoadingScreen)
            LogWarning("Scenes cannot be preloaded when loading scenes are used in the Settings Manager.");
        else
            LogWarning(NeedsAsyncLoading);
    }
}
