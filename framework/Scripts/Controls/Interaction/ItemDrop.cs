/*
 * Answers from the current settings, game state and mouse state without changing anything; the
 * caller does the deselecting, as PlayerInteraction.UpdateInventory does.
 */
namespace TLW;

/// <summary>The rules for which input lets go of the selected item: the end of a drag, a left click or a right click.</summary>
internal static class ItemDrop
{
    public static bool IsDragEnding => Settings.InventoryDragDrop && IsDropping();

    private static SettingsManager Settings => KickStarter.settingsManager;

    public static bool IsDropping()
    {
        if (!InvInstance.IsValid(KickStarter.runtimeInventory.SelectedInstance) || !Settings.CanSelectItems(false))
            return false;
        if (KickStarter.stateHandler.gameState is GameState.Cutscene or GameState.DialogOptions)
            return false;

        PlayerInput input = KickStarter.playerInput;
        // With drag and drop, letting go shows up as the Normal mouse state: it counts while
        // dragState is still Inventory, or at None if a click is allowed. A left click counts only
        // without drag and drop and with inventoryDisableLeft on.
        return input.GetMouseState(true) switch
        {
            MouseState.Normal when Settings.InventoryDragDrop => input.dragState == DragState.Inventory
                || (input.dragState == DragState.None && input.CanClick()),
            MouseState.SingleClick => !Settings.InventoryDragDrop && Settings.inventoryDisableLeft,
            MouseState.RightClick => DoesRightClickDropItem(),
            _ => false,
        };
    }

    private static bool DoesRightClickDropItem()
    {
        if (
            Settings is not { interactionMethod: TLW_InteractionMethod.ChooseInteractionThenHotspot, cycleInventoryCursors: true }
        )
            return false;
        // Refuses a single combination: DeselectsItem together with Single interactions.
        return Settings.RightClickInventory != RightClickInventory.DeselectsItem
            || Settings.InventoryInteractions != InventoryInteractions.Single;
    }
}
