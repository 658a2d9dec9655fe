using System.Runtime.CompilerServices;

namespace TLW;

/// <summary>
/// The services. What has been found is kept, so reading one again costs nothing. One that the game doesn't have,
/// or not yet, reads as missing: ask <c>Alive()</c> where that can happen.
/// </summary>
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
    public static SceneManager sceneManager { get => _sceneManager.OrNull() ?? (_sceneManager = References?.sceneManager)!; set => _sceneManager = value; }
    public static SettingsManager settingsManager { get => _settingsManager.OrNull() ?? (_settingsManager = References?.settingsManager)!; set => _settingsManager = value; }
    public static ActionsManager actionsManager { get => _actionsManager.OrNull() ?? (_actionsManager = References?.actionsManager)!; set => _actionsManager = value; }
    public static VariablesManager variablesManager { get => _variablesManager.OrNull() ?? (_variablesManager = References?.variablesManager)!; set => _variablesManager = value; }
    public static InventoryManager inventoryManager { get => _inventoryManager.OrNull() ?? (_inventoryManager = References?.inventoryManager)!; set => _inventoryManager = value; }
    public static SpeechManager speechManager { get => _speechManager.OrNull() ?? (_speechManager = References?.speechManager)!; set => _speechManager = value; }
    public static CursorManager cursorManager { get => _cursorManager.OrNull() ?? (_cursorManager = References?.cursorManager)!; set => _cursorManager = value; }
    public static MenuManager menuManager { get => _menuManager.OrNull() ?? (_menuManager = References?.menuManager)!; set => _menuManager = value; }

    // Components that outlive scenes, added to the persistent engine object when it lacks them
    public static Options options => OfPersistentEngine<Options>();
    public static RuntimeInventory runtimeInventory => OfPersistentEngine<RuntimeInventory>();
    public static RuntimeVariables runtimeVariables => OfPersistentEngine<RuntimeVariables>();
    public static PlayerMenus playerMenus => OfPersistentEngine<PlayerMenus>();
    public static StateHandler stateHandler => OfPersistentEngine<StateHandler>();
    public static SceneChanger sceneChanger => OfPersistentEngine<SceneChanger>();
    public static SaveSystem saveSystem => OfPersistentEngine<SaveSystem>();
    public static LevelStorage levelStorage => OfPersistentEngine<LevelStorage>();
    public static RuntimeLanguages runtimeLanguages => OfPersistentEngine<RuntimeLanguages>();
    public static RuntimeDocuments runtimeDocuments => OfPersistentEngine<RuntimeDocuments>();
    public static RuntimeObjectives runtimeObjectives => OfPersistentEngine<RuntimeObjectives>();
    public static ActionListAssetManager actionListAssetManager => OfPersistentEngine<ActionListAssetManager>();
    public static PlayerSpawner playerSpawner => OfPersistentEngine<PlayerSpawner>();

    // Components of the scene, which its author puts on the scene's engine object
    public static MenuSystem menuSystem => OfGameEngine<MenuSystem>();
    public static Dialog dialog => OfGameEngine<Dialog>();
    public static PlayerInput playerInput => OfGameEngine<PlayerInput>();
    public static PlayerInteraction playerInteraction => OfGameEngine<PlayerInteraction>();
    public static PlayerMovement playerMovement => OfGameEngine<PlayerMovement>();
    public static PlayerCursor playerCursor => OfGameEngine<PlayerCursor>();
    public static PlayerQTE playerQTE => OfGameEngine<PlayerQTE>();
    public static SceneSettings sceneSettings => OfGameEngine<SceneSettings>();
    public static NavigationManager navigationManager => OfGameEngine<NavigationManager>();
    public static ActionListManager actionListManager => OfGameEngine<ActionListManager>();
    public static LocalVariables localVariables => OfGameEngine<LocalVariables>();
    public static MenuPreview menuPreview => OfGameEngine<MenuPreview>();
    public static EventManager eventManager => OfGameEngine<EventManager>();
    public static KickStarter kickStarter => OfGameEngine<KickStarter>();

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
            if (!settingsManager.cacheCameraMain) return Camera.Main;
            return _cameraMain.OrNull() ?? (_cameraMain = Camera.Main);
        }
        set => _cameraMain = value.OrNull() ?? _cameraMain;
    }

    public static Transform? CameraMainTransform => CameraMain?.Transform;

    public static Music? music => stateHandler.OrNull()?.GetMusicEngine();

    private static References? References => Resource.References;

    /// <summary>Makes the managers be read from the references again.</summary>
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

    // Services are read thousands of times a frame: inlined, each read is two comparisons.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static T OfPersistentEngine<T>() where T : Component, new()
    {
        T? found = Found<T>.component;
        return found.Alive() && found.GameObject == _persistentEngine ? found : FindOnPersistentEngine<T>();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static T OfGameEngine<T>() where T : Component
    {
        T? found = Found<T>.component;
        return found.Alive() && found.GameObject == _gameEngine ? found : FindOnGameEngine<T>();
    }

    private static T FindOnPersistentEngine<T>() where T : Component, new()
    {
        if (!_persistentEngine.Alive()) return null!;
        return Found<T>.component = _persistentEngine.Get<T>() ?? _persistentEngine.Add<T>();
    }

    private static T FindOnGameEngine<T>() where T : Component
    {
        SetGameEngine();
        return (Found<T>.component = _gameEngine.OrNull()?.Get<T>())!;
    }

    private static class Found<T> where T : Component
    {
        public static T? component;
    }
}
