/*
 * Switches the framework's state and resets the game's data. The switches do nothing but warn when
 * there is no state handler. Both RestartGame overloads share ResetForRestart and then change the
 * scene, while ResetData clears the same saved and level data and initialises the persistent
 * services again without leaving the scene. Apart from the switches, the methods read services
 * that throw when absent, so the framework must have started.
 */
namespace TLW;

/// <summary>Turns the framework off and on, and restarts the game.</summary>
public partial class KickStarter
{
    public static void TurnOnTLW()
    {
        if (Optional.stateHandler is null)
        {
            TLWDebug.LogWarning("Cannot turn TLW on because the PersistentEngine and GameEngine are not present!");
            return;
        }
        // The state goes on before the event here, and TurnOffTLW raises its event before the
        // state goes off, so listeners are called with the framework on in both cases.
        stateHandler.SetTLWState(true);
        EventManager.Call_OnManuallySwitchTLW(true);
        TLWDebug.Log("Talewright has been turned on.");
    }

    public static void TurnOffTLW()
    {
        if (Optional.stateHandler is null)
        {
            TLWDebug.LogWarning("Cannot turn TLW off because it is not on!");
            return;
        }
        EventManager.Call_OnManuallySwitchTLW(false);
        stateHandler.SetTLWState(false);
        TLWDebug.Log("Talewright has been turned off.");
    }

    /// <summary>Resets all game state and opens a scene. If it cannot be opened, the present one begins anew.</summary>
    public static void RestartGame(bool rebuildMenus, int newSceneIndex, bool killActionLists = false)
    {
        ResetForRestart(rebuildMenus, killActionLists);
        // ChangeScene returns false when it refuses the scene. The data is already reset by then,
        // so the current scene is reopened by name to match it.
        if (!sceneChanger.ChangeScene(newSceneIndex, false, true, false))
            sceneChanger.ChangeScene(SceneChanger.CurrentSceneName, false, true, false);
    }

    public static void RestartGame(bool rebuildMenus, string newSceneName, bool killActionLists = false)
    {
        ResetForRestart(rebuildMenus, killActionLists);
        if (!sceneChanger.ChangeScene(newSceneName, false, true, false))
            sceneChanger.ChangeScene(SceneChanger.CurrentSceneName, false, true, false);
    }

    private static void ResetForRestart(bool rebuildMenus, bool killActionLists)
    {
        // Running lists are killed before the data is cleared, so they cannot go on acting on the
        // reset state.
        if (killActionLists)
            actionListManager.KillAllLists();
        runtimeInventory.SetNull();
        runtimeInventory.RemoveRecipes();
        if (settingsManager.blackOutWhenInitialising && mainCamera.Alive())
            mainCamera.overlayFrames = 6;
        // A local player belongs to its scene and is left to it; another one is removed here,
        // since it would outlast the change.
        if (player is { } oldPlayer && !oldPlayer.IsLocalPlayer())
            oldPlayer.RemoveFromScene(true);
        // These sounds would otherwise play on into the restarted game. Soundtracks are excluded
        // and keep playing as far as this loop goes.
        foreach (Sound sound in stateHandler.Sounds)
            if (sound is { surviveSceneChange: true } and not Soundtrack)
                sound.Stop();
        sceneChanger.IsRestarting = true;
        saveSystem.ClearAllData();
        levelStorage.ClearAllLevelData();
        stateHandler.SetAllSystemsOn();
        playerMenus.SetManualSaveLock(false);
        // Read through Optional, so a scene without PlayerInput can still be restarted.
        Optional.playerInput?.ResetTimeScale();
        stateHandler.Initialise(rebuildMenus);
        EventManager.Call_OnRestartGame();
        stateHandler.CanGlobalOnStart();
    }

    /// <summary>Resets all game state, but stays in the scene.</summary>
    public static void ResetData()
    {
        runtimeInventory.SetNull();
        runtimeInventory.RemoveRecipes();
        saveSystem.ClearAllData();
        levelStorage.ClearAllLevelData();
        sceneChanger.OnInitPersistentEngine();
        runtimeInventory.OnInitPersistentEngine();
        // The variables are copied from their manager again before their initialisation runs, so
        // it works on the starting values.
        runtimeVariables.TransferFromManager();
        runtimeVariables.OnInitPersistentEngine();
        runtimeDocuments.OnInitPersistentEngine();
        runtimeObjectives.OnInitPersistentEngine();
        // Comes last, so the menus are recalculated from data that has already been reset.
        playerMenus.RecalculateAll();
    }
}
