/*
 * Holds one cached reference per manager, filled on first read from Resource.References and
 * replaced at will through the setters. Clear empties them all, after which reads go back to the
 * references.
 */
namespace TLW;

/// <summary>The eight managers. Each is read from the game's references when it is first needed, unless one has been set.</summary>
internal static class ManagerCache
{
    /// <summary>
    /// A static constructor runs before the first use of the class, so Clear is registered before
    /// anything can be cached.
    /// </summary>
    static ManagerCache() => GameRun.RegisterReset(Clear);

    public static SceneManager? Scene
    {
        // OrNull turns a destroyed manager into null, so it is looked up again. A failed lookup is
        // not remembered either: null is stored, and the next read tries once more.
        get => field.OrNull() ?? (field = Resource.References?.sceneManager);
        set;
    }

    public static SettingsManager? Settings
    {
        get => field.OrNull() ?? (field = Resource.References?.settingsManager);
        set;
    }

    public static ActionsManager? Actions
    {
        get => field.OrNull() ?? (field = Resource.References?.actionsManager);
        set;
    }

    public static VariablesManager? Variables
    {
        get => field.OrNull() ?? (field = Resource.References?.variablesManager);
        set;
    }

    public static InventoryManager? Inventory
    {
        get => field.OrNull() ?? (field = Resource.References?.inventoryManager);
        set;
    }

    public static SpeechManager? Speech
    {
        get => field.OrNull() ?? (field = Resource.References?.speechManager);
        set;
    }

    public static CursorManager? Cursor
    {
        get => field.OrNull() ?? (field = Resource.References?.cursorManager);
        set;
    }

    public static MenuManager? Menu
    {
        get => field.OrNull() ?? (field = Resource.References?.menuManager);
        set;
    }

    public static void Clear()
    {
        Scene = null;
        Settings = null;
        Actions = null;
        Variables = null;
        Inventory = null;
        Speech = null;
        Cursor = null;
        Menu = null;
    }
}
