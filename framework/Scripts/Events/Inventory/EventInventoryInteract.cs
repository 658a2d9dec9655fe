/*
 * Runs the action list when the player interacts with a matching item, and hands on the item and
 * the icon used.
 */
namespace TLW;

/// <summary>The player interacts with an item.</summary>
public class EventInventoryInteract : EventBase
{
    public int itemID = -1;

    public override string EventName => "OnInventoryInteract";

    public override ParameterReference[] GetParameterReferences() =>
        [new(ParameterType.InventoryItem, "Inventory item"), new(ParameterType.Integer, "Icon ID")];

    public override void Register() => EventManager.OnInventoryInteract_Alt += OnInventoryInteract;

    public override void Unregister() => EventManager.OnInventoryInteract_Alt -= OnInventoryInteract;

    private void OnInventoryInteract(InvInstance item, int iconID)
    {
        // The icon is no condition, so the list has to tell interactions apart by its second
        // parameter.
        if (Matches(itemID, item.ItemID))
            Run(item.ItemID, iconID);
    }
}
