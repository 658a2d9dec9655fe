using static Corvel.HotspotInteractionTooltipLogic;

namespace Corvel;

/// <summary>The input handler for mouse and keyboard.</summary>
public sealed class MouseInputHandler : InputHandler
{
    private const int InteractionTooltip_Item = 45;
    private const int InteractionTooltip_Hotspot = 23;
    private const int InteractionTooltip_Button = 25;

    // Without the base step: with the mouse, the player buttons never show the no-combination cursor.
    public override void OnHandlerCreated() => OptionsUILogic.OnShow += display => display.ShowSfxVolume = true;

    public override void OnHandlerStarted()
    {
        base.OnHandlerStarted();
        Tooltip?.SwapToMouseSprites();
        EventManager.OnInventorySelect += _ => RuntimeMenu.HotspotMenu.TurnOff();
        EventManager.OnInventoryDeselect += _ => StopWalkingInGameplay();
        EventManager.OnMenuTurnOn += OnMenuTurnOn;

        // The walk to a hotspot blocks gameplay, and outside gameplay the framework leaves the verbs open until it ends.
        EventManager.OnHotspotInteract += (_, _) => CloseInteractionMenu();
    }

    public override void UpdateTooltip(Usage usage, Hotspot? hotspot = null, InvItem? item = null)
    {
        if (usage == Usage.OverHotspot)
            Tooltip?.NoTooltip(InteractionTooltip_Hotspot);
        else
            UpdateMenuTooltip(usage, item, isForGamepad: false, InteractionTooltip_Item, InteractionTooltip_Button);
    }

    protected override void OnShiftVertical(bool isUp, InputContext context) => ShiftConversation(isUp);

    protected override void OnShiftHorizontal(bool isLeft, InputContext context) => ShiftInventory(isLeft);

    private void OnMenuTurnOn(Menu menu, bool isInstant)
    {
        if (menu == RuntimeMenu.HotspotMenu)
            UpdateLabelTooltip();
    }
}
