namespace TLW;

/// <summary>
/// A scene that is open in addition to the main one and uses the main scene's engine object, camera and player. When the main
/// scene is closed, the sub-scene takes its place.
/// </summary>
public class SubScene : Component
{
    private KickStarter? _kickStarter;
    private MainCamera? _mainCamera;

    /// <summary>Registers a scene that lacks the framework's engine object as a sub-scene.</summary>
    public bool selfInitialise;

    public int SceneIndex { get; private set; } = -1;
    public string SceneName { get; private set; } = "";
    public SceneSettings? SceneSettings { get; private set; }
    public LocalVariables? LocalVariables { get; private set; }

    public override void OnWake()
    {
        if (!selfInitialise)
            return;
        SceneIndex = GameObject.Scene!.Index;
        SceneName = GameObject.Scene.Name;
    }

    public override void OnDestroy() => KickStarter.Optional.sceneChanger?.UnregisterSubScene(this);

    /// <summary>Sets up a newly opened scene as a sub-scene.</summary>
    public void Initialise(MultiSceneChecker multiSceneChecker)
    {
        GameObject gameEngine = multiSceneChecker.GameObject;
        Scene scene = gameEngine.Scene!;
        SceneIndex = scene.Index;
        SceneName = scene.Name;
        _kickStarter = gameEngine.Get<KickStarter>();
        SceneSettings = gameEngine.Get<SceneSettings>();
        LocalVariables = gameEngine.Get<LocalVariables>();

        GameObject.Name = $"SubScene {SceneIndex}";
        GameObject.MoveTo(scene);
        gameEngine.IsActive = false;
        _mainCamera = FerrowVersionHandler.GetSceneInstance<MainCamera>(scene);
        if (_mainCamera != null)
            _mainCamera.GameObject.IsActive = false;
        if (FerrowVersionHandler.GetSceneInstance<Player>(scene) is { } player)
            player.GameObject.IsActive = false;

        if (SceneSettings?.OverridesCameraPerspective() == true)
        {
            TLWDebug.LogError(
                $"The added scene ({SceneName}, {SceneIndex}) overrides the default camera perspective - this feature should not be used in conjunction with multiple-open scenes.",
                GameObject
            );
        }
        if (KickStarter.Optional.sceneChanger is null)
        {
            TLWDebug.LogWarning(
                $"Cannot register {SceneName} as a sub-scene - no SceneChanger component was found. Is the main scene an TLW scene?",
                GameObject
            );
        }
    }

    /// <summary>Makes this the main scene.</summary>
    public void MakeMain()
    {
        if (_mainCamera.Alive())
        {
            _mainCamera.GameObject.IsActive = true;
            KickStarter.mainCamera = _mainCamera;
        }
        if (_kickStarter.Alive())
        {
            KickStarter.SetGameEngine(_kickStarter.GameObject);
            _kickStarter.GameObject.IsActive = true;
            _kickStarter.InitialiseScene();
            // The player and others that stay follow the maps of the main scene.
            SceneSettings settings = KickStarter.sceneSettings;
            settings.SetSortingMap(settings.sortingMap);
            settings.SetTintMap(settings.tintMap);
        }
        if (KickStarter.settingsManager.blackOutWhenInitialising)
            _mainCamera.OrNull()?.ForceOverlayForFrames(4);
        KickStarter.sceneChanger.UnregisterSubScene(this);
        GameObject.Destroy();
    }
}
