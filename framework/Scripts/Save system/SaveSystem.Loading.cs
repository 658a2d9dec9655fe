namespace TLW;

/// <summary>Loading and importing. A slot is decoded and checked whole before anything in the running game changes.</summary>
public partial class SaveSystem
{
    private SaveFile? _requestedLoad;
    private SaveFile? _requestedImport;

    /// <summary>Takes back the load or player switch whose scene change is under way, should that scene fail to open.</summary>
    private System.Action? _undoSceneChange;

    /// <summary>What loads restore. It stays in force until it is replaced.</summary>
    public SelectiveLoad activeSelectiveLoad { get; private set; } = new();

    private static bool NamesScenes => Settings.referenceScenesInSave == ChooseSceneBy.Name;

    public void SetSelectiveLoadOptions(SelectiveLoad selectiveLoad) => activeSelectiveLoad = selectiveLoad;

    public static void LoadAutoSave()
    {
        if (DoesSaveExist(0))
            LoadGame(0);
        else if (Instance != null)
            TLWDebug.LogWarning("Could not load autosave - file does not exist.");
    }

    /// <summary>Loads the slot that was saved last. False when there is none.</summary>
    public static bool ContinueGame() => Options.optionsData is { lastSaveID: >= 0 } options && LoadGame(options.lastSaveID);

    public static void LoadGame(SaveFile? saveFile) => Instance?.LoadSaveGame(saveFile);

    public static bool LoadGame(int saveID) => LoadGame(0, saveID, true);

    /// <summary>False when there is no such slot. Otherwise the load events report the outcome.</summary>
    public static bool LoadGame(int elementSlot, int saveID, bool useSaveID)
    {
        if (Instance is not { } system)
            return false;

        SaveFile? file = Find(system.foundSaveFiles, elementSlot, saveID, useSaveID);
        if (file == null && !useSaveID)
        {
            TLWDebug.LogWarning(
                $"Can't select save slot {elementSlot} because only {system.foundSaveFiles.Count} have been found!"
            );
            file = system.GetSaveFile(saveID);
        }
        else if (file == null && saveID < 0)
        {
            // Negative IDs are never listed, but a handler may know them.
            file = SaveFileHandler.GetSaveFile(saveID, Options.GetActiveProfileID());
        }

        if (file == null)
            TLWDebug.LogWarning($"Could not load game: file with ID {saveID} does not exist.");
        system.LoadSaveGame(file);
        return file != null;
    }

    public void LoadSaveGame(SaveFile? saveFile)
    {
        if (saveFile == null)
            return;

        _requestedLoad = new SaveFile(saveFile);
        SaveFileHandler.Load(saveFile, true, ReceiveDataToLoad);
    }

    /// <summary>The save-file handler's reply. One for a slot that is not awaited is ignored.</summary>
    public void ReceiveDataToLoad(SaveFile saveFile, string fileData)
    {
        if (!saveFile.IsSameSlot(_requestedLoad))
            return;

        _requestedLoad = null;
        if (Decode(saveFile, fileData) is not { } game || !CanLoad(saveFile, game))
        {
            EventManager.Call_OnLoad(FileAccessState.Fail, saveFile.saveID);
            return;
        }

        Guard(() => EventManager.Call_OnLoad(FileAccessState.Before, saveFile.saveID, saveFile));
        System.Action undo = Adopt(game, saveFile.saveID);
        StopRunningWork();
        if (NeedsSceneChange(game.CurrentPlayer!))
            LoadInNewScene(game.CurrentPlayer!, undo);
        else
            LoadInSameScene(saveFile.saveID);
    }

    public static void ImportGame(int elementSlot, int saveID, bool useSaveID)
    {
        if (!useSaveID)
            saveID = Find(Instance?.foundImportFiles, elementSlot, saveID, false)?.saveID ?? saveID;
        if (saveID >= 0)
            Instance?.ImportSaveGame(saveID);
    }

    /// <summary>Takes over the global variables of a slot in the import list; the game itself is not loaded.</summary>
    public void ImportSaveGame(int saveID)
    {
        if (GetImportFile(saveID) is not { } file)
            return;

        _requestedImport = new SaveFile(file);
        SaveFileHandler.Load(file, true, ReceiveDataToImport);
    }

    public void ReceiveDataToImport(SaveFile saveFile, string fileData)
    {
        if (!saveFile.IsSameSlot(_requestedImport))
            return;

        _requestedImport = null;
        if (Decode(saveFile, fileData) is not { } game)
        {
            EventManager.Call_OnImport(FileAccessState.Fail);
            return;
        }

        Guard(() => EventManager.Call_OnImport(FileAccessState.Before));
        Data = game.Main;
        StopRunningWork();
        AssignVariables(Data.mainData.runtimeVariablesData);
        EventManager.Call_OnImport(FileAccessState.After);
    }

    /// <summary>Whether the stored slot has the boolean variable <paramref name="boolID"/> set.</summary>
    public bool DoImportCheck(string fileData, int boolID) =>
        ReadVariablesText(fileData)?.Split(pipe).Contains($"{SaveText.Of(boolID)}{colon}1") == true;

    /// <summary>Reads a slot's global variables into copies, without loading it. The callback gets null for an unreadable slot.</summary>
    public static void ExtractSaveFileVariables(SaveFile? saveFile, Action<List<GVar>?> callback)
    {
        if (saveFile == null || Instance == null)
            return;

        SaveFileHandler.Load(saveFile, false, (file, fileData) =>
        {
            if (ReadVariablesText(fileData) is { } text)
            {
                callback(UnloadVariablesData(text, updateExistingVars: false, KickStarter.runtimeVariables.globalVars));
                return;
            }
            callback(null);
            TLWDebug.LogWarning($"Cannot extract variable data from save file ID = {file.saveID}");
        });
    }

    /// <summary>Opens the scene that another playable character is in, and passes control to that character there.</summary>
    public void SwitchToPlayerInDifferentScene(int playerID, int sceneIndex, bool doOverlay) =>
        SwitchToPlayer(playerID, () => KickStarter.sceneChanger.ChangeScene(sceneIndex, true, false, doOverlay));

    public void SwitchToPlayerInDifferentScene(int playerID, string sceneName, bool doOverlay) =>
        SwitchToPlayer(playerID, () => KickStarter.sceneChanger.ChangeScene(sceneName, true, false, doOverlay));

    /// <summary>The next scene cannot be opened, so the game goes on with the records and the player that it had.</summary>
    internal void CancelSceneChange()
    {
        System.Action? undo = loadingGame == LoadingGame.No ? null : _undoSceneChange;
        _undoSceneChange = null;
        loadingGame = LoadingGame.No;
        undo?.Invoke();
    }

    private static SavedGame? Decode(SaveFile saveFile, string fileData)
    {
        if (string.IsNullOrEmpty(fileData))
        {
            WarnCannotLoad(saveFile, "is empty.");
            return null;
        }

        try
        {
            return SavedGame.Decode(fileData);
        }
        catch (Exception exception)
        {
            // A game's own format handler may throw anything.
            WarnCannotLoad(saveFile, $"is damaged. {exception.Message}");
            return null;
        }
    }

    /// <summary>Null for an unreadable slot, which the callers report in their own terms.</summary>
    private static string? ReadVariablesText(string fileData)
    {
        try
        {
            string text = Settings.saveCompression ? DecompressString(fileData) : fileData;
            return ExtractMainData(text)?.mainData?.runtimeVariablesData;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    private static void WarnCannotLoad(SaveFile saveFile, string reason) =>
        TLWDebug.LogWarning($"Could not load game: file with ID {saveFile.saveID} {reason}");

    private static void StopRunningWork()
    {
        KickStarter.Optional.actionListManager?.KillAllLists();
        List<Moveable> moveables = [];
        Scenes.FindAll(moveables);
        foreach (Moveable moveable in moveables)
            moveable.StopMoving();
    }

    /// <summary>A listener that throws must not leave a request without its final event.</summary>
    private void Guard(System.Action raiseEvent)
    {
        try
        {
            raiseEvent();
        }
        catch (Exception exception)
        {
            Log.Error(exception, this);
        }
    }

    private bool CanLoad(SaveFile saveFile, SavedGame game)
    {
        SceneChanger changer = KickStarter.sceneChanger;
        bool isBusy =
            loadingGame != LoadingGame.No || changer.IsLoading() || _sceneStart is { IsFinishingLoad: true, IsRestoring: true };
        if (isBusy)
            WarnCannotLoad(saveFile, "has to wait until the scene change that is under way has finished.");
        else if (game.CurrentPlayer is not { } player)
            WarnCannotLoad(saveFile, "is damaged. It has no record of the current player.");
        else if (
            NeedsSceneChange(player)
            && !(NamesScenes ? changer.HasScene(player.currentSceneName) : changer.HasScene(player.currentScene))
        )
            WarnCannotLoad(saveFile, $"was saved in a scene that the game does not have: '{player.currentSceneName}'.");
        else
            return true;
        return false;
    }

    private bool NeedsSceneChange(PlayerData player)
    {
        bool isInActiveScene = NamesScenes
            ? player.currentSceneName == SceneChanger.CurrentSceneName
            : player.currentScene == SceneChanger.CurrentSceneIndex;
        return Settings.reloadSceneWhenLoading || (!isInActiveScene && activeSelectiveLoad.loadScene);
    }

    /// <summary>Makes the slot's records the live ones. The result puts the old ones back and fails the load.</summary>
    private System.Action Adopt(SavedGame game, int saveID)
    {
        LevelStorage levelStorage = KickStarter.levelStorage;
        SavedGame old = new(Data, levelStorage.allLevelData);
        Data = game.Main;
        if (activeSelectiveLoad.loadSceneObjects)
            levelStorage.allLevelData = game.Scenes;

        return () =>
        {
            Data = old.Main;
            levelStorage.allLevelData = old.Scenes;
            if (Settings.reloadSceneWhenLoading)
                KickStarter.mainCamera?.FadeIn(0);
            EventManager.Call_OnLoad(FileAccessState.Fail, saveID);
        };
    }

    private void LoadInNewScene(PlayerData player, System.Action undo)
    {
        bool reloads = Settings.reloadSceneWhenLoading;
        if (reloads)
            KickStarter.mainCamera?.FadeOut(0);

        loadingGame = LoadingGame.InNewScene;
        _undoSceneChange = undo;
        SceneChanger changer = KickStarter.sceneChanger;
        bool isChanging = NamesScenes
            ? changer.ChangeScene(player.currentSceneName, false, reloads)
            : changer.ChangeScene(player.currentScene, false, reloads);
        if (!isChanging)
            CancelSceneChange();
    }

    private void LoadInSameScene(int saveID)
    {
        loadingGame = LoadingGame.InSameScene;
        List<Sound> sounds = [];
        Scenes.FindAll(sounds);
        foreach (Sound sound in sounds)
        {
            if (sound.soundType != SoundType.Music && sound.GameObject.Get<AudioSource>() is { IsLooping: false })
                sound.Stop();
        }
        InitAfterLoad(saveID);
    }

    private void SwitchToPlayer(int playerID, Func<bool> changeScene)
    {
        int oldPlayerID = CurrentPlayerID;
        LoadingGame oldState = loadingGame;
        System.Action? oldUndo = _undoSceneChange;

        CurrentPlayerID = playerID;
        loadingGame = LoadingGame.JustSwitchingPlayer;
        _undoSceneChange = () => CurrentPlayerID = oldPlayerID;
        if (changeScene())
            return;

        // A scene change that was already under way keeps its own state.
        CurrentPlayerID = oldPlayerID;
        loadingGame = oldState;
        _undoSceneChange = oldUndo;
    }
}
