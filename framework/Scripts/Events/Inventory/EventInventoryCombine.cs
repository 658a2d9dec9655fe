/*
 * Runs the action list when a matching item is used on another, and hands on the IDs of both.
 */
namespace TLW;

/// <summary>One item is used on another.</summary>
public class EventInventoryCombine : EventBase
{
    /// <summary>The item that is used.</summary>
    public int itemID = -1;

    public override string EventName => "OnInventoryCombine";

    public override ParameterReference[] GetParameterReferences() =>
        [new(ParameterType.InventoryItem, "Inventory item A"), new(ParameterType.Integer, "Inventory item B")];

    public override void Register() => EventManager.OnInventoryCombine_Alt += OnInventoryCombine;

    public override void Unregister() => EventManager.OnInventoryCombine_Alt -= OnInventoryCombine;

    private void OnInventoryCombine(InvInstance used, InvInstance target)
    {
        // The target is not tested: with itemID 4, using 4 on 7 counts, but using 7 on 4 does not.
        if (Matches(itemID, used.ItemID))
            Run(used.ItemID, target.ItemID);
    }
}
