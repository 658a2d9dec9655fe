/*
 * Moves a menu to whatever it follows, each time Update is called for it. WhatIsFollowed reduces
 * the two position settings to one, by which Update picks the placing method; the two hotspot
 * methods are separate entries that report whether they could place the menu. Framework-drawn
 * menus are centred by fractions, screen canvases by screen positions and world-space canvases by
 * 3D points. No state is kept here except on the menu itself, in PlacedForSpeech.
 */
namespace TLW;

/// <summary>Places the menus that follow the cursor, a hotspot or a character.</summary>
internal static class MenuPlacement
{
    /// <summary>How far in front of its camera a world-space menu follows the cursor.</summary>
    private const float CursorDistance = 10;

    /// <summary>
    /// With force, a menu that is off is placed too, and so is one already placed for its current
    /// speech.
    /// </summary>
    public static void Update(Menu menu, Vector2 pointer, bool force)
    {
        if (!menu.IsEnabled() && !force)
            return;
        // A speech menu without a current speech stays where it is; duplicates skip this test.
        if (menu.appearType == AppearType.WhenSpeechPlays && !menu.isDuplicate && AppearRules.GetSpeech(menu) is null)
            return;
        // A zero vector counts as no position given and is replaced by the current pointer.
        if (pointer == Vector2.Zero)
            pointer = MenuSpace.Pointer;
        // Centring subtracts half the menu's size, so a size that can change every frame must be
        // worked out before the menu is placed.
        if (menu is { menuSource: MenuSource.Talewright, sizeType: TLW_SizeType.Automatic, autoSizeEveryFrame: true })
            menu.Recalculate();

        // A canvas goes by uiPositionType whatever its positionType says. Kinds without a case
        // here, such as Manual, leave the menu unmoved.
        switch (WhatIsFollowed(menu))
        {
            case UIPositionType.FollowCursor:
                CentreOnPointer(menu, pointer);
                break;
            case UIPositionType.OnHotspot:
                menu.hotspotLabelData.UpdateAutoPosition(menu);
                break;
            case UIPositionType.AboveSpeakingCharacter:
                FollowSpeaker(menu, force);
                break;
            case UIPositionType.AbovePlayer:
                CentreAbove(menu, KickStarter.player);
                break;
        }
    }

    public static void CentreOnPointer(Menu menu, Vector2 pointer)
    {
        // For a framework-drawn menu, manualPosition is an offset from the followed point here,
        // not a position. A world-space canvas without a living camera is not moved.
        if (!menu.IsFerrowUI())
            menu.SetCentre(MenuSpace.GuiToSafeFraction(pointer) + MenuSpace.PercentToOffset(menu.manualPosition));
        else if (!menu.IsWorldSpace())
            menu.SetCentre(MenuSpace.PointerToScreen(pointer));
        else if (menu.runtimeCanvas?.Camera.OrNull() is { } camera)
            menu.SetCentre3D(camera.ScreenToWorld(new Vector3(MenuSpace.PointerToScreen(pointer), CursorDistance)));
    }

    public static bool MoveToHotspot(Menu menu, Hotspot? hotspot)
    {
        if (!hotspot.Alive())
            return false;
        Vector2 icon = MenuSpace.ScreenToGui(hotspot.GetIconScreenPosition());
        menu.SetCentre(MenuSpace.GuiToSafeFraction(icon) + MenuSpace.PercentToOffset(menu.manualPosition));
        return true;
    }

    public static bool MoveCanvasToHotspot(Menu menu, Hotspot? hotspot)
    {
        if (!hotspot.Alive())
            return false;
        if (menu.runtimeCanvas is null)
        {
            TLWDebug.LogWarning($"Cannot move UI menu {menu.title} as no Canvas is assigned!");
            return false;
        }
        // Neither kind of canvas gets the manualPosition offset that MoveToHotspot adds.
        if (menu.IsWorldSpace())
            menu.SetCentre3D(hotspot.GetIconPosition());
        else
            menu.SetCentre(hotspot.GetIconScreenPosition());
        return true;
    }

    /// <summary>Both kinds of menu follow the same things, under two enumerations.</summary>
    private static UIPositionType WhatIsFollowed(Menu menu) =>
        menu.positionType switch
        {
            _ when menu.IsFerrowUI() => menu.uiPositionType,
            TLW_PositionType.FollowCursor => UIPositionType.FollowCursor,
            TLW_PositionType.OnHotspot => UIPositionType.OnHotspot,
            TLW_PositionType.AboveSpeakingCharacter => UIPositionType.AboveSpeakingCharacter,
            TLW_PositionType.AbovePlayer => UIPositionType.AbovePlayer,
            _ => UIPositionType.Manual,
        };

    private static void FollowSpeaker(Menu menu, bool force)
    {
        Speech? speech = AppearRules.GetSpeech(menu);
        // Without moveWithCharacter the menu is placed once per speech and then stays, even if the
        // speaker walks on, until another speech comes or force is set.
        if (!force && !menu.moveWithCharacter && menu.PlacedForSpeech == speech)
            return;
        menu.PlacedForSpeech = speech;
        CentreAbove(menu, speech?.GetSpeakingCharacter());
    }

    private static void CentreAbove(Menu menu, Char? character)
    {
        if (!character.Alive())
            return;
        if (menu.IsWorldSpace())
        {
            menu.SetCentre3D(character.GetSpeechWorldPosition());
            return;
        }

        // This is a fraction of the playable area, unlike the safe-area fractions used for pointer
        // and hotspot, so it needs its own conversion and the extra argument below.
        Vector2 fraction = character.GetSpeechScreenPosition(menu.fitWithinScreen);
        if (menu.IsFerrowUI())
            menu.SetCentre(MenuSpace.PlayableFractionToScreen(fraction));
        else
            menu.SetCentre(fraction + MenuSpace.PercentToOffset(menu.manualPosition), true);
    }
}
