using static Corvel.HotspotIcons;
using static Corvel.HotspotInteractionTooltipLogic;

namespace Corvel;

/// <summary>
/// The input handler for touch screens: hotspot icons are always shown, a tap on a hotspot opens its verbs, a tap on an item
/// examines it, and items are dragged to where they are used.
/// </summary>
public sealed class TouchInputHandler : InputHandler
{
    private const int InteractionTooltip_Hotspot = 37;
    private const int InteractionTooltip_HotspotWhileDraggingItem = -60;

    private int _itemTooltipOffset = -75;
    private int _buttonTooltipOffset = -45;

    /// <summary>The item held over a player button. The framework has deselected it by the time the button sees the drop.</summary>
    private InvItem? _dropItem;

    public static int GetActiveTouchCount()
    {
        int count = 0;
        foreach (Touch touch in Input.Touchscreen.Touches)
        {
            if (touch.Phase is not (TouchPhase.Ended or TouchPhase.Canceled))
                count++;
        }
        return count;
    }

    public override void OnHandlerStarted()
    {
        base.OnHandlerStarted();
        Cursor.IsVisible = false;
        Cursor.IsLocked = true;
        _itemTooltipOffset = ScreenUtils.TryApplySmallUIInteractionMargin(_itemTooltipOffset);
        _buttonTooltipOffset = ScreenUtils.TryApplySmallUIInteractionMargin(_buttonTooltipOffset);
        SetHotspotIconsVisibility(true);

        EventManager.OnHotspotSelect += OpenInteractionMenu;
        EventManager.OnHotspotDeselect += _ => CloseInteractionMenu();
        EventManager.OnInventoryDeselect += _ => StopWalkingInGameplay();
        EventManager.OnHotspotInteract += (_, _) => CloseInteractionMenu();
        EventManager.OnMenuTurnOn += OnMenuTurnOn;
        EventManager.OnMenuTurnOff += OnMenuTurnOff;
        EventManager.OnAfterChangeScene += _ => SetHotspotIconsVisibility(true);
        HotspotIcons.HookUp();
    }

    public override void UpdateTooltip(Usage usage, Hotspot? hotspot = null, InvItem? item = null)
    {
        if (usage == Usage.OverButton)
            Tooltip?.NoTooltip(Inventory.hoverItem is null ? _buttonTooltipOffset : _itemTooltipOffset);
        else if (usage == Usage.OverHotspot)
            Tooltip?.NoTooltip(
                Inventory.SelectedItem is null ? InteractionTooltip_Hotspot : InteractionTooltip_HotspotWhileDraggingItem
            );
    }

    protected override void HookUpSwitchPlayerButton(SwitchPlayerButtonInfo buttonInfo)
    {
        base.HookUpSwitchPlayerButton(buttonInfo);
        FlexButton button = buttonInfo.LogicComponent!.button;
        button.OnPointerEnterEvent += _ => _dropItem = Inventory.SelectedItem;
        button.OnPointerExitEvent += _ => _dropItem = null;
        button.OnStateTransition += (state, isInstant) =>
        {
            // A lifted finger returns the button to normal before the exit event clears the item.
            if (state == nameof(ControlState.Normal) && !isInstant && GetActiveTouchCount() == 0)
                PassDropItem(buttonInfo);
        };
    }

    protected override void HookUpInventoryButton(UISlot uiSlot, FlexButton button, int slotIndex)
    {
        button.IsRightButtonReactive = false;
        button.Clicked += () =>
        {
            if (RuntimeMenu.InventoryMenu.ignoreMouseClicks)
                return;
            Inventory.SetNull();
            if (RuntimeMenu.inventoryBox.GetItem(slotIndex) is { } item)
                RuntimeHotspotInteraction.ExamineItem(item);
        };
    }

    protected override void HookUpShiftInventoryButton(FlexButton button, bool isUp) =>
        button.OnPointerEnterEvent += _ =>
        {
            if (button.IsInteractable && Inventory.SelectedItem is not null)
                RuntimeMenu.ShiftInventory(isUp);
        };

    protected override void OnShiftVertical(bool isUp, InputContext context) => ShiftConversation(isUp);

    protected override void OnShiftHorizontal(bool isLeft, InputContext context) => ShiftInventory(isLeft);

    private static void OpenInteractionMenu(Hotspot hotspot)
    {
        // A tap runs a hotspot's only verb. If the finger came down during a cutscene, a menu would stay open and swallow the next taps.
        if (hotspot.IsSingleInteraction() || Inventory.SelectedItem is not null || IsFingerHeldDuringWalk())
            return;
        RuntimeMenu.InteractionMenu.TurnOn();
        RuntimeMenu.InteractionMenu.MatchInteractions(hotspot, includeInventory: false);
    }

    /// <summary>Whether the finger that sent the player off is still down. A hotspot that it slides onto was not tapped.</summary>
    private static bool IsFingerHeldDuringWalk() =>
        KickStarter.player is { charState: CharState.Move }
        && Input.Touchscreen.Touches is [{ Phase: TouchPhase.Moved or TouchPhase.Stationary }, ..];

    private void OnMenuTurnOn(Menu menu, bool isInstant)
    {
        EventSystem.Current?.Selected = null;
        if (menu != RuntimeMenu.HotspotMenu)
            return;
        UpdateLabelTooltip();
        SetHotspotIconsVisibility(false);
    }

    private static void OnMenuTurnOff(Menu menu, bool isInstant)
    {
        EventSystem.Current?.Selected = null;
        if (menu == RuntimeMenu.HotspotMenu)
            SetHotspotIconsVisibility(true);
    }

    private void PassDropItem(SwitchPlayerButtonInfo buttonInfo)
    {
        if (_dropItem is { } item && RuntimeHotspotInteraction.ShouldPassItemToPlayerUIBeEnabled(item.id, buttonInfo.PlayerId))
            RuntimeMenu.SwitchPlayerButtonClicked(buttonInfo.MenuButton, item);
    }
}
