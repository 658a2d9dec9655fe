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

    private static bool ClicksOnRelease =>
        Settings is { inputMethod: InputMethod.TouchScreen, touchUpWhenPaused: true }
        && !(Settings.InventoryDragDrop && (IsItemHovered || IsItemSelected));

    /// <summary>The mouse state. Where menus click on release, a very short tap must count as a release too.</summary>
    private static MouseState CurrentState =>
        PlayerInput.WasReleasedQuickly && ClicksOnRelease ? MouseState.LetGo : PlayerInput.GetMouseState(false);

    /// <summary>Hands the press to the menu's interactive slot. True when the pointer is over the menu.</summary>
    public static bool CheckClicks(Menu menu)
    {
        if (menu.IsFading() && !menu.HasTransition())
            return false;

        GameState state = KickStarter.stateHandler.gameState;
        bool takesPointer = !menu.CanCurrentlyKeyboardControl(state) && menu.IsPointInside(MenuSpace.Pointer);
        if (CurrentState == MouseState.Normal && !KickStarter.playerInteraction.IsDroppingInventory())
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

    private static void RouteToSlot(Menu menu, MenuElement element, int slot)
    {
        // Read again for every slot: a click resets the state, so that one press clicks once.
        MouseState mouseState = CurrentState;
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
        MouseState mouseState = CurrentState;
        bool startsDrag =
            mouseState == MouseState.HeldDown
            && Settings.InventoryDragDrop
            && IsItemHovered
            && !IsItemSelected
            && PlayerInput.GetDragState() == DragState.None;
        if (startsDrag)
        {
            if (element is not MenuInventoryBox { uiPointerState: UIPointerState.PointerDown })
                CheckClick(menu, element, slot, MouseState.SingleClick);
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
        if (mouseState == MouseState.SingleClick && ClicksOnRelease)
            return;
        if (mouseState == MouseState.LetGo)
        {
            if (!ClicksOnRelease && menu.appearType != AppearType.OnInteraction)
                return;
            if (ClicksOnRelease || Settings.ReleaseClickInteractions() && !Settings.CanDragCursor() && !IsItemSelected)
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
