namespace Ferrow;

/// <summary>Small values that outlive the run, such as the player's options: a text or a whole number under any key.</summary>
public static class Preferences
{
    /// <summary>The text under this key; null when there is none, or a number.</summary>
    public static string? GetText(string key) => Store.Get(key) as string;

    /// <summary>The number under this key; null when there is none, or a text.</summary>
    public static int? GetInt(string key) => Store.Get(key) as int?;

    public static void Set(string key, string value) => Store.Set(key, value);

    public static void Set(string key, int value) => Store.Set(key, value);

    public static bool Has(string key) => Store.Get(key) is not null;

    public static void Delete(string key) => Store.Set(key, null);

    /// <summary>Writes pending changes now instead of at a frame's end. Throws when the disk refuses them.</summary>
    public static void Flush() => Store.Flush();

    private static PreferenceStore Store => GameRun.Current.Preferences;
}
