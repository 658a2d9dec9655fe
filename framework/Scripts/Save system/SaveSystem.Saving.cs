using System.Collections;

namespace TLW;

/// <summary>Saving: choose the slot, wait for a running load, snapshot the scenes, take the screenshot, gather the players.</summary>
public partial class SaveSystem
{
    /// <summary>The IDs of unfinished requests. They count as taken, or two quick new saves would share a slot.</summary>
    private readonly List<int> _pendingSaveIDs = [];
    private readonly List<SaveFile> _savesBeingWritten = [];

    /// <summary>True for the frame that is captured as a slot's screenshot.</summary>
    public bool IsTakingSaveScreenshot { get; private set; }

    public virtual int ScreenshotWidth => ScreenshotSize(PlayableArea.Width, Screen.Width);

    public virtual int ScreenshotHeight => ScreenshotSize(PlayableArea.Height, Screen.Height);

    private static Rect PlayableArea =>
        KickStarter.mainCamera?.GetPlayableScreenArea(false) ?? new Rect(0, 0, Screen.Width, Screen.Height);

    /// <summary>Until a scene has been restored, a snapshot of it would replace its record with the unplayed scene.</summary>
    private bool MustDelaySaving => IsLoadUnderWay || _sceneStart.IsRestoring || Settings.IsInLoadingScene();

    public static void SaveAutoSave() => Instance?.SaveSaveGame(0);

    public static void SaveNewGame(bool overwriteLabel = true, string newLabel = "") =>
        Instance?.SaveNewSaveGame(overwriteLabel, newLabel);

    /// <summary>Save ID -1 makes a new slot.</summary>
    public static void SaveGame(int saveID, bool overwriteLabel = true, string newLabel = "") =>
        SaveGame(0, saveID, true, overwriteLabel, newLabel);

    public static void SaveGame(int elementSlot, int saveID, bool useSaveID, bool overwriteLabel = true, string newLabel = "")
    {
        if (!useSaveID)
            saveID = Find(Instance?.foundSaveFiles, elementSlot, saveID, false)?.saveID ?? -1;

        if (saveID == -1)
            SaveNewGame(overwriteLabel, newLabel);
        else
            Instance?.SaveSaveGame(saveID, overwriteLabel, newLabel);
    }

    public void SaveNewSaveGame(bool overwriteLabel = true, string newLabel = "")
    {
        if (ChooseNewSaveID(TakenSaveIDs()) is { } saveID)
            SaveSaveGame(saveID, overwriteLabel, newLabel);
        else
            RefuseSave(-1);
    }

    public void SaveSaveGame(int saveID, bool overwriteLabel = true, string newLabel = "")
    {
        SortedSet<int> taken = TakenSaveIDs();
        if (taken.Count >= Settings.maxSaves && !taken.Contains(saveID))
        {
            RefuseSave(saveID);
            return;
        }

        _pendingSaveIDs.Add(saveID);
        StartRoutine(Save(saveID, overwriteLabel, newLabel));
    }

    /// <summary>Called on the main thread when a write has ended. The operation raises the failure event itself.</summary>
    public void OnCompleteSaveOperation(SaveFile saveFile, bool wasSuccesful, SaveOperation saveOperation)
    {
        saveOperation.Destroy();
        _pendingSaveIDs.Remove(saveFile.saveID);
        _savesBeingWritten.RemoveAll(request => request.saveID == saveFile.saveID && request.label == saveFile.label);
        try
        {
            if (wasSuccesful)
                RecordSave(saveFile);
        }
        catch (Exception exception)
        {
            // The slot itself is written, so the request still counts as finished.
            Log.Error(exception, this);
        }

        saveFile.screenShot.OrNull()?.Destroy();
        if (wasSuccesful)
            EventManager.Call_OnSave(FileAccessState.After, saveFile.saveID, saveFile);
    }

    /// <summary>The playable area of the last frame, scaled to the screenshot size.</summary>
    protected virtual Texture? GetScreenshotTexture()
    {
        if (KickStarter.mainCamera == null)
        {
            TLWDebug.LogWarning("Cannot take screenshot - no main Camera found!");
            return null;
        }

        Texture picture = Screen.Capture(PlayableArea);
        if (picture.Width != ScreenshotWidth || picture.Height != ScreenshotHeight)
        {
            Texture fullSize = picture;
            picture = fullSize.Resized(ScreenshotWidth, ScreenshotHeight);
            fullSize.Destroy();
        }
        if (Settings.linearColorTextures)
            MainCamera.MakeLinear(picture);
        return picture;
    }

    /// <summary>The first gap above the lowest ID; or the lowest free ID, when that gap is beyond what storage lists.</summary>
    private static int? ChooseNewSaveID(SortedSet<int> taken)
    {
        int saveID = Math.Max(taken.Min, 1);
        while (taken.Contains(saveID))
            saveID++;
        if (saveID < SlotRules.SlotCount)
            return saveID;
        return taken.Min > 1 ? 1 : null;
    }

    private static void RefuseSave(int saveID)
    {
        TLWDebug.LogWarning("Cannot save - maximum number of save files has already been reached.");
        EventManager.Call_OnSave(FileAccessState.Fail, saveID);
    }

    private static int ScreenshotSize(float playable, int screen) =>
        Math.Clamp((int)(playable * Settings.screenshotResolutionFactor), 1, screen);

    private static bool HasPersistentComponents() =>
        KickStarter.Optional.runtimeVariables != null
        && KickStarter.Optional.stateHandler != null
        && KickStarter.Optional.runtimeInventory != null
        && KickStarter.Optional.runtimeLanguages != null
        && KickStarter.Optional.playerMenus != null
        && KickStarter.Optional.sceneChanger != null;

    private SortedSet<int> TakenSaveIDs() => [.. foundSaveFiles.Select(file => file.saveID), .. _pendingSaveIDs];

    private IEnumerator Save(int saveID, bool overwriteLabel, string newLabel)
    {
        SaveFile? request = null;
        bool isHandedOver = false;
        try
        {
            yield return WaitForLoad();
            EventManager.Call_OnSave(FileAccessState.Before, saveID);
            KickStarter.levelStorage.StoreAllOpenLevelData();
            if (Settings.saveWithThreading && !HasPersistentComponents())
            {
                Log.Warning("Cannot save using threading - not all Persistent components found.");
                yield break;
            }

            request = new SaveFile(
                saveID,
                Options.GetActiveProfileID(),
                LabelFor(saveID, overwriteLabel, newLabel),
                "",
                null,
                ""
            );
            if (SlotRules.HasScreenshot(saveID))
            {
                yield return TakeScreenshot(request);

                // A load that began during that frame has replaced the snapshots taken above.
                if (MustDelaySaving)
                {
                    yield return WaitForLoad();
                    KickStarter.levelStorage.StoreAllOpenLevelData();
                }
            }

            GatherRecords();
            isHandedOver = true;
            _savesBeingWritten.Add(request);
            GameObject.Add<SaveOperation>().BeginOperation(Data, request);
        }
        finally
        {
            if (!isHandedOver)
            {
                request?.screenShot.OrNull()?.Destroy();
                _pendingSaveIDs.Remove(saveID);
                EventManager.Call_OnSave(FileAccessState.Fail, saveID);
            }
        }
    }

    private static string LabelFor(int saveID, bool overwriteLabel, string newLabel)
    {
        if (!overwriteLabel)
            return "";
        return string.IsNullOrEmpty(newLabel) ? SaveFileHandler.GetDefaultSaveLabel(saveID) : newLabel;
    }

    /// <summary>
    /// The save thread can put a new file in storage before its label is recorded. Listed under the default label, it would
    /// look like a manual save to a listener of an earlier request.
    /// </summary>
    private SaveFile WithPendingLabel(SaveFile file) =>
        _savesBeingWritten.Find(request => request.saveID == file.saveID) is { label.Length: > 0 } pending
            ? file.WithLabel(pending.label)
            : file;

    private IEnumerator WaitForLoad()
    {
        while (MustDelaySaving)
        {
            TLWDebug.LogWarning("Delaying request to save due to the game currently loading.");
            yield return Wait.FrameEnd;

            // The loaded game's sub-scenes only open in the frame after its scene start.
            if (!MustDelaySaving)
                yield return null;
        }
    }

    private IEnumerator TakeScreenshot(SaveFile request)
    {
        // A second request in the same frame must not back up the menus that the first one has hidden.
        bool hidesMenus = !IsTakingSaveScreenshot;
        try
        {
            IsTakingSaveScreenshot = true;
            if (hidesMenus)
                KickStarter.playerMenus.PreScreenshotBackup();
            yield return Wait.FrameEnd;
            request.screenShot = GetScreenshotTexture();
        }
        finally
        {
            if (hidesMenus)
                KickStarter.Optional.playerMenus?.PostScreenshotBackup();
            IsTakingSaveScreenshot = false;
        }
    }

    private void GatherRecords()
    {
        SaveCurrentPlayerData();
        SaveNonPlayerData(stopFollowCommands: false);
        KickStarter.playerInput.SaveMainData(Data.mainData);
        Data.mainData.activeAssetLists = KickStarter.actionListAssetManager.GetSaveData();
        KickStarter.levelStorage.SavePersistentData(Data.mainData);
    }

    /// <summary>The screenshot is stored only now, so that a failed save leaves the old slot with its own.</summary>
    private void RecordSave(SaveFile request)
    {
        if (request.screenShot.Alive())
            SaveFileHandler.SaveScreenshot(request);

        GatherSaveFiles();
        if (request.profileID != Options.GetActiveProfileID())
            return;

        int index = foundSaveFiles.FindIndex(file => file.saveID == request.saveID);
        if (index >= 0 && request.label.Length > 0)
            foundSaveFiles[index] = foundSaveFiles[index].WithLabel(request.label);
        Options.optionsData?.RecordSave(request.saveID);
        Options.UpdateSaveLabels([.. foundSaveFiles]);
        UpdateSaveFileLabels(ref foundSaveFiles);

        // A saves list that is open may need one more row.
        KickStarter.Optional.playerMenus?.RecalculateAll();
    }
}
