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
        bool areShown = _areShown && !_areHiddenByWalk;
        foreach (Hotspot hotspot in RuntimeGameState.SceneHotspots.Where(hotspot => hotspot.IsOn()))
            hotspot.SetIconVisibility(isShow || (areShown && hotspot != active), FlashHotspotsSpeed);
    }

    /// <summary>From now on hides all icons while a character walks, unless the player is on the way to a hotspot.</summary>
    public static void HideIconsDuringWalks()
    {
        EventManager.OnCharacterSetPath += (_, _) =>
        {
            if (KickStarter.Optional.playerInteraction is { } interaction && interaction.GetHotspotMovingTo() is null)
                SetHiddenByWalk(true);
        };
        EventManager.OnCharacterEndPath += (_, _) => SetHiddenByWalk(false);
    }

    private static void SetHiddenByWalk(bool isHidden)
    {
        if (isHidden == _areHiddenByWalk)
            return;
        _areHiddenByWalk = isHidden;
        FadeAll(_areShown && !isHidden);
    }

    private static void FadeAll(bool isShow) =>
        KickStarter.Optional.stateHandler?.Hotspots.Each(isShow, static (hotspot, isShow) => SetIconVisibility(hotspot, isShow));
}
