namespace Corvel;

/// <summary>
/// The story layer's rules for saving: when it is allowed, the ring of autosave slots at the low IDs, the labels, and which save
/// is the latest.
/// </summary>
public static class SaveUtils
{
    private const string AutoSaveWord = "Autosave";
    private const string QuickSaveWord = "Quicksave";

    public static bool CanSave =>
        KickStarter.Optional.saveSystem is not null
        && RuntimeGameState.ScenePhase == ScenePhase.Playable
        && !RuntimeGameState.IsInTitleSceneScene
        && !RuntimeGameState.IsRunningInk
        && RuntimeGameState.CurrentDocument is null
        && !PlayerMenus.IsSavingLocked();

    /// <summary>False without autosave slots, or with a manual save in one: an autosave must not overwrite it.</summary>
    internal static bool IsAutoSaving =>
        Settings is { IsAutoSaveEnabled: true, AutoSaveSlotCount: > 0 } && !CheckHasManualSaveInAutoSaveSlots();

    private static SaveSettings Settings => SettingsResolver.Settings.SaveSettings;
    private static TranslationSettings Words => SettingsResolver.Settings.TranslationSettings;

    private static List<SaveFile> FoundSaves =>
        KickStarter.Optional.saveSystem?.foundSaveFiles ?? throw new InvalidOperationException("Save system not initialized");

    private static IEnumerable<SaveFile> AutoSaveSlots => FoundSaves.Where(IsAutoSaveSlot);

    public static bool Save(int saveId, string overwriteLabel = "")
    {
        if (!CanSave)
        {
            Log.Message("Save canceled because not in a saveable state");
            return false;
        }
        SaveSystem.SaveGame(saveId, overwriteLabel.Length > 0, overwriteLabel);
        return true;
    }

    /// <summary>Overwrites the oldest autosave slot.</summary>
    public static bool AutoSave()
    {
        if (!CanSave)
        {
            Log.Message("Autosave canceled because not in a saveable state");
            return false;
        }
        if (!IsAutoSaving || RuntimeGameState.IsWatched)
            return false;

        EnsureaAutoSaveSlots();
        int saveId = ChooseAutoSaveSlot();
        return Save(saveId, GetAutoSaveLabel(saveId, DateTime.Now));
    }

    /// <summary>Fills the empty autosave slots, so that manual saves cannot take their IDs.</summary>
    public static void EnsureaAutoSaveSlots()
    {
        if (!IsAutoSaving)
            return;
        for (int saveId = 1; saveId <= Settings.AutoSaveSlotCount; saveId++)
        {
            if (!SaveSystem.DoesSaveExist(saveId))
                Save(saveId, GetAutoSaveLabel(saveId, DateTime.Now));
        }
    }

    /// <summary>
    /// The autosave slots are the first saves found, whatever their IDs. Slot 1 is always one of them: where there is only one, the
    /// framework's own autosave, ID 0, would take its place.
    /// </summary>
    internal static bool IsAutoSaveSlot(SaveFile save, int position) =>
        position < Settings.AutoSaveSlotCount || (save.saveID == 1 && Settings.AutoSaveSlotCount > 0);

    public static bool CheckHasManualSaveInAutoSaveSlots() =>
        AutoSaveSlots.Any(save => Settings.IsAutoSaveEnabled && !IsAutoSave(save));

    public static bool IsManualSave(int saveId) => !IsAutoSaving || saveId > Settings.AutoSaveSlotCount;

    public static SaveFile? GetLatestSaveFile()
    {
        if (FoundSaves.Count == 0)
            return null;

        IEnumerable<SaveFile> numbered = FoundSaves.Where(save => save.saveID > 0);
        LastSaveStrategy? strategy = SettingsResolver.GameHost?.LastSaveStrategy;
        return strategy switch
        {
            LastSaveStrategy.FileSystemModifiedDate => numbered.MaxBy(save =>
                Storage.LastWritten(Path.GetFileName(save.fileName))
            ),
            LastSaveStrategy.OptionsLastSave => FoundSaves.Find(save => save.saveID == Options.optionsData?.lastSaveID),
            // The stored time counts down: the smallest is the newest.
            LastSaveStrategy.SaveSystemUpdatedTime => numbered.MinBy(save => save.updatedTime),
            _ => throw new NotImplementedException($"Unexpected {nameof(LastSaveStrategy)}: {strategy}"),
        };
    }

    public static void ContinueGame()
    {
        if (GetLatestSaveFile() is not { } latest)
            Log.Error("Can't load continue-game because GetLatestSaveFile returned null");
        else if (!SaveSystem.LoadGame(latest.saveID))
            Log.Error($"Failed to load continue-game because {nameof(latest.saveID)} {latest.saveID} wasn't found");
    }

    public static string GetSaveLabel(int saveId, DateTime now) =>
        $"{TranslationUtils.GetTranslationInGame(Words.SaveSlotLineId, "Save")} {saveId} ({CultureUtils.GetShortDate(now, true)})";

    public static string GetAutoSaveLabel(int saveId, DateTime now) =>
        $"{GetAutoSavePrefix()} {saveId} ({CultureUtils.GetLongTime(now, true)})";

    public static string GetAutoSavePrefix() =>
        RuntimeGameState.InputHandlerInfo.Settings.HasInGameSaves
            ? TranslationUtils.GetTranslationInGame(Words.QuickSaveSlotLineId, QuickSaveWord)
            : TranslationUtils.GetTranslationInGame(Words.AutoSaveSlotLineId, AutoSaveWord);

    public static void RenameManualSave(int saveId, DateTime now) =>
        KickStarter.saveSystem.RenameSaveByID(GetSaveLabel(saveId, now), saveId);

    // The label may have been written in another language or with another input method.
    private static bool IsAutoSave(SaveFile save) =>
        TranslationUtils
            .GetAllTranslations(Words.AutoSaveSlotLineId, AutoSaveWord)
            .Concat(TranslationUtils.GetAllTranslations(Words.QuickSaveSlotLineId, QuickSaveWord))
            .Any(word => save.label.StartsWith(word, StringComparison.InvariantCultureIgnoreCase)) || HasLostItsLabel(save);

    /// <summary>
    /// Labels are stored with the options. A slot whose label was lost, or never got there, is listed under a default one. Manual
    /// saves may be labelled alike, and are never taken for autosaves.
    /// </summary>
    private static bool HasLostItsLabel(SaveFile save) =>
        save.label == SaveSystem.SaveFileHandler.GetSaveFile(save.saveID, save.profileID)?.label
        && save.label != GetSaveLabel(save.saveID, save.GetUpdatedTime());

    private static int ChooseAutoSaveSlot()
    {
        // The framework's own autosave, ID 0, stores no time and would always count as the oldest.
        SaveFile[] candidates = [.. AutoSaveSlots.Where(save => save.saveID > 0 && SaveSystem.DoesSaveExist(save.saveID))];
        if (candidates.Length == 0)
            return 1;
        if (candidates.All(save => save.updatedTime == candidates[0].updatedTime))
            return candidates[Chance.Int(0, candidates.Length)].saveID;
        return candidates.MaxBy(save => save.updatedTime)!.saveID;
    }
}
