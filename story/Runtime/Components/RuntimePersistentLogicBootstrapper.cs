namespace Corvel;

/// <summary>
/// Starts the story layer, once a run, inside the running framework: routes the framework's log into <see cref="Log"/>, creates
/// the story layer's persistent object, loads the configuration and then creates the game layer's object.
/// Its object must come after the scene's engine object, which builds "PersistentEngine".
/// </summary>
public sealed class RuntimePersistentLogicBootstrapper : Component
{
    private const string PersistentEngineName = "PersistentEngine";

    /// <summary>The template that carries the <see cref="GameAssetReferences"/> and the story layer's components.</summary>
    public GameObject? extendedPersistentLogicPrefab;

    static RuntimePersistentLogicBootstrapper() => GameRun.RegisterReset(() => isBootstrappingDone = false);

    public static bool isBootstrappingDone { get; private set; }

    public override void OnWake()
    {
        if (isBootstrappingDone)
            return;
        isBootstrappingDone = true;
        EventManager.OnDebugLog += OnDebugLog;

        if (Scenes.Find(PersistentEngineName) is not { } persistentEngine)
        {
            Ferrow.Log.Error($"Persistent engine '{PersistentEngineName}' not found");
            return;
        }

        try
        {
            Bootstrap(persistentEngine.Transform);
        }
        catch (Exception exception)
        {
            // Nothing works without the configuration, and the player would be left with a title screen that ignores clicks.
            App.Fail(exception.Message);
            throw;
        }
    }

    private void Bootstrap(Transform persistentEngine)
    {
        Transform.SetParent(persistentEngine);
        GameObject logic = Required(extendedPersistentLogicPrefab, nameof(extendedPersistentLogicPrefab)).Copy(persistentEngine);
        GameAssetReferences references = Find.Component<GameAssetReferences>(logic);
        SettingsResolver.Load(references);
        Required(references.customPersistentPrefab, nameof(references.customPersistentPrefab)).Copy(persistentEngine);
    }

    private static GameObject Required(GameObject? template, string field) =>
        template ?? throw new InvalidOperationException($"No template is assigned to \"{field}\"");

    private static object OnDebugLog(object message, DebugLogType debugLogType, FerrowObject? context, bool isDisplayed)
    {
        if (TLWFix.CheckShouldFilterMessage(message))
            return message;

        LogLevel level = debugLogType switch
        {
            DebugLogType.Info => LogLevel.Info,
            DebugLogType.Warning => LogLevel.Warning,
            DebugLogType.Error => LogLevel.Error,
            _ => throw new NotImplementedException($"Unexpected {nameof(DebugLogType)}: {debugLogType}"),
        };
        Log.WriteToLog(level, message?.ToString());
        return message!;
    }
}
