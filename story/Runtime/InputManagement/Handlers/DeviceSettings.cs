namespace Corvel;

/// <summary>
/// What the input method decides although saved games hold it too. Noted when the game starts, it is applied after every load, so
/// that a game can be continued with another device than the one that saved it.
/// </summary>
internal sealed class DeviceSettings
{
    private readonly MovementMethod _movementMethod = KickStarter.settingsManager.movementMethod;
    private readonly bool _isFeedbackLocked = RuntimeMenu.FeedbackMenu.isLocked;

    public void Apply()
    {
        KickStarter.settingsManager.movementMethod = _movementMethod;
        ReleaseRunLocks();

        RuntimeMenu.inGameSaveButton.IsVisible = RuntimeGameState.InputHandlerInfo.Settings.HasInGameSaves;
        RuntimeMenu.InGameMenu.Recalculate();
        RuntimeMenu.documentBackgroundButton.IsVisible = true;

        bool showsFeedback = !_isFeedbackLocked && SettingsResolver.Settings.IsFeedbackUIVisible;
        Apply(RuntimeMenu.FeedbackMenu, _isFeedbackLocked, showsFeedback);
        Apply(RuntimeMenu.InventoryToggleMenu, !ScreenUtils.UsesTouch, MenuUtils.IsShowing(RuntimeMenu.InGameMenu));
    }

    private static void Apply(Menu menu, bool isLocked, bool isOn)
    {
        menu.isLocked = isLocked;
        if (isLocked || !isOn)
            menu.ForceOff();
        else
            menu.TurnOn();
    }

    /// <summary>Only a controller locks its player to running. The other players' records wait until the game switches to them.</summary>
    private static void ReleaseRunLocks()
    {
        foreach (Player player in RuntimeGameState.ScenePlayers.Where(player => player.runningLocked == PlayerMoveLock.AlwaysRun))
            player.runningLocked = PlayerMoveLock.Free;
        foreach (PlayerData player in SettingsResolver.NonDummyPlayers)
        {
            if (KickStarter.saveSystem.GetPlayerData(player.Id) is { playerRunLock: (int)PlayerMoveLock.AlwaysRun } record)
                record.playerRunLock = (int)PlayerMoveLock.Free;
        }
    }
}
