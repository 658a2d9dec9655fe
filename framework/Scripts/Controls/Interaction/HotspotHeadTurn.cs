namespace TLW;

/// <summary>Turns the player's head towards the active hotspot, and back again.</summary>
internal static class HotspotHeadTurn
{
    private static SettingsManager Settings => KickStarter.settingsManager;

    /// <param name="isPending">An interaction has been clicked and has not run yet; its hotspot stays the target.</param>
    public static void Update(Hotspot? hotspot, bool isPending)
    {
        if (Settings is { interactionMethod: TLW_InteractionMethod.ChooseHotspotThenInteraction, onlyFaceHotspotOnSelect: true })
        {
            if (!isPending && !hotspot.Alive() && !KickStarter.playerMenus.IsInteractionMenuOn())
                Clear();
        }
        else if (hotspot.Alive() && hotspot.playerTurnsHead)
        {
            Set(hotspot);
        }
        else if (!isPending)
        {
            Clear();
        }
    }

    public static void Set(Hotspot hotspot) =>
        KickStarter.player?.SetHeadTurnTarget(hotspot.Transform, hotspot.GetFacingPosition(true), false, HeadFacing.Hotspot);

    public static void Clear() => KickStarter.player?.ClearHeadTurnTarget(false, HeadFacing.Hotspot);
}
