/*
 * Hooks the actions, menus and inventory events that every input method shares, checks the common
 * conditions, and passes each reaction on to an override or a static helper. OnHandlerStarted has
 * to run before anything reads Controls or a loaded game applies the device settings, because it
 * fills in both. Shift keys and the scroll wheel meet in ShiftVertical and ShiftHorizontal, and
 * the overrides behind them choose between ShiftInventory and ShiftConversation. Inventory clicks
 * work on the framework's hovered and selected items, not on the slot that was clicked.
 */
using static Corvel.HotspotInteractionTooltipLogic;

namespace Corvel;

/// <summary>
/// The reactions to input that all input methods share: paging and inventory clicks, and through its helpers the
/// <see cref="Shortcuts"/>, <see cref="SpeechSkipping"/> and the <see cref="NoComboCursor"/>. <see cref="RuntimeInput"/> creates
/// and starts one handler for the whole run, so its subscriptions are never removed.
/// </summary>
public abstract class InputHandler
{
    private const float DisabledShiftButtonAlpha = 0.3f;
    private const StringComparison IgnoreCase = StringComparison.InvariantCultureIgnoreCase;

    /// <summary>
    /// Set when the inventory menu first turns on. Wiring the same buttons again would run each
    /// click handler twice per click.
    /// </summary>
    private bool _isInventoryHookedUp;
    private DeviceSettings _deviceSettings = null!;

    protected static RuntimeInventory Inventory => KickStarter.runtimeInventory;
    protected static Hotspot? CurrentHotspot => KickStarter.playerInteraction.GetActiveHotspot();

    /// <summary>Null in a game whose hotspot label has no tooltip.</summary>
    protected static HotspotInteractionTooltipLogic? Tooltip => HotspotInteractionTooltipLogic.Instance;
    protected static GameState GameState => KickStarter.stateHandler.gameState;
    /// <summary>
    /// Null until OnHandlerStarted assigns it, so an override of OnHandlerCreated can't use it.
    /// </summary>
    protected ControlsReader Controls { get; private set; } = null!;

    private static bool IsTyping => RuntimeGameState.IsInTextInputMode;

    /// <summary>
    /// Single throws unless exactly one row has this method, so the table must hold each input
    /// method once.
    /// </summary>
    public static InputHandlerInfo Resolve(InputMethod inputMethod) =>
        InputMethodTable.Rows.Single(row => row.InputMethod == inputMethod);

    /// <summary>The first input method with a device whose name contains <paramref name="deviceName"/>.</summary>
    public static InputHandlerInfo Resolve(string deviceName) =>
        Array.Find(InputMethodTable.Rows, row => row.DeviceDisplayNameStrings.Any(name => name.Contains(deviceName, IgnoreCase)))
        ?? throw new InvalidOperationException($"No InputHandler found matching deviceName \"{deviceName}\"");

    /// <summary>Whether a device's full name, such as "Wireless Controller", belongs to the active input method.</summary>
    public static bool CheckDeviceNameMatchCurrentHandler(string deviceName) =>
        RuntimeGameState.InputHandlerInfo.DeviceDisplayNameStrings.Any(name => deviceName.Contains(name, IgnoreCase));

    public virtual void OnHandlerCreated() => SwitchPlayerButtonInfo.Ready += HookUpSwitchPlayerButton;

    /// <summary>
    /// Overrides run this base step first: it fills Controls and wakes the tooltip, which
    /// MouseInputHandler uses straight afterwards to swap its sprites.
    /// </summary>
    public virtual void OnHandlerStarted()
    {
        // Checked before any hook is set, since the shortcuts, the paging and the speech skipping
        // all take their actions from this reader.
        Controls = ControlsReader.Instance ?? throw new InvalidOperationException("The input handler needs a ControlsReader");
        Shortcuts.HookUp(Controls);
        HookUpPaging();
        EventManager.OnMenuTurnOn += HookUpInventory;

        // This wakes the label's canvas, and with it the tooltip.
        RuntimeMenu.HotspotMenu.TurnOn(doFade: false);
        RuntimeMenu.HotspotMenu.TurnOff(doFade: false);

        SpeechSkipping.HookUp(Controls);
        NoComboCursor.HookUp();
        EventManager.OnInventoryHover += (_, hovered) => UpdateItemTooltip(hovered?.invItem);

        // Created before the subscription below, so that OnGameLoaded finds the settings whenever
        // it is called.
        _deviceSettings = new DeviceSettings();
        EventManager.OnFinishLoading += _ => OnGameLoaded();
    }

    public abstract void UpdateTooltip(Usage usage, Hotspot? hotspot = null, InvItem? item = null);

    protected virtual void OnGameLoaded() => _deviceSettings.Apply();

    protected virtual void HookUpSwitchPlayerButton(SwitchPlayerButtonInfo buttonInfo) => NoComboCursor.HookUp(buttonInfo);

    /// <summary>
    /// Both handlers look up the hovered item at the time of the click, so paging the box needs no
    /// rewiring. The slot and its index serve overrides only.
    /// </summary>
    protected virtual void HookUpInventoryButton(UISlot uiSlot, FlexButton button, int slotIndex)
    {
        button.IsRightButtonReactive = true;
        button.Clicked += OnItemClick;
        button.OnRightClick += _ => OnItemRightClick();
    }

    protected virtual void HookUpShiftInventoryButton(FlexButton button, bool isUp) { }

    protected abstract void OnShiftVertical(bool isUp, InputContext context);

    protected abstract void OnShiftHorizontal(bool isLeft, InputContext context);

    /// <summary>Every usage but <see cref="Usage.OverHotspot"/>, for the input methods that have a cursor.</summary>
    protected static void UpdateMenuTooltip(Usage usage, InvItem? item, bool isForGamepad, int itemOffset, int buttonOffset)
    {
        // Hide and OverButton both show no tooltip and differ only in the offset. The mouse passes
        // 45 for items and 25 for buttons, so Hide keeps the label at 45 while a button gets 25.
        // OverHotspot ends in the exception, so callers must handle it first.
        switch (usage)
        {
            case Usage.Hide:
                Tooltip?.NoTooltip(itemOffset);
                break;
            case Usage.OverItem:
                // The caller must pass an item with this usage; the null check is only suppressed
                // here.
                Tooltip?.ForItem(item!, isForGamepad, itemOffset);
                break;
            case Usage.OverButton:
                Tooltip?.NoTooltip(buttonOffset);
                break;
            default:
                throw new NotImplementedException($"Unknown tooltip usage: {(int)usage}");
        }
    }

    protected static void CloseInteractionMenu()
    {
        if (!RuntimeMenu.InteractionMenu.IsOff())
            RuntimeMenu.InteractionMenu.TurnOff();
    }

    protected static void StopWalkingInGameplay()
    {
        if (KickStarter.stateHandler.IsInGameplay())
            KickStarter.player?.EndPath();
    }

    /// <summary>For the moment when the hotspot label appears: it names either a hotspot or a button.</summary>
    protected void UpdateLabelTooltip() =>
        UpdateTooltip(CurrentHotspot is null ? Usage.OverButton : Usage.OverHotspot, CurrentHotspot);

    protected void ShiftInventory(bool isPrevious)
    {
        MenuButton button = isPrevious ? RuntimeMenu.inventoryPreviousButton : RuntimeMenu.inventoryNextButton;
        // Pages only in normal play and while the matching button could be clicked itself, so keys
        // and wheel stop at the same limits as the pointer.
        if (GameState != GameState.Normal || !CanClick(button))
            return;
        RuntimeMenu.Shift(RuntimeMenu.inventoryBox, isPrevious, button.shiftAmount);
        if (button.clickSound is { } sound)
            RuntimeGameState.UIAudioSource.OrNull()?.PlayOnce(sound);

        // Another item has slid under the pointer, which the menus notice later in this frame.
        if (Inventory.hoverItem is not null)
            RuntimeSceneLogic.CoroutineAfterWaitForEndOfFrame(() => UpdateItemTooltip(Inventory.hoverItem));
    }

    protected static void ShiftConversation(bool isPrevious)
    {
        MenuButton button = isPrevious ? RuntimeMenu.conversationPreviousButton : RuntimeMenu.conversationNextButton;
        // Needs the dialog state where ShiftInventory needs the normal one, so a single input sent
        // to both moves at most one list.
        if (GameState == GameState.DialogOptions && CanClick(button))
            RuntimeMenu.Shift(RuntimeMenu.conversationList, isPrevious, button.shiftAmount);
    }

    /// <summary>
    /// A null button fails the pattern too and counts as not clickable.
    /// </summary>
    private static bool CanClick(MenuButton? button) => button is { IsVisible: true, isClickable: true };

    private void HookUpPaging()
    {
        HookUpShift(KnownInput.ShiftUp, context => ShiftVertical(isUp: true, context));
        HookUpShift(KnownInput.ShiftDown, context => ShiftVertical(isUp: false, context));
        HookUpShift(KnownInput.ShiftLeft, context => ShiftHorizontal(isLeft: true, context));
        HookUpShift(KnownInput.ShiftRight, context => ShiftHorizontal(isLeft: false, context));
        Controls.GetInputAction(KnownInput.ScrollWheel)?.Performed += OnScroll;
    }

    /// <summary>With a <see cref="CustomHoldingInteraction"/>, the press starts the action and each repeat performs it.</summary>
    private void HookUpShift(KnownInput input, Action<InputContext> shift)
    {
        // Without such an action, this direction simply stays unhooked.
        if (Controls.GetInputAction(input) is not { } action)
            return;
        action.Started += shift;
        action.Performed += shift;
    }

    private void ShiftVertical(bool isUp, InputContext context)
    {
        // The control key holds back vertical shifts only; a wheel turn with it held still reaches
        // ShiftHorizontal.
        if (!IsTyping && !Controls.IsPressed(KnownInput.ControlKey))
            OnShiftVertical(isUp, context);
    }

    private void ShiftHorizontal(bool isLeft, InputContext context)
    {
        if (!IsTyping)
            OnShiftHorizontal(isLeft, context);
    }

    private void OnScroll(InputContext context)
    {
        if (context.Value2.Y is >= 0 and <= 1)
            return;
        // A positive value means up and left, so 120 pages back and -120 pages forward.
        bool isBack = context.Value2.Y > 0;
        // The wheel has no direction of its own to offer, so both are reported. With the mouse,
        // vertical pages the conversation and horizontal the inventory, and the game state lets
        // only one respond.
        ShiftVertical(isBack, context);
        ShiftHorizontal(isBack, context);
    }

    private void HookUpInventory(Menu menu, bool isInstant)
    {
        if (_isInventoryHookedUp || menu != RuntimeMenu.InventoryMenu)
            return;
        _isInventoryHookedUp = true;
        UISlot[] slots = RuntimeMenu.inventoryBox.uiSlots;
        for (int i = 0; i < slots.Length; i++)
            HookUpInventoryButton(slots[i], AsFlexButton(slots[i].uiButton, RuntimeMenu.inventoryBox), i);
        HookUpPagingButton(RuntimeMenu.inventoryNextButton, isUp: false);
        HookUpPagingButton(RuntimeMenu.inventoryPreviousButton, isUp: true);
    }

    private void HookUpPagingButton(MenuButton element, bool isUp)
    {
        FlexButton button = AsFlexButton(element.uiButton, element);
        // Takes the last image found under the button, hidden ones included. An image placed after
        // the arrow would be dimmed in its stead.
        UiImage arrow = Find.ComponentsInChildren<UiImage>(button.GameObject, includeInactive: true)[^1];
        // Sets the starting look, as the event below reports only later changes.
        ShowArrow(button.IsInteractable);
        // The state arrives as text, so it is compared with the enum member's name. Every state
        // but Disabled shows the full arrow.
        button.OnStateTransition += (state, _) => ShowArrow(state != nameof(ControlState.Disabled));
        HookUpShiftInventoryButton(button, isUp);

        void ShowArrow(bool isEnabled) => arrow.Color = arrow.Color with { A = isEnabled ? 1 : DisabledShiftButtonAlpha };
    }

    /// <summary>
    /// A missing button and one of another type fail alike, with the element's title in the
    /// message.
    /// </summary>
    private static FlexButton AsFlexButton(UiButton? button, MenuElement element) =>
        button as FlexButton
        ?? throw new InvalidOperationException($"Inventory element \"{element.title}\" must be linked to a {nameof(FlexButton)}");

    private void OnItemClick()
    {
        if (Inventory.hoverItem is not { } hovered)
            return;
        if (Inventory.SelectedItem is { } selected)
        {
            // No stitch name means that the two items have no combination, so the click drops the
            // selection instead of trying one.
            if (RuntimeHotspotInteraction.GetItemCombineStitchName(selected, hovered) is null)
                PutItemBack(hovered);
            else
                selected.CombineWithItem(hovered.id);
        }
        else if (SettingsResolver.CheckIsDocumentItem(hovered.id))
            RuntimeHotspotInteraction.ExamineItem(hovered);
        else
            Inventory.SelectItemByID(hovered.id, SelectItemMode.Use);
    }

    /// <summary>
    /// A document is left out because the left click already examines it.
    /// </summary>
    private void OnItemRightClick()
    {
        if (Inventory.hoverItem is not { } hovered)
            return;
        if (Inventory.SelectedItem is not null)
            PutItemBack(hovered);
        else if (!SettingsResolver.CheckIsDocumentItem(hovered.id))
            RuntimeHotspotInteraction.ExamineItem(hovered);
    }

    private void PutItemBack(InvItem hovered)
    {
        Inventory.SetNull();
        // The selection is empty by now, so the hovered item's tooltip can return without waiting
        // for another hover event.
        UpdateTooltip(Usage.OverItem, item: hovered);
    }

    private void UpdateItemTooltip(InvItem? hovered)
    {
        // While an item is selected, the tooltip is hidden even over another item. Null leaves the
        // tooltip as it is.
        if (hovered is not null)
            UpdateTooltip(Inventory.SelectedItem is null ? Usage.OverItem : Usage.Hide, item: hovered);
    }
}
