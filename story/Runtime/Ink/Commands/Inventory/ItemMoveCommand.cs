/*
 * Running takes the item out of the collection and inserts it again, counted from the front or the
 * back. An item that is not carried changes nothing.
 */
namespace Corvel;

/// <summary><c>$itemMove(item, front|back, [offset])</c> moves an item within the current player's inventory.</summary>
public sealed class ItemMoveCommand : InkCommand
{
    private InvItem _item = null!;
    private bool _isFront;
    private int _offset;

    protected override void BindInk()
    {
        _item = NextItem();
        _isFront = NextBoolString("front", "back");
        _offset = HasMoreParams ? NextInt() : 0;
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        InvCollection inventory = KickStarter.runtimeInventory.PlayerInvCollection;
        if (inventory.GetFirstInstance(_item.id) is not { } instance)
            return defaultPauseTime;

        // The item was found, so last is not negative and Clamp gets a valid range. With five
        // single items last is 4: back with offset 1 inserts at 3.
        int last = inventory.GetCount(includeMultipleInSameSlot: true) - 1;
        int offset = Math.Clamp(_offset, 0, last);
        inventory.InvInstances.Remove(instance);
        inventory.Insert(instance, _isFront ? offset : last - offset, OccupiedSlotBehaviour.ShiftItems);
        PlayerMenus.ResetInventoryBoxes();
        return defaultPauseTime;
    }
}
