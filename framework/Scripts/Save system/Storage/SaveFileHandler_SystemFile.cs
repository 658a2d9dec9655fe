/*
 * Maps a slot to a file whose name joins the save prefix, a suffix made from save ID and profile
 * ID, and an extension. Disk access goes through SaveFiles, which turns disk errors into false, an
 * empty text or an empty list, and the methods here pass those on through callbacks and results.
 * Own saves and imports share the protected GetSaveFile and GatherSaveFiles, where isImport
 * switches the prefix and the label. Save can run on the save thread, so its file name and log
 * message go through SaveThread.
 */
namespace TLW;

/// <summary>The default storage: one file for each slot in the persistent data directory, with its screenshot beside it.</summary>
public class SaveFileHandler_SystemFile : iSaveFileHandler
{
    private const string ScreenshotExtension = ".jpg";

    protected virtual int MaxSaves => SlotRules.SlotCount;

    public virtual string GetDefaultSaveLabel(int saveID) => SlotRules.Label(saveID) + GetTimeString(DateTime.Now);

    public virtual void DeleteAll(int profileID)
    {
        foreach (SaveFile saveFile in GatherSaveFiles(profileID))
            Delete(saveFile, null);
    }

    public virtual void Delete(SaveFile saveFile, Action<bool>? callback)
    {
        bool wasDeleted = SaveFiles.TryDelete(saveFile.fileName);
        if (wasDeleted)
        {
            // Reached only once the slot's file is gone, so a slot that could not be deleted keeps
            // its picture.
            if (SlotRules.HasScreenshot(saveFile.saveID))
                DeleteScreenshot(saveFile.screenshotFilename);
            TLWDebug.Log($"File deleted: {saveFile.fileName}");
        }
        callback?.Invoke(wasDeleted);
    }

    public virtual bool SupportsSaveThreading() => true;

    public virtual void Save(SaveFile saveFile, string dataToSave, Action<bool> callback)
    {
        string path = PathOf(saveFile);
        bool wasWritten = SaveFiles.TryWrite(path, dataToSave);
        if (wasWritten)
            SaveThread.Log($"File written: {path}");
        // Runs on the thread that called Save, which may be the save thread.
        callback(wasWritten);
    }

    public virtual void Load(SaveFile saveFile, bool doLog, Action<SaveFile, string> callback)
    {
        // LoadFile stays silent because the log message follows here. A missing or unreadable file
        // gives the empty text, which still reaches the callback.
        string text = LoadFile(saveFile.fileName, doLog: false);
        if (doLog && text.Length > 0)
            TLWDebug.Log($"File read: {saveFile.fileName}");
        callback(saveFile, text);
    }

    /// <summary>
    /// The -1 switches the import check off, and the empty product name selects this game's own
    /// directory.
    /// </summary>
    public virtual List<SaveFile> GatherSaveFiles(int profileID) => GatherSaveFiles(profileID, false, -1, "", "");

    public virtual SaveFile? GetSaveFile(int saveID, int profileID) => GetSaveFile(saveID, profileID, false, -1, "", "", null);

    public virtual List<SaveFile>? GatherImportFiles(
        int profileID,
        int boolID,
        string separateProductName,
        string separateFilePrefix
    )
    {
        // Null says that no import source was named, whereas an empty list says that the source
        // held no matching saves. An empty product name would otherwise search this game's own
        // directory.
        if (string.IsNullOrEmpty(separateProductName) || string.IsNullOrEmpty(separateFilePrefix))
            return null;
        return GatherSaveFiles(profileID, true, boolID, separateProductName, separateFilePrefix);
    }

    public virtual void SaveScreenshot(SaveFile saveFile)
    {
        if (!saveFile.screenShot.Alive())
        {
            TLWDebug.LogWarning("Cannot save screenshot - SaveFile's screenshot variable is null.");
            return;
        }

        string path = PathOf(saveFile, ScreenshotExtension);
        if (SaveFiles.TryWrite(path, saveFile.screenShot.ToJpeg()))
            TLWDebug.Log($"Saved screenshot: {path}");
    }

    protected virtual SaveFile? GetSaveFile(
        int saveID,
        int profileID,
        bool isImport,
        int boolID,
        string separateProductName,
        string separateFilePrefix,
        FileInfo[]? files
    )
    {
        string NameWith(string extension) =>
            isImport
                ? separateFilePrefix + SaveSystem.GenerateSaveSuffix(saveID, profileID) + extension
                : GetSaveFilename(saveID, profileID, extension);

        string directory = GetSaveDirectory(separateProductName);
        string name = NameWith(SaveSystem.GetSaveExtension());
        // GatherSaveFiles passes one listing for all its slots, so the directory is not read again
        // for each ID; a single lookup lists with the name as its pattern. The exact comparison
        // picks this slot out of a listing that holds all files with the save extension, other
        // profiles' included.
        if (Array.Find(files ?? SaveFiles.List(directory, name), found => found.Name == name) is not { } file)
            return null;

        string path = Path.Join(directory, name);
        // With boolID at -1 each import is accepted; from 0 up, the file's text is read and
        // DoImportCheck decides. This comes before the screenshot is loaded, so a rejected file
        // costs no decoding.
        if (isImport && boolID >= 0 && !KickStarter.saveSystem.DoImportCheck(LoadFile(path, doLog: false), boolID))
            return null;

        string label = SlotRules.Label(saveID, isImport) + GetTimeString(file.LastWriteTime);
        // The empty path marks a slot without a picture and skips the loading below.
        string screenshotPath = SlotRules.HasScreenshot(saveID) ? Path.Join(directory, NameWith(ScreenshotExtension)) : "";
        Texture? screenshot = screenshotPath.Length > 0 ? LoadScreenshot(screenshotPath) : null;
        return new SaveFile(
            saveID,
            profileID,
            label,
            path,
            screenshot,
            screenshotPath,
            SlotRules.WriteTime(saveID, file.LastWriteTime)
        );
    }

    protected virtual List<SaveFile> GatherSaveFiles(
        int profileID,
        bool isImport,
        int boolID,
        string separateProductName,
        string separateFilePrefix
    )
    {
        FileInfo[] files = SaveFiles.List(GetSaveDirectory(separateProductName), "*" + SaveSystem.GetSaveExtension());
        List<SaveFile> found = [];
        // With MaxSaves at 50 this tries the IDs 0 to 49, so the list is in order of ID and a file
        // with a higher ID is not found.
        for (int saveID = 0; saveID < MaxSaves; saveID++)
        {
            if (GetSaveFile(saveID, profileID, isImport, boolID, separateProductName, separateFilePrefix, files) is { } saveFile)
                found.Add(saveFile);
        }
        return found;
    }

    protected virtual void DeleteScreenshot(string path) => SaveFiles.TryDelete(path);

    /// <summary>
    /// The bytes are read on each call, but the cache decodes them only when they differ from those
    /// it holds. Outside play the file is not even read.
    /// </summary>
    protected virtual Texture? LoadScreenshot(string path) =>
        App.IsPlaying ? KickStarter.Optional.saveSystem?.Screenshots.Get(path, SaveFiles.ReadBytes(path)) : null;

    /// <summary>Profile -1 is the active one; an empty extension is the file format's.</summary>
    protected virtual string GetSaveFilename(int saveID, int profileID = -1, string extension = "") =>
        SaveThread.Settings.SavePrefix
        + SaveSystem.GenerateSaveSuffix(saveID, profileID)
        + (extension.Length > 0 ? extension : SaveSystem.GetSaveExtension());

    /// <summary>Another product's directory lies beside this one's.</summary>
    protected virtual string GetSaveDirectory(string separateProductName = "")
    {
        string directory = SaveSystem.PersistentDataPath;
        // From /data/GameA, the product name GameB leads to /data/GameB.
        return separateProductName.Length == 0 ? directory : Path.Join(Path.GetDirectoryName(directory), separateProductName);
    }

    protected virtual string GetTimeString(DateTime dateTime) => SlotRules.TimeString(dateTime);

    protected virtual string LoadFile(string path, bool doLog = true)
    {
        string text = SaveFiles.ReadText(path);
        if (doLog && text.Length > 0)
            TLWDebug.Log($"File Read: {path}");
        return text;
    }

    /// <summary>
    /// Built from the IDs and not from fileName, which is still empty in the request that SlotSaver
    /// creates for a save.
    /// </summary>
    private string PathOf(SaveFile saveFile, string extension = "") =>
        Path.Join(GetSaveDirectory(), GetSaveFilename(saveFile.saveID, saveFile.profileID, extension));
}
