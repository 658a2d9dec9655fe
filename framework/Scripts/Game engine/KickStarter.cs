namespace TLW;

/// <summary>
/// The framework's service locator and start-up. Its one instance in a scene starts the framework there, in this order: the
/// scene's engine object is recorded; the persistent engine object is found, or made and initialised; the scene's own
/// components are initialised.
/// <para>
/// The rule for reaching a service: <c>KickStarter.dialog</c> is never null; a missing service throws and names the remedy.
/// Code that can run before start-up, in the loading scene or while a scene unloads (wake, enable, disable and destroy hooks)
/// reads <c>KickStarter.Optional.dialog</c>, which is nullable, so the compiler asks for the check. <see cref="player"/> and
/// <see cref="mainCamera"/> are always nullable. Events need no service: they are raised by <c>EventManager.Call_…</c>.
/// </para>
/// </summary>
public sealed partial class KickStarter : Component
{
    private static Player? _player;
    private static MainCamera? _mainCamera;
    private static Camera? _cameraMain;

    static KickStarter() => GameRun.RegisterReset(ClearCaches);

    /// <summary>Whether this scene's start-up has completed.</summary>
    public bool HasInitialisedTLW { get; private set; }

    /// <summary>The character under control. Setting it also switches inventory, documents, objectives and camera.</summary>
    public static Player? player
    {
        get => _player.OrNull();
        set
        {
            if (value == _player)
                return;
            if (_player.Alive())
                PlayerHandover.Deactivate(_player);
            _player = value;
            if (value.Alive())
                PlayerHandover.Activate(value);
        }
    }

    /// <summary>The camera that draws the game; a scene may have none.</summary>
    public static MainCamera? mainCamera
    {
        get => _mainCamera.OrNull() ?? (_mainCamera = FerrowVersionHandler.GetKickStarterComponent<MainCamera>());
        set => _mainCamera = value.OrNull() ?? _mainCamera;
    }

    /// <summary>The engine's camera that draws the game.</summary>
    public static Camera? CameraMain
    {
        get
        {
            if (!settingsManager.cacheCameraMain)
                return Camera.Main;
            return _cameraMain.OrNull() ?? (_cameraMain = Camera.Main);
        }
        set => _cameraMain = value.OrNull() ?? _cameraMain;
    }

    public static Transform? CameraMainTransform => CameraMain?.Transform;

    public override void OnWake()
    {
        if (GameObject.Get<MultiSceneChecker>() != null)
            return;
        TLWDebug.LogError(
            "A 'MultiSceneChecker' component must be attached to the GameEngine prefab - please re-import TLW.",
            GameObject
        );
    }

    public void Initialise()
    {
        HasInitialisedTLW = false;
        if (settingsManager.IsInLoadingScene())
        {
            TLWDebug.Log("Bypassing regular TLW startup because the current scene is the 'Loading' scene.");
            return;
        }

        ClearCaches();
        SetGameEngine(GameObject);
        SetPersistentEngine();

        InitialiseScene();
    }

    /// <summary>Initialises the scene's services: at its start, or when it replaces a closed main scene.</summary>
    public void InitialiseScene()
    {
        if (mainCamera.Alive())
            mainCamera.OnInitGameEngine(true);
        else
            TLWDebug.LogWarning("No MainCamera found - please organise the scene at the top of the Scene Manager to create one.");
        playerInput.OnInitGameEngine();
        localVariables.OnInitGameEngine();
        sceneSettings.OnInitGameEngine();
        HasInitialisedTLW = true;
    }

    /// <summary>Sets the scene's engine object. For null, keeps the current one or else takes the first found.</summary>
    public static void SetGameEngine(GameObject? gameEngine = null) => GameEngineObject.Set(gameEngine);

    /// <summary>Finds the persistent engine object; a run's first scene creates and initialises it.</summary>
    public static bool SetPersistentEngine()
    {
        if (PersistentEngineObject.Find())
        {
            stateHandler.RegisterInitialConstantIDs();
            return true;
        }
        PersistentEngineObject.Create();
        stateHandler.Initialise(true);
        return true;
    }

    /// <summary>Clears the references that would otherwise outlive the scene or the run.</summary>
    private static void ClearCaches()
    {
        ClearManagerCache();
        _mainCamera = null;
        _player = null;
    }
}
