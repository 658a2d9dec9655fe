namespace TLW;

/// <summary>Finds the items that a <see cref="MenuInventoryBox"/> lists, filters them by category and pads them to whole pages.</summary>
internal sealed class InventoryBoxItems(MenuInventoryBox box)
{
    private Container? _listedContainer;
    private Container? _pendingCloseContainer;
    private MatchingInvInteractionData? _matchingInteractions;

    private static RuntimeInventory Inventory => KickStarter.runtimeInventory;

    public void KeepClosingContainer() =>
        _pendingCloseContainer = KickStarter.Optional.playerInput?.activeContainer ?? _listedContainer;

    public void ForgetClosingContainer() => _pendingCloseContainer = null;

    public List<InvInstance?> GetItemList(bool doLimit = true)
    {
        InvCollection? collection = FindCollection();
        List<InvInstance?> items = AddExtraNulls(collection?.invInstances ?? FindLooseItems(), collection?.maxSlots ?? 0);
        return doLimit && box.CanBeLimitedByCategory() ? LimitByCategory(items, 0).limitedInvInstances : items;
    }

    public LimitedItemList LimitByCategory(List<InvInstance?> invInstancesToLimit, int reverseItemIndex)
    {
        if (!box.FiltersByCategory)
            return new LimitedItemList([.. invInstancesToLimit], 0);

        List<InvInstance?> kept = [];
        int leftOut = 0;
        foreach (InvInstance? entry in invInstancesToLimit)
        {
            if (!InvInstance.IsValid(entry) || box.IsInShownCategory(entry))
                kept.Add(entry);
            else if (kept.Count <= reverseItemIndex)
                leftOut++;
        }
        return new LimitedItemList(AddExtraNulls(Inventory.RemoveEmptySlots(kept), 0), leftOut);
    }

    /// <summary>In an interaction menu, makes a slot's item be used or given, as the interaction behind that slot expects.</summary>
    public void MatchSelectItemMode(int slot)
    {
        if (_matchingInteractions is not { } matching || box.GetInstance(slot) is not { } stack)
            return;

        // An item that can be both used and given is listed twice; a filtered or unlimited list has other positions.
        int index = box.GetOffset() + slot;
        if (index >= matching.NumMatchingInteractions || matching.invInstances[index] != stack)
            index = matching.invInstances.IndexOf(stack);
        if (index >= 0)
            matching.SetSelectItemMode(index);
        else
            stack.SelectItemMode = SelectItemMode.Use;
    }

    /// <summary>The collection whose own slots the box shows, gaps included; null when it shows a selection of items.</summary>
    private InvCollection? FindCollection()
    {
        if (box.inventoryBoxType == TLW_InventoryBoxType.Container)
        {
            _listedContainer = box.ShownContainer ?? _pendingCloseContainer.OrNull();
            return _listedContainer?.InvCollection;
        }
        if (box.inventoryBoxType == TLW_InventoryBoxType.CustomScript && box.OverrideContainer is { } container)
            return container.InvCollection;
        return box.ShowsSelection || box.inventoryBoxType == TLW_InventoryBoxType.HotspotBased
            ? null
            : Inventory.PlayerInvCollection;
    }

    private List<InvInstance?> FindLooseItems() =>
        box.inventoryBoxType switch
        {
            TLW_InventoryBoxType.HotspotBased => FindItemsForInteractionMenu(),
            TLW_InventoryBoxType.DisplaySelected when Inventory.SelectedItem != null => [Inventory.SelectedInstance],
            TLW_InventoryBoxType.DisplayLastSelected when Inventory.IsCarryingItem(Inventory.LastSelectedInstance) =>
            [
                Inventory.LastSelectedInstance,
            ],
            _ => [],
        };

    private List<InvInstance?> FindItemsForInteractionMenu()
    {
        InvInstance? target = box.MenuItem;
        _matchingInteractions = target?.GetMatchingInvInteractionData(true)
            ?? box.parentMenu?.TargetHotspot.OrNull()?.GetMatchingInvInteractionData(true);
        if (box.limitToDefinedInteractions || box.ForceLimitByReference())
            return [.. _matchingInteractions?.invInstances ?? []];
        return
        [
            .. Inventory.PlayerInvCollection.Stacks.Where(stack =>
                stack != target || stack.invItem!.DoesHaveInventoryInteraction(stack.invItem)
            ),
        ];
    }

    /// <summary>
    /// Pads the list to whole pages. A collection's own list is never padded past its limit:
    /// it would accept an item there and lose it.
    /// </summary>
    private List<InvInstance?> AddExtraNulls(List<InvInstance?> items, int slotLimit)
    {
        if (box.ShowsSelection || box.limitMaxScroll || box.maxSlots <= 0)
            return items;
        while (items.Count % box.maxSlots != 0)
        {
            if (items.Count == slotLimit)
                items = [.. items];
            items.Add(null);
        }
        return items;
    }
}
