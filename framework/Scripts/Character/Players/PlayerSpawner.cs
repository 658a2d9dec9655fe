using System.Collections;

namespace TLW;

/// <summary>
/// Spawns the playable characters in their scenes. When a scene starts it chooses the active player; the others are placed as
/// their records say, and the player's followers come along.
/// </summary>
public class PlayerSpawner : Component
{
    /// <summary>The templates loaded by key, held for as long as their characters exist.</summary>
    private readonly Dictionary<PlayerPrefab, AssetLoad<GameObject>> _loadedTemplates = [];

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static bool NamesScenes => Settings.referenceScenesInSave == ChooseSceneBy.Name;

    public override void OnDestroy()
    {
        foreach (AssetLoad<GameObject> load in _loadedTemplates.Values)
            load.Release();
        _loadedTemplates.Clear();
    }

    /// <summary>Finds or spawns the player of the scene that has just started.</summary>
    public IEnumerator PreparePlayer()
    {
        yield return KickStarter.saveSystem.SpawnAllPlayers();

        List<Player> players = [];
        Scenes.FindAll(players);
        yield return Settings.playerSwitching == PlayerSwitching.Allow
            ? PrepareCurrentPlayer(players)
            : PrepareOnlyPlayer(players);

        if (KickStarter.player is { } player)
        {
            player.EndPath();
            player.Halt();
        }
        else if (Settings.movementMethod != MovementMethod.None)
        {
            TLWDebug.LogWarning("No Player found - this can be assigned in the Settings Manager.");
        }
        yield return KickStarter.saveSystem.SpawnFollowingPlayers();
    }

    public void SpawnPlayer(PlayerPrefab playerPrefab, Action<Player?>? callback = null) =>
        StartRoutine(SpawnPlayerCo(playerPrefab, callback));

    /// <summary>Spawns a character and applies its saved record. The callback gets null when the entry has no template.</summary>
    public IEnumerator SpawnPlayerCo(PlayerPrefab playerPrefab, Action<Player?>? callback = null)
    {
        yield return LoadTemplate(playerPrefab);
        if (GetTemplate(playerPrefab) is not { } template)
        {
            callback?.Invoke(null);
            yield break;
        }

        Player player = template.GameObject.Copy().Get<Player>()!;
        yield return player.SetID(playerPrefab.ID);

        string scene = player.ID < 0 ? $" into scene {player.GameObject.Scene?.Name}" : "";
        TLWDebug.Log($"Spawned instance of Player '{player.GetName()}'{scene}.", player);
        EventManager.Call_OnPlayerSpawn(player);
        callback?.Invoke(player);
    }

    /// <summary>Spawns a character in the active scene if needed, and loads its record.</summary>
    public IEnumerator SpawnPlayerWithData(PlayerPrefab playerPrefab, bool makeActivePlayer, Action<Player?>? callback = null)
    {
        Player? player = null;
        yield return FindOrSpawn(playerPrefab, found => player = found);
        if (makeActivePlayer && player.Alive())
            KickStarter.player = player;

        PlayerData? playerData = player.Alive() ? KickStarter.saveSystem.GetPlayerData(playerPrefab.ID) : null;
        if (playerData != null)
            yield return player!.LoadData(playerData);
        callback?.Invoke(playerData != null ? player : null);
    }

    /// <summary>Spawns a player from its saved data, in the given open scene.</summary>
    public IEnumerator SpawnPlayerWithData(PlayerPrefab playerPrefab, Scene scene, Action<Player?>? callback = null)
    {
        Player? player = null;
        yield return FindOrSpawn(playerPrefab, found => player = found);
        if (player.Alive())
        {
            // Only root objects can change their scene.
            if (player.GameObject.Scene != scene)
            {
                player.Transform.SetParent(null);
                player.GameObject.MoveTo(scene);
            }
            if (KickStarter.saveSystem.GetPlayerData(playerPrefab.ID) is { } playerData)
                yield return player.LoadData(playerData);
        }
        callback?.Invoke(player);
    }

    public void UpdatePlayerPresenceInScene(PlayerData playerData, System.Action? callback = null) =>
        StartRoutine(UpdatePlayerPresenceInSceneCo(playerData, callback));

    /// <summary>Spawns a character in the open scenes, or removes it from them, as its record says.</summary>
    public IEnumerator UpdatePlayerPresenceInSceneCo(PlayerData playerData, System.Action? callback = null)
    {
        if (Settings.GetPlayerPrefab(playerData.playerID) is { } playerPrefab)
        {
            Scene? scene = IsInActiveScene(playerData) ? SceneChanger.CurrentScene : GetSubScene(playerData)?.GameObject.Scene;
            if (playerData.playerID == KickStarter.saveSystem.CurrentPlayerID)
                yield return SpawnPlayerWithData(playerPrefab, makeActivePlayer: false);
            else if (scene != null)
                yield return SpawnPlayerWithData(playerPrefab, scene);
            else
                playerPrefab.RemoveFromScene();
        }
        callback?.Invoke();
    }

    /// <summary>Brings a character that follows the player across scenes into the active scene.</summary>
    public IEnumerator SpawnPlayerIfFollowingActive(PlayerData playerData)
    {
        bool comesAlong =
            playerData is { followTargetIsPlayer: true, followAcrossScenes: true }
            && playerData.playerID != KickStarter.saveSystem.CurrentPlayerID;
        if (!comesAlong || IsInActiveScene(playerData))
            yield break;

        playerData.ClearPathData();
        if (NamesScenes)
            playerData.UpdatePosition(SceneChanger.CurrentSceneName, TeleportPlayerStartMethod.BasedOnPrevious, 0);
        else
            playerData.UpdatePosition(SceneChanger.CurrentSceneIndex, TeleportPlayerStartMethod.BasedOnPrevious, 0);
        yield return UpdatePlayerPresenceInSceneCo(playerData);
    }

    /// <summary>Releases a template that was loaded by key.</summary>
    public void ReleaseHandle(PlayerPrefab playerPrefab)
    {
        if (_loadedTemplates.Remove(playerPrefab, out AssetLoad<GameObject>? load))
            load.Release();
    }

    /// <summary>Without player switching: uses the scene's local player, or else the game's only player.</summary>
    private IEnumerator PrepareOnlyPlayer(List<Player> players)
    {
        int localID = GetLocalPlayerID();
        Player? local = players.Find(player => player.id == localID);
        if (local == null)
        {
            local = players.Find(player => player.id == -1);
            if (local != null)
                yield return local.SetID(localID);
        }

        if (local != null || players.Count > 0)
            KickStarter.player = local ?? players[0];
        else
            yield return SpawnPlayerCo(Settings.PlayerPrefab, static player => KickStarter.player = player);
    }

    private IEnumerator PrepareCurrentPlayer(List<Player> players)
    {
        foreach (Player player in players)
        {
            if (player.id >= 0)
                continue;
            TLWDebug.LogWarning(
                $"Local Player {player.GetName()} found in scene {player.GameObject.Scene?.Name}. This is not allowed when Player Switching is enabled - in this mode, Players can only be spawned in.",
                player
            );
        }
        if (Settings.GetPlayerPrefab(KickStarter.saveSystem.CurrentPlayerID) is { } playerPrefab)
        {
            yield return SpawnPlayerWithData(playerPrefab, makeActivePlayer: true);
        }
    }

    private IEnumerator FindOrSpawn(PlayerPrefab playerPrefab, Action<Player?> callback)
    {
        if (!playerPrefab.IsValid(true))
            yield break;
        if (playerPrefab.GetSceneInstance() is { } player)
            callback(player);
        else
            yield return SpawnPlayerCo(playerPrefab, callback);
    }

    private IEnumerator LoadTemplate(PlayerPrefab playerPrefab)
    {
        if (!playerPrefab.IsLoadedByKey || _loadedTemplates.ContainsKey(playerPrefab) || !playerPrefab.IsValid(true))
            yield break;
        AssetLoad<GameObject> load = Assets.Load<GameObject>(playerPrefab.playerAssetReference!);
        yield return load;
        if (load.Result.Alive())
            _loadedTemplates[playerPrefab] = load;
    }

    private Player? GetTemplate(PlayerPrefab playerPrefab) =>
        playerPrefab.IsLoadedByKey
            ? _loadedTemplates.GetValueOrDefault(playerPrefab)?.Result?.Get<Player>()
            : playerPrefab.playerOb.OrNull();

    /// <summary>Saved games identify a scene's local player by this ID, so it must be the same in every run.</summary>
    private static int GetLocalPlayerID()
    {
        bool hasNumber = !NamesScenes && SceneChanger.CurrentSceneIndex >= 0;
        int key = !hasNumber ? Animator.Hash(SceneChanger.CurrentSceneName) & 0x3FFFFFFF : SceneChanger.CurrentSceneIndex;
        return -key - 2;
    }

    private static bool IsInActiveScene(PlayerData playerData) =>
        NamesScenes
            ? playerData.currentSceneName == SceneChanger.CurrentSceneName
            : playerData.currentScene == SceneChanger.CurrentSceneIndex;

    private static SubScene? GetSubScene(PlayerData playerData) =>
        NamesScenes
            ? KickStarter.sceneChanger.GetSubScene(playerData.currentSceneName)
            : KickStarter.sceneChanger.GetSubScene(playerData.currentScene);
}
