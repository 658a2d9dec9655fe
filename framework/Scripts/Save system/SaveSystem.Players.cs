using System.Collections;

namespace TLW;

/// <summary>The records of the playable characters. Between saves they tell where those are whom nobody controls.</summary>
public partial class SaveSystem
{
    private int _playerBeforeSwitch;

    private static bool AllowsSwitching => KickStarter.settingsManager.playerSwitching == PlayerSwitching.Allow;

    /// <summary>The character's record, made when there is none; none only for an ID that the game doesn't list.</summary>
    public PlayerData? GetPlayerData(int playerID)
    {
        foreach (PlayerData known in _saveData.playerData)
        {
            if (known.playerID == playerID)
                return known;
        }

        PlayerPrefab? entry = playerID < 0 && AllowsSwitching ? null : KickStarter.settingsManager.GetPlayerPrefab(playerID);
        if (entry == null)
            return null;

        PlayerData playerData =
            !AllowsSwitching && KickStarter.player is { } player ? player.SaveData(new PlayerData()) : entry.GetPlayerData();
        playerData.playerID = playerID;
        _saveData.playerData.Add(playerData);
        if (AllowsSwitching)
            entry.SetInitialPosition(playerData);
        return playerData;
    }

    /// <summary>Keeps the state of the character that the player controls, with everything that is his.</summary>
    public void SaveCurrentPlayerData()
    {
        // While control passes to another scene, the record is already that of the next character.
        if (loadingGame == LoadingGame.JustSwitchingPlayer)
            return;

        PlayerData? playerData = GetPlayerData(CurrentPlayerID);
        if (playerData == null)
            _saveData.playerData.Add(playerData = new PlayerData());
        SavePlayerData(playerData, KickStarter.player);
    }

    public void SavePlayerData(PlayerData playerData, Player? player)
    {
        playerData.currentScene = SceneChanger.CurrentSceneIndex;
        playerData.currentSceneName = SceneChanger.CurrentSceneName;
        KickStarter.sceneChanger.SavePlayerData(playerData);

        KickStarter.runtimeInventory.RemoveRecipes();
        playerData.inventoryData = KickStarter.runtimeInventory.PlayerInvCollection.GetSaveData();
        KickStarter.runtimeDocuments.SavePlayerDocuments(playerData);
        KickStarter.runtimeObjectives.SavePlayerObjectives(playerData);
        KickStarter.mainCamera?.SaveData(playerData);

        if (player.Alive())
        {
            player.SaveData(playerData);
            return;
        }
        playerData.playerPortraitGraphic = "";
        playerData.playerID = KickStarter.settingsManager.GetEmptyPlayerID();
    }

    /// <summary>Keeps the state of the other playable characters in the open scenes.</summary>
    public void SaveNonPlayerData(bool stopFollowCommands)
    {
        if (!AllowsSwitching)
            return;
        foreach (PlayerPrefab entry in KickStarter.settingsManager.players)
        {
            if (entry.ID == CurrentPlayerID || entry.GetSceneInstance() is not { } player)
                continue;
            bool staysBehind = loadingGame != LoadingGame.No || !player.IsFollowingActivePlayerAcrossScenes();
            if (stopFollowCommands && staysBehind)
                player.StopFollowing();
            if (GetPlayerData(entry.ID) is { } playerData)
                player.SaveData(playerData);
        }
    }

    public IEnumerator AssignPlayerData(Player player)
    {
        foreach (PlayerData playerData in _saveData.playerData.ToArray())
        {
            if (playerData.playerID == player.ID)
                yield return player.LoadData(playerData);
        }
    }

    public IEnumerator SpawnAllPlayers() => SpawnPlayers(includesCurrent: true);

    public IEnumerator SpawnAllInactivePlayers() => SpawnPlayers(includesCurrent: false);

    private IEnumerator SpawnPlayers(bool includesCurrent)
    {
        if (!AllowsSwitching)
            yield break;
        foreach (PlayerPrefab entry in KickStarter.settingsManager.players)
        {
            if (!includesCurrent && entry.ID == CurrentPlayerID)
                continue;
            if (GetPlayerData(entry.ID) is { } playerData)
                yield return KickStarter.playerSpawner.UpdatePlayerPresenceInSceneCo(playerData);
        }
    }

    public IEnumerator SpawnFollowingPlayers()
    {
        foreach (PlayerPrefab entry in KickStarter.settingsManager.players)
        {
            if (GetPlayerData(entry.ID) is { } playerData)
                yield return KickStarter.playerSpawner.SpawnPlayerIfFollowingActive(playerData);
        }
    }

    public void ReturnCameraData(PlayerData playerData, bool snapCamera) =>
        KickStarter.mainCamera?.LoadData(playerData, snapCamera);

    /// <summary>Opens the scene that another playable character is in, and passes control to him there.</summary>
    public void SwitchToPlayerInDifferentScene(int playerID, int sceneIndex, bool doOverlay) =>
        SwitchToPlayer(playerID, () => KickStarter.sceneChanger.ChangeScene(sceneIndex, true, false, doOverlay));

    public void SwitchToPlayerInDifferentScene(int playerID, string sceneName, bool doOverlay) =>
        SwitchToPlayer(playerID, () => KickStarter.sceneChanger.ChangeScene(sceneName, true, false, doOverlay));

    private void SwitchToPlayer(int playerID, Func<bool> changeScene)
    {
        (int PlayerID, LoadingGame Cause) before = (CurrentPlayerID, loadingGame);
        (CurrentPlayerID, loadingGame) = (playerID, LoadingGame.JustSwitchingPlayer);
        if (changeScene())
            _playerBeforeSwitch = before.PlayerID;
        else
            (CurrentPlayerID, loadingGame) = before;
    }

    /// <summary>The scene can't be opened: the player stays who he is, or his state would end up in the other's record.</summary>
    internal void CancelSceneChange()
    {
        if (loadingGame == LoadingGame.JustSwitchingPlayer)
            CurrentPlayerID = _playerBeforeSwitch;
        loadingGame = LoadingGame.No;
    }

    /// <summary>Those who were left in the scene are there again.</summary>
    private void OnAddSubScene(SubScene subScene) => StartRoutine(SpawnAllInactivePlayers());

    public InvCollection GetItemsFromPlayer(int playerID) =>
        playerID == CurrentPlayerID
            ? KickStarter.runtimeInventory.PlayerInvCollection
            : InvCollection.LoadData(GetPlayerData(playerID)?.inventoryData ?? "");
}
