/*
 * Gives static access to the managers, the persistent components and the scene's components. Each
 * property asks its counterpart in Optional and turns null into an exception whose text names the
 * remedy for that group, so callers need no null check. Managers can also be set, which writes to
 * ManagerCache; the other two groups are read-only here. Code that may run before start-up has to
 * read Optional instead, since a read here would throw.
 */
namespace TLW;

/// <summary>The services. Each is cached once found, so reading one again costs two comparisons.</summary>
public partial class KickStarter
{
    // The managers that the game's references name
    public static SceneManager sceneManager
    {
        // The ?? operator tests only for a null reference, so the throw runs solely when Optional
        // returns null, and the property's type can stay non-nullable.
        get => Optional.sceneManager ?? throw MissingManager(nameof(sceneManager));
        // A manager set here lasts until ManagerCache.Clear runs, which KickStarter.Initialise
        // causes through ClearCaches. Setting null makes the next cache read go back to the
        // references.
        set => ManagerCache.Scene = value;
    }
    public static SettingsManager settingsManager
    {
        // KickStarter.Initialise reads this before it clears the caches, so start-up without
        // settings stops there with this exception.
        get => Optional.settingsManager ?? throw MissingManager(nameof(settingsManager));
        set => ManagerCache.Settings = value;
    }
    public static ActionsManager actionsManager
    {
        get => Optional.actionsManager ?? throw MissingManager(nameof(actionsManager));
        set => ManagerCache.Actions = value;
    }
    public static VariablesManager variablesManager
    {
        get => Optional.variablesManager ?? throw MissingManager(nameof(variablesManager));
        set => ManagerCache.Variables = value;
    }
    public static InventoryManager inventoryManager
    {
        get => Optional.inventoryManager ?? throw MissingManager(nameof(inventoryManager));
        set => ManagerCache.Inventory = value;
    }
    public static SpeechManager speechManager
    {
        get => Optional.speechManager ?? throw MissingManager(nameof(speechManager));
        set => ManagerCache.Speech = value;
    }
    public static CursorManager cursorManager
    {
        get => Optional.cursorManager ?? throw MissingManager(nameof(cursorManager));
        set => ManagerCache.Cursor = value;
    }
    public static MenuManager menuManager
    {
        get => Optional.menuManager ?? throw MissingManager(nameof(menuManager));
        set => ManagerCache.Menu = value;
    }

    // Components that outlive scenes, added to the persistent engine object when it lacks them
    public static Options options => Optional.options ?? throw NotStarted(nameof(options));
    /// <summary>
    /// PersistentEngineObject.Get adds a component that the engine object lacks and returns null
    /// only while no live engine object is known. That is why the error for this group speaks of
    /// start-up and not of a missing component.
    /// </summary>
    public static RuntimeInventory runtimeInventory => Optional.runtimeInventory ?? throw NotStarted(nameof(runtimeInventory));
    public static RuntimeVariables runtimeVariables => Optional.runtimeVariables ?? throw NotStarted(nameof(runtimeVariables));
    public static PlayerMenus playerMenus => Optional.playerMenus ?? throw NotStarted(nameof(playerMenus));
    /// <summary>
    /// This component also identifies the engine object: when PersistentEngineObject.Find holds no
    /// live object, it searches for a StateHandler and takes its GameObject.
    /// </summary>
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
    /// <summary>
    /// KickStarter.InitialiseScene reads playerInput, localVariables and sceneSettings through
    /// these throwing properties, so a scene that lacks one of them stops there, before
    /// HasInitialisedTLW becomes true.
    /// </summary>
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
    /// <summary>
    /// Raising an event does not go through this property. Callers use the static
    /// EventManager.Call_ methods, and the player handover first tests Optional.eventManager so
    /// that it raises nothing in a scene without one.
    /// </summary>
    public static EventManager eventManager => Optional.eventManager ?? throw MissingInScene(nameof(EventManager));
    public static KickStarter kickStarter => Optional.kickStarter ?? throw MissingInScene(nameof(KickStarter));

    /// <summary>
    /// Unlike its neighbours this one does not throw: with no state handler the ?. yields null, so
    /// callers must check the result.
    /// </summary>
    public static Music? music => Optional.stateHandler?.GetMusicEngine();

    /// <summary>Clears the cached managers, so that they are read from the references again.</summary>
    public static void ClearManagerCache() => ManagerCache.Clear();

    /// <summary>
    /// The helpers return the exception instead of throwing it, because the throw has to stand in
    /// the ?? expression of the property.
    /// </summary>
    private static InvalidOperationException MissingManager(string name) =>
        new($"The game has no {name}. Assign one in the asset 'References'.");

    /// <summary>
    /// The name appears twice in the text and must be a property that Optional has as well. Reading
    /// saveSystem too early, for example, advises KickStarter.Optional.saveSystem.
    /// </summary>
    private static InvalidOperationException NotStarted(string name) =>
        new($"KickStarter.{name} was read before the framework had started. Use KickStarter.Optional.{name} there.");

    /// <summary>
    /// Takes the type's name, not the property's, because the remedy is to add a component: a
    /// failed read of dialog reports that the scene has no Dialog.
    /// </summary>
    private static InvalidOperationException MissingInScene(string type) =>
        new($"The scene has no {type}. Add one to its GameEngine object.");
}
