/*
 * Runs the action list when the player's own collection gains or loses a matching item, and hands
 * on the item's ID and the amount. Both handlers share IsWantedItem, but only the one for gains
 * also asks IsGameUnderWay.
 */
namespace TLW;

/// <summary>The player gains or loses an item. The items that a new or a loaded game starts with do not count.</summary>
public class EventInventoryAddRemove : EventBase
{
    public AddRemove addRemove;
    public int itemID = -1;

    public override string EventName => addRemove == AddRemove.Add ? "OnInventoryAdd" : "OnInventoryRemove";

    public override ParameterReference[] GetParameterReferences() =>
        [new(ParameterType.InventoryItem, "Inventory item"), new(ParameterType.Integer, "Amount")];

    public override void Register()
    {
        EventManager.OnInventoryAdd_Alt += OnInventoryAdd;
        EventManager.OnInventoryRemove_Alt += OnInventoryRemove;
    }

    public override void Unregister()
    {
        EventManager.OnInventoryAdd_Alt -= OnInventoryAdd;
        EventManager.OnInventoryRemove_Alt -= OnInventoryRemove;
    }

    private void OnInventoryAdd(InvCollection collection, InvInstance item, int amount)
    {
        if (addRemove == AddRemove.Add && IsWantedItem(collection, item) && IsGameUnderWay)
            Run(item.ItemID, amount);
    }

    private void OnInventoryRemove(InvCollection collection, InvInstance item, int amount)
    {
        if (addRemove == AddRemove.Remove && IsWantedItem(collection, item))
            Run(item.ItemID, amount);
    }

    /// <summary>
    /// Without a KickStarter the pattern fails and the save system is not consulted. Both the first
    /// set-up and the set-up after a load have to be over.
    /// </summary>
    private static bool IsGameUnderWay =>
        KickStarter.Optional.kickStarter is { HasInitialisedTLW: true } && !KickStarter.saveSystem.IsInitialisingAfterLoad;

    /// <summary>
    /// Items that move in other collections, such as a container's, are ignored.
    /// </summary>
    private bool IsWantedItem(InvCollection collection, InvInstance item) =>
        collection == KickStarter.runtimeInventory.PlayerInvCollection && Matches(itemID, item.ItemID);
}
