/*
 * Works out the cursor's selection number and its image from the game state, the interaction
 * method, the selected item and whatever is under the mouse. GetImage tests its cases from the top
 * and the first match wins; what is left goes to a method for the interaction method in use. An
 * icon that passes through IconOrMain without a live texture falls back to the main cursor, and
 * where that isn't allowed the result is an empty CursorImage. Settings and state are read from
 * KickStarter at each access, and ForSelectedItem can also deselect the item.
 */
namespace TLW;

/// <summary>
/// The rules for what the cursor shows. In order of precedence: the wait icon, the camera-drag icon,
/// the selected item, what the interaction method shows, the main cursor.
/// </summary>
internal static class CursorChoice
{
    /// <summary>Whether the cursor display setting allows a main cursor now.</summary>
    public static bool IsMainCursorDisplayed =>
        Cursors.cursorDisplay == CursorDisplay.Always
        || (Cursors.cursorDisplay == CursorDisplay.OnlyWhenPaused && State == GameState.Paused);

    private static CursorManager Cursors => KickStarter.cursorManager;
    private static SettingsManager Settings => KickStarter.settingsManager;
    private static PlayerInteraction Interaction => KickStarter.playerInteraction;
    private static GameState State => KickStarter.stateHandler.gameState;
    private static Hotspot? Hotspot => Interaction.GetActiveHotspot();
    private static InvInstance? SelectedItem => InvInstance.OrNull(KickStarter.runtimeInventory.SelectedInstance);
    private static InvInstance? HoverItem => InvInstance.OrNull(KickStarter.runtimeInventory.HoverInstance);
    private static bool IsCyclingCursor =>
        Settings.SelectInteractionMethod() == SelectInteractions.CyclingCursorAndClickingHotspot;

    /// <summary>The cursor selection that follows from the selected item, the game state and the active hotspot.</summary>
    public static int GetSelectedCursor(int current)
    {
        if (SelectedItem != null)
            return PlayerCursor.ItemCursor;
        // Max lifts any number below NoVerb to NoVerb, so a lower value left from before doesn't
        // stay once no item is selected.
        if (Settings.interactionMethod == TLW_InteractionMethod.ChooseInteractionThenHotspot)
            return KeepsVerb() ? Math.Max(current, PlayerCursor.NoVerb) : PlayerCursor.NoVerb;

        bool isContextSensitive = Settings.interactionMethod == TLW_InteractionMethod.ContextSensitive;
        if (!isContextSensitive || !KickStarter.stateHandler.IsInGameplay() || Hotspot is not { } hotspot)
            return PlayerCursor.NoVerb;
        // A use interaction goes before a look one. Both icon IDs are turned into selection
        // numbers by GetIntFromID.
        if (hotspot.HasContextUse())
            return Cursors.GetIntFromID(hotspot.GetFirstUseIcon());
        return hotspot.HasContextLook() ? Cursors.GetIntFromID(Cursors.lookCursor_ID) : PlayerCursor.NoVerb;
    }

    public static CursorImage GetImage(PlayerCursor cursor, int manualCursorID)
    {
        // In a cutscene nothing below counts, not even a selected item; only a menu element under
        // the mouse can replace the wait icon with its own.
        if (State == GameState.Cutscene)
            return new CursorImage(GetElementIcon() ?? Cursors.waitIcon);
        if (IsDraggingCamera())
            return new CursorImage(Cursors.cameraDragIcon);
        if (SelectedItem is { } item)
            return ForSelectedItem(item, cursor);
        if (IsCyclingCursor)
            return IconOrMain(GetIcon(Interaction.GetActiveUseButtonIconID()));

        return Settings.interactionMethod switch
        {
            TLW_InteractionMethod.ContextSensitive => ForContextSensitive(cursor),
            TLW_InteractionMethod.ChooseInteractionThenHotspot => ForChosenVerb(cursor),
            TLW_InteractionMethod.ChooseHotspotThenInteraction => ForChosenHotspot(cursor),
            _ => IconOrMain(GetIcon(manualCursorID)),
        };
    }

    /// <summary>
    /// Decides whether a chosen verb survives the game state. Dialogue options drop it, and a
    /// paused game keeps it only if cursors cycle and inventory items have multiple interactions.
    /// </summary>
    private static bool KeepsVerb() =>
        State switch
        {
            GameState.DialogOptions => false,
            GameState.Paused => Cursors.cycleCursors && Settings.InventoryInteractions == InventoryInteractions.Multiple,
            _ => true,
        };

    private static bool IsDraggingCamera()
    {
        bool canDrag =
            KickStarter.stateHandler.IsInGameplay() && KickStarter.mainCamera?.attachedCamera is { isDragControlled: true };
        if (!canDrag || !Cursors.cameraDragIcon.texture.Alive())
            return false;
        PlayerInput input = KickStarter.playerInput;
        // The icon shows during a camera drag, and also before one starts, while the button is
        // held down with no other drag going on and no hotspot under the mouse.
        return input.dragState == DragState._Camera
            || (input.dragState == DragState.None && input.GetMouseState() == MouseState.HeldDown && Hotspot == null);
    }

    private static CursorImage ForContextSensitive(PlayerCursor cursor)
    {
        if (KickStarter.stateHandler.IsInGameplay() && Hotspot is { } hotspot)
            return ForContextHotspot(hotspot, cursor);
        // Outside gameplay or away from hotspots, an inventory item under the mouse can show its
        // use icon. The look icon needs a live look action list, and appears beside the use icon
        // or in place of a missing one.
        if (Cursors.allowInteractionCursorForInventory && HoverItem?.InvItem is { } item)
        {
            CursorIcon? look = item.lookActionList.Alive() ? GetIcon(Cursors.lookCursor_ID) : null;
            return ForContextIcons(GetIcon(item.useIconID), look, isExamining: false);
        }
        return MainCursor();
    }

    private static CursorImage ForChosenVerb(PlayerCursor cursor)
    {
        // No verb is shown when interaction cursors are turned off, even if one is selected.
        CursorIcon? verb = Cursors.allowInteractionCursor ? cursor.GetSelectedIcon() : null;
        Hotspot? hotspot = Hotspot;
        bool isSingle = hotspot?.IsSingleInteraction() == true;
        // Comes before the check for allowed cursors, so a hotspot that still needs a verb gets
        // the mouse-over icon even where that check would give an empty image.
        if (hotspot != null && !isSingle && verb == null && State != GameState.Paused)
            return IconOrMain(Cursors.mouseOverIcon);
        if (!AllowsVerbAndMainCursors())
            return default;
        if (isSingle)
            return ForContextHotspot(hotspot!, cursor);
        if (verb == null)
            return MainCursor();

        bool isOverTarget =
            hotspot != null || (HoverItem != null && Settings.InventoryInteractions == InventoryInteractions.Multiple);
        // The flag is false only if icons animate over hotspots alone and the mouse is over
        // neither a hotspot nor, with multiple inventory interactions, an item.
        return new CursorImage(verb, isOverTarget || !Cursors.onlyAnimateOverHotspots);
    }

    private static CursorImage ForChosenHotspot(PlayerCursor cursor)
    {
        if (!AllowsVerbAndMainCursors())
            return default;
        bool isChoosingInMenu =
            KickStarter.playerMenus.interactionMenuIsOn && !KickStarter.playerMenus.IsCyclingInteractionMenu();
        if (HoverItem != null || isChoosingInMenu || Hotspot is not { } hotspot)
            return MainCursor();
        return hotspot.IsSingleInteraction() ? ForContextHotspot(hotspot, cursor) : IconOrMain(Cursors.mouseOverIcon);
    }

    /// <summary>
    /// Keyboard or controller input passes even with the main cursor turned off. MainCursor still
    /// checks that setting itself, so then only verb and hotspot icons can appear.
    /// </summary>
    private static bool AllowsVerbAndMainCursors() =>
        Cursors.allowMainCursor || Settings.inputMethod == InputMethod.KeyboardOrController;

    private static CursorImage ForContextHotspot(Hotspot hotspot, PlayerCursor cursor)
    {
        if (!Cursors.allowInteractionCursor)
            return IconOrMain(Cursors.mouseOverIcon);
        // A hotspot with a single interaction shows its first use icon even when it has no context
        // use.
        CursorIcon? use = hotspot.HasContextUse() || hotspot.IsSingleInteraction() ? GetIcon(hotspot.GetFirstUseIcon()) : null;
        CursorIcon? look = hotspot.HasContextLook() ? GetIcon(Cursors.lookCursor_ID) : null;
        return ForContextIcons(use, look, cursor.ContextCycleExamine);
    }

    /// <summary>
    /// With both icons, examining shows look; otherwise use is shown, with look at its side if the
    /// settings ask for both. With only a use icon, examining leads to the main cursor.
    /// </summary>
    private static CursorImage ForContextIcons(CursorIcon? use, CursorIcon? look, bool isExamining)
    {
        if (use == null || isExamining)
            return IconOrMain(look);
        if (look != null && Cursors.lookUseCursorAction == LookUseCursorAction.DisplayBothSideBySide)
            return new CursorImage(use, SideIcon: look);
        return IconOrMain(use);
    }

    private static CursorImage ForSelectedItem(InvInstance item, PlayerCursor cursor)
    {
        if (
            IsCyclingCursor
            && Settings.cycleInventoryCursors
            && Hotspot == null
            && HoverItem == null
            && Interaction.InteractionIndex >= 0
        )
        {
            // The item was selected by cycling over something that the cursor has now left.
            Interaction.ResetInteractionIndex();
            // Asking for the image changes the game's state here: the item is deselected and this
            // call gives an empty image. Later calls then go past the selected item.
            KickStarter.runtimeInventory.SetNull();
            return default;
        }
        // With drag and drop, the item replaces the cursor only while it is being dragged.
        if (Settings.InventoryDragDrop && KickStarter.playerInput.dragState != DragState.Inventory)
            return MainCursor();

        bool changesCursor =
            Cursors.inventoryHandling is InventoryHandling.ChangeCursor or InventoryHandling.ChangeCursorAndHotspotLabel;
        // An active item is drawn as active, one with a cursor icon as inactive, and one without
        // goes on to ForItemWithoutImage. If items don't change the cursor, an active one leaves
        // the main cursor.
        if (IsItemActive(item))
            return changesCursor ? new CursorImage(null, Item: item) : MainCursor();
        if (changesCursor && item.HasCursorIcon())
            return new CursorImage(null, IsActive: false, Item: item);
        return ForItemWithoutImage(cursor);
    }

    private static bool IsItemActive(InvInstance item)
    {
        // The item counts as active only if all three tests pass: an effect is set and the item
        // can be animated, there is a hotspot label, and the target has an interaction for the
        // item. The activeWhenUnhandled setting makes up for a missing interaction.
        if (Settings.inventoryActiveEffect == InventoryActiveEffect.None || !item.canBeAnimated)
            return false;
        if (string.IsNullOrEmpty(KickStarter.playerMenus.GetHotspotLabel()))
            return false;
        return Settings.activeWhenUnhandled
            || Interaction.DoesHotspotHaveInventoryInteraction()
            || HoverItem?.InvItem?.DoesHaveInventoryInteraction(item.InvItem) == true;
    }

    private static CursorImage ForItemWithoutImage(PlayerCursor cursor)
    {
        Hotspot? hotspot = Hotspot;
        // Arms are tried in order, so each one with a condition has to stay above the general one
        // for the same method. The null passed to IconOrMain leads to the main cursor.
        return Settings.interactionMethod switch
        {
            TLW_InteractionMethod.ContextSensitive => hotspot != null ? ForContextHotspot(hotspot, cursor) : MainCursor(),
            TLW_InteractionMethod.ChooseInteractionThenHotspot when State is GameState.DialogOptions or GameState.Paused =>
                default,
            TLW_InteractionMethod.ChooseInteractionThenHotspot => IconOrMain(
                hotspot?.IsSingleInteraction() == false && !Cursors.allowInteractionCursor ? Cursors.mouseOverIcon : null
            ),
            TLW_InteractionMethod.ChooseHotspotThenInteraction when State == GameState.Normal && Settings.CanSelectItems(false) =>
                MainCursor(),
            _ => default,
        };
    }

    private static CursorImage IconOrMain(CursorIconBase? icon) =>
        icon != null && icon.texture.Alive() ? new CursorImage(icon) : MainCursor();

    private static CursorImage MainCursor()
    {
        // Both settings must agree: one allows the main cursor at all, the other limits when it is
        // displayed. The icon of a menu element then goes before the walk icon, and that before
        // the pointer.
        if (!Cursors.allowMainCursor || !IsMainCursorDisplayed)
            return default;
        return new CursorImage(GetElementIcon() ?? (IsOverWalkableArea() ? Cursors.walkIcon : Cursors.pointerIcon));
    }

    private static CursorIcon? GetElementIcon() => GetIcon(KickStarter.playerMenus.GetElementOverCursorID());

    /// <summary>
    /// A negative ID stands for no icon and is never looked up.
    /// </summary>
    private static CursorIcon? GetIcon(int id) => id >= 0 ? Cursors.GetCursorIconFromID(id) : null;

    private static bool IsOverWalkableArea()
    {
        bool canWalk =
            Cursors.allowWalkCursor
            && KickStarter.stateHandler.IsInGameplay()
            && KickStarter.playerMenus is { isMouseOverMenu: false, interactionMenuIsOn: false };
        // Without onlyWalkWhenOverNavMesh, every place off the menus counts as walkable during
        // gameplay, and the position under the mouse isn't tested.
        return canWalk
            && (!Cursors.onlyWalkWhenOverNavMesh || KickStarter.playerMovement.IsWalkable(KickStarter.playerInput.mousePosition));
    }
}
