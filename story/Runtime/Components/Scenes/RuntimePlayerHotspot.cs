namespace Corvel;

/// <summary>Keeps the current player's own hotspot off: it is there for the other players to click.</summary>
public sealed class RuntimePlayerHotspot : Component
{
    public static void SetHotspotState(bool isEnabled)
    {
        if (KickStarter.player is { ID: not LibraryConstants.DummyPlayerId } player)
            SetState(player, isEnabled);
    }

    /// <summary>After a load within one scene, the player who was current before it may still be there with the hotspot off.</summary>
    internal static void TurnOnOthers()
    {
        foreach (Player player in RuntimeGameState.ScenePlayers.Where(it => it.Alive() && it != KickStarter.player))
            SetState(player, isEnabled: true);
    }

    public override void OnWake() => EventManager.OnSetPlayer += _ => SetHotspotState(false);

    private static void SetState(Player player, bool isEnabled)
    {
        if (PlayerUtils.GetPlayerHotspot(player) is not { } hotspot || hotspot.IsOn() == isEnabled)
            return;
        hotspot.unhandledInvButton?.playerAction = isEnabled ? PlayerAction.DoNothing : PlayerAction.WalkToMarker;
        if (isEnabled)
            hotspot.TurnOn();
        else
            hotspot.TurnOff();
    }
}
