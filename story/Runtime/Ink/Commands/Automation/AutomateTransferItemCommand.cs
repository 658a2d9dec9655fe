/*
 * Hands a carried item from the current player to another: binding reads giver, receiver and item
 * in that order, and RunInk checks menu, giver and possession before it starts the transfer and
 * waits for its sections.
 */
namespace Corvel;

/// <summary><c>$_transferItem(giver, receiver, item)</c> uses an item on a player's button.</summary>
public sealed class AutomateTransferItemCommand : AutomationCommand
{
    public const string CommandName = "_transferItem";

    private PlayerData _giver = null!;
    private PlayerData _receiver = null!;
    private InvItem _item = null!;

    protected override void BindInk()
    {
        _giver = NextPlayerData();
        _receiver = NextPlayerData();
        _item = NextItem();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        RequireMenu(MenuName.InGame, $"item transfer of item \"{_item.label}\"");
        // The giver is not passed to the transfer. It is only compared here, so that a script
        // which has lost track of the active player stops.
        if (_giver.Id != CurrentPlayer.ID)
            throw new InkException($"Transferring player \"{_giver.Name}\" is not the current player");
        RequireCarried(_item, $"\"{CurrentPlayer.Name}\"");

        AwaitSectionsOf(
            () => RuntimeHotspotInteraction.TransferItemToPlayer(_receiver, _item),
            $"Transferring item \"{_item.label}\""
        );
        return defaultPauseTime;
    }
}
