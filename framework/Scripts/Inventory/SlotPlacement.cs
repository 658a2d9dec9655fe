/*
 * Puts a stack, or some of its units, into a collection by merging, filling a gap, appending,
 * shifting, swapping or overwriting. Add spreads units over matching stacks before it asks Insert
 * to place the rest, while AddToFront calls Insert up to twice at slot 0. Insert settles the
 * behaviour and index, asks IsAccepted, and hands over to the helper that edits the slot list.
 * That list is the target's own, so edits take effect at once. Success returns the stack that now
 * holds the units, refusal returns null after a fail event, and a move that changes nothing
 * returns the item itself.
 */
namespace TLW;

/// <summary>What happens when an item is inserted at a slot that holds a different one.</summary>
public enum OccupiedSlotBehaviour
{
    ShiftItems,
    /// <summary>
    /// The occupant goes to the place the item came from, so this needs a whole stack and an origin
    /// collection.
    /// </summary>
    SwapItems,
    FailTransfer,
    Overwrite,
}

/// <summary>
/// One attempt to put a stack, or <see cref="InvInstance.transferCount"/> units of it, into a collection.
/// Units that find no room stay in the stack they came from.
/// </summary>
internal sealed class SlotPlacement(InvCollection target, InvInstance item, bool matchProperties)
{
    /// <summary>
    /// The target's own list, not a copy: writing here changes the collection.
    /// </summary>
    private readonly List<InvInstance?> _slots = target.invInstances;
    /// <summary>
    /// The target wins when it already holds the item, which makes the attempt a rearrangement.
    /// Otherwise this is the item's source, which may be null.
    /// </summary>
    private readonly InvCollection? _origin = target.Contains(item) ? target : item.GetSource();

    private bool IsRearranging => _origin == target;
    /// <summary>
    /// A maxSlots of 0 or less means no limit. Empty slots count towards the limit, so a collection
    /// at its limit can still have a gap.
    /// </summary>
    private bool IsAtSlotLimit => target.maxSlots > 0 && _slots.Count >= target.maxSlots;
    /// <summary>
    /// -1 when there is no gap.
    /// </summary>
    private int FirstGap => _slots.FindIndex(static slot => !InvInstance.IsValid(slot));

    /// <summary>
    /// Only answers the question: it moves nothing and raises no fail event.
    /// </summary>
    public bool IsAccepted(int index, OccupiedSlotBehaviour behaviour) => IsAccepted(index, behaviour, matchProperties);

    public InvInstance? Add()
    {
        if (!IsAccepted(-1, OccupiedSlotBehaviour.ShiftItems, checksProperties: true))
            return Refuse();

        int remaining = item.TransferAmount;
        // Loops over a copy, because listeners of the change event may alter the list during the
        // loop.
        foreach (InvInstance? slot in _slots.ToArray())
        {
            if (!CanMergeInto(slot, matchProperties))
                continue;
            int moved = MergeInto(slot!, remaining);
            EventManager.Call_OnChangeInventory(target, slot, InventoryEventType.Add, moved);
            remaining -= moved;
            if (remaining == 0)
            {
                CleanUp();
                return slot;
            }
        }

        // Example: 6 units of a stack of 10 are to move and 2 were merged. Then 8 are left in the
        // stack, and the transfer count becomes 4 for the insertion.
        SetRemaining(remaining);
        return Insert(-1, OccupiedSlotBehaviour.ShiftItems);
    }

    public InvInstance? AddToFront()
    {
        int countBefore = item.count;
        int remaining = item.TransferAmount;
        InvInstance? placed = Insert(0, OccupiedSlotBehaviour.ShiftItems);
        // The drop in the item's count shows how much the first insertion took. If 5 units meet a
        // front stack with room for 2, the count falls from 5 to 3 and 3 remain for a second
        // insertion, which shifts the now full stack back.
        remaining -= countBefore - item.count;
        if (placed == null || IsRearranging || remaining <= 0)
            return placed;

        SetRemaining(remaining);
        // If the second insertion is refused, the result is still the stack that took the first
        // units.
        return Insert(0, OccupiedSlotBehaviour.ShiftItems) ?? placed;
    }

    /// <summary>
    /// A negative index means the first gap or, without one, the end.
    /// </summary>
    public InvInstance? Insert(int index, OccupiedSlotBehaviour behaviour)
    {
        // With maxSlots 10 the last valid index is 9, so 10 is beyond the limit. An item from
        // elsewhere then goes to the first free place, while a rearranged one stays put.
        bool isBeyondLimit = target.maxSlots > 0 && index >= target.maxSlots;
        if (IsRearranging)
        {
            if (isBeyondLimit || !target.CanBeReordered)
                return item;
            behaviour = OccupiedSlotBehaviour.SwapItems;
        }
        else if (isBeyondLimit)
            index = -1;
        else if (behaviour == OccupiedSlotBehaviour.SwapItems && SwapWouldGivePlayerADuplicate(index))
            behaviour = OccupiedSlotBehaviour.ShiftItems;

        if (!IsAccepted(index, behaviour, checksProperties: true))
            return Refuse();

        if (index < 0)
        {
            index = FirstGap < 0 ? _slots.Count : FirstGap;
            // An item that already stands before the first gap, or before the end, would only move
            // backwards, so it stays.
            if (IsRearranging && target.IndexOf(item) < index)
                return item;
        }
        if (index >= _slots.Count)
            return Append(index);
        return target.GetInstanceAtIndex(index) is { } occupant ? PlaceOnOccupied(index, occupant, behaviour) : PlaceAt(index);
    }

    private bool IsAccepted(int index, OccupiedSlotBehaviour behaviour, bool checksProperties)
    {
        if (IsRearranging)
            return true;
        if (IsForbidden())
            return false;
        // A full collection without gaps can still take an item that replaces the occupant, since
        // that needs no new slot.
        if (!IsAtSlotLimit || FirstGap >= 0 || behaviour is OccupiedSlotBehaviour.SwapItems or OccupiedSlotBehaviour.Overwrite)
            return true;

        // One slot must have room for the whole amount. For 5 units, two stacks with room for 3
        // each do not count.
        bool TakesAll(InvInstance? slot) => CanMergeInto(slot, checksProperties) && slot!.Capacity >= item.TransferAmount;
        return index < 0 ? _slots.Exists(TakesAll) : TakesAll(target.GetInstanceAtIndex(index));
    }

    private bool IsForbidden()
    {
        if (IsSecondCopy(item, target) || target.ItemBlockedByCategory(item.invItem!))
            return true;
        // The container rule applies only to items that go from a container to the player.
        return target.IsPlayerInventory()
            && item.GetSourceContainer() is { } container
            && !KickStarter.runtimeInventory.CanTransferContainerItemsToInventory(container, item);
    }

    private static bool IsSecondCopy(InvInstance stack, InvCollection collection) =>
        !stack.invItem!.canCarryMultiple && collection.Contains(stack.itemID);

    /// <summary>
    /// A swap sends the occupant to the origin. If that is the player's inventory and it already
    /// holds this single-carry item, Insert shifts instead of swapping.
    /// </summary>
    private bool SwapWouldGivePlayerADuplicate(int index) =>
        _origin != null
        && _origin.IsPlayerInventory()
        && target.GetInstanceAtIndex(index) is { } occupant
        && IsSecondCopy(occupant, _origin);

    /// <summary>
    /// The first test keeps a stack from merging with itself when the target already holds it.
    /// </summary>
    private bool CanMergeInto(InvInstance? slot, bool checksProperties) =>
        slot != item && item.IsMatch(slot, checksProperties) && item.invItem!.canCarryMultiple && slot!.Capacity > 0;

    /// <summary>A merge resets the transfer count, and 0 means the whole stack.</summary>
    private void SetRemaining(int units) => item.transferCount = units < item.count ? units : 0;

    /// <summary>Moves as much of the amount as fits, and returns how much that was.</summary>
    private int MergeInto(InvInstance slot, int amount)
    {
        int moved = item.Take(Math.Min(amount, slot.Capacity)).count;
        slot.Count += moved;
        return moved;
    }

    private InvInstance? Append(int index)
    {
        if (IsAtSlotLimit)
            return Refuse();

        InvInstance moved = item.CreateTransferInstance();
        // Pads with empty slots so that the item lands at the asked index: with 3 slots and index
        // 5, two are added. A collection that cannot be reordered gets the item at its end
        // instead.
        while (_slots.Count < index && target.CanBeReordered)
            _slots.Add(null);
        _slots.Add(moved);
        return Finish(moved);
    }

    private InvInstance PlaceAt(int index)
    {
        InvInstance moved = item.CreateTransferInstance();

        // A listener of the remove event may have changed the collection and so shortened it.
        while (_slots.Count <= index)
            _slots.Add(null);
        _slots[index] = moved;
        return Finish(moved);
    }

    private InvInstance? PlaceOnOccupied(int index, InvInstance occupant, OccupiedSlotBehaviour behaviour)
    {
        if (occupant == item)
            return item;
        // Merging comes before the asked behaviour, so matching stacks join even under
        // FailTransfer. Units beyond the capacity stay in the item.
        if (CanMergeInto(occupant, matchProperties))
            return Finish(occupant, MergeInto(occupant, item.TransferAmount));

        switch (behaviour)
        {
            case OccupiedSlotBehaviour.ShiftItems:
                return ShiftIn(index);
            case OccupiedSlotBehaviour.SwapItems:
                return Swap(index, occupant);
            case OccupiedSlotBehaviour.Overwrite:
                EventManager.Call_OnChangeInventory(target, occupant, InventoryEventType.Remove);
                return PlaceAt(index);
            default:
                return Refuse();
        }
    }

    private InvInstance ShiftIn(int index)
    {
        InvInstance moved = item.CreateTransferInstance();

        // At the limit the shift closes a gap; otherwise the last item would be pushed out of the collection.
        if (IsAtSlotLimit)
            _slots.RemoveAt(
                Enumerable.Range(0, _slots.Count).Where(i => !InvInstance.IsValid(_slots[i])).MinBy(i => Math.Abs(i - index))
            );
        // The Min covers a list that became shorter. Example at a limit of 5, with index 2: a gap
        // at 4 moves items 2 and 3 one place back, while a gap at 0 moves items 1 and 2 one place
        // forward.
        _slots.Insert(Math.Min(index, _slots.Count), moved);
        return Finish(moved);
    }

    private InvInstance? Swap(int index, InvInstance occupant)
    {
        if (_origin == null)
            return null;
        if (item.IsPartialTransfer() || _origin.ItemBlockedByCategory(occupant.invItem!))
            return Refuse();

        // The origin must be written first. In a swap within one collection, IndexOf could
        // otherwise find the item at its new index, and the occupant would overwrite it there.
        _origin.invInstances[_origin.IndexOf(item)] = occupant;
        _slots[index] = item;
        // The item itself moves here, not a transfer instance, so its count must be reset by hand.
        item.transferCount = 0;
        if (item.IsSelected)
            occupant.Select();
        return Finish(item);
    }

    private InvInstance Finish(InvInstance placed, int amount = -1)
    {
        // Cleaning comes first, so listeners of the event see both collections tidied.
        CleanUp();
        EventManager.Call_OnChangeInventory(target, placed, InventoryEventType.Add, amount);
        return placed;
    }

    private void CleanUp()
    {
        _origin?.Clean();
        target.CleanAndRefreshMenus();
    }

    private InvInstance? Refuse()
    {
        EventManager.Call_OnUseContainerFail(item.GetSourceContainer(), item);
        return null;
    }
}
