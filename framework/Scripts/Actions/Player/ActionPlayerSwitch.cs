/*
 * Makes another playable character the controlled one. On its first call Run lets FindNewPlayer
 * vet the target; Switch then saves the current player's data and takes one of two routes,
 * GoToNewPlayer or TakePlaceOf. Both prepare the target's PlayerData before a character is spawned
 * from it. If a spawn is needed, Spawn raises _isAwaitingSpawn and its callback lowers it, and Run
 * makes the list wait in between.
 */
namespace TLW;

/// <summary>
/// Passes control to another playable character: where that character is, which may change the scene, or in the place of the
/// active one.
/// </summary>
public class ActionPlayerSwitch : Action
{
    public int playerID;
    public int playerIDParameterID = -1;

    /// <summary>The new player receives the old player's inventory.</summary>
    public bool keepInventory;
    /// <summary>
    /// Read only in TakeControl. When the new player takes the old one's place, the old camera is
    /// kept instead.
    /// </summary>
    public bool alwaysSnapCamera = true;

    /// <summary>On a scene change, the last frame of this scene covers the start of the next.</summary>
    public bool assignScreenOverlay;
    public bool stopOldMoving;
    /// <summary>
    /// Read only in TakeControl; a player who takes the old one's place is stopped regardless.
    /// </summary>
    public bool stopNewMoving;
    public bool takeOldPlayerPosition;

    /// <summary>Superseded by <see cref="takeOldPlayerPosition"/>.</summary>
    public NewPlayerPosition newPlayerPosition = NewPlayerPosition.ReplaceNPC;

    /// <summary>
    /// True from the spawn request until its callback. Run clears it at the start, so that a value
    /// left by an earlier run cannot hold up the list.
    /// </summary>
    private bool _isAwaitingSpawn;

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

    /// <summary>
    /// Carries the old ReplaceCurrentPlayer choice over to takeOldPlayerPosition. The old field is
    /// reset as well, so a second call changes nothing and does not override a later choice.
    /// </summary>
    public override void Upgrade()
    {
        base.Upgrade();
        if (newPlayerPosition != NewPlayerPosition.ReplaceCurrentPlayer)
            return;
        newPlayerPosition = NewPlayerPosition.ReplaceNPC;
        takeOldPlayerPosition = true;
    }

    public override void AssignValues(List<ActionParameter>? parameters) =>
        playerID = AssignInteger(parameters, playerIDParameterID, playerID);

    public override float Run()
    {
        if (!isRunning)
        {
            _isAwaitingSpawn = false;
            if (FindNewPlayer() is { } entry)
                Switch(entry);
        }
        // The flag is read after the switch, so there is no wait if nobody had to be spawned or
        // the spawn has already finished.
        return WaitWhile(_isAwaitingSpawn);
    }

    /// <summary>
    /// Returns null if switching is not allowed, the ID is unknown or already active, or its prefab
    /// is not valid. These tests come before Switch, so a refused switch leaves the save data
    /// untouched.
    /// </summary>
    private PlayerPrefab? FindNewPlayer()
    {
        SettingsManager settings = KickStarter.settingsManager;
        if (settings.playerSwitching != PlayerSwitching.Allow)
            return null;
        if (settings.GetPlayerPrefab(playerID) is not { } entry)
            LogWarning($"Cannot switch Player - no Player with ID = {playerID} is defined.");
        else if (KickStarter.player?.ID == playerID)
            Log("Cannot switch Player - already controlling the desired character.");
        else if (!entry.IsValid(true))
            LogWarning($"Cannot switch Player - no Player prefab is set for ID {playerID}.");
        else
            return entry;
        return null;
    }

    private void Switch(PlayerPrefab entry)
    {
        if (ParentList is { } list && !list.IsSkippable())
            list.History.PlayerSwitch = this;
        KickStarter.playerInteraction.StopMovingToHotspot();
        // The outgoing player's data must be up to date before either route runs, as TakePlaceOf
        // copies the position from it.
        KickStarter.saveSystem.SaveCurrentPlayerData();

        if (KickStarter.saveSystem.GetPlayerData(playerID) is not { } playerData)
            LogWarning($"Cannot switch to Player ID {playerID} because no save data was found for them.");
        else if (!takeOldPlayerPosition)
            GoToNewPlayer(entry, playerData);
        else if (KickStarter.player is { } oldPlayer)
            TakePlaceOf(oldPlayer, entry, playerData);
        else
            LogWarning("Cannot take the old Player's position because no Player is currently active!");
    }

    /// <summary>
    /// Puts the new character where the old one stands. The data is settled first; the exchange of
    /// the two characters waits for the spawn callback.
    /// </summary>
    private void TakePlaceOf(Player oldPlayer, PlayerPrefab entry, PlayerData playerData)
    {
        // If the target is already present, its live state is written to the data first. Done
        // after CopyPosition, this would bring its own position back.
        entry.GetSceneInstance()?.SaveData(playerData);
        HandOverInventory(playerData);
        // Remembered before the exchange, so that ReplaceOldPlayer can put the camera back if the
        // attached one has changed by then.
        _Camera? oldCamera = KickStarter.mainCamera?.attachedCamera;
        KickStarter.sceneChanger.SavePlayerData(playerData);
        if (KickStarter.saveSystem.GetPlayerData(oldPlayer.ID) is { } oldData)
        {
            // The copy must come before the next two calls, which replace the old player's current
            // scene with -1 and an empty name.
            playerData.CopyPosition(oldData);
            oldData.UpdateCurrentAndShiftPrevious(-1);
            oldData.UpdateCurrentAndShiftPrevious("");
        }
        Spawn(entry, playerData, ReplaceOldPlayer);

        void ReplaceOldPlayer(Player newPlayer)
        {
            oldPlayer.RemoveFromScene(ParentList is { IsSkipping: true });
            KickStarter.player = newPlayer;
            StopMoving(newPlayer);
            if (oldCamera.Alive() && KickStarter.mainCamera is { } mainCamera && mainCamera.attachedCamera != oldCamera)
                mainCamera.SetGameCamera(oldCamera);
        }
    }

    /// <summary>
    /// Takes control of the character where it is. A scene that is already open needs only its
    /// instance, or a spawn if there is none; for another scene the save system handles both the
    /// scene change and the switch.
    /// </summary>
    private void GoToNewPlayer(PlayerPrefab entry, PlayerData playerData)
    {
        // Without stopOldMoving, only a pathfinding move is allowed to go on; a path of another
        // kind is ended anyway.
        if (KickStarter.player is { } oldPlayer && (stopOldMoving || !oldPlayer.IsPathfinding()))
            oldPlayer.EndPath();
        HandOverInventory(playerData);

        SceneChoice scene = SceneChoice.Of(playerData.currentScene, playerData.currentSceneName);
        if (!scene.IsValid)
        {
            string form = SceneChoice.UsesNames ? "name" : "index";
            LogWarning($"Cannot switch to Player ID {playerID} because their current scene {form} = {scene}");
        }
        else if (scene == SceneChoice.Current || scene.SubScene is not null)
        {
            // Stored after HandOverInventory, so that the saved data includes the inventory just
            // handed over.
            KickStarter.sceneChanger.SavePlayerData(playerData);
            if (entry.GetSceneInstance() is { } instance)
                TakeControl(instance);
            else
                Spawn(entry, playerData, TakeControl);
        }
        else if (scene.Name is { } name)
            KickStarter.saveSystem.SwitchToPlayerInDifferentScene(playerID, name, assignScreenOverlay);
        else
            KickStarter.saveSystem.SwitchToPlayerInDifferentScene(playerID, scene.Index, assignScreenOverlay);
    }

    private void HandOverInventory(PlayerData playerData)
    {
        // A skip repeats the switch, but must not take back what the new player has gained or lost since.
        bool isRepeat = ResultOfRun is true;
        if (!keepInventory || isRepeat)
            return;
        // This replaces the new player's stored inventory and does not merge the two. ResultOfRun
        // then marks the handover as done, which is what a repeat looks for.
        playerData.inventoryData = KickStarter.runtimeInventory.PlayerInvCollection.GetSaveData();
        ResultOfRun = true;
    }

    private void Spawn(PlayerPrefab entry, PlayerData playerData, Action<Player> onSpawned)
    {
        // Raised before the request, because the callback may run before the request returns.
        // Raised afterwards, the flag would then stay true and the list would wait forever. If no
        // instance exists when the callback runs, the wait ends but control does not pass.
        _isAwaitingSpawn = true;
        KickStarter.playerSpawner.UpdatePlayerPresenceInScene(playerData, () =>
        {
            _isAwaitingSpawn = false;
            if (entry.GetSceneInstance() is { } newPlayer)
                onSpawned(newPlayer);
        });
    }

    private void TakeControl(Player newPlayer)
    {
        // Set before the camera is moved, so that a camera which looks up the active player finds
        // the new one.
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
}

/// <summary>The placements of older content. Only the first one still has an effect.</summary>
public enum NewPlayerPosition
{
    ReplaceCurrentPlayer,
    /// <summary>
    /// Upgrade resets the field to this value to mark the action as converted.
    /// </summary>
    ReplaceNPC,
    AppearAtMarker,
    AppearInOtherScene,
    ReplaceAssociatedNPC,
}
