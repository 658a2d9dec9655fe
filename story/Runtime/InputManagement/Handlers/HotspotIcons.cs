namespace Corvel;

/// <summary>Fades the icons that mark the scene's hotspots in and out.</summary>
internal static class HotspotIcons
{
    private const float HotspotIconSpeed = 10;
    private const float FlashHotspotsSpeed = 15;

    public static void SetIconVisibility(Hotspot? hotspot, bool isVisible, bool shouldAnimate = true) =>
        hotspot.OrNull()?.SetIconVisibility(isVisible, shouldAnimate ? HotspotIconSpeed : 0);

    public static void SetHotspotIconsVisibility(bool isShow) =>
        KickStarter.stateHandler.Hotspots.Each(isShow, static (hotspot, isShow) => SetIconVisibility(hotspot, isShow));

    public static void FlashHotspots(bool isShow)
    {
        if (SettingsResolver.IsInTitleScreenScene)
            return;
        foreach (Hotspot hotspot in RuntimeGameState.SceneHotspots.Where(hotspot => hotspot.IsOn()))
            hotspot.SetIconVisibility(isShow, FlashHotspotsSpeed);
    }

    /// <summary>From now on hides all icons while a character walks, unless the player is on the way to a hotspot.</summary>
    public static void HideIconsDuringWalks()
    {
        EventManager.OnCharacterSetPath += (_, _) => SetUnlessWalkingToHotspot(isShow: false);
        EventManager.OnCharacterEndPath += (_, _) => SetUnlessWalkingToHotspot(isShow: true);
    }

    private static void SetUnlessWalkingToHotspot(bool isShow)
    {
        if (KickStarter.Optional.playerInteraction is { } interaction && interaction.GetHotspotMovingTo() is null)
            SetHotspotIconsVisibility(isShow);
    }
}
