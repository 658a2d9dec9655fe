/*
 * Decides which action list runs, or whether the item gets selected, when a stack is examined,
 * used or combined with another. Examine and both Use methods go through Run, which raises the use
 * event before starting the list. Combine looks for a matching combination, but sends two stacks
 * of the same item to DropOnSameItem, which may examine, pick another unit or merge. Invalid
 * stacks are ignored, and the settings decide when the selection is dropped.
 */
namespace TLW;

/// <summary>The rules for examining, using and combining items, called through <see cref="InvInstance"/>.</summary>
internal static class ItemInteractions
{
    /// <summary>While dialogue options are shown, items can only be used where the settings allow it.</summary>
    public static bool AreBlockedByConversation =>
        KickStarter.stateHandler.gameState == GameState.DialogOptions
        && !Settings.allowInventoryInteractionsDuringConversations
        && !Settings.allowGameplayDuringConversations;

    public static bool HasMultipleInteractions => Settings.InventoryInteractions == InventoryInteractions.Multiple;

    public static bool CyclesCursor => Settings.SelectInteractionMethod() == SelectInteractions.CyclingCursorAndClickingHotspot;

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static RuntimeInventory Inventory => KickStarter.runtimeInventory;

    /// <summary>
    /// Does nothing without a look list, and unlike Use it does not check for a running
    /// conversation.
    /// </summary>
    public static void Examine(InvInstance item)
    {
        if (InvInstance.IsValid(item) && item.invItem!.lookActionList.OrNull() is { } list)
            Run(item, KickStarter.cursorManager.lookCursor_ID, list);
    }

    public static void Use(InvInstance item, bool selectIfUnhandled)
    {
        if (!InvInstance.IsValid(item) || AreBlockedByConversation)
            return;

        if (item.invItem!.useActionList.OrNull() is { } list)
        {
            // The selection is cleared before the list starts, so anything the list selects stays
            // selected.
            Inventory.SetNull();
            Run(item, 0, list);
        }
        else if (selectIfUnhandled && Settings.CanSelectItems(true))
            item.Select();
    }

    public static void Use(InvInstance item, int iconID)
    {
        if (!InvInstance.IsValid(item) || AreBlockedByConversation)
            return;

        // Only enabled interactions are searched. One that is disabled, or has no action list,
        // continues to the selection and unhandled cases below.
        InvInteraction? defined = Array.Find(item.enabledInteractions, interaction => interaction.icon.id == iconID);
        bool canSelect = HasMultipleInteractions && Settings.CanSelectItems(false);
        if (defined?.actionList.OrNull() is { } list)
            Run(item, iconID, list);
        else if (canSelect && Settings.selectInvWithUnhandled && Settings.selectInvWithIconID == iconID)
            item.Select(SelectItemMode.Use);
        else if (canSelect && Settings.giveInvWithUnhandled && Settings.giveInvWithIconID == iconID)
            item.Select(SelectItemMode.Give);
        else
            Run(item, iconID, KickStarter.cursorManager.GetUnhandledInteraction(iconID));
    }

    /// <param name="isOffered">The player has chosen from the first item's own combinations, so these come first.</param>
    public static void Combine(InvInstance item, InvInstance? other, bool allowSelfCombining, bool isOffered = false)
    {
        if (!InvInstance.IsValid(item) || !InvInstance.IsValid(other))
            return;
        if (item.invItem == other.invItem && !allowSelfCombining)
        {
            DropOnSameItem(item, other);
            return;
        }

        EventManager.Call_OnCombineInventory(item, other);
        InvCombineInteraction? defined = isOffered ? FindCombination(item, other) : null;
        // Normally the target's definition decides: using item 3 on item 5 searches item 5's
        // combinations for ID 3. Item 3's own list is searched for ID 5 first when offered, or
        // afterwards when reversal or the cycling cursor permits it.
        defined ??= FindCombination(other, item);
        if (Settings.reverseInventoryCombinations || (CyclesCursor && HasMultipleInteractions))
            defined ??= FindCombination(item, other);

        if (defined != null ? Settings.inventoryDisableDefined : Settings.inventoryDisableUnhandled)
            Inventory.SetNull();
        ActionListAsset? unhandled = item.invItem!.unhandledCombineActionList.OrNull()
            ?? KickStarter.inventoryManager.unhandledCombine;
        // The unhandled list, the item's own before the general one, runs only when no combination
        // was found; a combination without a list does not fall back to it.
        TaleGame.RunActionListAsset(defined != null ? defined.actionList : unhandled);
    }

    private static void Run(InvInstance item, int iconID, ActionListAsset? list)
    {
        EventManager.Call_OnUseInventory(item, iconID);
        TaleGame.RunActionListAsset(list);
    }

    private static InvCombineInteraction? FindCombination(InvInstance owner, InvInstance other) =>
        Array.Find(owner.enabledCombineInteractions, combination => combination.combineID == other.itemID);

    /// <summary>
    /// Both arguments share a definition, and may even be the very same stack.
    /// </summary>
    private static void DropOnSameItem(InvInstance item, InvInstance other)
    {
        if (Settings.InventoryDragDrop)
        {
            bool wasDragged = KickStarter.playerInput.dragState == DragState.Inventory;
            bool hasThreshold = Settings.dragThreshold > 0;
            bool looksOnClick = !wasDragged && Settings.inventoryDropLookNoDrag;
            // With a threshold of 0, every drop counts here, dragged or not.
            bool looksOnDrop = Settings.inventoryDropLook && (wasDragged || !hasThreshold);
            bool hasInteractionMenu =
                Settings.interactionMethod == TLW_InteractionMethod.ChooseHotspotThenInteraction && HasMultipleInteractions;
            if (hasInteractionMenu && hasThreshold && looksOnClick)
            {
                Inventory.ShowInteractions(other);
                // Leaves early, so opening the menu neither merges the stacks nor clears the
                // selection.
                return;
            }
            if (!hasInteractionMenu && (looksOnClick || looksOnDrop))
                other.Examine();
        }

        // Clicking the selected stack on itself picks one more unit; once all units are picked,
        // CanStack is false and the code below deselects instead.
        if (item == other && item.IsSelected && item.CanStack())
        {
            item.AddStack();
            return;
        }
        if (item != other && item.invItem!.IsStackable)
            Merge(item, other);
        Inventory.SetNull();
        EventManager.Call_OnCombineInventory(item, other);
    }

    private static void Merge(InvInstance item, InvInstance other)
    {
        // Moving 5 units onto a stack of 8 with a maximum of 10 moves 2 and leaves 3 behind.
        int amount = Math.Min(item.TransferAmount, other.Capacity);
        if (amount <= 0)
            return;
        InvCollection? source = item.GetSource();
        // The old count of the target is read before Take runs, so the two must be different
        // stacks, as the caller ensures; otherwise the subtraction would be overwritten.
        other.Count += item.Take(amount).count;
        source?.CleanAndRefreshMenus();
    }
}
