namespace Corvel;

/// <summary>Arriving at the title screen, and the commands of its main menu.</summary>
public sealed partial class RuntimeMenu
{
    private const float TitleCalloutDelay = 0.3f;
    private const float SaveReminderDelay = 1;

    /// <summary>Raised with the title of the clicked main-menu element, before the story's section is queued.</summary>
    public static event Action<string>? MainMenuCommand;

    /// <summary>Autosaves, runs the story's section for leaving the game, and then changes to the title scene.</summary>
    public static void ToMainMenu()
    {
        PauseMenu.TurnOff(false);
        ClearNavigation();
        RuntimeAutomation.LogComment("Going to Main Menu");
        if (RuntimeGameState.IsAutomated)
            RunAutomationCommand.Stop();
        if (RuntimeGameState.HasNothingToLose)
            RuntimeInk.Abandon();
        // A hotspot reached during the fade-out would run its section in the title scene.
        KickStarter.playerInteraction.StopMovingToHotspot();
        RuntimeGameState.IsReturningToMainMenu = true;
        SaveUtils.AutoSave();
        if (KickStarter.cursorManager.cursorDisplay == CursorDisplay.Always)
            InteractionUtils.CursorEnabled = false;

        RuntimeInk.PostInkActions.Enqueue(static () =>
        {
            RuntimeGameState.IsReturningToMainMenu = false;
            // The game may have been left at a title card.
            BackdropMenu.TurnOff(doFade: false);
            SceneDeparture.ToTitleScreen();
        });
        RuntimeInk.RunStitch(KnownTitleScreenStitch._onBackToTitleScreenFromPauseMenu);
    }

    /// <summary>Closes what was opened in the game's last frame; the title screen could neither show nor close it.</summary>
    internal static void OnTitleScreenReached()
    {
        ClearNavigation();
        HideInGameUI(doFade: false);
        // An ending may have hidden the feedback button.
        SetFeedbackMenuVisibility(SettingsResolver.Settings.IsFeedbackUIVisible);
    }

    /// <summary>Passes a main-menu button on to the story, which decides what it does.</summary>
    public static void HandleMainMenuCommand(MenuElement element)
    {
        bool isPlaythrough = element == mainMenuPlaythroughButton;
        if (isPlaythrough && !TryTriggerPlaythrough())
            return;
        if (!IsInTitleScene)
            return;

        MainMenuCommand?.Invoke(element.title);
        if (isPlaythrough || element == mainMenuNewGameButton)
        {
            SettingsResolver.ResetGame(ResetGameReason.StartNewGame);
            RuntimeGameState.IsWatched = isPlaythrough;
            RuntimeGameState.StartNewGameState = StartNewGameReason.NewGameStartedFromTitleScreen;
        }
        RuntimeInk.InvokeTitleScreenCommand(element.title);
    }

    public static bool TryTriggerPlaythrough()
    {
        if (IsInTitleScene)
        {
            bool isInteractive = RuntimeInk.GetVar<bool>(KnownInkVar._isTitleScreenInteractive);
            if (isInteractive)
                RunAutomationCommand.SetAutomationMode(true);
            else
                Log.Message("Cannot start automation until title screen is interactive");
            return isInteractive;
        }

        if (App.IsEditor)
            RunAutomationCommand.Run(LibraryConstants.Ink_PlaythroughStitchName);
        else
            Log.Message($"Cannot start automation from scene {SettingsResolver.CurrentSceneName}");
        return App.IsEditor;
    }

    /// <summary>On returning from a game, shows the cloud sync's status or says that the game was autosaved.</summary>
    public void ShowTitleScreenCallout()
    {
        if (RuntimeGameState.IsFirstAppScene)
            return;
        if (KickStarter.saveSystem.IsSaveUnderWay)
        {
            // On a slow disk, the autosave of the game that was left takes longer than the way here.
            CallLater(TitleCalloutDelay, ShowTitleScreenCallout, realTime: true);
            return;
        }
        switch (RuntimeGameState.CloudSyncStatus)
        {
            case CloudSyncStatus.SyncPending:
                CalloutUILogic.QueueMessage(TranslationUtils.GetSystemTextInGame(KnownSystemText.Callout_CloudSyncPending));
                break;
            case CloudSyncStatus.SyncCompleted or CloudSyncStatus.SyncFailed:
                if (RuntimeGameState.HiddenLastSyncMessage is { Length: > 0 } message)
                    CalloutUILogic.QueueMessage(message);
                break;
            case CloudSyncStatus.NoSync:
                RemindOfAutoSave();
                break;
        }
    }

    private static void RemindOfAutoSave()
    {
        if (!RuntimeGameState.IsAutoSaved)
            return;
        KnownSystemText key = RuntimeGameState.InputHandlerInfo.Settings.HasInGameSaves
            ? KnownSystemText.Callout_QuicksaveCompleted
            : KnownSystemText.Callout_AutosaveCompleted;
        CalloutUILogic.QueueMessage(
            new CalloutInfo { Message = TranslationUtils.GetSystemTextInGame(key), PreShowDelay = SaveReminderDelay }
        );
    }

    private void OnScenePlayable(SceneData scene)
    {
        PauseMenu.isLocked = IsInTitleScene;
        if (!IsInTitleScene)
            return;

        if (LanguageSelectorUILogic.IsInitialLanguageSelection)
            NavigateTo(LanguageMenu);
        else
            RuntimeSceneLogic.OnTitleScreenShow();
        CallLater(TitleCalloutDelay, ShowTitleScreenCallout, realTime: true);
    }
}
