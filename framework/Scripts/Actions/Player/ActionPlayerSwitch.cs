namespace TLW;

/// <summary>
/// Passes control to another playable character. He takes over where he is, in whatever scene that may be, or else takes
/// the place of the one who was played.
/// </summary>
public class ActionPlayerSwitch : Action
{
    public int playerID;
    public int playerIDParameterID = -1;
    public bool keepInventory; // he gets what the other one holds
    public bool alwaysSnapCamera = true; // the view is with him at once
    public bool assignScreenOverlay; // the last picture of this scene covers the beginning of his
    public bool stopOldMoving;
    public bool stopNewMoving;
    public bool takeOldPlayerPosition;

    private int _playerID;
    private bool _hasSpawnedPlayer;

    public override ActionCategory Category => ActionCategory.Player;
    public override string Title => "Switch";
    public override string Description => "Passes control to another playable character.";
    public override bool RunNormallyWhenSkip => true;

    public static ActionPlayerSwitch CreateNew(
        int newPlayerID,
        bool takeOldPlayerPosition = false,
        bool transferInventory = false
    ) =>
        new()
        {
            playerID = newPlayerID,
            takeOldPlayerPosition = takeOldPlayerPosition,
            keepInventory = transferInventory,
        };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _playerID = AssignInteger(parameters, playerIDParameterID, playerID);

    public override float Run()
    {
        if (!isRunning)
        {
            _hasSpawnedPlayer = true;
            if (FindNewPlayer() is { } entry)
                Switch(entry);
        }
        isRunning = !_hasSpawnedPlayer;
        return isRunning ? defaultPauseTime : 0;
    }

    private PlayerPrefab? FindNewPlayer()
    {
        SettingsManager settings = KickStarter.settingsManager;
        if (settings.playerSwitching != PlayerSwitching.Allow)
            return null;
        if (settings.GetPlayerPrefab(_playerID) is not { } entry)
        {
            LogWarning($"Cannot switch Player - no Player with ID = {_playerID} is defined.");
        }
        else if (KickStarter.player is { } player && player.ID == _playerID)
        {
            Log("Cannot switch Player - already controlling the desired character.");
        }
        else if (!entry.IsValid(true))
            LogWarning($"Cannot switch Player - no Player prefab is set for ID {_playerID}.");
        else
            return entry;
        return null;
    }

    private void Switch(PlayerPrefab entry)
    {
        KickStarter.playerInteraction.StopMovingToHotspot();
        KickStarter.saveSystem.SaveCurrentPlayerData();

        PlayerData? playerData = KickStarter.saveSystem.GetPlayerData(_playerID);
        if (keepInventory && playerData != null)
            playerData.inventoryData = KickStarter.runtimeInventory.PlayerInvCollection.GetSaveData();

        if (!takeOldPlayerPosition)
            GoToNewPlayer(entry, playerData);
        else if (KickStarter.player is { } oldPlayer && playerData != null)
            TakePlaceOf(oldPlayer, entry, playerData);
        else
            LogWarning("Cannot take the old Player's position because no Player is currently active!");
    }

    private void TakePlaceOf(Player oldPlayer, PlayerPrefab entry, PlayerData playerData)
    {
        _Camera? view = KickStarter.mainCamera?.attachedCamera;
        KickStarter.sceneChanger.SavePlayerData(playerData);
        if (KickStarter.saveSystem.GetPlayerData(oldPlayer.ID) is { } oldData)
        {
            playerData.CopyPosition(oldData);
            oldData.UpdateCurrentAndShiftPrevious(-1);
            oldData.UpdateCurrentAndShiftPrevious("");
        }

        _hasSpawnedPlayer = false;
        KickStarter.playerSpawner.UpdatePlayerPresenceInScene(playerData, () =>
        {
            _hasSpawnedPlayer = true;
            if (entry.GetSceneInstance() is not { } newPlayer)
                return;
            oldPlayer.RemoveFromScene(ParentList is { IsSkipping: true });
            KickStarter.player = newPlayer;
            StopMoving(newPlayer);
            if (view.Alive() && KickStarter.mainCamera is { } mainCamera && mainCamera.attachedCamera != view)
                mainCamera.SetGameCamera(view);
        });
    }

    private void GoToNewPlayer(PlayerPrefab entry, PlayerData? playerData)
    {
        if (KickStarter.player is { } oldPlayer && (stopOldMoving || !oldPlayer.IsPathfinding()))
            oldPlayer.EndPath();
        if (FindScene(playerData) is not { } isHere)
            return;
        if (!isHere)
        {
            SaveSystem saves = KickStarter.saveSystem;
            if (NamesScenes)
                saves.SwitchToPlayerInDifferentScene(_playerID, playerData!.currentSceneName, assignScreenOverlay);
            else
                saves.SwitchToPlayerInDifferentScene(_playerID, playerData!.currentScene, assignScreenOverlay);
            return;
        }

        KickStarter.sceneChanger.SavePlayerData(playerData!);
        if (entry.GetSceneInstance() is { } instance)
        {
            TakeControl(instance);
            return;
        }
        _hasSpawnedPlayer = false;
        KickStarter.playerSpawner.UpdatePlayerPresenceInScene(playerData!, () =>
        {
            _hasSpawnedPlayer = true;
            if (entry.GetSceneInstance() is { } newPlayer)
                TakeControl(newPlayer);
        });
    }

    /// <summary>Whether he is in one of the open scenes; none, with a warning, when nobody knows where he is.</summary>
    private bool? FindScene(PlayerData? playerData)
    {
        if (playerData == null)
            LogWarning($"Cannot switch to Player ID {_playerID} because no save data was found for them.");
        else if (NamesScenes)
        {
            string name = playerData.currentSceneName;
            if (name.Length > 0)
                return name == SceneChanger.CurrentSceneName || KickStarter.sceneChanger.GetSubScene(name) != null;
            LogWarning($"Cannot switch to Player ID {_playerID} because their current scene name = {name}");
        }
        else
        {
            int index = playerData.currentScene;
            if (index >= 0)
                return index == SceneChanger.CurrentSceneIndex || KickStarter.sceneChanger.GetSubScene(index) != null;
            LogWarning($"Cannot switch to Player ID {_playerID} because their current scene index = {index}");
        }
        return null;
    }

    private void TakeControl(Player newPlayer)
    {
        KickStarter.player = newPlayer;
        if (stopNewMoving)
            StopMoving(newPlayer);
        if (alwaysSnapCamera)
            KickStarter.mainCamera?.attachedCamera?.MoveCameraInstant();
        newPlayer._Update();
    }

    private static void StopMoving(Player player)
    {
        player.EndPath();
        player.StopFollowing();
    }

    private static bool NamesScenes => KickStarter.settingsManager.referenceScenesInSave == ChooseSceneBy.Name;
}
