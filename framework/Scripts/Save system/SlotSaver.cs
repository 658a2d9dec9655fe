using System.Collections;

namespace TLW;

/// <summary>
/// Carries out save requests: chooses the slot, waits for a running load, takes the screenshot and gathers the records of the
/// scenes and the players. A <see cref="SaveOperation"/> then writes the slot, and reports back to <see cref="Complete"/>.
/// </summary>
internal sealed class SlotSaver(SaveSystem saves)
{
    /// <summary>The IDs of unfinished requests. They count as taken, or two quick new saves would share a slot.</summary>
    private readonly List<int> _pendingSaveIDs = [];

    private readonly List<SaveFile> _savesBeingWritten = [];

    public bool IsTakingScreenshot { get; private set; }

    public bool HasPendingRequests => _pendingSaveIDs.Count > 0;

    private static SettingsManager Settings => KickStarter.settingsManager;

    /// <summary>Until a scene has been restored, a snapshot of it would replace its record with the unplayed scene.</summary>
    private bool MustDelaySaving => saves.IsLoadUnderWay || saves.SceneStart.IsRestoring || Settings.IsInLoadingScene();

    public void RequestNewSlot(bool overwriteLabel, string newLabel)
    {
        // Another window of the game may have saved meanwhile. A slot that it has deleted still has a label in this one.
        SortedSet<int> taken = TakenSaveIDs();
        saves.Guard(() => saves.GatherSaveFiles());
        taken.UnionWith(TakenSaveIDs());
        if (ChooseNewSaveID(taken) is { } saveID)
            Request(saveID, overwriteLabel, newLabel);
        else
            RefuseSave(-1);
    }

    public void Request(int saveID, bool overwriteLabel, string newLabel)
    {
        SortedSet<int> taken = TakenSaveIDs();
        if (taken.Count >= Settings.maxSaves && !taken.Contains(saveID))
        {
            RefuseSave(saveID);
            return;
        }

        _pendingSaveIDs.Add(saveID);
        saves.StartRoutine(Save(saveID, overwriteLabel, newLabel));
    }

    public void Complete(SaveFile request, bool wasWritten)
    {
        _pendingSaveIDs.Remove(request.saveID);
        _savesBeingWritten.RemoveAll(other => other.saveID == request.saveID && other.label == request.label);

        // The slot itself is written, so the request counts as finished even if listing it fails.
        if (wasWritten)
            saves.Guard(() => RecordSave(request));
        request.screenShot.OrNull()?.Destroy();
        if (wasWritten)
            EventManager.Call_OnSave(FileAccessState.After, request.saveID, request);
    }

    /// <summary>
    /// The save thread can put a new file in storage before its label is recorded. Listed under the default label, it would
    /// look like a manual save to a listener of an earlier request.
    /// </summary>
    public SaveFile WithPendingLabel(SaveFile file) =>
        _savesBeingWritten.Find(request => request.saveID == file.saveID) is { label.Length: > 0 } pending
            ? file.WithLabel(pending.label)
            : file;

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

    private static bool HasPersistentComponents() =>
        KickStarter.Optional.runtimeVariables != null
        && KickStarter.Optional.stateHandler != null
        && KickStarter.Optional.runtimeInventory != null
        && KickStarter.Optional.runtimeLanguages != null
        && KickStarter.Optional.playerMenus != null
        && KickStarter.Optional.sceneChanger != null;

    private static string LabelFor(int saveID, bool overwriteLabel, string newLabel)
    {
        if (!overwriteLabel)
            return "";
        return string.IsNullOrEmpty(newLabel) ? SaveSystem.SaveFileHandler.GetDefaultSaveLabel(saveID) : newLabel;
    }

    private SortedSet<int> TakenSaveIDs() => [.. saves.foundSaveFiles.Select(file => file.saveID), .. _pendingSaveIDs];

    private IEnumerator Save(int saveID, bool overwriteLabel, string newLabel)
    {
        SaveFile? request = null;
        bool isHandedOver = false;
        try
        {
            yield return WaitForLoad();
            EventManager.Call_OnSave(FileAccessState.Before, saveID);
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
                yield return WaitForLoad(); // one that began during that frame
            }

            GatherRecords();
            isHandedOver = true;
            _savesBeingWritten.Add(request);
            saves.GameObject.Add<SaveOperation>().BeginOperation(saves.Data, request);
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
        bool hidesMenus = !IsTakingScreenshot;
        try
        {
            IsTakingScreenshot = true;
            if (hidesMenus)
                KickStarter.playerMenus.PreScreenshotBackup();
            yield return Wait.FrameEnd;
            request.screenShot = saves.GetScreenshotTexture();
        }
        finally
        {
            if (hidesMenus)
                KickStarter.Optional.playerMenus?.PostScreenshotBackup();
            IsTakingScreenshot = false;
        }
    }

    /// <summary>All at one moment: an item that is handed over meanwhile would be saved twice or not at all.</summary>
    private void GatherRecords()
    {
        KickStarter.levelStorage.StoreAllOpenLevelData();
        saves.SaveCurrentPlayerData();
        saves.SaveNonPlayerData(stopFollowCommands: false);
    }

    /// <summary>The screenshot is stored only now, so that a failed save leaves the old slot with its own.</summary>
    private void RecordSave(SaveFile request)
    {
        if (request.screenShot.Alive())
            SaveSystem.SaveFileHandler.SaveScreenshot(request);

        saves.GatherSaveFiles();
        if (request.profileID != Options.GetActiveProfileID())
            return;

        int index = saves.foundSaveFiles.FindIndex(file => file.saveID == request.saveID);
        if (index >= 0 && request.label.Length > 0)
            saves.foundSaveFiles[index] = saves.foundSaveFiles[index].WithLabel(request.label);
        Options.optionsData?.RecordSave(request.saveID);
        Options.UpdateSaveLabels([.. saves.foundSaveFiles]);
        SaveSystem.UpdateSaveFileLabels(ref saves.foundSaveFiles);

        // A saves list that is open may need one more row.
        KickStarter.Optional.playerMenus?.RecalculateAll();
    }
}
