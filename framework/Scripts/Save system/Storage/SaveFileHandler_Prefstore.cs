/*
 * Stores each slot under a key built from the save prefix, save ID and profile ID: the slot's text
 * lies at the key itself, its write time and Base64 screenshot at the same key with a suffix. The
 * text alone decides whether a slot exists, as listing and deleting test only that key. Save
 * writes text and time, while the screenshot comes in a separate SaveScreenshot call, which
 * SlotSaver makes after a successful save. Listing asks GetSaveFile for each ID and takes pictures
 * from the shared ScreenshotCache.
 */
namespace TLW;

/// <summary>Keeps the slots in the key-value preference store, for platforms without a file system.</summary>
public class SaveFileHandler_Prefstore : iSaveFileHandler
{
    private const string TimestampSuffix = "_timestamp";
    private const string ScreenshotSuffix = "_screenshot";
    /// <summary>
    /// Stored times are whole seconds from this moment, so changing it would shift the time of each
    /// existing slot.
    /// </summary>
    private static readonly DateTime _epoch = new(2000, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    public string GetDefaultSaveLabel(int saveID) => SlotRules.Label(saveID) + SlotRules.TimeString(DateTime.Now);

    public void DeleteAll(int profileID)
    {
        foreach (SaveFile saveFile in GatherSaveFiles(profileID))
            Delete(saveFile, null);
    }

    public void Delete(SaveFile saveFile, Action<bool>? callback)
    {
        string key = KeyOf(saveFile);
        bool existed = Preferences.Has(key);
        if (existed)
        {
            Preferences.Delete(key);
            Preferences.Delete(key + TimestampSuffix);
            Preferences.Delete(key + ScreenshotSuffix);
            TLWDebug.Log($"Prefstore key deleted: {key}");
        }
        callback?.Invoke(existed);
    }

    /// <summary>
    /// KeyOf reads the settings straight from KickStarter, which belongs to the main thread, so
    /// Save must stay there.
    /// </summary>
    public bool SupportsSaveThreading() => false;

    public void Save(SaveFile saveFile, string dataToSave, Action<bool> callback)
    {
        string key = KeyOf(saveFile);
        // Null here means that the slot is new, which the rollback below needs to know.
        string? oldData = Preferences.GetText(key);
        try
        {
            // The store normally writes lazily; a save only counts once it is on the disk.
            Preferences.Set(key, dataToSave);
            Preferences.Flush();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The store already holds the new text when the flush fails, so the slot is put back
            // as it was: removed if new, otherwise with its old text.
            if (oldData == null)
                Preferences.Delete(key);
            else
                Preferences.Set(key, oldData);
            TLWDebug.LogWarning($"Could not save Prefstore data under key {key}. Exception: {exception}");
            callback(false);
            return;
        }

        // Written only after the flush has succeeded, so a failed save keeps the old time, and
        // before the callback, so a listener that lists the slot sees the new one.
        Preferences.Set(key + TimestampSuffix, (int)(DateTime.UtcNow - _epoch).TotalSeconds);
        TLWDebug.Log($"Prefstore key written: {key}");
        callback(true);
    }

    public void Load(SaveFile saveFile, bool doLog, Action<SaveFile, string> callback)
    {
        string key = KeyOf(saveFile);
        string text = Preferences.GetText(key) ?? "";
        if (doLog && text.Length > 0)
            TLWDebug.Log($"Prefstore key read: {key}");
        callback(saveFile, text);
    }

    public List<SaveFile> GatherSaveFiles(int profileID) =>
        [.. Enumerable.Range(0, SlotRules.SlotCount).Select(saveID => GetSaveFile(saveID, profileID)).OfType<SaveFile>()];

    public SaveFile? GetSaveFile(int saveID, int profileID)
    {
        string key = KeyOf(saveID, profileID);
        if (!Preferences.Has(key))
            return null;

        // A stored 86400 gives one day after the epoch, then converted to local time; a missing
        // timestamp counts as 0, the epoch itself.
        DateTime written = _epoch.AddSeconds(Preferences.GetInt(key + TimestampSuffix) ?? 0).ToLocalTime();
        string label = SlotRules.Label(saveID) + SlotRules.TimeString(written);
        Texture? screenshot = SlotRules.HasScreenshot(saveID) ? LoadScreenshot(key + ScreenshotSuffix) : null;
        return new SaveFile(saveID, profileID, label, key, screenshot, "", SlotRules.WriteTime(saveID, written));
    }

    /// <summary>Another product's preference store cannot be reached.</summary>
    public List<SaveFile>? GatherImportFiles(int profileID, int boolID, string separateProductName, string separateFilePrefix) =>
        null;

    public void SaveScreenshot(SaveFile saveFile)
    {
        if (saveFile.screenShot.Alive())
            Preferences.Set(KeyOf(saveFile) + ScreenshotSuffix, Convert.ToBase64String(saveFile.screenShot.ToJpeg()));
        else
            TLWDebug.LogWarning("Cannot save screenshot - SaveFile's screenshot variable is null.");
    }

    private static string KeyOf(SaveFile saveFile) => KeyOf(saveFile.saveID, saveFile.profileID);

    private static string KeyOf(int saveID, int profileID) =>
        KickStarter.settingsManager.SavePrefix + SaveSystem.GenerateSaveSuffix(saveID, profileID);

    private static Texture? LoadScreenshot(string key)
    {
        try
        {
            // No stored picture gives null bytes, for which the cache returns null. Damaged Base64
            // ends in the catch below, and the slot is still listed, without a picture.
            byte[]? jpeg = Preferences.GetText(key) is { } text ? Convert.FromBase64String(text) : null;
            return KickStarter.Optional.saveSystem?.Screenshots.Get(key, jpeg);
        }
        catch (FormatException exception)
        {
            TLWDebug.LogWarning($"Could not load Prefstore data from key {key}. Exception: {exception}");
            return null;
        }
    }
}
