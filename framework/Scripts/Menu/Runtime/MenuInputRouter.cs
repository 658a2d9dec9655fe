namespace TLW;

/// <summary>
/// Turns the player input's mouse state into clicks on elements. The widgets of a canvas menu report their own clicks; for
/// those menus only holding, dragging and dropping come through here.
/// </summary>
internal static class MenuInputRouter
{
    private static PlayerInput PlayerInput => KickStarter.playerInput;
    private static SettingsManager Settings => KickStarter.settingsManager;
    private static bool IsItemSelected => InvInstance.IsValid(KickStarter.runtimeInventory.SelectedInstance);
    private static bool IsItemHovered => InvInstance.IsValid(KickStarter.runtimeInventory.HoverInstance);

    /// <summary>Hands the press to the menu's interactive slot. True when the pointer is over the menu.</summary>
    public static bool CheckClicks(Menu menu)
    {
        if (menu.IsFading() && !menu.HasTransition())
            return false;

        GameState state = KickStarter.stateHandler.gameState;
        bool takesPointer = !menu.CanCurrentlyKeyboardControl(state) && menu.IsPointInside(MenuSpace.Pointer);
        bool isPressed = PlayerInput.GetMouseState(false) != MouseState.Normal || PlayerInput.WasReleasedQuickly;
        if (!isPressed && !KickStarter.playerInteraction.IsDroppingInventory())
            return takesPointer;

        SlotTest slots = new(menu, state);
        for (int i = menu.elements.Count - 1; i >= 0; i--)
        {
            MenuElement element = menu.elements[i];
            for (int slot = 0; slot < element.numSlots; slot++)
            {
                if (!slots.IsInteractive(element, slot))
                    continue;
                if (menu.IsFerrowUI())
                    RouteToWidget(menu, element, slot);
                else
                    RouteToSlot(menu, element, slot);
            }
        }
        return takesPointer;
    }

    /// <summary>Clicks a slot and uses up the press.</summary>
    public static void Click(Menu menu, MenuElement element, int slot, MouseState mouseState)
    {
        bool isTaken = element.ProcessClick(menu, slot, mouseState);

        // With a dragged cursor a tap reports its release first. A verb ignores that and waits for the tap's own click.
        if (mouseState == MouseState.LetGo && !isTaken)
            return;
        PlayerInput.ResetMouseClick();
        PlayerMenus.ResetInventoryBoxes();
    }

    /// <summary>False for elements that an open interaction menu or a dragged item makes irrelevant.</summary>
    public static bool RespondsToHover(Menu menu, MenuElement element)
    {
        if (KickStarter.playerMenus.interactionMenuIsOn && menu.appearType != AppearType.OnInteraction)
            return false;
        return !Settings.InventoryDragDrop || !IsItemSelected || PlayerMenus.CanElementBeDroppedOnto(element);
    }

    private static bool ClicksOnRelease(MenuElement element, int slot)
    {
        if (Settings is not { inputMethod: InputMethod.TouchScreen, touchUpWhenPaused: true })
            return false;
        // A finger hovers over nothing before it touches, so at that moment only the slot tells of the item.
        bool isOnItem = IsItemHovered || (element is MenuItemSlots items && InvInstance.IsValid(items.GetInstance(slot)));
        return !Settings.InventoryDragDrop || !(isOnItem || IsItemSelected);
    }

    /// <summary>The mouse state. Where menus click on release, a very short tap must count as a release too.</summary>
    private static MouseState GetState(MenuElement element, int slot)
    {
        if (PlayerInput.WasReleasedQuickly && ClicksOnRelease(element, slot))
            return MouseState.LetGo;
        MouseState mouseState = PlayerInput.GetMouseState(false);
        return mouseState == MouseState.DoubleClick && CountsQuickClick(element) ? MouseState.SingleClick : mouseState;
    }

    /// <summary>
    /// Whether the second of two quick clicks is a click of its own. Otherwise the first may have opened the menu under the pointer.
    /// </summary>
    private static bool CountsQuickClick(MenuElement element) =>
        element switch
        {
            MenuButton or MenuCycle or MenuToggle => element == PlayerInput.ClickedElement
                || PlayerInput.HasPointerMovedSinceClick,
            MenuInteraction => PlayerInput.HasPointerMovedSinceClick,
            _ => false,
        };

    private static void RouteToSlot(Menu menu, MenuElement element, int slot)
    {
        // Read again for every slot: a click resets the state, so that one press clicks once.
        MouseState mouseState = GetState(element, slot);
        if (mouseState != MouseState.Normal && PlayerInput.GetDragState() is DragState.None or DragState.Menu)
        {
            if (mouseState == MouseState.HeldDown)
            {
                CheckContinuousClick(menu, element);
            }
            else if (mouseState != MouseState.DoubleClick)
            {
                if (element is not MenuInput)
                    KickStarter.playerMenus.DeselectInputBox();
                if (mouseState == MouseState.SingleClick)
                    PlayerInput.RememberMenuClick(element);
                CheckClick(menu, element, slot, mouseState);
            }
        }
        else if (IsDroppingOnto(element))
        {
            KickStarter.playerMenus.DeselectInputBox();
            CheckClick(menu, element, slot, MouseState.SingleClick);
        }
    }

    private static void RouteToWidget(Menu menu, MenuElement element, int slot)
    {
        MouseState mouseState = GetState(element, slot);
        bool startsDrag =
            mouseState == MouseState.HeldDown
            && Settings.InventoryDragDrop
            && IsItemHovered
            && !IsItemSelected
            && !PlayerInput.HasClickedMenuWhileHeld
            && PlayerInput.GetDragState() == DragState.None;
        if (startsDrag)
        {
            if (element is MenuInventoryBox { uiPointerState: UIPointerState.PointerDown })
                return;
            CheckClick(menu, element, slot, MouseState.SingleClick);
            // An item that is used or moved by the click instead of picked up would be clicked again in every frame.
            PlayerInput.HasClickedMenuWhileHeld = !IsItemSelected;
        }
        else if (IsDroppingOnto(element))
        {
            if (Settings.InventoryDragDrop)
                element.ProcessClick(menu, slot, MouseState.SingleClick);
        }
        else if (mouseState == MouseState.HeldDown)
        {
            CheckContinuousClick(menu, element);
        }
        else if (mouseState == MouseState.LetGo && Settings.ReleaseClickInteractions())
        {
            if (element is MenuInteraction { uiPointerState: UIPointerState.PointerClick })
                Click(menu, element, slot, MouseState.SingleClick);
        }
    }

    private static bool IsDroppingOnto(MenuElement element) =>
        PlayerMenus.CanElementBeDroppedOnto(element) && KickStarter.playerInteraction.IsDroppingInventory();

    /// <summary>Decides whether a press or a release counts as a click, and as which.</summary>
    private static void CheckClick(Menu menu, MenuElement element, int slot, MouseState mouseState)
    {
        bool clicksOnRelease = ClicksOnRelease(element, slot);
        if (mouseState == MouseState.SingleClick && clicksOnRelease)
            return;
        if (mouseState == MouseState.LetGo)
        {
            if (!clicksOnRelease && menu.appearType != AppearType.OnInteraction)
                return;
            if (clicksOnRelease || Settings.ReleaseClickInteractions() && !Settings.CanDragCursor() && !IsItemSelected)
                mouseState = MouseState.SingleClick;
        }
        Click(menu, element, slot, mouseState);
    }

    private static void CheckContinuousClick(Menu menu, MenuElement element)
    {
        if (menu.IsClickable())
            element.ProcessContinuousClick(menu, MouseState.HeldDown);
    }
}
