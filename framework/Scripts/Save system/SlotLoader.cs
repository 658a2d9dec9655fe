/*
 * A request passes the slot to the save file handler, whose callback brings the text to
 * ReceiveLoad or ReceiveImport. A load decodes and checks it, swaps the live records, stops
 * running work, then changes scene or restarts in the open one. An import takes over the main
 * record and the global variables without a scene start. The cause travels to SceneStart in
 * saves.loadingGame, which it resets to No, while the undo action waits for CancelSceneChange.
 */
namespace TLW;

/// <summary>
/// Carries out loads, imports and player switches up to the <see cref="SceneStart"/> that restores their state. A slot is decoded
/// and checked whole before anything in the running game changes.
/// </summary>
internal sealed class SlotLoader(SaveSystem saves)
{
    /// <summary>
    /// The slot asked for last. A newer request overwrites it, so a late answer for another slot is
    /// ignored; it is cleared once its own text arrives.
    /// </summary>
    private SaveFile? _requestedLoad;
    private SaveFile? _requestedImport;

    /// <summary>Takes back the load or player switch whose scene change is under way, should that scene fail to open.</summary>
    private System.Action? _undoSceneChange;

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static bool NamesScenes => Settings.referenceScenesInSave == ChooseSceneBy.Name;

    public void RequestLoad(SaveFile saveFile)
    {
        // Set before the handler is called, since a handler that answers at once would otherwise
        // find no matching request in ReceiveLoad.
        _requestedLoad = new SaveFile(saveFile);
        SaveSystem.SaveFileHandler.Load(saveFile, true, ReceiveLoad);
    }

    public void RequestImport(SaveFile saveFile)
    {
        _requestedImport = new SaveFile(saveFile);
        SaveSystem.SaveFileHandler.Load(saveFile, true, ReceiveImport);
    }

    public void ReceiveLoad(SaveFile saveFile, string fileData)
    {
        if (!saveFile.IsSameSlot(_requestedLoad))
            return;

        _requestedLoad = null;
        // Nothing in the running game has changed yet, so a failure here needs no undo. CanLoad
        // also proves that CurrentPlayer is not null, which the code below relies on.
        if (Decode(saveFile, fileData) is not { } game || !CanLoad(saveFile, game))
        {
            Fail(saveFile.saveID);
            return;
        }

        saves.Guard(() => EventManager.Call_OnLoad(FileAccessState.Before, saveFile.saveID, saveFile));
        // Adopt comes before the running work is stopped, so if it stores the open scenes, their
        // lists and movers are still going.
        System.Action undo = Adopt(game, saveFile.saveID);
        StopRunningWork();
        if (NeedsSceneChange(game.CurrentPlayer!))
            LoadInNewScene(game.CurrentPlayer!, undo);
        else
            LoadInSameScene(saveFile.saveID);
    }

    public void ReceiveImport(SaveFile saveFile, string fileData)
    {
        if (!saveFile.IsSameSlot(_requestedImport))
            return;

        _requestedImport = null;
        if (Decode(saveFile, fileData) is not { } game)
        {
            EventManager.Call_OnImport(FileAccessState.Fail);
            return;
        }

        saves.Guard(() => EventManager.Call_OnImport(FileAccessState.Before));
        // Only the main record is taken over; the scene snapshots in game.Scenes are left unused
        // and levelStorage keeps its own.
        saves.Data = game.Main;
        StopRunningWork();
        SaveSystem.AssignVariables(saves.Data.mainData.runtimeVariablesData);
        EventManager.Call_OnImport(FileAccessState.After);
    }

    /// <summary>
    /// The new ID and cause are set before changeScene runs, so that the scene start it leads to
    /// finds them. If it returns false, ID, cause and undo action all go back to their old values.
    /// </summary>
    public void SwitchToPlayer(int playerID, Func<bool> changeScene)
    {
        int oldPlayerID = saves.CurrentPlayerID;
        LoadingGame oldState = saves.loadingGame;
        System.Action? oldUndo = _undoSceneChange;

        saves.CurrentPlayerID = playerID;
        saves.loadingGame = LoadingGame.JustSwitchingPlayer;
        _undoSceneChange = () => saves.CurrentPlayerID = oldPlayerID;
        if (changeScene())
            return;

        // A scene change that was already under way keeps its own state.
        saves.CurrentPlayerID = oldPlayerID;
        saves.loadingGame = oldState;
        _undoSceneChange = oldUndo;
    }

    /// <summary>The next scene cannot be opened, so the game goes on with the records and the player that it had.</summary>
    public void CancelSceneChange()
    {
        // SceneStart resets loadingGame but leaves the undo action in place. With No, that action
        // may belong to a scene that has already opened, so running it would throw away a finished
        // load.
        System.Action? undo = saves.loadingGame == LoadingGame.No ? null : _undoSceneChange;
        _undoSceneChange = null;
        // Must precede the undo: Fail resets the selective options only under No or
        // JustSwitchingPlayer, so a failed load would otherwise keep its selection.
        saves.loadingGame = LoadingGame.No;
        undo?.Invoke();
    }

    /// <summary>
    /// Null means that the warning has already been logged, so callers only have to report the
    /// failure.
    /// </summary>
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

    private bool CanLoad(SaveFile saveFile, SavedGame game)
    {
        SceneChanger changer = KickStarter.sceneChanger;
        // A start sets loadingGame to No before it restores, so the last test covers that stretch.
        // Once restoring ends, the scene's own list may load another game.
        bool isBusy =
            saves.loadingGame != LoadingGame.No
            || changer.IsLoading()
            || saves.SceneStart is { IsFinishingLoad: true, IsRestoring: true };
        if (isBusy)
            WarnCannotLoad(saveFile, "has to wait until the scene change that is under way has finished.");
        else if (game.CurrentPlayer is not { } player)
            WarnCannotLoad(saveFile, "is damaged. It has no record of the current player.");
        else if (SaveSystem.AcceptsVariables?.Invoke(game.Main.mainData.runtimeVariablesData) == false)
            WarnCannotLoad(saveFile, "is damaged. The game cannot use its global variables.");
        else if (
            NeedsSceneChange(player)
            && !(NamesScenes ? changer.HasScene(player.currentSceneName) : changer.HasScene(player.currentScene))
        )
            WarnCannotLoad(saveFile, $"was saved in a scene that the game does not have: '{player.currentSceneName}'.");
        else
            return true;
        return false;
    }

    /// <summary>
    /// With a save from scene 3 and scene 5 open, the result is true if loadScene is on. With it
    /// off, only reloadSceneWhenLoading forces a change.
    /// </summary>
    private bool NeedsSceneChange(PlayerData player)
    {
        bool isInActiveScene = NamesScenes
            ? player.currentSceneName == SceneChanger.CurrentSceneName
            : player.currentScene == SceneChanger.CurrentSceneIndex;
        return Settings.reloadSceneWhenLoading || (!isInActiveScene && saves.activeSelectiveLoad.loadScene);
    }

    /// <summary>Makes the slot's records the live ones. The result puts the old ones back and fails the load.</summary>
    private System.Action Adopt(SavedGame game, int saveID)
    {
        LevelStorage levelStorage = KickStarter.levelStorage;
        SavedGame old = new(saves.Data, levelStorage.allLevelData);
        saves.Data = game.Main;
        if (saves.activeSelectiveLoad.loadSceneObjects)
            levelStorage.allLevelData = game.Scenes;
        else
            levelStorage.StoreAllOpenLevelData(); // the scene start restores what is stored

        return () =>
        {
            saves.Data = old.Main;
            levelStorage.allLevelData = old.Scenes;
            // Matches the FadeOut in LoadInNewScene, which depends on the same setting; without it
            // the screen would stay faded out.
            if (Settings.reloadSceneWhenLoading)
                KickStarter.mainCamera?.FadeIn(0);
            Fail(saveID);
        };
    }

    private void Fail(int saveID)
    {
        // A load that is under way still needs its own choice.
        if (saves.loadingGame is LoadingGame.No or LoadingGame.JustSwitchingPlayer)
            saves.SetSelectiveLoadOptions(new SelectiveLoad());
        EventManager.Call_OnLoad(FileAccessState.Fail, saveID);
    }

    private void LoadInNewScene(PlayerData player, System.Action undo)
    {
        bool reloads = Settings.reloadSceneWhenLoading;
        if (reloads)
            KickStarter.mainCamera?.FadeOut(0);

        saves.loadingGame = LoadingGame.InNewScene;
        _undoSceneChange = undo;
        SceneChanger changer = KickStarter.sceneChanger;
        bool isChanging = NamesScenes
            ? changer.ChangeScene(player.currentSceneName, false, reloads)
            : changer.ChangeScene(player.currentScene, false, reloads);
        // The change was refused at once, so the undo restores the old records and reports the
        // failed load.
        if (!isChanging)
            CancelSceneChange();
    }

    private void LoadInSameScene(int saveID)
    {
        // Set before InitAfterLoad, because SceneStart reads it as the cause and would treat No as
        // a plain scene change.
        saves.loadingGame = LoadingGame.InSameScene;
        KickStarter.mainCamera?.FadeIn(0); // the game that ends here may have faded out
        List<Sound> sounds = [];
        Scenes.FindAll(sounds);
        foreach (Sound sound in sounds)
        {
            // Music, looping sounds and objects without an AudioSource are passed over; only
            // one-shot sounds of the old game are cut off.
            if (sound.soundType != SoundType.Music && sound.GameObject.Get<AudioSource>() is { IsLooping: false })
                sound.Stop();
        }
        saves.InitAfterLoad(saveID);
    }
}
