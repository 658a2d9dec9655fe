/*
 * Stores each profile's options text in its own file and the active profile's ID in one more, all
 * in the persistent data folder. The file's presence alone decides whether a profile exists.
 */
namespace TLW;

/// <summary>Keeps each profile's options in a file beside the saved games.</summary>
public class OptionsFileHandler_SystemFile : iOptionsFileHandler
{
    private static string ActiveProfilePath => PathOf("_ActiveProfileData");

    public void SaveOptions(int profileID, string dataString, bool showLog)
    {
        string path = ProfilePath(profileID);
        // The message appears only after a successful write; a failed one is not reported to the
        // caller.
        if (SaveFiles.TryWrite(path, dataString) && showLog)
            TLWDebug.Log($"File written: {path}");
    }

    public string LoadOptions(int profileID, bool showLog)
    {
        string path = ProfilePath(profileID);
        string text = SaveFiles.ReadText(path);
        if (showLog && text.Length > 0)
            TLWDebug.Log($"File read: {path}");
        return text;
    }

    public void DeleteOptions(int profileID)
    {
        string path = ProfilePath(profileID);
        if (SaveFiles.TryDelete(path))
            TLWDebug.Log($"File deleted: {path}");
    }

    public int GetActiveProfile() => SaveText.Int(SaveFiles.ReadText(ActiveProfilePath));

    public void SetActiveProfile(int profileID) => SaveFiles.TryWrite(ActiveProfilePath, SaveText.Of(profileID));

    public bool DoesProfileExist(int profileID) => File.Exists(ProfilePath(profileID));

    private static string ProfilePath(int profileID) => PathOf($"_ProfileData_{SaveText.Of(profileID)}");

    /// <summary>
    /// Prefix "Game" with ID 2 gives "Game_ProfileData_2" plus the extension. The extension comes
    /// from the options format handler, so a handler with another extension looks for different
    /// files.
    /// </summary>
    private static string PathOf(string suffix) =>
        Path.Join(
            SaveSystem.PersistentDataPath,
            KickStarter.settingsManager.SavePrefix + suffix + SaveSystem.OptionsFileFormatHandler.GetSaveExtension()
        );
}
