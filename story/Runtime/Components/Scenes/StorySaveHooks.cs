namespace Corvel;

/// <summary>
/// The story layer's share of a saved game: its state goes into the reserved variables just before the framework saves, and
/// comes back from them just after the framework has loaded.
/// </summary>
internal sealed class StorySaveHooks
{
    private const float FadeInAfterLoad = 0.8f;

    private string? _loadedLabel;
    private bool _hasLoadEndedAutomation;

    public void Subscribe()
    {
        SaveSystem.AcceptsVariables = HasStoryState;
        EventManager.OnBeforeSaving += OnBeforeSaving;
        EventManager.OnFinishSaving += OnFinishSaving;
        EventManager.OnFailSaving += OnFailSaving;
        EventManager.OnBeforeLoading += OnBeforeLoading;
        EventManager.OnFinishLoading += OnFinishLoading;
    }

    private static void OnBeforeSaving(int saveId)
    {
        RuntimeSceneLogic.TryChangeSceneMusic(ChangeMusicReason.BeforeSave);
        if (SaveUtils.IsManualSave(saveId) || !MenuUtils.GetMenu(MenuName.Save).IsOff())
        {
            RuntimeAutomation.LogComment(
                $"Manually saving (saveId {saveId}) on \"{SettingsResolver.FullVersion}\"",
                includeTime: true
            );
            RuntimeMenu.ClearNavigation();
        }
        KickStarter.saveSystem.GetPlayerData(KickStarter.saveSystem.CurrentPlayerID)?.ClearPathData();

        ExtendedSaveState state = RuntimeGameState.ExtendedSaveState;
        // The save holds automation mode's speed and disabled input; this mark lets the load undo both.
        state.AutomationLineNr = RuntimeGameState.IsAutomated ? RuntimeGameState.CurrentAutomationLineNr : null;
        state.IsFromController = RuntimeGameState.InputHandlerInfo.Settings.HasInGameSaves;
        VariableUtils.SetInkState(SettingsResolver.InkStory.SaveState());
        VariableUtils.SetExtendedSaveState(state);
        if (SettingsResolver.Settings.IsActionLoggingEnabled)
        {
            VariableUtils.AppendToActionLog(RuntimeGameState.CumulativeActionLog.ToString());
            RuntimeGameState.CumulativeActionLog.Clear();
        }
    }

    private static void OnFinishSaving(SaveFile? saveFile)
    {
        if (saveFile is not null)
        {
            if (SaveUtils.IsManualSave(saveFile.saveID))
                SaveUtils.RenameManualSave(saveFile.saveID, DateTime.Now);
            else
                RuntimeGameState.IsAutoSaved = true;
        }
        CloudSaveUtils.SyncCloudStorage(CloudSaveUtils.SyncReason.PostSave);
    }

    private static void OnFailSaving(int saveId)
    {
        if (!SaveUtils.IsManualSave(saveId))
            RuntimeGameState.IsAutoSaved = false;
    }

    /// <summary>Without its story, the saved world would go on with the story at its beginning.</summary>
    private static bool HasStoryState(string variablesText) =>
        SettingsResolver.InkStory.CanLoadState(VariableUtils.ReadFrom(variablesText, LibraryVariable.InkState));

    private static void RestorePlayers()
    {
        // The framework saves a walk that is under way, but not the interaction that it was leading to.
        if (KickStarter.player is { } current && !current.IsLockedToPath())
            current.EndPath();
        RuntimePlayerHotspot.TurnOnOthers();
    }

    private void OnBeforeLoading(SaveFile? saveFile)
    {
        _loadedLabel = saveFile?.label;
        _hasLoadEndedAutomation = RuntimeGameState.IsRunningAutomation;
        // The old place stays until the new one has loaded, and a section begun there would take its progress along.
        KickStarter.playerInteraction.StopMovingToHotspot();
        SettingsResolver.ResetGame(ResetGameReason.LoadGame);
    }

    private void OnFinishLoading(int saveId)
    {
        // The way back to the title switches the cursor off while its autosave is still being gathered.
        InteractionUtils.CursorEnabled = !RuntimeGameState.IsInAutomationMode;

        SettingsResolver.InkStory.LoadState(VariableUtils.GetInkState());
        RuntimeGameState.ExtendedSaveState = VariableUtils.GetExtendedSaveState();
        RestorePlayers();
        RuntimeInk.OnGameLoaded();
        if (RuntimeGameState.ExtendedSaveState.AutomationLineNr is not null && !InteractionUtils.InteractionEnabled)
        {
            Log.Message("Automation savegame loaded - leaving automation mode");
            RunAutomationCommand.SetAutomationMode(false);
        }
        else if (_hasLoadEndedAutomation)
        {
            // The script will never complete, so nothing else would end the mode.
            RunAutomationCommand.SetAutomationMode(false);
        }

        RuntimeMenu.UpdatePlayerButtons();
        AudioMixerUtils.SetSnapshot(AudioMixerSnapshotName.Standard, FadeInAfterLoad, isOverride: true);
        RuntimeInk.SetVar(KnownInkVar._isGameHidden, false);
        RuntimeMenu.ClearNavigation();
        foreach (Menu menu in MenuUtils.ModalMenus.Append(MenuName.Interaction).Select(MenuUtils.GetMenu))
        {
            if (!menu.IsOff())
                menu.TurnOff(doFade: false);
        }
        SettingsResolver.GameHost?.SavedGameLoaded();
        InventoryUILogic.Instance?.Refresh();
        if (_loadedLabel is not null)
            RuntimeAutomation.LogComment(
                $"Loaded game \"{_loadedLabel}\" on \"{SettingsResolver.FullVersion}\"",
                includeTime: true
            );
    }
}
