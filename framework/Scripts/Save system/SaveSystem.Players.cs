/*
 * Keeps the PlayerData records in Data.playerData and moves state between them, the live players
 * and the open scenes. GetPlayerData is the way in, and it adds a missing record on the spot.
 * SaveCurrentPlayerData writes the current player's record and SaveNonPlayerData those of the
 * others, while the spawning coroutines hand records to the player spawner. Moving an inactive
 * player rewrites its record first and then has the spawner act on it. With player switching off,
 * SaveNonPlayerData and SpawnPlayers end at once.
 */
using System.Collections;

namespace TLW;

/// <summary>The records of the playable characters. Between saves they say where the inactive players are.</summary>
public partial class SaveSystem
{
    private static bool AllowsSwitching => Settings.playerSwitching == PlayerSwitching.Allow;

    /// <summary>The player's record, created on demand; null only for an ID that the settings do not list.</summary>
    public PlayerData? GetPlayerData(int playerID)
    {
        foreach (PlayerData known in Data.playerData)
        {
            if (known.playerID == playerID)
                return known;
        }

        // With switching on, a negative ID means no player and gets no record; with switching off,
        // the settings are asked whatever the ID is.
        PlayerPrefab? entry = playerID < 0 && AllowsSwitching ? null : Settings.GetPlayerPrefab(playerID);
        if (entry == null)
            return null;

        // Without switching, a live player describes itself; otherwise the record starts from the
        // prefab entry.
        PlayerData playerData =
            !AllowsSwitching && KickStarter.player is { } player ? player.SaveData(new PlayerData()) : entry.GetPlayerData();
        // The requested ID is set last, so that the search above finds this record next time,
        // whatever ID the player or prefab wrote.
        playerData.playerID = playerID;
        Data.playerData.Add(playerData);
        if (AllowsSwitching)
            entry.SetInitialPosition(playerData);
        return playerData;
    }

    /// <summary>
    /// Gives -1 for an unlisted player. Asking for a listed one that has no record yet adds the
    /// record as a side effect.
    /// </summary>
    public int GetPlayerSceneIndex(int ID) => GetPlayerData(ID)?.currentScene ?? -1;

    public string GetPlayerSceneName(int ID) => GetPlayerData(ID)?.currentSceneName ?? "";

    public void SaveCurrentPlayerData()
    {
        // During a switch to another scene, the current ID is already the next player's.
        if (loadingGame == LoadingGame.JustSwitchingPlayer)
            return;

        PlayerData? playerData = GetPlayerData(CurrentPlayerID);
        // An ID that the settings do not list still gets a record, so that the scene, inventory
        // and camera have somewhere to go.
        if (playerData == null)
            Data.playerData.Add(playerData = new PlayerData());
        SavePlayerData(playerData, KickStarter.player);
    }

    /// <summary>Fills a record from the open scenes, the inventory, the documents, the objectives, the camera and the player.</summary>
    public void SavePlayerData(PlayerData playerData, Player? player)
    {
        playerData.currentScene = SceneChanger.CurrentSceneIndex;
        playerData.currentSceneName = SceneChanger.CurrentSceneName;
        KickStarter.sceneChanger.SavePlayerData(playerData);
        // Recipes are removed before the inventory is turned into text on the next line; swapping
        // the two would save the inventory as it was before the removal.
        KickStarter.runtimeInventory.RemoveRecipes();
        playerData.inventoryData = KickStarter.runtimeInventory.PlayerInvCollection.GetSaveData();
        KickStarter.runtimeDocuments.SavePlayerDocuments(playerData);
        KickStarter.runtimeObjectives.SavePlayerObjectives(playerData);
        KickStarter.mainCamera?.SaveData(playerData);

        // With no live player, everything gathered above stays in the record, but it is filed
        // under the empty player's ID and without a portrait.
        if (player.Alive())
        {
            player.SaveData(playerData);
            return;
        }
        playerData.playerPortraitGraphic = "";
        playerData.playerID = Settings.GetEmptyPlayerID();
    }

    /// <summary>Updates the records of the inactive players that are in the open scenes.</summary>
    public void SaveNonPlayerData(bool stopFollowCommands)
    {
        if (!AllowsSwitching)
            return;

        foreach (PlayerPrefab entry in Settings.players)
        {
            if (entry.ID == CurrentPlayerID || entry.GetSceneInstance() is not { } player)
                continue;

            // Followers stay behind during any load or player switch, even those that follow
            // across scenes; with loadingGame at No, only those that do not follow across scenes
            // do.
            bool staysBehind = loadingGame != LoadingGame.No || !player.IsFollowingActivePlayerAcrossScenes();
            // Following ends before SaveData runs, so the record describes the player after the
            // stop.
            if (stopFollowCommands && staysBehind)
                player.StopFollowing();
            if (GetPlayerData(entry.ID) is { } playerData)
                player.SaveData(playerData);
        }
    }

    /// <summary>The live inventory of the current player, or a copy of an inactive player's.</summary>
    public InvCollection GetItemsFromPlayer(int playerID) =>
        playerID == CurrentPlayerID
            ? KickStarter.runtimeInventory.PlayerInvCollection
            : InvCollection.LoadData(GetPlayerData(playerID)?.inventoryData ?? "");

    /// <summary>
    /// Only the record changes. For the current player, the next SavePlayerData overwrites it with
    /// the live inventory, so this suits inactive players. For an unlisted ID, nothing is assigned
    /// and GetSaveData is not even called.
    /// </summary>
    public void AssignItemsToPlayer(InvCollection invCollection, int playerID) =>
        GetPlayerData(playerID)?.inventoryData = invCollection.GetSaveData();

    public void AssignObjectivesToPlayer(string dataString, int playerID) =>
        GetPlayerData(playerID)?.playerObjectivesData = dataString;

    /// <summary>
    /// This and the overloads below differ only in how the record names the new place. The work
    /// runs as a routine, so callers that need the result should wait for onComplete.
    /// </summary>
    public void MoveInactivePlayer(
        int ID,
        int newSceneIndex,
        TeleportPlayerStartMethod teleportPlayerStartMethod,
        int newPlayerStartConstantID = 0,
        System.Action? onComplete = null
    ) =>
        StartRoutine(
            MoveInactive(
                ID,
                data => data.UpdatePosition(newSceneIndex, teleportPlayerStartMethod, newPlayerStartConstantID),
                onComplete
            )
        );

    public void MoveInactivePlayer(
        int ID,
        string newSceneName,
        TeleportPlayerStartMethod teleportPlayerStartMethod,
        int newPlayerStartConstantID = 0,
        System.Action? onComplete = null
    ) =>
        StartRoutine(
            MoveInactive(
                ID,
                data => data.UpdatePosition(newSceneName, teleportPlayerStartMethod, newPlayerStartConstantID),
                onComplete
            )
        );

    public void MoveInactivePlayerToCurrentScene(
        int ID,
        TeleportPlayerStartMethod teleportPlayerStartMethod,
        PlayerStart? newPlayerStart = null,
        System.Action? onComplete = null
    ) => StartRoutine(MoveInactive(ID, data => data.UpdatePosition(teleportPlayerStartMethod, newPlayerStart), onComplete));

    public IEnumerator AssignPlayerData(Player player)
    {
        // Loops over a copy, because the routine pauses at each yield and GetPlayerData may add a
        // record meanwhile, which would break an enumeration of the list itself.
        foreach (PlayerData playerData in Data.playerData.ToArray())
        {
            if (playerData.playerID == player.ID)
                yield return player.LoadData(playerData);
        }
    }

    public IEnumerator SpawnAllPlayers() => SpawnPlayers(includesCurrent: true);

    public IEnumerator SpawnAllInactivePlayers() => SpawnPlayers(includesCurrent: false);

    public IEnumerator SpawnFollowingPlayers()
    {
        foreach (PlayerPrefab entry in Settings.players)
        {
            if (GetPlayerData(entry.ID) is { } playerData)
                yield return KickStarter.playerSpawner.SpawnPlayerIfFollowingActive(playerData);
        }
    }

    public void ReturnCameraData(PlayerData playerData, bool snapCamera = true) =>
        KickStarter.mainCamera?.LoadData(playerData, snapCamera);

    private IEnumerator SpawnPlayers(bool includesCurrent)
    {
        if (!AllowsSwitching)
            yield break;

        foreach (PlayerPrefab entry in Settings.players)
        {
            if (!includesCurrent && entry.ID == CurrentPlayerID)
                continue;
            // Records created here do not disturb the loop, which runs over the settings' players
            // and not over the records.
            if (GetPlayerData(entry.ID) is { } playerData)
                yield return KickStarter.playerSpawner.UpdatePlayerPresenceInSceneCo(playerData);
        }
    }

    private IEnumerator MoveInactive(int playerID, Action<PlayerData> updatePosition, System.Action? onComplete)
    {
        if (AllowsSwitching && playerID == CurrentPlayerID)
        {
            TLWDebug.LogWarning(
                $"Cannot update position of player {playerID} because that Player ({KickStarter.player?.Name}) is currently active!"
            );
        }
        else if (AllowsSwitching && GetPlayerData(playerID) is { } playerData)
        {
            // If the player is in an open scene, its live state is stored first. The old path is
            // then cleared and the new position written last, so that the spawner acts on the new
            // place.
            Settings.GetPlayerPrefab(playerID)?.GetSceneInstance()?.SaveData(playerData);
            playerData.ClearPathData();
            updatePosition(playerData);
            yield return KickStarter.playerSpawner.UpdatePlayerPresenceInSceneCo(playerData);
        }
        // Runs in every case, also when nothing was moved because switching is off, the player is
        // active or the ID is unknown, so callers cannot take it as proof of a move.
        onComplete?.Invoke();
    }

    /// <summary>
    /// Goes through all inactive players, whichever scene was added, and leaves it to the spawner
    /// to decide from each record who belongs there.
    /// </summary>
    private void OnAddSubScene(SubScene subScene) => StartRoutine(SpawnAllInactivePlayers());
}
