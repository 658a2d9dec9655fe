/*
 * Stores each profile's options as one text under its own key, and the active profile's ID under a
 * separate key. A profile exists exactly when its key does, so saving creates it and deleting
 * removes it.
 */
namespace TLW;

/// <summary>The default storage of the options: the key-value preference store.</summary>
public class OptionsFileHandler_Prefstore : iOptionsFileHandler
{
    /// <summary>
    /// Has no save prefix, unlike the profile keys, so it stays the same when the prefix changes.
    /// </summary>
    private const string ActiveProfileKey = "TLW_ActiveProfile";

    public void SaveOptions(int profileID, string dataString, bool showLog)
    {
        string key = KeyOf(profileID);
        Preferences.Set(key, dataString);
        if (showLog)
            TLWDebug.Log($"Prefstore Key '{key}' saved");
    }

    public string LoadOptions(int profileID, bool showLog)
    {
        string key = KeyOf(profileID);
        // A missing key reads as empty text, which Options answers with defaults.
        string text = Preferences.GetText(key) ?? "";
        if (showLog && text.Length > 0)
            TLWDebug.Log($"Prefstore Key '{key}' loaded");
        return text;
    }

    public void DeleteOptions(int profileID)
    {
        string key = KeyOf(profileID);
        if (!Preferences.Has(key))
            return;

        Preferences.Delete(key);
        TLWDebug.Log($"Prefstore Key '{key}' deleted");
    }

    public int GetActiveProfile() => Preferences.GetInt(ActiveProfileKey) ?? 0;

    public void SetActiveProfile(int profileID) => Preferences.Set(ActiveProfileKey, profileID);

    public bool DoesProfileExist(int profileID) => Preferences.Has(KeyOf(profileID));

    /// <summary>Whether the player has options under a save prefix. The first start of a game stores some.</summary>
    internal static bool HasProfiles(string prefix) =>
        Enumerable.Range(0, Options.maxProfiles).Any(profileID => Preferences.Has(KeyOf(profileID, prefix)));

    private static string KeyOf(int profileID) => KeyOf(profileID, KickStarter.Optional.settingsManager?.SavePrefix);

    /// <summary>
    /// Prefix "My Game" with ID 2 gives "TLW_My_Game_2"; without a prefix it is "TLW_Profile_2".
    /// Options stored under an earlier pattern are no longer found if this changes.
    /// </summary>
    private static string KeyOf(int profileID, string? prefix) =>
        $"TLW_{(string.IsNullOrEmpty(prefix) ? "Profile" : prefix.Replace(' ', '_'))}_{SaveText.Of(profileID)}";
}
