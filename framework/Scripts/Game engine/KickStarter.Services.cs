using System.Runtime.CompilerServices;

namespace TLW;

/// <summary>The services. Each is cached once found, so reading one again costs two comparisons.</summary>
public partial class KickStarter
{
    private static SceneManager? _sceneManager;
    private static SettingsManager? _settingsManager;
    private static ActionsManager? _actionsManager;
    private static VariablesManager? _variablesManager;
    private static InventoryManager? _inventoryManager;
    private static SpeechManager? _speechManager;
    private static CursorManager? _cursorManager;
    private static MenuManager? _menuManager;
    private static MainCamera? _mainCamera;
    private static Camera? _cameraMain;

    // The managers that the game's references name
    public static SceneManager sceneManager
    {
        get => Optional.sceneManager ?? throw MissingManager(nameof(sceneManager));
        set => _sceneManager = value;
    }
    public static SettingsManager settingsManager
    {
        get => Optional.settingsManager ?? throw MissingManager(nameof(settingsManager));
        set => _settingsManager = value;
    }
    public static ActionsManager actionsManager
    {
        get => Optional.actionsManager ?? throw MissingManager(nameof(actionsManager));
        set => _actionsManager = value;
    }
    public static VariablesManager variablesManager
    {
        get => Optional.variablesManager ?? throw MissingManager(nameof(variablesManager));
        set => _variablesManager = value;
    }
    public static InventoryManager inventoryManager
    {
        get => Optional.inventoryManager ?? throw MissingManager(nameof(inventoryManager));
        set => _inventoryManager = value;
    }
    public static SpeechManager speechManager
    {
        get => Optional.speechManager ?? throw MissingManager(nameof(speechManager));
        set => _speechManager = value;
    }
    public static CursorManager cursorManager
    {
        get => Optional.cursorManager ?? throw MissingManager(nameof(cursorManager));
        set => _cursorManager = value;
    }
    public static MenuManager menuManager
    {
        get => Optional.menuManager ?? throw MissingManager(nameof(menuManager));
        set => _menuManager = value;
    }

    // Components that outlive scenes, added to the persistent engine object when it lacks them
    public static Options options => Optional.options ?? throw NotStarted(nameof(options));
    public static RuntimeInventory runtimeInventory => Optional.runtimeInventory ?? throw NotStarted(nameof(runtimeInventory));
    public static RuntimeVariables runtimeVariables => Optional.runtimeVariables ?? throw NotStarted(nameof(runtimeVariables));
    public static PlayerMenus playerMenus => Optional.playerMenus ?? throw NotStarted(nameof(playerMenus));
    public static StateHandler stateHandler => Optional.stateHandler ?? throw NotStarted(nameof(stateHandler));
    public static SceneChanger sceneChanger => Optional.sceneChanger ?? throw NotStarted(nameof(sceneChanger));
    public static SaveSystem saveSystem => Optional.saveSystem ?? throw NotStarted(nameof(saveSystem));
    public static LevelStorage levelStorage => Optional.levelStorage ?? throw NotStarted(nameof(levelStorage));
    public static RuntimeLanguages runtimeLanguages => Optional.runtimeLanguages ?? throw NotStarted(nameof(runtimeLanguages));
    public static RuntimeDocuments runtimeDocuments => Optional.runtimeDocuments ?? throw NotStarted(nameof(runtimeDocuments));
    public static RuntimeObjectives runtimeObjectives =>
        Optional.runtimeObjectives ?? throw NotStarted(nameof(runtimeObjectives));
    public static ActionListAssetManager actionListAssetManager =>
        Optional.actionListAssetManager ?? throw NotStarted(nameof(actionListAssetManager));
    public static PlayerSpawner playerSpawner => Optional.playerSpawner ?? throw NotStarted(nameof(playerSpawner));

    // Components of the scene, which its author puts on the scene's engine object
    public static MenuSystem menuSystem => Optional.menuSystem ?? throw MissingInScene(nameof(MenuSystem));
    public static Dialog dialog => Optional.dialog ?? throw MissingInScene(nameof(Dialog));
    public static PlayerInput playerInput => Optional.playerInput ?? throw MissingInScene(nameof(PlayerInput));
    public static PlayerInteraction playerInteraction =>
        Optional.playerInteraction ?? throw MissingInScene(nameof(PlayerInteraction));
    public static PlayerMovement playerMovement => Optional.playerMovement ?? throw MissingInScene(nameof(PlayerMovement));
    public static PlayerCursor playerCursor => Optional.playerCursor ?? throw MissingInScene(nameof(PlayerCursor));
    public static PlayerQTE playerQTE => Optional.playerQTE ?? throw MissingInScene(nameof(PlayerQTE));
    public static SceneSettings sceneSettings => Optional.sceneSettings ?? throw MissingInScene(nameof(SceneSettings));
    public static NavigationManager navigationManager =>
        Optional.navigationManager ?? throw MissingInScene(nameof(NavigationManager));
    public static ActionListManager actionListManager =>
        Optional.actionListManager ?? throw MissingInScene(nameof(ActionListManager));
    public static LocalVariables localVariables => Optional.localVariables ?? throw MissingInScene(nameof(LocalVariables));
    public static MenuPreview menuPreview => Optional.menuPreview ?? throw MissingInScene(nameof(MenuPreview));
    public static EventManager eventManager => Optional.eventManager ?? throw MissingInScene(nameof(EventManager));
    public static KickStarter kickStarter => Optional.kickStarter ?? throw MissingInScene(nameof(KickStarter));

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

    public static Music? music => Optional.stateHandler?.GetMusicEngine();

    private static References? References => Resource.References;

    /// <summary>Clears the cached managers, so that they are read from the references again.</summary>
    public static void ClearManagerCache()
    {
        _sceneManager = null;
        _settingsManager = null;
        _actionsManager = null;
        _variablesManager = null;
        _inventoryManager = null;
        _speechManager = null;
        _cursorManager = null;
        _menuManager = null;
    }

    private static InvalidOperationException MissingManager(string name) =>
        new($"The game has no {name}. Assign one in the asset 'References'.");

    private static InvalidOperationException NotStarted(string name) =>
        new($"KickStarter.{name} was read before the framework had started. Use KickStarter.Optional.{name} there.");

    private static InvalidOperationException MissingInScene(string type) =>
        new($"The scene has no {type}. Add one to its GameEngine object.");

    // Services are read thousands of times a frame: inlined, each read is two comparisons.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static T? OfPersistentEngine<T>()
        where T : Component, new()
    {
        T? found = Found<T>.component;
        return found.Alive() && found.GameObject == _persistentEngine ? found : FindOnPersistentEngine<T>();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static T? OfGameEngine<T>()
        where T : Component
    {
        T? found = Found<T>.component;
        return found.Alive() && found.GameObject == _gameEngine ? found : FindOnGameEngine<T>();
    }

    private static T? FindOnPersistentEngine<T>()
        where T : Component, new()
    {
        if (!_persistentEngine.Alive())
            return null;
        return Found<T>.component = _persistentEngine.Get<T>() ?? _persistentEngine.Add<T>();
    }

    private static T? FindOnGameEngine<T>()
        where T : Component
    {
        SetGameEngine();
        return Found<T>.component = _gameEngine.OrNull()?.Get<T>();
    }

    private static class Found<T>
        where T : Component
    {
        public static T? component;
    }
}
