namespace Corvel;

/// <summary>
/// What the input method decides although saved games hold it too. Noted when the game starts, it is applied after a load, so that
/// a game can be continued with another device than the one that saved it.
/// </summary>
internal sealed class DeviceSettings
{
    private readonly MovementMethod _movementMethod = KickStarter.settingsManager.movementMethod;
    private readonly bool _isFeedbackLocked = RuntimeMenu.FeedbackMenu.isLocked;

    private static InputHandlerSettings Own => RuntimeGameState.InputHandlerInfo.Settings;

    private static IEnumerable<TLW.PlayerData> PlayerRecords =>
        SettingsResolver
            .NonDummyPlayers.Select(player => KickStarter.saveSystem.GetPlayerData(player.Id))
            .OfType<TLW.PlayerData>();

    public void Apply()
    {
        // An older save is known by the quick-save button, which only a controller has.
        bool isFromController = RuntimeGameState.ExtendedSaveState.IsFromController ?? RuntimeMenu.inGameSaveButton.IsVisible;
        if (isFromController)
            ReleaseRunLocks();
        if (isFromController != Own.HasInGameSaves)
        {
            RuntimeMenu.FeedbackMenu.isLocked = _isFeedbackLocked;
            ConvertSpeeds(InputMethodTable.Rows.First(row => row.Settings.HasInGameSaves == isFromController).Settings);
        }
        KickStarter.settingsManager.movementMethod = _movementMethod;

        RuntimeMenu.inGameSaveButton.IsVisible = Own.HasInGameSaves;
        RuntimeMenu.InGameMenu.Recalculate();
        RuntimeMenu.documentBackgroundButton.IsVisible = true;

        bool isFeedbackLocked = RuntimeMenu.FeedbackMenu.isLocked;
        Apply(RuntimeMenu.FeedbackMenu, isFeedbackLocked, isOn: SettingsResolver.Settings.IsFeedbackUIVisible);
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
        foreach (TLW.PlayerData record in PlayerRecords.Where(record => record.playerRunLock == (int)PlayerMoveLock.AlwaysRun))
            record.playerRunLock = (int)PlayerMoveLock.Free;
    }

    /// <summary>
    /// Gives the characters here, and those whose records wait for their scene, the speeds of this device. A speed that the story
    /// has set stays.
    /// </summary>
    private static void ConvertSpeeds(InputHandlerSettings old)
    {
        foreach (Char character in RuntimeGameState.SceneCharacters)
            ConvertSpeeds(old, SettingsResolver.CurrentSceneName, ref character.walkSpeedScale, ref character.runSpeedScale);
        foreach (TLW.PlayerData record in PlayerRecords)
            ConvertSpeeds(old, record.currentSceneName, ref record.playerWalkSpeed, ref record.playerRunSpeed);
        foreach (SingleLevelData scene in KickStarter.levelStorage.allLevelData)
        {
            foreach (ScriptData script in scene.allScriptData)
            {
                if (Serializer.LoadScriptData<NPCData>(script.data) is not { } record)
                    continue;
                ConvertSpeeds(old, scene.sceneName, ref record.walkSpeed, ref record.runSpeed);
                script.data = Serializer.SaveScriptData(record);
            }
        }
    }

    private static void ConvertSpeeds(InputHandlerSettings old, string sceneName, ref float walkSpeed, ref float runSpeed)
    {
        if (SettingsResolver.GetSceneByName(sceneName, isThrowing: false) is not { SceneInfo: var scene })
            return;
        if (walkSpeed == RuntimeSceneLogic.WalkSpeedWith(old, scene))
            walkSpeed = RuntimeSceneLogic.WalkSpeedWith(Own, scene);
        if (runSpeed == RuntimeSceneLogic.RunSpeedWith(old, scene))
            runSpeed = RuntimeSceneLogic.RunSpeedWith(Own, scene);
    }
}
