namespace TLW;

/// <summary>The eight managers that every game has, or as many of them as have been made.</summary>
public abstract class ManagerSet : DataAsset
{
    public ActionsManager? actionsManager;
    public SceneManager? sceneManager;
    public SettingsManager? settingsManager;
    public InventoryManager? inventoryManager;
    public VariablesManager? variablesManager;
    public SpeechManager? speechManager;
    public CursorManager? cursorManager;
    public MenuManager? menuManager;

    /// <summary>The display names of the missing managers.</summary>
    internal List<string> GetMissing()
    {
        ReadOnlySpan<(string Label, DataAsset? Manager)> managers =
        [
            ("Scene", sceneManager),
            ("Settings", settingsManager),
            ("Actions", actionsManager),
            ("Variables", variablesManager),
            ("Inventory", inventoryManager),
            ("Speech", speechManager),
            ("Cursor", cursorManager),
            ("Menu", menuManager),
        ];
        List<string> missing = [];
        foreach ((string label, DataAsset? manager) in managers)
        {
            if (!manager.Alive())
                missing.Add(label);
        }
        return missing;
    }
}
