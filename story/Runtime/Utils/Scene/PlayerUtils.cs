namespace Corvel;

/// <summary>Player hotspots, and the items and whereabouts of players whether or not they are being played.</summary>
public static class PlayerUtils
{
    private const string HotspotSuffix = "Hotspot";

    /// <summary>The player being played, for code that only runs while there is one.</summary>
    public static Player CurrentPlayer => KickStarter.player ?? throw new InvalidOperationException("There is no current player");

    public static string GetPlayerHotspotName(string playerName) => playerName + HotspotSuffix;

    public static bool CheckIsPlayerHotspotName(string playerName, string hotspotName) =>
        GetPlayerHotspotName(playerName).EqualsInvariant(hotspotName, isCaseSesitive: false);

    public static bool IsValidPlayerHotspotName(string hotspotName) =>
        Array.Exists(SettingsResolver.NonDummyPlayers, player => CheckIsPlayerHotspotName(player.Name, hotspotName));

    public static string GetPlayerNameFromHotspot(Hotspot playerHotspot) => playerHotspot.Name.Replace(HotspotSuffix, "");

    public static PlayerData GetPlayerFromHotspot(Hotspot playerHotspot) =>
        SettingsResolver.GetPlayerByName(GetPlayerNameFromHotspot(playerHotspot));

    /// <summary>The hotspot through which others interact with a player. The dummy player has none.</summary>
    public static Hotspot? GetPlayerHotspot(Char? character)
    {
        if (character is not Player player)
            throw new InvalidOperationException($"Character \"{character?.Name}\" is not a player");
        if (CharacterUtils.IsDummyPlayer(player))
            return null;

        return Find.ComponentsInChildren<Hotspot>(player.GameObject, throwOnFail: false)
            .Find(hotspot => CheckIsPlayerHotspotName(player.Name, hotspot.Name))
            ?? throw new InvalidOperationException(
                $"Player \"{player.Name}\" does not have a hotspot with the name \"{GetPlayerHotspotName(player.Name)}\""
            );
    }

    /// <summary>Where a character stands to interact with a player: on the side that it comes from.</summary>
    public static Marker? GetPlayerWalkToMarker(Char character, Char targetPlayer)
    {
        PlayerMetadata metadata = Find.Component<PlayerMetadata>(targetPlayer.GameObject);
        return character.Transform.Position.X < targetPlayer.Transform.Position.X
            ? metadata.leftHotspotMarker
            : metadata.rightHotspotMarker;
    }

    public static bool CarriesItem(int playerId, int itemId)
    {
        if (!App.IsPlaying)
            return false;
        return IsCurrent(playerId)
            ? KickStarter.runtimeInventory.IsCarryingItem(itemId)
            : KickStarter.saveSystem.GetItemsFromPlayer(playerId).Contains(itemId);
    }

    public static void UncarryItem(int playerId, int itemId)
    {
        if (CarriesItem(playerId, itemId))
            KickStarter.runtimeInventory.RemoveFromOtherPlayer(itemId, playerId);
    }

    public static void MoveInactivePlayer(
        int playerId,
        SceneData sceneData,
        TeleportPlayerStartMethod method,
        int? newPlayerStartConstantId
    )
    {
        RequireScenesByName();
        KickStarter.saveSystem.MoveInactivePlayer(playerId, sceneData.Name, method, newPlayerStartConstantId ?? 0);
    }

    public static SceneData GetPlayerScene(int playerId)
    {
        RequireScenesByName();
        return SettingsResolver.GetSceneByName(KickStarter.saveSystem.GetPlayerSceneName(playerId));
    }

    public static void StopPlayerMoving()
    {
        if (KickStarter.playerInteraction.GetHotspotMovingTo() is not null)
            KickStarter.playerInteraction.StopMovingToHotspot();
        else
            KickStarter.player?.EndPath();
    }

    /// <summary>
    /// For what a player opens during a walk. A playthrough goes on only after the interaction that the walk leads to, so its
    /// viewer does not stop it.
    /// </summary>
    public static void InterruptWalk()
    {
        if (!RuntimeGameState.IsAutomated)
            StopPlayerMoving();
    }

    /// <summary>In fast automated play, puts the current player on the hotspot's marker.</summary>
    public static void SkipWalkInFastPlay(Hotspot hotspot)
    {
        if (CharacterUtils.ShouldTeleportInsteadOfMove() && hotspot.walkToMarker.Alive())
            GameObjectUtils.Teleport(CurrentPlayer.GameObject, hotspot.walkToMarker);
    }

    public static bool CheckIsCurrentPlayersMovementLocked() => CurrentPlayer.upMovementLocked;

    private static bool IsCurrent(int playerId) => KickStarter.player?.ID == playerId;

    private static void RequireScenesByName()
    {
        if (KickStarter.settingsManager.referenceScenesInSave != ChooseSceneBy.Name)
            throw new NotImplementedException("Getting scene by number is not supported");
    }
}
