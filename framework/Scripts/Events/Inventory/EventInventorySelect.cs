/*
 * Runs the action list when a matching item is selected or deselected, and hands on its ID. Both
 * events are subscribed at once, and selectDeselect is tested as each arrives.
 */
namespace TLW;

/// <summary>An item is selected or deselected.</summary>
public class EventInventorySelect : EventBase
{
    public SelectDeselect selectDeselect;
    public int itemID = -1;

    public override string EventName => selectDeselect == SelectDeselect.Select ? "OnInventorySelect" : "OnInventoryDeselect";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.InventoryItem, "Inventory item")];

    public override void Register()
    {
        EventManager.OnInventorySelect_Alt += OnInventorySelect;
        EventManager.OnInventoryDeselect_Alt += OnInventoryDeselect;
    }

    public override void Unregister()
    {
        EventManager.OnInventorySelect_Alt -= OnInventorySelect;
        EventManager.OnInventoryDeselect_Alt -= OnInventoryDeselect;
    }

    private void OnInventorySelect(InvCollection? collection, InvInstance item)
    {
        // The collection may be null and is not looked at, so an item counts wherever it is held.
        if (selectDeselect == SelectDeselect.Select && Matches(itemID, item.ItemID))
            Run(item.ItemID);
    }

    private void OnInventoryDeselect(InvCollection? collection, InvInstance item)
    {
        if (selectDeselect == SelectDeselect.Deselect && Matches(itemID, item.ItemID))
            Run(item.ItemID);
    }

    /// <summary>
    /// Select comes first and is therefore the value that a new instance starts with.
    /// </summary>
    public enum SelectDeselect
    {
        Select,
        Deselect,
    }
}
