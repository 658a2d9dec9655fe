using System.Collections;

namespace TLW;

/// <summary>
/// The coroutine that starts every scene: initialise the services, prepare the player, restore the records, run the scene's list.
/// What is restored depends on the cause: a plain scene change, a player switch or a loaded game. Each stage is a coroutine of
/// its own, so an exception in one is logged and the scene still starts.
/// </summary>
internal sealed class SceneStart(SaveSystem saveSystem)
{
    // Counts, because a start list may load a game and so begin a second start inside the first.
    private int _running;
    private int _restoring;
    private int _finishingLoad;
    private int _startsBegun;
    private Routine? _settling;
    private bool _hasListMovedPlayer;

    public bool IsRunning => _running > 0;

    /// <summary>True until the scene's objects have their saved state.</summary>
    public bool IsRestoring => _restoring > 0;

    /// <summary>True for the whole of a start that a load or a player switch caused.</summary>
    public bool IsFinishingLoad => _finishingLoad > 0;

    /// <summary>
    /// True after a load until physics and the triggers have seen where the loaded game has put everything. Until then, whatever
    /// enters or leaves a trigger has been moved by the load.
    /// </summary>
    public bool IsSettling { get; private set; }

    /// <summary>
    /// Whether an object that enters or leaves a trigger has only been put there by a load. The scene's own list may have moved
    /// the player on from there.
    /// </summary>
    public bool HasBeenPlacedByLoad(GameObject it) =>
        IsSettling && !(_hasListMovedPlayer && it == KickStarter.player?.GameObject);

    /// <summary>The cause of the latest start. The save system's own state is reset before anything is restored.</summary>
    public LoadingGame Cause { get; private set; }

    public IEnumerator Run(int saveID)
    {
        _running++;
        _restoring++;
        int start = ++_startsBegun;
        LoadingGame cause = saveSystem.loadingGame;
        yield return saveSystem.StartRoutine(InitialiseScene());

        // A listener has loaded a game meanwhile: its records are for its own start, not for this one.
        if (start != _startsBegun || saveSystem.loadingGame != cause)
        {
            _restoring--;
            _running--;
            yield break;
        }

        Cause = cause;
        saveSystem.loadingGame = LoadingGame.No;
        int loads = cause == LoadingGame.No ? 0 : 1;
        _finishingLoad += loads;

        yield return saveSystem.StartRoutine(RestoreGlobalState(cause));
        yield return saveSystem.StartRoutine(KickStarter.levelStorage.ReturnCurrentLevelData());
        _restoring--;

        Vector3? restoredPosition = KickStarter.player?.Transform.Position;
        saveSystem.Guard(() => RunSceneList(cause));
        _hasListMovedPlayer = KickStarter.player?.Transform.Position != restoredPosition;
        if (cause is LoadingGame.InSameScene or LoadingGame.InNewScene)
        {
            _settling?.Stop();
            _settling = saveSystem.StartRoutine(Settle());
            saveSystem.Guard(() => EventManager.Call_OnLoad(FileAccessState.After, saveID));
        }

        _finishingLoad -= loads;
        _running--;
        AssetLoader.UnloadAssets();
        KickStarter.stateHandler.IgnoreNavMeshCollisions();
        EventManager.Call_OnAfterChangeScene(cause);
    }

    private IEnumerator Settle()
    {
        IsSettling = true;
        yield return Wait.Step; // contacts are reported in the physics step
        yield return null; // positions are tested in the updates that follow
        IsSettling = false;
    }

    private static IEnumerator InitialiseScene()
    {
        KickStarter.mainCamera?.OnInitialiseScene();
        KickStarter.playerInteraction.StopMovingToHotspot();
        KickStarter.runtimeInventory.OnInitialiseScene();
        KickStarter.playerCursor.OnInitialiseScene();
        KickStarter.playerMenus.OnInitialiseScene();
        KickStarter.sceneChanger.OnInitialiseScene();
        KickStarter.stateHandler.OnInitialiseScene();
        KickStarter.options.OnInitialiseScene();
        KickStarter.dialog.OnInitialiseScene();

        yield return KickStarter.playerSpawner.PreparePlayer();
        EventManager.Call_OnInitialiseScene();
    }

    private static void RunSceneList(LoadingGame cause)
    {
        if (cause == LoadingGame.No)
        {
            KickStarter.sceneSettings.OnStart();
            return;
        }

        KickStarter.playerInput.OnLoad();
        KickStarter.sceneSettings.OnLoad();
        if (cause == LoadingGame.JustSwitchingPlayer)
            PlayerMenus.ResetInventoryBoxes();
    }

    private static bool HasServices()
    {
        (string Name, object? Service)[] needed =
        [
            ("PlayerInput", KickStarter.Optional.playerInput),
            ("RuntimeInventory", KickStarter.Optional.runtimeInventory),
            ("SceneChanger", KickStarter.Optional.sceneChanger),
            ("Settings Manager", KickStarter.Optional.settingsManager),
        ];
        foreach ((string name, _) in needed.Where(entry => entry.Service == null))
            TLWDebug.LogWarning($"Load failed - no {name} found.");
        return needed.All(entry => entry.Service != null) && KickStarter.Optional.stateHandler != null;
    }

    private IEnumerator RestoreGlobalState(LoadingGame cause)
    {
        if (saveSystem.GetPlayerData(saveSystem.CurrentPlayerID) is not { } playerData)
            yield break;

        switch (cause)
        {
            case LoadingGame.No:
                playerData.UpdateCurrentAndShiftPrevious(SceneChanger.CurrentSceneIndex);
                playerData.UpdateCurrentAndShiftPrevious(SceneChanger.CurrentSceneName);
                break;
            case LoadingGame.JustSwitchingPlayer:
                saveSystem.ReturnCameraData(playerData);
                KickStarter.sceneChanger.LoadPlayerData(playerData);
                break;
            default:
                SelectiveLoad selection = saveSystem.activeSelectiveLoad;
                saveSystem.SetSelectiveLoadOptions(new SelectiveLoad());
                yield return ReturnMainData(saveSystem.Data.mainData, playerData, selection);
                break;
        }
    }

    private IEnumerator ReturnMainData(MainData mainData, PlayerData playerData, SelectiveLoad selection)
    {
        if (!HasServices())
            yield break;

        KickStarter.playerMenus.LoadMainData(mainData);
        if (selection.loadPlayer)
        {
            yield return saveSystem.SpawnAllPlayers();
            if (KickStarter.player is { } player)
                yield return player.LoadData(playerData);
        }
        if (selection.loadSceneObjects)
            saveSystem.ReturnCameraData(playerData);

        KickStarter.stateHandler.LoadMainData(mainData);
        KickStarter.actionListAssetManager.LoadData(mainData.activeAssetLists);
        KickStarter.settingsManager.movementMethod = (MovementMethod)mainData.movementMethod;
        KickStarter.playerMenus.SetManualSaveLock(false); // no game can be saved while it is set
        ActiveInput.LoadSaveData(mainData.activeInputsData);
        Timer.LoadSaveData(mainData.timersData);
        if (selection.loadScene)
            KickStarter.sceneChanger.LoadPlayerData(playerData, selection.loadSubScenes);

        KickStarter.runtimeInventory.RemoveRecipes();
        if (selection.loadInventory)
        {
            KickStarter.runtimeInventory.AssignPlayerInventory(InvCollection.LoadData(playerData.inventoryData));
            KickStarter.runtimeDocuments.AssignPlayerDocuments(playerData);
            KickStarter.runtimeObjectives.AssignPlayerObjectives(playerData);
            KickStarter.runtimeInventory.LoadMainData(mainData);
        }

        KickStarter.playerInput.LoadMainData(mainData);
        if (selection.loadVariables)
        {
            SaveSystem.AssignVariables(mainData.runtimeVariablesData);
            KickStarter.runtimeVariables.AssignCustomTokensFromString(mainData.customTokenData);
        }

        KickStarter.runtimeLanguages.LoadMainData(mainData);
        KickStarter.sceneChanger.LoadMainData(mainData);
        yield return KickStarter.levelStorage.LoadPersistentData(mainData);
    }
}
