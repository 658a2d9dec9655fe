namespace Ferrow;

/// <summary>A persistent key-value store of strings and integers, for the player's options and the like.</summary>
public static class Preferences
{
    /// <summary>The string under this key; null if it is missing or an integer.</summary>
    public static string? GetText(string key) => Store.Get(key) as string;

    /// <summary>The integer under this key; null if it is missing or a string.</summary>
    public static int? GetInt(string key) => Store.Get(key) as int?;

    /// <summary>Stores a value under a key, in place of any other.</summary>
    public static void Set(string key, string value) => Store.Set(key, value);

    /// <summary>Stores a value under a key, in place of any other.</summary>
    public static void Set(string key, int value) => Store.Set(key, value);

    /// <summary>Whether a string or an integer is stored under this key.</summary>
    public static bool Has(string key) => Store.Get(key) is not null;

    /// <summary>Removes the key, if it is there.</summary>
    public static void Delete(string key) => Store.Set(key, null);

    /// <summary>Writes pending changes now instead of at a frame's end. Throws when the disk refuses them.</summary>
    public static void Flush() => Store.Flush();

    private static PreferenceStore Store => GameRun.Current.Preferences;
}
