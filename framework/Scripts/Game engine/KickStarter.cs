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
    private const string PersistentEngineName = "PersistentEngine";

    private static GameObject? _persistentEngine;
    private static GameObject? _gameEngine;

    static KickStarter() => GameRun.RegisterReset(ForgetScene);

    /// <summary>Whether this scene's start-up has completed.</summary>
    public bool HasInitialisedTLW { get; private set; }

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

        ForgetScene();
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
    public static void SetGameEngine(GameObject? gameEngine = null)
    {
        if (gameEngine.Alive())
        {
            _gameEngine = gameEngine;
        }
        else if (!_gameEngine.Alive())
        {
            _gameEngine = FerrowVersionHandler.GetKickStarterComponent<KickStarter>()?.GameObject;
        }
    }

    /// <summary>Finds the persistent engine object; a run's first scene creates and initialises it.</summary>
    public static bool SetPersistentEngine()
    {
        if (!_persistentEngine.Alive())
            _persistentEngine = FerrowVersionHandler.GetKickStarterComponent<StateHandler>()?.GameObject;
        if (_persistentEngine.Alive())
        {
            stateHandler.RegisterInitialConstantIDs();
            return true;
        }

        _persistentEngine = CopyPersistentEngine() ?? BuildPersistentEngine();
        stateHandler.Initialise(true);
        return true;
    }

    private static GameObject? CopyPersistentEngine()
    {
        if (Optional.settingsManager is not null && !settingsManager.spawnPersistentEnginePrefab)
            return null;
        try
        {
            if (Assets.Find<GameObject>(Resource.persistentEngine) is { } template)
            {
                GameObject copy = template.Copy();
                copy.Name = PersistentEngineName;
                return copy;
            }
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
        TLWDebug.LogWarning("Could not locate Resources/PersistentEngine prefab - generating from scratch.");
        return null;
    }

    private static GameObject BuildPersistentEngine()
    {
        GameObject engine = new(PersistentEngineName);
        engine.Add<Options>();
        engine.Add<RuntimeInventory>();
        engine.Add<RuntimeVariables>();
        engine.Add<StateHandler>();
        engine.Add<SceneChanger>();
        engine.Add<SaveSystem>();
        engine.Add<LevelStorage>();
        engine.Add<PlayerMenus>();
        engine.Add<RuntimeLanguages>();
        engine.Add<ActionListAssetManager>();
        engine.Add<PlayerSpawner>();
        engine.Add<RuntimeDocuments>();
        engine.Add<RuntimeObjectives>();
        return engine;
    }

    /// <summary>Clears the references that would otherwise outlive the scene or the run.</summary>
    private static void ForgetScene()
    {
        ClearManagerCache();
        _mainCamera = null;
        _player = null;
    }
}
