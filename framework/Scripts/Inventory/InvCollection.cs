using System.Diagnostics.CodeAnalysis;

namespace TLW;

/// <summary>
/// An ordered list of slots: the player's inventory, a container's content or a crafting area. After every change
/// empty slots are null, none is at the end, and there are none at all unless the player can arrange the items.
/// <see cref="SlotPlacement"/> decides where added items go.
/// </summary>
public class InvCollection
{
    /// <summary>0 means unlimited.</summary>
    public int maxSlots;
    public List<InvInstance?> invInstances = [];

    /// <summary>Null or empty means that every category is accepted.</summary>
    public List<int>? limitToCategoryIDs;

    public InvCollection() { }

    /// <summary>Holds each item's start count.</summary>
    public InvCollection(IEnumerable<InvItem> items)
    {
        foreach (InvItem item in items)
        {
            foreach (InvInstance stack in SplitIntoStacks(item, item.count))
                AddToEnd(stack);
        }
    }

    /// <summary>Moves the instances in or, with <paramref name="allowEmptySlots"/>, copies them slot by slot.</summary>
    public InvCollection(IEnumerable<InvInstance?> instances, bool allowEmptySlots = false)
    {
        foreach (InvInstance? instance in instances.ToArray())
        {
            if (!allowEmptySlots)
            {
                AddToEnd(instance);
                continue;
            }
            InvInstance? copy = InvInstance.IsValid(instance) ? new InvInstance(instance) : null;
            invInstances.Add(copy);
            EventManager.Call_OnChangeInventory(this, copy, InventoryEventType.Add);
        }
        Clean();
    }

    /// <summary>Holds the container's starting items, within its limits.</summary>
    public InvCollection(Container container)
    {
        TakeLimitsOf(container);
        foreach (ContainerItem start in container.items)
        {
            if (start.InvItem is { canCarryMultiple: true } item)
                invInstances.AddRange(SplitIntoStacks(item, start.Count));
            else if (start.InvItem != null)
                invInstances.Add(new InvInstance(start));
            else if (start.ItemID == -1 && KickStarter.settingsManager.canReorderItems)
                invInstances.Add(null);
        }
        Clean();
    }

    public List<InvInstance?> InvInstances => invInstances;
    public List<InvItem> InvItems => [.. Stacks.Select(static stack => stack.invItem!)];

    public int MaxSlots
    {
        get => maxSlots;
        set => maxSlots = value;
    }

    /// <summary>Whether gaps between items are kept.</summary>
    internal bool CanBeReordered =>
        KickStarter.settingsManager.canReorderItems
        || (KickStarter.Optional.runtimeInventory?.CraftingAreas.Contains(this) ?? false);

    /// <summary>The filled slots, in order.</summary>
    internal IEnumerable<InvInstance> Stacks => invInstances.Where(InvInstance.IsValid)!;

    // Adding

    /// <summary>Merges into matching stacks, then fills a gap or appends. Returns the receiving stack; null when refused.</summary>
    public InvInstance? Add(InvInstance? addInstance, bool matchPropertiesWhenMerging = true) =>
        InvInstance.IsValid(addInstance) ? new SlotPlacement(this, addInstance, matchPropertiesWhenMerging).Add() : null;

    /// <summary>Fills the first gap or appends, without merging.</summary>
    public InvInstance? AddToEnd(InvInstance? addInstance) => Insert(addInstance, -1);

    /// <summary>Places the item at a slot; a negative index means the end. Returns the receiving stack; null when refused.</summary>
    public InvInstance? Insert(
        InvInstance? addInstance,
        int index,
        OccupiedSlotBehaviour occupiedSlotBehaviour = OccupiedSlotBehaviour.ShiftItems,
        bool matchPropertiesWhenMerging = true
    ) =>
        InvInstance.IsValid(addInstance)
            ? new SlotPlacement(this, addInstance, matchPropertiesWhenMerging).Insert(index, occupiedSlotBehaviour)
            : null;

    /// <summary>Merges into the first slot, and places what finds no room there before it.</summary>
    internal InvInstance? AddToFront(InvInstance? addInstance) =>
        InvInstance.IsValid(addInstance) ? new SlotPlacement(this, addInstance, matchProperties: true).AddToFront() : null;

    public bool CanAccept(
        InvInstance? invInstance,
        int slot = -1,
        OccupiedSlotBehaviour occupiedSlotBehaviour = OccupiedSlotBehaviour.ShiftItems,
        bool matchPropertiesWhenMerging = true
    ) =>
        InvInstance.IsValid(invInstance)
        && new SlotPlacement(this, invInstance, matchPropertiesWhenMerging).IsAccepted(slot, occupiedSlotBehaviour);

    // Moving here from another collection. What is refused stays where it was.

    public void Transfer(int itemID, InvCollection from)
    {
        foreach (InvInstance stack in from.GetAllInstances(itemID))
            Transfer(stack, from);
    }

    /// <summary>Moves that many units, from as many stacks as it takes.</summary>
    public void Transfer(int itemID, InvCollection from, int amount, bool matchPropertiesWhenMerging = true)
    {
        foreach (InvInstance stack in from.GetAllInstances(itemID))
        {
            if (amount <= 0)
                return;
            int share = Math.Min(stack.count, amount);
            Transfer(stack, from, share, matchPropertiesWhenMerging);
            amount -= share;
        }
    }

    /// <summary>Moves that many units of one stack; 0 means all. Returns the receiving stack.</summary>
    public InvInstance? Transfer(
        InvInstance? invInstance,
        InvCollection from,
        int amount = 0,
        bool matchPropertiesWhenMerging = true
    )
    {
        if (!from.Contains(invInstance))
            return null;
        invInstance.transferCount = Math.Clamp(amount, 0, invInstance.count);
        InvInstance? received = Add(invInstance, matchPropertiesWhenMerging);
        invInstance.transferCount = 0;

        // Add only finds live collections to clean, and this may be one that was read from another player's record.
        if (!InvInstance.IsValid(invInstance) && from.invInstances.Contains(invInstance))
            from.Clean();
        return received;
    }

    public void TransferAll(InvCollection from)
    {
        foreach (InvInstance stack in from.Stacks.ToArray())
            Transfer(stack, from);
    }

    // Removing

    /// <summary>Removes that many units of one stack; 0 means all.</summary>
    public void Delete(InvInstance? invInstance, int amount = 0)
    {
        if (!Contains(invInstance))
            return;
        invInstance.Clear(amount);
        CleanAndRefreshMenus();
    }

    /// <summary>Removes that many units, from as many stacks as it takes.</summary>
    public void Delete(int itemID, int amount)
    {
        foreach (InvInstance stack in GetAllInstances(itemID))
        {
            if (amount <= 0)
                break;
            int share = stack.invItem!.canCarryMultiple ? Math.Min(stack.count, amount) : stack.count;
            amount = stack.invItem.canCarryMultiple ? amount - share : 0;
            stack.Clear(share);
        }
        CleanAndRefreshMenus();
    }

    public void DeleteAtIndex(int index, int amount = 0) => Delete(GetInstanceAtIndex(index), amount);

    public void DeleteAllOfType(int itemID)
    {
        foreach (InvInstance stack in GetAllInstances(itemID))
            stack.Clear();
        CleanAndRefreshMenus();
    }

    public void DeleteAll()
    {
        UseUp(Stacks);
        invInstances.Clear();
        CleanAndRefreshMenus();
    }

    public void DeleteAllInCategory(int categoryID)
    {
        UseUp(GetInstancesInCategory(categoryID));
        Clean();
    }

    public void DeleteRecipeIngredients(Recipe recipe)
    {
        foreach (Ingredient ingredient in recipe.ingredients)
        {
            if (!recipe.useSpecificSlots)
                Delete(ingredient.itemID, ingredient.Amount);
            else if (GetInstanceAtIndex(ingredient.CraftingIndex) is { } stack)
                stack.Count -= ingredient.Amount;
        }
        CleanAndRefreshMenus();
    }

    // Queries

    public bool Contains(int invID) => GetFirstInstance(invID) != null;

    public bool Contains([NotNullWhen(true)] InvInstance? invInstance) => GetInstanceIndex(invInstance) >= 0;

    public int IndexOf(InvInstance? invInstance) => invInstances.IndexOf(invInstance);

    public int GetInstanceIndex(InvInstance? invInstance) => InvInstance.IsValid(invInstance) ? IndexOf(invInstance) : -1;

    public InvInstance? GetInstanceAtIndex(int index) =>
        index >= 0 && index < invInstances.Count && InvInstance.IsValid(invInstances[index]) ? invInstances[index] : null;

    public InvInstance? GetFirstInstance(int invID)
    {
        foreach (InvInstance? slot in invInstances)
        {
            if (InvInstance.IsValid(slot) && slot.itemID == invID)
                return slot;
        }
        return null;
    }

    public InvInstance? GetFirstInstance(string label) => GetAllInstances(label).FirstOrDefault();

    public InvInstance[] GetAllInstances(int invID) => [.. Stacks.Where(stack => stack.itemID == invID)];

    public InvInstance[] GetAllInstances(string label) => [.. Stacks.Where(stack => stack.invItem!.label == label)];

    public InvInstance[] GetInstancesInCategory(int categoryID) => [.. Stacks.Where(stack => stack.invItem!.binID == categoryID)];

    /// <summary>The number of units or, without <paramref name="includeMultipleInSameSlot"/>, of filled slots.</summary>
    public int GetCount(bool includeMultipleInSameSlot = true) => CountUnits(null, null, includeMultipleInSameSlot);

    public int GetCount(int invID, bool includeMultipleInSameSlot = true) => CountUnits(invID, null, includeMultipleInSameSlot);

    public int GetCountInCategory(int categoryID, bool includeMultipleInSameSlot = true) =>
        CountUnits(null, categoryID, includeMultipleInSameSlot);

    public int GetTotalIntProperty(int propertyID) => Stacks.Sum(stack => IntOf(stack.GetProperty(propertyID)));

    public int GetTotalIntProperty(string propertyName) => Stacks.Sum(stack => IntOf(stack.GetProperty(propertyName)));

    public float GetTotalFloatProperty(int propertyID) => Stacks.Sum(stack => FloatOf(stack.GetProperty(propertyID)));

    public float GetTotalFloatProperty(string propertyName) => Stacks.Sum(stack => FloatOf(stack.GetProperty(propertyName)));

    /// <summary>The values of the last stack that has the property. For sums use <see cref="GetTotalIntProperty(int)"/>.</summary>
    public InvVar? GetPropertyTotals(int propertyID)
    {
        if (KickStarter.inventoryManager.GetProperty(propertyID) is not { } definition)
            return null;

        InvVar totals = new(propertyID, definition.type);
        foreach (InvInstance? slot in invInstances)
        {
            if (slot?.GetProperty(propertyID) is { } value)
                totals.TransferValues(value);
        }
        return totals;
    }

    public bool IsPlayerInventory() => KickStarter.Optional.runtimeInventory?.PlayerInvCollection == this;

    /// <summary>The enabled container whose content this is.</summary>
    public Container? GetSourceContainer() => Container.Owning(this);

    /// <summary>The enabled container that holds the stack.</summary>
    public Container? GetSourceContainer(InvInstance? invInstance) => Container.Holding(invInstance);

    public bool ItemBlockedByCategory(InvItem item) =>
        limitToCategoryIDs is { Count: > 0 } && !limitToCategoryIDs.Contains(item.binID);

    public bool ItemIsInEverySlot() => invInstances.TrueForAll(InvInstance.IsValid);

    // Saving; InventoryText has the format

    public string GetSaveData() => InventoryText.Write(invInstances);

    public static List<InvInstance?> DataToInstances(string? dataString) => InventoryText.Read(dataString);

    /// <summary>Items that the game no longer defines are left out.</summary>
    public static InvCollection LoadData(string? dataString) => new(DataToInstances(dataString), allowEmptySlots: true);

    /// <summary>As the other overload; none for an undefined item.</summary>
    internal static IEnumerable<InvInstance> SplitIntoStacks(int itemID, int amount) =>
        KickStarter.inventoryManager.GetItem(itemID) is { } item ? SplitIntoStacks(item, amount) : [];

    /// <summary>New stacks that hold the amount between them, each as full as a slot can be.</summary>
    internal static IEnumerable<InvInstance> SplitIntoStacks(InvItem item, int amount)
    {
        item.Upgrade();
        for (; item.canCarryMultiple && amount > item.maxCount; amount -= item.maxCount)
            yield return new InvInstance(item, item.maxCount);
        yield return new InvInstance(item, amount);
    }

    internal void TakeLimitsOf(Container container)
    {
        maxSlots = container.maxSlots;
        limitToCategoryIDs = container.limitToCategory ? container.categoryIDs : null;
    }

    internal void Clean()
    {
        if (maxSlots > 0 && invInstances.Count > maxSlots)
            invInstances.RemoveRange(maxSlots, invInstances.Count - maxSlots);

        bool keepsGaps = CanBeReordered;
        for (int i = invInstances.Count - 1; i >= 0; i--)
        {
            if (InvInstance.IsValid(invInstances[i]))
                continue;
            if (keepsGaps && i < invInstances.Count - 1)
                invInstances[i] = null;
            else
                invInstances.RemoveAt(i);
        }
    }

    internal void CleanAndRefreshMenus()
    {
        Clean();
        RuntimeInventory.RefreshMenus();
    }

    /// <summary>A removed stack may still be selected, and must not be usable then.</summary>
    private static void UseUp(IEnumerable<InvInstance> stacks)
    {
        foreach (InvInstance stack in stacks)
            stack.Count = 0;
    }

    private static int IntOf(InvVar? property) => property?.type == VariableType.Integer ? property.val : 0;

    private static float FloatOf(InvVar? property) => property?.type == VariableType.Float ? property.floatVal : 0;

    private int CountUnits(int? itemID, int? categoryID, bool includeMultipleInSameSlot)
    {
        int total = 0;
        foreach (InvInstance? slot in invInstances)
        {
            if (!InvInstance.IsValid(slot) || (itemID != null && slot.itemID != itemID))
                continue;
            if (categoryID == null || slot.invItem!.binID == categoryID)
                total += includeMultipleInSameSlot && slot.invItem!.canCarryMultiple ? slot.count : 1;
        }
        return total;
    }
}
