/*
 * Selects a stack of an item or clears the current selection. Run checks that selecting is allowed
 * and that the item exists, then Select works out the number of units and asks FindStack for a
 * stack. What FindStack may do depends on carryCondition: use a carried stack, change the
 * inventory to provide one, or return an instance that is not carried at all.
 */
namespace TLW;

/// <summary>Selects an item, as a click on it would, or clears the selection.</summary>
public class ActionInventorySelect : Action
{
    public enum InventorySelectType
    {
        SelectItem,
        DeselectActive,
    }

    public enum CarryCondition
    {
        OnlyIfCarrying,
        AddIfNotCarrying,
        IgnoreCurrentInventory,
    }

    public InventorySelectType selectType;
    public SelectItemMode selectItemMode;
    public CarryCondition carryCondition;
    public bool giveToPlayer; // legacy form of AddIfNotCarrying

    public int invID;
    public int parameterID = -1;
    public bool setAmount;
    public int amount = 1;
    public int amountParameterID = -1;

    public override ActionCategory Category => ActionCategory.Inventory;
    public override string Title => "Select";
    public override string Description => "Selects an inventory item or deselects the selected one.";
    public override bool RepeatsWhenSkipped => false;

    private static RuntimeInventory Inventory => KickStarter.runtimeInventory;

    public static ActionInventorySelect CreateNew_Select(
        int itemID,
        bool addIfNotCarrying = false,
        SelectItemMode selectItemMode = SelectItemMode.Use
    ) =>
        new()
        {
            invID = itemID,
            carryCondition = addIfNotCarrying ? CarryCondition.AddIfNotCarrying : CarryCondition.OnlyIfCarrying,
            selectItemMode = selectItemMode,
        };

    public static ActionInventorySelect CreateNew_DeselectActive() => new() { selectType = InventorySelectType.DeselectActive };

    public override void Upgrade()
    {
        if (giveToPlayer)
            carryCondition = CarryCondition.AddIfNotCarrying;
        giveToPlayer = false;
        base.Upgrade();
    }

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        invID = AssignInvItemID(parameters, parameterID, invID);
        amount = AssignInteger(parameters, amountParameterID, amount);
    }

    public override float Run()
    {
        // Run does nothing without a runtime inventory. Clearing the selection needs no more than
        // this, whereas selecting also depends on the settings and a known item.
        if (KickStarter.Optional.runtimeInventory == null)
            return 0;
        if (selectType == InventorySelectType.DeselectActive)
            Inventory.SetNull();
        else if (KickStarter.settingsManager.CanSelectItems(true) && KickStarter.inventoryManager.GetItem(invID) is { } item)
            Select(item);
        return 0;
    }

    private void Select(InvItem item)
    {
        // An amount of 5 with a maxCount of 3 gives 3 units. Without setAmount, or for an item
        // that cannot be stacked, it is 1.
        int units = setAmount && item.canCarryMultiple ? Math.Min(amount, item.maxCount) : 1;
        if (FindStack(item, units) is not { } stack)
            return;

        // Selecting what is selected already would deselect it.
        stack.Deselect();
        stack.Select(selectItemMode);
        // FindStack may return a stack smaller than asked for: with 5 units wanted and 2 held,
        // transferCount becomes 2. A negative amount becomes 0.
        if (item.canCarryMultiple)
            stack.transferCount = Math.Clamp(units, 0, stack.count);
    }

    private InvInstance? FindStack(InvItem item, int units)
    {
        if (carryCondition == CarryCondition.IgnoreCurrentInventory)
            return new InvInstance(item, units);

        InvInstance[] carried = Inventory.GetInstances(invID);
        // The first stack that is large enough wins. For 4 units and stacks of 2 and 6, that is
        // the second.
        if (Array.Find(carried, stack => stack.count >= units) is { } largeEnough)
            return largeEnough;
        // Falls back to the last stack, however small. With none carried this is null, and Select
        // returns with the present selection unchanged.
        if (carryCondition == CarryCondition.OnlyIfCarrying)
            return carried.LastOrDefault();
        if (carried.Length == 0)
            return Inventory.PlayerInvCollection.AddToEnd(new InvInstance(item, units));
        // The item is carried, but no stack is large enough, so the first is raised instead of
        // adding another. Stacks of 2 and 1 with 4 units wanted become 4 and 1.
        carried[0].Count = units;
        return carried[0];
    }
}
