namespace Corvel;

/// <summary><c>$itemsAssignAll([random])</c> gives every item to all who may own it, in the order of the shown names or at random.</summary>
public sealed class ItemsAssignAllCommand : InkCommand
{
    private bool _isRandom;

    protected override void BindInk() => _isRandom = HasMoreParams && NextBoolString("random");

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        // Descending, because each item is put in front of the one before.
        Dictionary<int, List<int>> owners = SettingsResolver.GameMetadata.ItemOwners;
        foreach (int itemId in owners.Keys.OrderByDescending(SortKey, StringComparer.InvariantCulture))
        {
            foreach (int playerId in owners[itemId])
                KickStarter.runtimeInventory.AddToOtherPlayer(new InvInstance(itemId, 1), playerId, addToFront: true);
        }
        return defaultPauseTime;
    }

    private string? SortKey(int itemId) =>
        _isRandom ? Guid.NewGuid().ToString() : KickStarter.inventoryManager.GetItem(itemId)?.altLabel;
}
