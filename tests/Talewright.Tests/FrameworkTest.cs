namespace TLW.Tests;

/// <summary>A game without content of its own: the framework has started in an empty scene, and the test's variables and settings are in force.</summary>
public abstract class FrameworkTest : IDisposable
{
    protected const float Tick = 1 / 60f;

    protected FrameworkTest()
    {
        Run = new GameRun(new RunOptions { Seed = 1 });
        Resource.References = new References
        {
            sceneManager = new SceneManager(),
            settingsManager = Settings,
            actionsManager = new ActionsManager(),
            variablesManager = Definitions,
            inventoryManager = new InventoryManager(),
            speechManager = new SpeechManager(),
            cursorManager = new CursorManager(),
            menuManager = new MenuManager(),
        };
        Run.Frame(Tick);
    }

    protected GameRun Run { get; }
    protected SettingsManager Settings { get; } = new() { spawnPersistentEnginePrefab = false };
    protected VariablesManager Definitions { get; } = new();

    /// <summary>Opens the scene once the test has said what the game consists of.</summary>
    protected void Start()
    {
        GameObject engine = new("GameEngine") { IsActive = false };
        engine.Add<KickStarter>();
        engine.Add<MultiSceneChecker>();
        engine.Add<SceneSettings>();
        engine.Add<PlayerInput>();
        engine.Add<PlayerInteraction>();
        engine.Add<PlayerMovement>();
        engine.Add<PlayerCursor>();
        engine.Add<PlayerQTE>();
        engine.Add<MenuSystem>();
        engine.Add<Dialog>();
        engine.Add<NavigationManager>();
        engine.Add<ActionListManager>();
        engine.Add<LocalVariables>();
        engine.Add<EventManager>();
        engine.IsActive = true;
        Frames(1);
    }

    protected void Frames(int count, float seconds = Tick)
    {
        for (int i = 0; i < count; i++) Run.Frame(seconds);
    }

    public void Dispose()
    {
        Run.Dispose();
        GC.SuppressFinalize(this);
    }
}
