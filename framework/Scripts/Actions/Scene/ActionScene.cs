namespace TLW;

/// <summary>Leaves the scene for another one, or has that one loaded so that it opens at once later.</summary>
public class ActionScene : Action
{
    public ChooseSceneBy chooseSceneBy;
    public int sceneNumber;
    public int sceneNumberParameterID = -1;
    public string sceneName = "";
    public int sceneNameParameterID = -1;

    /// <summary>The last picture of this scene covers the beginning of the next.</summary>
    public bool assignScreenOverlay;
    public bool onlyPreload;
    public bool forceReload;

    /// <summary>The player stands to his start in the next scene as he stands to a marker here.</summary>
    public bool relativePosition;
    public Marker? relativeMarker;
    public int relativeMarkerID;
    public int relativeMarkerParameterID = -1;

    private Marker? _marker;

    public override ActionCategory Category => ActionCategory.Scene;
    public override string Title => "Switch";
    public override string Description => "Leaves the scene for another one, or loads that one ahead.";

    /// <summary>A list of the scene ends with the scene.</summary>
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
        sceneNumber = AssignInteger(parameters, sceneNumberParameterID, sceneNumber);
        sceneName = AssignString(parameters, sceneNameParameterID, sceneName);
        _marker = AssignFile(parameters, relativeMarkerParameterID, relativeMarkerID, relativeMarker);
    }

    public override float Run()
    {
        bool isNamed = chooseSceneBy == ChooseSceneBy.Name;
        if (isNamed ? sceneName.Length == 0 : sceneNumber < 0)
            return 0;

        SceneChanger scenes = KickStarter.sceneChanger;
        if (KickStarter.settingsManager.referenceScenesInSave == ChooseSceneBy.Name)
        {
            string name = isNamed ? sceneName : scenes.IndexToName(sceneNumber);
            if (name.Length == 0)
                return 0;
            if (onlyPreload)
                Preload(() => scenes.PreloadScene(name));
            else
                Leave(() => scenes.ChangeScene(name, true, forceReload, assignScreenOverlay));
        }
        else
        {
            int number = isNamed ? scenes.NameToIndex(sceneName) : sceneNumber;
            if (number < 0)
                return 0;
            if (onlyPreload)
                Preload(() => scenes.PreloadScene(number));
            else
                Leave(() => scenes.ChangeScene(number, true, forceReload, assignScreenOverlay));
        }
        return 0;
    }

    private void Leave(Func<bool> changeScene)
    {
        if (relativePosition && _marker.Alive())
            KickStarter.sceneChanger.SetRelativePosition(_marker);
        changeScene();
    }

    private void Preload(System.Action preloadScene)
    {
        SettingsManager settings = KickStarter.settingsManager;
        if (settings.useAsyncLoading)
            preloadScene();
        else if (settings.useLoadingScreen)
            LogWarning("Scenes cannot be preloaded when loading scenes are used in the Settings Manager.");
        else
            LogWarning("To pre-load scenes, 'Load scenes asynchronously?' must be enabled in the Settings Manager.");
    }
}
