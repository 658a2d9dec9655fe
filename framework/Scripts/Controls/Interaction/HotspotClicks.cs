/*
 * Turns one mouse state per call into a change of selection, a click or an opened menu. Handle
 * first deals with released clicks and a cursor that has left the scene, then passes the state to
 * one of two routes: ContextSensitiveClick runs an interaction straight away,
 * ChooseHotspotThenInteractionClick goes through menus. Both ask HotspotFinder what is under the
 * cursor and store the answer in PlayerInteraction through Select, so the active hotspot is the
 * state they share. What a click finally does is left to InteractionChoice or to PlayerInteraction
 * itself.
 */
namespace TLW;

/// <summary>Keeps the detected hotspot selected, and decides whether the mouse state counts as a click on it or opens its menus.</summary>
internal sealed class HotspotClicks(PlayerInteraction interaction, HotspotFinder finder)
{
    private readonly InteractionChoice _choice = new(interaction);

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static CursorManager Cursors => KickStarter.cursorManager;
    private static PlayerInput PlayerInput => KickStarter.playerInput;
    private static PlayerMenus Menus => KickStarter.playerMenus;
    private static RuntimeInventory Inventory => KickStarter.runtimeInventory;
    private static bool IsItemSelected => InvInstance.IsValid(Inventory.SelectedInstance);
    private static bool IsItemHovered => InvInstance.IsValid(Inventory.HoverInstance);
    private static bool IsTouch => Settings.inputMethod == InputMethod.TouchScreen;
    private static bool CyclesCursor => Settings.SelectInteractionMethod() == SelectInteractions.CyclingCursorAndClickingHotspot;

    /// <summary>The first tap selects a hotspot and the second one uses it, except while an item is dragged.</summary>
    private static bool RequireTwoTaps =>
        IsTouch
        && Settings.touchScreenHotspotInput == TouchScreenHotspotInput.TouchTwice
        && !(IsItemSelected && Settings.InventoryDragDrop);

    private Hotspot? Active => interaction.GetActiveHotspot();

    public void Handle(MouseState mouseState)
    {
        if (Settings.interactionMethod == TLW_InteractionMethod.CustomScript)
        {
            // With scripted interactions clicks are ignored here, but the selection still follows
            // detection. If detection is scripted as well, the selection is not touched at all.
            if (Settings.hotspotDetection != HotspotDetection.CustomScript)
                Select(finder.CheckForHotspots());
            return;
        }

        // This comes before the scene check, so letting go closes the menus even where the cursor
        // is over another menu or outside the camera.
        if (mouseState == MouseState.LetGo && !Menus.isMouseOverInteractionMenu && Settings.ReleaseClickInteractions())
            Menus.CloseInteractionMenus();

        if (!IsCursorOverScene())
        {
            // The hotspot stays selected while the cursor is on its interaction menu, since the
            // menu's choices refer to it. Hovering an item there drops the selection after all.
            if (!Menus.isMouseOverInteractionMenu || IsItemHovered)
                interaction.DeselectHotspot();
        }
        else if (Settings.interactionMethod != TLW_InteractionMethod.ChooseHotspotThenInteraction || CyclesCursor)
        {
            // A cycling cursor shows the interaction itself and needs no menu, so
            // ChooseHotspotThenInteraction comes this way too when CyclesCursor is true.
            ContextSensitiveClick(mouseState);
        }
        else if (!Menus.isMouseOverInteractionMenu)
        {
            ChooseHotspotThenInteractionClick(mouseState);
        }
    }

    /// <summary>A right click while an item is selected. Returns whether it did something.</summary>
    public bool HandleRightClickWithItem()
    {
        TLW_InteractionMethod method = Settings.interactionMethod;
        if (method == TLW_InteractionMethod.CustomScript || !IsItemSelected || Menus.isMouseOverMenu)
            return false;
        // When items are part of the cursor cycle, the right click is left unhandled here, and
        // false tells the caller so.
        if (CyclesCursor && Settings.cycleInventoryCursors)
            return false;

        bool isContextSensitive = method == TLW_InteractionMethod.ContextSensitive;
        // When items are cycled as cursors the right click lets go of the item, whatever
        // RightClickInventory says.
        bool cyclesThroughItems = method == TLW_InteractionMethod.ChooseInteractionThenHotspot && Settings.cycleInventoryCursors;
        switch (cyclesThroughItems ? RightClickInventory.DeselectsItem : Settings.RightClickInventory)
        {
            case RightClickInventory.DeselectsItem:
                PlayerInput.ResetMouseClick();
                Inventory.SetNull();
                return true;
            // If a guard fails, the case falls to the default and returns false. Examining the
            // item therefore needs ContextSensitive and a right click that does not already cycle
            // modes.
            case RightClickInventory.ExaminesItem
                when isContextSensitive && Cursors.lookUseCursorAction != LookUseCursorAction.RightClickCyclesModes:
                PlayerInput.ResetMouseClick();
                Inventory.SelectedInstance!.Examine();
                return true;
            case RightClickInventory.ExaminesHotspot when isContextSensitive && Active is { } hotspot:
                hotspot.RunExamineInteraction();
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// A missing mainCamera counts as a hit, because null differs from false; a missing CameraMain
    /// does not, because detection casts its ray from it.
    /// </summary>
    private static bool IsCursorOverScene() =>
        !Menus.isMouseOverMenu
        && KickStarter.CameraMain is not null
        && !PlayerInput.ActiveArrowsDisablingHotspots()
        && KickStarter.mainCamera?.IsPointInCamera(PlayerInput.mousePosition) != false;

    /// <summary>Moves the selection to the detected hotspot, or to none. Returns whether it changed.</summary>
    private bool Select(Hotspot? detected)
    {
        // An unchanged hotspot is not deselected and selected anew. RequireTwoTaps relies on this
        // false as the sign that the same hotspot was tapped again.
        if (detected == Active)
            return false;

        // DeselectHotspot takes no argument and works on the active hotspot, so it has to run
        // before Activate replaces that one. A null detection leaves nothing selected.
        interaction.DeselectHotspot();
        interaction.Activate(detected);
        detected?.Select();
        if (CyclesCursor)
            detected?.RestoreInteraction();
        return true;
    }

    /// <summary>The click itself runs an interaction: no menu comes between.</summary>
    private void ContextSensitiveClick(MouseState mouseState)
    {
        // The default-interaction button uses the hotspot that is already active, before a new
        // detection could change it.
        if (Active is { provideUseInteraction: true } && IsInvokingDefaultInteraction())
        {
            _choice.Use();
            return;
        }
        if (RequireTwoTaps)
        {
            bool isTap = mouseState is MouseState.SingleClick or MouseState.DoubleClick;
            // Tapping a door while nothing is active makes Select return true, so nothing runs;
            // tapping it again returns false and the interaction runs. Select is evaluated for
            // taps only, so between taps the selection stays, and a right click acts on it as it
            // is.
            if (mouseState == MouseState.RightClick || (isTap && !Select(finder.CheckForHotspots())))
                _choice.HandleInteraction(mouseState);
            return;
        }

        Select(finder.CheckForHotspots());
        if (Active is not { } hotspot)
            return;

        mouseState = ApplyTouchUp(mouseState);
        // Dropping an item on the hotspot counts as a click, though the mouse state is then not a
        // press.
        if (!IsClickOn(hotspot, mouseState) && !interaction.IsDroppingInventory())
            return;

        // A cycling cursor runs the interaction it stands on, and a right click does nothing. If
        // an item is selected that is not part of the cycle, the click goes to the usual choice,
        // which uses the item.
        if (!CyclesCursor || (IsItemSelected && !Settings.cycleInventoryCursors))
            _choice.HandleInteraction(mouseState);
        else if (mouseState != MouseState.RightClick)
            interaction.ClickHotspotToInteract(hotspot);
    }

    private static bool IsInvokingDefaultInteraction() =>
        Settings is { interactionMethod: TLW_InteractionMethod.ChooseInteractionThenHotspot, allowDefaultinteractions: true }
        && PlayerInput.InputGetButtonDown("DefaultInteraction");

    /// <summary>With <see cref="TouchScreenHotspotInput.TouchUp"/> lifting the finger is the click.</summary>
    private static MouseState ApplyTouchUp(MouseState mouseState)
    {
        // A selected item keeps the plain mouse states, so pressing still uses it on the hotspot.
        if (!IsTouch || Settings.touchScreenHotspotInput != TouchScreenHotspotInput.TouchUp || IsItemSelected)
            return mouseState;
        if (PlayerInput.WasReleasedQuickly)
            return MouseState.SingleClick;
        // A press becomes Normal, so it can only select, and the later LetGo becomes the
        // SingleClick that runs the interaction. Without the first mapping one touch would click
        // twice.
        return mouseState switch
        {
            MouseState.SingleClick => MouseState.Normal,
            MouseState.LetGo => MouseState.SingleClick,
            _ => mouseState,
        };
    }

    private static bool IsClickOn(Hotspot hotspot, MouseState mouseState) =>
        mouseState is MouseState.RightClick or MouseState.DoubleClick
        || (mouseState == MouseState.SingleClick && !RequiresDoubleClick(hotspot));

    /// <summary>
    /// ChooseInteractionThenHotspot never asks for a double click, even if the hotspot does. With
    /// ChooseHotspotThenInteraction it applies only where no menu opens.
    /// </summary>
    private static bool RequiresDoubleClick(Hotspot hotspot) =>
        hotspot.doubleClickingHotspot == DoubleClickingHotspot.IsRequiredToUse
        && Settings.interactionMethod switch
        {
            TLW_InteractionMethod.ContextSensitive => true,
            TLW_InteractionMethod.ChooseHotspotThenInteraction => hotspot.IsSingleInteraction(),
            _ => false,
        };

    /// <summary>The click opens the hotspot's interaction menus, or uses the selected item on it.</summary>
    private void ChooseHotspotThenInteractionClick(MouseState mouseState)
    {
        // In two-tap mode only a tap may change the selection or the menus, so lifting the finger
        // leaves both as they are.
        if (RequireTwoTaps && mouseState != MouseState.SingleClick)
            return;
        if (finder.CheckForHotspots() is not { } hotspot)
        {
            interaction.DeselectHotspot();
            return;
        }
        if (hotspot.IsSingleInteraction())
        {
            // A lone interaction needs no menu. The call detects and selects again, so nothing has
            // to be selected before it.
            ContextSensitiveClick(mouseState);
            return;
        }

        // Read before Select, which makes this hotspot the active one and would turn the answer
        // into false.
        bool isNew = hotspot != Active;
        if (isNew)
        {
            // Has to come before Select, because it checks whether a hotspot was active until now.
            CloseMenusOfLastHotspot(mouseState);
            Select(hotspot);
        }

        // On the first tap neither the item is used nor a menu opened. On the second tap the
        // hotspot is already active, so isNew and this flag are false and the click goes through.
        bool isFirstTap = isNew && RequireTwoTaps;
        if (!CountsAsMenuClick(mouseState, isNew))
        {
            if (mouseState == MouseState.RightClick)
                hotspot.Deselect();
        }
        else if (!IsItemSelected)
        {
            ClickWithoutItem(hotspot, mouseState, isFirstTap);
        }
        else if (!isFirstTap)
        {
            _choice.HandleInteraction(mouseState);
        }
    }

    private void CloseMenusOfLastHotspot(MouseState mouseState)
    {
        Menus.DisableHotspotMenus();
        // If no hotspot was active there is no menu of a last one to close, except on touch
        // screens, where the check goes on.
        if (Settings.cancelInteractions == CancelInteractions.ViaScriptOnly || (Active is null && !IsTouch))
            return;
        // A click closes the menus in either case. Merely moving to another hotspot closes them
        // only where they are not meant to be clicked off.
        if (mouseState == MouseState.SingleClick || !Settings.CanClickOffInteractionMenu())
            Menus.CloseInteractionMenus();
    }

    /// <summary>Where menus open on mouse-over, reaching a hotspot takes the place of clicking it.</summary>
    private bool CountsAsMenuClick(MouseState mouseState, bool isNewHotspot)
    {
        // A hovered or selected item switches opening on mouse-over off, so using the item takes a
        // real click.
        bool opensOnMouseOver = Settings.MouseOverForInteractionMenu() && !IsItemHovered && !IsItemSelected;
        // In the Normal state, reaching a hotspot gives true once; at the next call it is no
        // longer new and the result is false, so the menu is not opened again and again.
        if (mouseState != MouseState.SingleClick)
            return ItemDrop.IsDragEnding || (opensOnMouseOver && isNewHotspot);

        // Where menus open on mouse-over and are themselves clicked, a click on the hotspot counts
        // only if clicking off the menu is what cancels it.
        return !opensOnMouseOver
            || Settings.SelectInteractionMethod() != SelectInteractions.ClickingMenu
            || Settings.cancelInteractions == CancelInteractions.ClickOffMenu;
    }

    private void ClickWithoutItem(Hotspot hotspot, MouseState mouseState, bool isFirstTap)
    {
        if (Settings.playerFacesHotspots && Settings.onlyFaceHotspotOnSelect && hotspot.playerTurnsHead)
            HotspotHeadTurn.Set(hotspot);

        // With a cycling menu the first click opens it and a further click on the hotspot runs the
        // interaction it stands on.
        bool cyclesMenu = Settings.SelectInteractionMethod() == SelectInteractions.CyclingMenuAndClickingHotspot;
        if (cyclesMenu && mouseState == MouseState.SingleClick && Menus.IsInteractionMenuOn())
        {
            interaction.ClickHotspotToInteract(hotspot);
            return;
        }
        if (isFirstTap || Settings.SeeInteractions == SeeInteractions.ViaScriptOnly)
            return;

        Menus.EnableInteractionMenus(hotspot);
        // Menus opened by mouse-over end here, so passing over a hotspot does not interrupt the
        // player. Only an opening click stops the running interaction and lets go of the item.
        if (Settings.SeeInteractions != SeeInteractions.ClickOnHotspot)
            return;
        if (Settings.stopPlayerOnClickHotspot)
            interaction.StopMovingToHotspot();
        interaction.StopInteraction();
        Inventory.SetNull();
    }
}
