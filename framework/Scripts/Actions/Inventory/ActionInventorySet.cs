/*
 * Changes what a player carries, with invAction choosing between adding, replacing and removing.
 * Run expects AssignValues to have resolved the IDs and the amount, and hands the work to a helper
 * or directly to the runtime inventory. Units and OwnerID turn the setAmount and setPlayer options
 * into plain values for these calls. Where the current player loses an item, the selection is
 * dealt with first, so that it does not outlast the item.
 */
namespace TLW;

/// <summary>Adds items to a player's inventory, removes them or replaces one with another.</summary>
public class ActionInventorySet : Action
{
    public enum ItemRemoveMethod
    {
        SpecificItem,
        LastSelectedItem,
        AllItems,
    }

    public InvAction invAction;
    public int invID;
    public int parameterID = -1;
    public bool setAmount;
    public int amount = 1;
    public int amountParameterID = -1;
    public bool addToFront;

    public ItemRemoveMethod itemRemoveMethod;
    public bool removeLast; // legacy form of LastSelectedItem

    /// <summary>The item that <see cref="InvAction.Replace"/> takes away.</summary>
    public int invIDReplace;
    public int replaceParameterID = -1;

    /// <summary>Acts on <see cref="playerID"/> instead of the current player. The factories leave it off.</summary>
    public bool setPlayer;
    public int playerID;

    public override ActionCategory Category => ActionCategory.Inventory;
    public override string Title => "Add or remove";
    public override string Description => "Adds items to the player's inventory or removes them.";
    public override bool RepeatsWhenSkipped => false;

    private static RuntimeInventory Inventory => KickStarter.runtimeInventory;
    private int Units => setAmount ? amount : 1;
    /// <summary>
    /// All three conditions must hold. If playerID is the current player, or inventories are not
    /// per player, the action takes the path for the current player.
    /// </summary>
    private bool IsForOtherPlayer => setPlayer && PlayerInventories.IsPerPlayer && PlayerInventories.IsOtherPlayer(playerID);
    /// <summary>
    /// The removal calls take -1 for the current player, which is why the methods named for another
    /// player serve both cases.
    /// </summary>
    private int OwnerID => IsForOtherPlayer ? playerID : -1;

    /// <summary>
    /// An amount of 1 or less leaves setAmount off, and Units is then 1, so passing 0 also adds one
    /// unit.
    /// </summary>
    public static ActionInventorySet CreateNew_Add(int itemID, bool addToFront = false, int amountToAdd = 1, int playerID = -1) =>
        new()
        {
            invID = itemID,
            addToFront = addToFront,
            setAmount = amountToAdd > 1,
            amount = amountToAdd,
            playerID = playerID,
        };

    /// <summary>
    /// With removeAllInstances on, setAmount stays off and amountToRemove has no effect.
    /// </summary>
    public static ActionInventorySet CreateNew_Remove(
        int itemID,
        bool removeAllInstances = true,
        int amountToRemove = 1,
        int playerID = -1
    ) =>
        new()
        {
            invAction = InvAction.Remove,
            invID = itemID,
            setAmount = !removeAllInstances,
            amount = amountToRemove,
            playerID = playerID,
        };

    public static ActionInventorySet CreateNew_Replace(int itemIDToAdd, int itemIDToRemove, int amountToAdd = 1) =>
        new()
        {
            invAction = InvAction.Replace,
            invID = itemIDToAdd,
            invIDReplace = itemIDToRemove,
            setAmount = amountToAdd > 1,
            amount = amountToAdd,
        };

    public override void Upgrade()
    {
        // Clearing the old flag keeps a later Upgrade from overriding a removal method that was
        // set in the meantime.
        if (removeLast)
            itemRemoveMethod = ItemRemoveMethod.LastSelectedItem;
        removeLast = false;
        base.Upgrade();
    }

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        invID = AssignInvItemID(parameters, parameterID, invID);
        invIDReplace = AssignInvItemID(parameters, replaceParameterID, invIDReplace);
        amount = AssignInteger(parameters, amountParameterID, amount);
    }

    public override float Run()
    {
        if (KickStarter.Optional.runtimeInventory == null)
            return 0;

        if (invAction == InvAction.Add)
            Add();
        else if (invAction == InvAction.Replace)
        {
            // The outgoing item is deselected while it is still carried. Replacing passes no
            // owner, so setPlayer and playerID play no part in it.
            DeselectItem(invIDReplace);
            Inventory.Replace(invID, invIDReplace, Units);
        }
        else if (itemRemoveMethod == ItemRemoveMethod.SpecificItem)
            RemoveSpecificItem();
        else if (itemRemoveMethod == ItemRemoveMethod.LastSelectedItem)
            RemoveLastSelected();
        else
            Inventory.RemoveAllFromOtherPlayer(OwnerID);
        return 0;
    }

    private static void DeselectItem(int itemID)
    {
        // With nothing selected the comparison is false, and the selection of a different item is
        // kept.
        if (Inventory.SelectedItem?.id == itemID)
            Inventory.SetNull();
    }

    private void Add()
    {
        if (KickStarter.inventoryManager.GetItem(invID) is not { } item)
        {
            LogWarning($"Cannot find Inventory item with ID {invID}");
            return;
        }

        // Units may exceed what one stack holds, so they are split first and each stack is added
        // by itself.
        foreach (InvInstance stack in InvCollection.SplitIntoStacks(item, Units))
        {
            if (IsForOtherPlayer)
                Inventory.AddToOtherPlayer(stack, playerID, addToFront);
            else if (addToFront)
                Inventory.PlayerInvCollection.AddToFront(stack);
            else
                Inventory.PlayerInvCollection.Add(stack);
        }
    }

    private void RemoveSpecificItem()
    {
        // The selection belongs to the current player and must survive when someone else loses the
        // same item.
        if (!IsForOtherPlayer)
            DeselectItem(invID);
        // With setAmount just that many units go; otherwise the item is removed whatever its
        // count.
        if (setAmount)
            Inventory.RemoveFromOtherPlayer(invID, amount, OwnerID);
        else
            Inventory.RemoveFromOtherPlayer(invID, OwnerID);
    }

    /// <summary>
    /// Works on the stack that was selected last, so invID, setPlayer and playerID are not
    /// consulted.
    /// </summary>
    private void RemoveLastSelected()
    {
        InvInstance? last = Inventory.LastSelectedInstance;
        if (!InvInstance.IsValid(last))
            return;

        last.Deselect();
        // Part of the stack stays if it holds more than amount: 5 units less 2 leave 3. With 2 of
        // 2 the test fails and the whole stack is removed below.
        if (setAmount && last.invItem!.canCarryMultiple && last.count > amount)
        {
            // A negative amount counts as 0, as subtracting it would add units.
            last.Count -= Math.Max(amount, 0);
            // The count was changed on the stack itself and not through the inventory's own
            // removal, so the menus are refreshed here.
            RuntimeInventory.RefreshMenus();
            return;
        }
        Inventory.SetNull();
        Inventory.Remove(last);
    }
}
