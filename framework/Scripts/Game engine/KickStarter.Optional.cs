/*
 * Offers the framework's services as nullable properties, drawn from three sources: managers from
 * ManagerCache, services of the persistent engine object, and services of the scene's own engine
 * object. Nothing is stored here; a property looks its service up again at every read. A caller
 * that needs a service more than once should therefore keep it in a local variable and test that
 * for null.
 */
namespace TLW;

public partial class KickStarter
{
    /// <summary>The same services, null where the game has none, none yet or none any more.</summary>
    public static class Optional
    {
        /// <summary>
        /// These come from the manager cache and need no engine object in the scene.
        /// </summary>
        public static SceneManager? sceneManager => ManagerCache.Scene;
        public static SettingsManager? settingsManager => ManagerCache.Settings;
        public static ActionsManager? actionsManager => ManagerCache.Actions;
        public static VariablesManager? variablesManager => ManagerCache.Variables;
        public static InventoryManager? inventoryManager => ManagerCache.Inventory;
        public static SpeechManager? speechManager => ManagerCache.Speech;
        public static CursorManager? cursorManager => ManagerCache.Cursor;
        public static MenuManager? menuManager => ManagerCache.Menu;

        /// <summary>
        /// From here on, services sit on the persistent object, so they are looked up apart from
        /// those that end with the scene.
        /// </summary>
        public static Options? options => PersistentEngineObject.Get<Options>();
        public static RuntimeInventory? runtimeInventory => PersistentEngineObject.Get<RuntimeInventory>();
        public static RuntimeVariables? runtimeVariables => PersistentEngineObject.Get<RuntimeVariables>();
        public static PlayerMenus? playerMenus => PersistentEngineObject.Get<PlayerMenus>();
        public static StateHandler? stateHandler => PersistentEngineObject.Get<StateHandler>();
        public static SceneChanger? sceneChanger => PersistentEngineObject.Get<SceneChanger>();
        public static SaveSystem? saveSystem => PersistentEngineObject.Get<SaveSystem>();
        public static LevelStorage? levelStorage => PersistentEngineObject.Get<LevelStorage>();
        public static RuntimeLanguages? runtimeLanguages => PersistentEngineObject.Get<RuntimeLanguages>();
        public static RuntimeDocuments? runtimeDocuments => PersistentEngineObject.Get<RuntimeDocuments>();
        public static RuntimeObjectives? runtimeObjectives => PersistentEngineObject.Get<RuntimeObjectives>();
        public static ActionListAssetManager? actionListAssetManager => PersistentEngineObject.Get<ActionListAssetManager>();
        public static PlayerSpawner? playerSpawner => PersistentEngineObject.Get<PlayerSpawner>();

        /// <summary>
        /// From here on, services belong to the scene's engine object. GameEngineObject.Get returns
        /// its cached component while that is alive and on the current object. After a scene change
        /// the cached one is dead, so Find takes the object of the KickStarter it can find and
        /// caches that object's component. A reference kept across scenes goes stale, so read the
        /// property again.
        /// </summary>
        public static MenuSystem? menuSystem => GameEngineObject.Get<MenuSystem>();
        public static Dialog? dialog => GameEngineObject.Get<Dialog>();
        public static PlayerInput? playerInput => GameEngineObject.Get<PlayerInput>();
        public static PlayerInteraction? playerInteraction => GameEngineObject.Get<PlayerInteraction>();
        public static PlayerMovement? playerMovement => GameEngineObject.Get<PlayerMovement>();
        public static PlayerCursor? playerCursor => GameEngineObject.Get<PlayerCursor>();
        public static PlayerQTE? playerQTE => GameEngineObject.Get<PlayerQTE>();
        public static SceneSettings? sceneSettings => GameEngineObject.Get<SceneSettings>();
        public static NavigationManager? navigationManager => GameEngineObject.Get<NavigationManager>();
        public static ActionListManager? actionListManager => GameEngineObject.Get<ActionListManager>();
        public static LocalVariables? localVariables => GameEngineObject.Get<LocalVariables>();
        /// <summary>
        /// A service missing from the engine object is not remembered as missing: the cached null
        /// fails the test for being alive, so the next read searches again.
        /// </summary>
        public static MenuPreview? menuPreview => GameEngineObject.Get<MenuPreview>();
        public static EventManager? eventManager => GameEngineObject.Get<EventManager>();
        /// <summary>
        /// The hub is looked up like the other scene services, as a component of the current engine
        /// object, and is null if that object carries none.
        /// </summary>
        public static KickStarter? kickStarter => GameEngineObject.Get<KickStarter>();
    }
}
