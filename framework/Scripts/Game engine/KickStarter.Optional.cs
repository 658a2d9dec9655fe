namespace TLW;

public partial class KickStarter
{
    /// <summary>The same services, null where the game has none, none yet or none any more.</summary>
    public static class Optional
    {
        public static SceneManager? sceneManager => _sceneManager.OrNull() ?? (_sceneManager = References?.sceneManager);
        public static SettingsManager? settingsManager =>
            _settingsManager.OrNull() ?? (_settingsManager = References?.settingsManager);
        public static ActionsManager? actionsManager =>
            _actionsManager.OrNull() ?? (_actionsManager = References?.actionsManager);
        public static VariablesManager? variablesManager =>
            _variablesManager.OrNull() ?? (_variablesManager = References?.variablesManager);
        public static InventoryManager? inventoryManager =>
            _inventoryManager.OrNull() ?? (_inventoryManager = References?.inventoryManager);
        public static SpeechManager? speechManager => _speechManager.OrNull() ?? (_speechManager = References?.speechManager);
        public static CursorManager? cursorManager => _cursorManager.OrNull() ?? (_cursorManager = References?.cursorManager);
        public static MenuManager? menuManager => _menuManager.OrNull() ?? (_menuManager = References?.menuManager);

        public static Options? options => OfPersistentEngine<Options>();
        public static RuntimeInventory? runtimeInventory => OfPersistentEngine<RuntimeInventory>();
        public static RuntimeVariables? runtimeVariables => OfPersistentEngine<RuntimeVariables>();
        public static PlayerMenus? playerMenus => OfPersistentEngine<PlayerMenus>();
        public static StateHandler? stateHandler => OfPersistentEngine<StateHandler>();
        public static SceneChanger? sceneChanger => OfPersistentEngine<SceneChanger>();
        public static SaveSystem? saveSystem => OfPersistentEngine<SaveSystem>();
        public static LevelStorage? levelStorage => OfPersistentEngine<LevelStorage>();
        public static RuntimeLanguages? runtimeLanguages => OfPersistentEngine<RuntimeLanguages>();
        public static RuntimeDocuments? runtimeDocuments => OfPersistentEngine<RuntimeDocuments>();
        public static RuntimeObjectives? runtimeObjectives => OfPersistentEngine<RuntimeObjectives>();
        public static ActionListAssetManager? actionListAssetManager => OfPersistentEngine<ActionListAssetManager>();
        public static PlayerSpawner? playerSpawner => OfPersistentEngine<PlayerSpawner>();

        public static MenuSystem? menuSystem => OfGameEngine<MenuSystem>();
        public static Dialog? dialog => OfGameEngine<Dialog>();
        public static PlayerInput? playerInput => OfGameEngine<PlayerInput>();
        public static PlayerInteraction? playerInteraction => OfGameEngine<PlayerInteraction>();
        public static PlayerMovement? playerMovement => OfGameEngine<PlayerMovement>();
        public static PlayerCursor? playerCursor => OfGameEngine<PlayerCursor>();
        public static PlayerQTE? playerQTE => OfGameEngine<PlayerQTE>();
        public static SceneSettings? sceneSettings => OfGameEngine<SceneSettings>();
        public static NavigationManager? navigationManager => OfGameEngine<NavigationManager>();
        public static ActionListManager? actionListManager => OfGameEngine<ActionListManager>();
        public static LocalVariables? localVariables => OfGameEngine<LocalVariables>();
        public static MenuPreview? menuPreview => OfGameEngine<MenuPreview>();
        public static EventManager? eventManager => OfGameEngine<EventManager>();
        public static KickStarter? kickStarter => OfGameEngine<KickStarter>();
    }
}
