/*
 * Removes each item that the inventory manager lists from each non-dummy player in turn, whether
 * or not that player is the current one.
 */
namespace Corvel;

/// <summary><c>$itemsClearAll()</c> empties every player's inventory.</summary>
public sealed class ItemsClearAllCommand : InkCommand
{
    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        foreach (InvItem item in KickStarter.inventoryManager.items)
        {
            foreach (PlayerData player in SettingsResolver.NonDummyPlayers)
                KickStarter.runtimeInventory.RemoveFromOtherPlayer(item.id, player.Id);
        }
        return defaultPauseTime;
    }
}
