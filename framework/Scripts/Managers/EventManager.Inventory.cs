/*
 * Reports what happens to inventory items, in pairs of events: a plain one that passes the
 * InvItem, and an _Alt one that passes the InvInstance. Where both are raised, the plain one comes
 * first. Additions and removals go through RaiseChange, which looks at the collection to decide
 * between player and container listeners before it calls the _Alt ones. Selection skips that
 * routing. Methods for using, combining and highlighting items first test their instances with
 * IsValid, and raise neither event if the test fails.
 */
namespace TLW;

/// <summary>Items that are gained, lost, selected, used and combined, by a player or in a container, and crafting.</summary>
public partial class EventManager
{
    /// <summary>
    /// Besides additions and removals, this type serves OnInventoryInteract, where the second
    /// argument is the iconID and not an amount.
    /// </summary>
    public delegate void Delegate_ChangeInventory(InvItem? invItem, int amount);
    public delegate void Delegate_ChangeInventory_Alt(InvCollection invCollection, InvInstance invInstance, int amount);
    public delegate void Delegate_Inventory(InvItem? invItem);
    public delegate void Delegate_InventoryHover(InvCollection? invCollection, InvInstance? invInstance);
    public delegate void Delegate_Inventory_Alt(InvCollection? invCollection, InvInstance invInstance);
    public delegate void Delegate_InteractInventory_Alt(InvInstance invInstance, int iconID);
    public delegate void Delegate_CombineInventory(InvItem invItem, InvItem invItem2);
    public delegate void Delegate_CombineInventory_Alt(InvInstance invInstanceA, InvInstance invInstanceB);
    public delegate void Delegate_InventoryHighlight(InvItem invItem, HighlightType highlightType);
    public delegate void Delegate_InventoryHighlight_Alt(InvInstance invInstance, HighlightType highlightType);
    public delegate void Delegate_Container(Container container);
    /// <summary>
    /// Carries no amount, so a listener that needs the number moved has to use the _Alt event,
    /// which is raised after this one.
    /// </summary>
    public delegate void Delegate_ContainerItem(Container container, InvInstance containerItem);
    public delegate void Delegate_Crafting(Recipe recipe, InvInstance invInstance);
    public delegate void Delegate_OnInventorySpawn(InvInstance invInstance, SceneItem sceneItem);

    public static Delegate_ChangeInventory? OnInventoryAdd;
    public static Delegate_ChangeInventory? OnInventoryRemove;
    public static Delegate_ChangeInventory? OnInventoryInteract;
    public static Delegate_ChangeInventory_Alt? OnInventoryAdd_Alt;
    public static Delegate_ChangeInventory_Alt? OnInventoryRemove_Alt;
    public static Delegate_InteractInventory_Alt? OnInventoryInteract_Alt;
    public static Delegate_Inventory? OnInventorySelect;
    public static Delegate_Inventory? OnInventoryDeselect;
    public static Delegate_Inventory_Alt? OnInventorySelect_Alt;
    public static Delegate_Inventory_Alt? OnInventoryDeselect_Alt;
    public static Delegate_InventoryHover? OnInventoryHover;
    public static Delegate_CombineInventory? OnInventoryCombine;
    public static Delegate_CombineInventory_Alt? OnInventoryCombine_Alt;
    public static Delegate_InventoryHighlight? OnInventoryHighlight;
    public static Delegate_InventoryHighlight_Alt? OnInventoryHighlight_Alt;
    public static Delegate_ContainerItem? OnContainerAdd;
    public static Delegate_ContainerItem? OnContainerRemove;
    public static Delegate_ContainerItem? OnContainerRemoveFail;
    public static Delegate_Container? OnContainerOpen;
    public static Delegate_Container? OnContainerClose;
    public static Delegate_Crafting? OnCraftingSucceed;
    public static Delegate_OnInventorySpawn? OnInventorySpawn;

    /// <summary>
    /// Raises a change of the collection, or of the one that holds the item if none is given. The plain events cover the player's
    /// items, the container events a container's; the <c>_Alt</c> events cover every collection. An amount below 0 means the
    /// whole stack.
    /// </summary>
    public static void Call_OnChangeInventory(
        InvCollection? invCollection,
        InvInstance? invInstance,
        InventoryEventType inventoryEventType,
        int amountOverride = -1
    )
    {
        // Without an instance there is neither an item to report nor a source to look up, so
        // nothing is raised.
        if (invInstance is null)
            return;

        // The instance is asked for its source only if the caller gave no collection. The result
        // can still be null, and the cases below treat that differently.
        InvCollection? collection = invCollection ?? invInstance.GetSource();
        // For a stack of 5, the default of -1 gives 5 and an override of 2 gives 2. An override of
        // 0 stays 0 and is still reported.
        int amount = amountOverride < 0 ? invInstance.count : amountOverride;
        switch (inventoryEventType)
        {
            case InventoryEventType.Add:
                // The delegates are read here, before any listener runs. A listener that
                // subscribes to or leaves one of these events during the call therefore takes
                // effect from the next change.
                RaiseChange(collection, invInstance, amount, OnInventoryAdd, OnContainerAdd, OnInventoryAdd_Alt);
                break;

            case InventoryEventType.Remove:
                RaiseChange(collection, invInstance, amount, OnInventoryRemove, OnContainerRemove, OnInventoryRemove_Alt);
                break;

            case InventoryEventType.Select:
                // Raised whatever the collection is, a container's included, and even when there
                // is none. The amount plays no part in selecting or deselecting.
                OnInventorySelect?.Invoke(invInstance.invItem);
                // With no collection the _Alt event is skipped, so its listeners are given one
                // whenever they hear of a selection.
                if (collection != null)
                    OnInventorySelect_Alt?.Invoke(collection, invInstance);
                break;

            case InventoryEventType.Deselect:
                OnInventoryDeselect?.Invoke(invInstance.invItem);
                // Raised even when the collection is null, unlike the selection above, so
                // listeners must check the collection before they use it.
                OnInventoryDeselect_Alt?.Invoke(collection, invInstance);
                break;
        }
    }

    public static void Call_OnInventoryHover(InvCollection? invCollection, InvInstance? invInstance) =>
        OnInventoryHover?.Invoke(invCollection, invInstance);

    public static void Call_OnUseInventory(InvInstance? invInstance, int iconID)
    {
        // IsValid takes a null instance too, so callers need not check for one beforehand.
        if (!InvInstance.IsValid(invInstance))
            return;
        // The iconID travels in the parameter that the delegate type calls amount.
        OnInventoryInteract?.Invoke(invInstance.invItem, iconID);
        OnInventoryInteract_Alt?.Invoke(invInstance, iconID);
    }

    public static void Call_OnCombineInventory(InvInstance? invInstanceA, InvInstance? invInstanceB)
    {
        // Both instances must be valid; if either is not, the combination goes unreported.
        if (!InvInstance.IsValid(invInstanceA) || !InvInstance.IsValid(invInstanceB))
            return;
        // The ! relies on IsValid having vouched for the items. The order of A and B is kept, so a
        // listener that looks for a pair should test it both ways round.
        OnInventoryCombine?.Invoke(invInstanceA.invItem!, invInstanceB.invItem!);
        OnInventoryCombine_Alt?.Invoke(invInstanceA, invInstanceB);
    }

    public static void Call_OnInventoryHighlight(InvInstance? invInstance, HighlightType highlightType)
    {
        if (!InvInstance.IsValid(invInstance))
            return;
        OnInventoryHighlight?.Invoke(invInstance.invItem!, highlightType);
        OnInventoryHighlight_Alt?.Invoke(invInstance, highlightType);
    }

    /// <summary>
    /// Raises OnContainerRemoveFail, and needs both a live container and a valid instance.
    /// </summary>
    public static void Call_OnUseContainerFail(Container? container, InvInstance? invInstance)
    {
        if (container.Alive() && InvInstance.IsValid(invInstance))
            OnContainerRemoveFail?.Invoke(container, invInstance);
    }

    public static void Call_OnContainerOpenClose(Container? container, bool wasOpened)
    {
        if (container.Alive())
            (wasOpened ? OnContainerOpen : OnContainerClose)?.Invoke(container);
    }

    public static void Call_OnCraftingSucceed(Recipe recipe, InvInstance invInstance) =>
        OnCraftingSucceed?.Invoke(recipe, invInstance);

    public static void Call_OnInventorySpawn(InvInstance invInstance, SceneItem sceneItem) =>
        OnInventorySpawn?.Invoke(invInstance, sceneItem);

    /// <summary>
    /// Calls at most two of the three delegates: the player's or the container's, then the one for
    /// any collection. The caller passes the three that belong to the same kind of change.
    /// </summary>
    private static void RaiseChange(
        InvCollection? collection,
        InvInstance invInstance,
        int amount,
        Delegate_ChangeInventory? ofPlayer,
        Delegate_ContainerItem? ofContainer,
        Delegate_ChangeInventory_Alt? ofAny
    )
    {
        // An instance that belongs to no collection has nobody to notify, so not even the _Alt
        // event is raised.
        if (collection is null)
            return;

        // The player test comes first, so a player's collection never reaches the container event.
        // The pattern below it rejects both a missing and a destroyed container.
        if (collection.IsPlayerInventory())
            ofPlayer?.Invoke(invInstance.invItem, amount);
        else if (collection.GetSourceContainer() is { IsDestroyed: false } container)
            ofContainer?.Invoke(container, invInstance);
        // Also reached when the collection is neither a player's nor a live container's, in which
        // case this is the only event for the change.
        ofAny?.Invoke(collection, invInstance, amount);
    }
}
