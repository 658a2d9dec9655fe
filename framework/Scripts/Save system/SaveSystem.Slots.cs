/*
 * Holds the list of save slots that menus read, and keeps it in step with the save-file handler
 * and with the labels in the options. GatherSaveFiles rebuilds the list; renaming and deleting
 * call it first or afterwards and then write the labels back through Options.UpdateSaveLabels.
 * Lookups by save ID or by list position all end in Find, which reads the list as last gathered
 * and does not touch storage. The static methods go through Instance and give an empty answer or
 * do nothing when there is none.
 */
namespace TLW;

/// <summary>The slot list of the active profile: listing, labels, renaming and deleting.</summary>
public partial class SaveSystem
{
    /// <summary>
    /// Each gathering replaces this list with a new one, so a reference or position kept from
    /// before may no longer match.
    /// </summary>
    public List<SaveFile> foundSaveFiles = [];
    public List<SaveFile> foundImportFiles = [];

    public List<SaveFile> GatherSaveFiles()
    {
        foundSaveFiles = [.. SaveFileHandler.GatherSaveFiles(Options.GetActiveProfileID()).Select(Saver.WithPendingLabel)];
        // The autosave comes first, then the most recent slots. A slot written at 200,000,500
        // seconds has an updatedTime of -500 and so precedes one written at 200,000,100, with
        // -100. A slot without a time has 0 and follows both.
        if (Settings.orderSavesByUpdateTime)
            foundSaveFiles = [.. foundSaveFiles.OrderByDescending(file => file.IsAutoSave).ThenBy(file => file.updatedTime)];
        // Stored labels are applied last, so they win over a pending label for the same ID.
        UpdateSaveFileLabels(ref foundSaveFiles);
        // This is the field's own list, not a copy; DeleteSave relies on that when it removes an
        // entry from the result.
        return foundSaveFiles;
    }

    /// <summary>Always empty: a game that imports fills <see cref="foundImportFiles"/> from its save-file handler.</summary>
    public List<SaveFile> GatherImportFiles(string projectName, string filePrefix, int boolID)
    {
        TLWDebug.LogWarning("Cannot import save files unless running on Windows, Mac or Linux standalone platforms.");
        return [];
    }

    /// <summary>Applies the labels that the active profile's options store.</summary>
    public static void UpdateSaveFileLabels(ref List<SaveFile> saveFiles)
    {
        foreach (string entry in (Options.optionsData?.saveFileNames ?? "").Split(pipe))
        {
            // An entry needs at least an ID and a label; shorter ones are skipped and further
            // parts ignored.
            if (entry.Split(colon) is not [var id, var label, ..])
                continue;
            for (int i = 0; i < saveFiles.Count; i++)
            {
                // The slot is replaced by a relabelled copy, so a SaveFile that someone else holds
                // keeps its old label.
                if (saveFiles[i].saveID == SaveText.Int(id))
                    saveFiles[i] = saveFiles[i].WithLabel(label);
            }
        }
    }

    public int GetNumSaves(bool includeAutoSaves = true) =>
        includeAutoSaves ? foundSaveFiles.Count : foundSaveFiles.Count(file => !file.IsAutoSave);

    public static int GetNumSlots() => Instance?.foundSaveFiles.Count ?? 0;

    public static int GetNumImportSlots() => Instance?.foundImportFiles.Count ?? 0;

    public static bool DoesSaveExist(int saveID) => DoesSaveExist(0, saveID, true);

    /// <summary>Here and below, a slot is named by its save ID, or else by its position in the list.</summary>
    public static bool DoesSaveExist(int elementSlot, int saveID, bool useSaveID) =>
        Find(Instance?.foundSaveFiles, elementSlot, saveID, useSaveID) != null;

    public static bool DoesImportExist(int saveID) => Instance?.GetImportFile(saveID) != null;

    public SaveFile? GetSaveFile(int saveID) => Find(foundSaveFiles, 0, saveID, true);

    public SaveFile? GetImportFile(int saveID) => Find(foundImportFiles, 0, saveID, true);

    /// <summary>
    /// Outside play there is no slot list, so the handler's default label stands in, made from the
    /// ID or from the position.
    /// </summary>
    public static string GetSaveSlotLabel(int elementSlot, int saveID, bool useSaveID) =>
        App.IsPlaying
            ? LabelIn(Instance?.foundSaveFiles, elementSlot, saveID, useSaveID)
            : SaveFileHandler.GetDefaultSaveLabel(useSaveID ? saveID : elementSlot);

    public static string GetImportSlotLabel(int elementSlot, int saveID, bool useSaveID) =>
        App.IsPlaying ? LabelIn(Instance?.foundImportFiles, elementSlot, saveID, useSaveID) : "Save test (01/01/2001 12:00:00)";

    public static Texture? GetSaveSlotScreenshot(int elementSlot, int saveID, bool useSaveID) =>
        App.IsPlaying ? Find(Instance?.foundSaveFiles, elementSlot, saveID, useSaveID)?.screenShot : null;

    public static Texture? GetImportSlotScreenshot(int elementSlot, int saveID, bool useSaveID) =>
        App.IsPlaying ? Find(Instance?.foundImportFiles, elementSlot, saveID, useSaveID)?.screenShot : null;

    public void RenameSave(string newLabel, int saveIndex)
    {
        if (string.IsNullOrEmpty(newLabel))
            return;

        // The index is applied to the freshly gathered list, so it must fit the order that
        // gathering gives.
        GatherSaveFiles();
        Relabel(saveIndex, newLabel);
    }

    public void RenameSaveByID(string newLabel, int saveID)
    {
        if (string.IsNullOrEmpty(newLabel))
            return;

        GatherSaveFiles();
        // An unknown ID gives -1, which Relabel ignores.
        Relabel(foundSaveFiles.FindIndex(file => file.saveID == saveID), newLabel);
    }

    public static void DeleteSave(int saveID) => Instance?.DeleteSave(0, saveID, true);

    public void DeleteSave(int elementSlot, int saveID, bool useSaveID)
    {
        if (!useSaveID)
        {
            // The position is turned into an ID now, because the list is gathered anew below and
            // positions may shift.
            if (Find(foundSaveFiles, elementSlot, saveID, false) is not { } slot)
            {
                TLWDebug.LogWarning($"Cannot delete save file - invalid slot # {elementSlot}");
                return;
            }
            saveID = slot.saveID;
        }

        foreach (SaveFile file in foundSaveFiles.FindAll(file => file.saveID == saveID))
            SaveFileHandler.Delete(file, null);

        // A handler that deletes asynchronously still lists the slot.
        GatherSaveFiles().RemoveAll(file => file.saveID == saveID);
        // The options forget the slot before the labels are rebuilt from the remaining list, and
        // menus are recalculated last, when both are up to date.
        Options.optionsData?.ForgetSave(saveID);
        Options.UpdateSaveLabels([.. foundSaveFiles]);
        KickStarter.playerMenus.RecalculateAll();
    }

    /// <summary>Deletes a profile with all its saves. Position -2 is the active profile.</summary>
    public void DeleteProfile(int profileIndex = Options.ActiveProfileIndex, bool includeActive = true)
    {
        if (!Settings.useProfiles)
            return;

        // A negative result means that no profile is at that position.
        int profileID = KickStarter.options.ProfileAt(profileIndex, includeActive);
        if (profileID < 0)
            TLWDebug.LogWarning($"Invalid profile index: {SaveText.Of(profileIndex)} - nothing to delete!");
        else
            DeleteProfileID(profileID);
    }

    public void DeleteProfileID(int profileID)
    {
        if (!Settings.useProfiles || profileID < 0)
            return;
        if (!Options.DoesProfileIDExist(profileID))
        {
            TLWDebug.LogWarning($"Cannot delete profile ID {profileID} as it does not exist!");
            return;
        }

        // Must be read before the deletion, after which another profile may be the active one.
        bool wasActive = profileID == Options.GetActiveProfileID();
        SaveFileHandler.DeleteAll(profileID);
        Options.DeleteProfilePrefs(profileID);
        // The list only ever holds the active profile's slots, so deleting another profile leaves
        // it valid.
        if (wasActive)
            GatherSaveFiles();
        KickStarter.playerMenus.RecalculateAll();
        TLWDebug.Log($"Profile ID {profileID} deleted.");
    }

    /// <summary>Menus ask for their slots every frame, so this allocates nothing.</summary>
    private static SaveFile? Find(List<SaveFile>? files, int elementSlot, int saveID, bool useSaveID)
    {
        if (files == null)
            return null;
        // By position, saveID is ignored and a position outside the list gives null: with three
        // files, 0 to 2 are valid and 3 is not.
        if (!useSaveID)
            return elementSlot >= 0 && elementSlot < files.Count ? files[elementSlot] : null;

        foreach (SaveFile file in files)
        {
            if (file.saveID == saveID)
                return file;
        }
        return null;
    }

    private static string LabelIn(List<SaveFile>? files, int elementSlot, int saveID, bool useSaveID)
    {
        // A missing list gives a placeholder text, but a missing slot in an existing list gives an
        // empty label. Tokens are converted at each reading, so the stored label keeps them.
        if (files == null)
            return "Save game file";
        return Find(files, elementSlot, saveID, useSaveID) is { } file ? TaleGame.ConvertTokens(file.label) : "";
    }

    private void Relabel(int index, string label)
    {
        if (index < 0 || index >= foundSaveFiles.Count)
            return;

        // The list entry changes first, since the options take their labels from the whole list.
        foundSaveFiles[index] = foundSaveFiles[index].WithLabel(label);
        Options.UpdateSaveLabels([.. foundSaveFiles]);
    }
}
