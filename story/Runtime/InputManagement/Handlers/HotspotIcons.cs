namespace Corvel;

/// <summary>Fades the icons that mark the scene's hotspots in and out.</summary>
internal static class HotspotIcons
{
    private const float HotspotIconSpeed = 10;
    private const float FlashHotspotsSpeed = 15;

    // What the input method shows by itself. Walks and flashes return to it.
    private static bool _areShown;
    private static bool _areHiddenByWalk;

    static HotspotIcons() =>
        GameRun.RegisterReset(static () =>
        {
            _areShown = false;
            _areHiddenByWalk = false;
        });

    private static bool AreVisible => _areShown && !_areHiddenByWalk;
    private static bool IsWalkingToHotspot => KickStarter.Optional.playerInteraction?.GetHotspotMovingTo() is not null;

    public static void SetIconVisibility(Hotspot? hotspot, bool isVisible, bool shouldAnimate = true) =>
        hotspot.OrNull()?.SetIconVisibility(isVisible, shouldAnimate ? HotspotIconSpeed : 0);

    public static void SetHotspotIconsVisibility(bool isShow)
    {
        _areShown = isShow;
        _areHiddenByWalk = false;
        FadeAll(isShow);
    }

    public static void FlashHotspots(bool isShow)
    {
        if (SettingsResolver.IsInTitleScreenScene)
            return;
        // Under the cursor, the verbs stand in the icon's place.
        Hotspot? active = KickStarter.playerInteraction.GetActiveHotspot();
        foreach (Hotspot hotspot in RuntimeGameState.SceneHotspots.Where(hotspot => hotspot.IsOn()))
            hotspot.SetIconVisibility(isShow || (AreVisible && hotspot != active), FlashHotspotsSpeed);
    }

    /// <summary>
    /// From now on hides all icons while a character walks, unless the player is on the way to a hotspot. A hotspot that joins the
    /// scene has its icon when the others have theirs.
    /// </summary>
    public static void HookUp()
    {
        EventManager.OnCharacterSetPath += (_, _) =>
        {
            if (!IsWalkingToHotspot)
                SetHiddenByWalk(true);
        };
        EventManager.OnCharacterEndPath += (_, _) =>
        {
            // The walk that hid them may have turned to a hotspot since.
            if (_areHiddenByWalk || !IsWalkingToHotspot)
                SetHiddenByWalk(false);
        };
        EventManager.OnRegisterHotspot += static hotspot => SetIconVisibility(hotspot, AreVisible);
    }

    private static void SetHiddenByWalk(bool isHidden)
    {
        _areHiddenByWalk = isHidden;
        FadeAll(AreVisible);
    }

    private static void FadeAll(bool isShow) =>
        KickStarter.Optional.stateHandler?.Hotspots.Each(isShow, static (hotspot, isShow) => SetIconVisibility(hotspot, isShow));
}
