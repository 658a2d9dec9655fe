/*
 * Steps one shared index through the interactions on offer and turns it into a verb ID. The index
 * lives in PlayerInteraction, not here, so other code can read or set it between calls. Step and
 * GetVerbID look at a hovered item before the active hotspot. With a cycling cursor a step also
 * changes the selected item and stores the index on the item or hotspot it belongs to.
 */
namespace TLW;

/// <summary>Moves <see cref="PlayerInteraction.InteractionIndex"/> through the interactions of the hovered item or the active hotspot.</summary>
internal sealed class InteractionCycle(PlayerInteraction interaction)
{
    private static SettingsManager Settings => KickStarter.settingsManager;
    private static RuntimeInventory Inventory => KickStarter.runtimeInventory;
    private static InvInstance? HoveredItem => InvInstance.OrNull(Inventory.HoverInstance);
    private static bool CyclesCursor => Settings.SelectInteractionMethod() == SelectInteractions.CyclingCursorAndClickingHotspot;

    private int Index
    {
        get => interaction.InteractionIndex;
        set => interaction.InteractionIndex = value;
    }

    public void Reset()
    {
        // Unlike in Step, the hotspot comes first here. Without one, a hovered item starts at 0,
        // and -1 means there is nothing to cycle.
        if (interaction.GetActiveHotspot() is { } hotspot)
            Index = hotspot.FindFirstEnabledInteraction();
        else
            Index = HoveredItem is null ? -1 : 0;
    }

    public void Step(bool goForward)
    {
        if (HoveredItem is { } item)
            StepItem(item, goForward);
        else if (interaction.GetActiveHotspot() is { } hotspot)
            StepHotspot(hotspot, goForward);
    }

    /// <summary>An index that stands on no usable interaction is moved to the first one.</summary>
    public int GetVerbID()
    {
        // Where the menu itself is clicked, no verb is chosen by cycling, so the index is not
        // consulted.
        if (Settings.SelectInteractionMethod() == SelectInteractions.ClickingMenu)
            return -1;
        if (HoveredItem is { } item && Settings.InventoryInteractions == InventoryInteractions.Multiple)
            return GetVerbID(item);
        return interaction.GetActiveHotspot() is { } hotspot ? GetVerbID(hotspot) : -1;
    }

    private void StepItem(InvInstance item, bool goForward)
    {
        // An item with a single interaction gives a cycling cursor nothing to step through.
        if (CyclesCursor && Settings.InventoryInteractions == InventoryInteractions.Single)
            return;

        Index = goForward ? item.GetNextInteraction(Index) : item.GetPreviousInteraction(Index);
        if (!CyclesCursor)
            return;
        SelectCycledItem(item.GetActiveInvButtonID());
        item.lastInteractionIndex = Index;
    }

    private void StepHotspot(Hotspot hotspot, bool goForward)
    {
        bool includesItems = CyclesCursor || Settings.cycleInventoryCursors;
        // With 2 matching items, 2 is passed on so that the cycle can run on past the verbs. If
        // items are left out, 0 keeps it to the verbs.
        int itemCount = includesItems ? hotspot.GetMatchingInvInteractionData(true).NumMatchingInteractions : 0;
        Index = goForward ? hotspot.GetNextInteraction(Index, itemCount) : hotspot.GetPreviousInteraction(Index, itemCount);
        if (!CyclesCursor)
            return;
        SelectCycledItem(hotspot.GetActiveInvButtonID());
        hotspot.lastInteractionIndex = Index;
    }

    private static void SelectCycledItem(int itemID)
    {
        // A negative ID means that the step landed on a verb, so an item picked up by an earlier
        // step is let go of. Otherwise the selection changes only if items are cycled as cursors.
        if (itemID < 0)
            Inventory.SetNull();
        else if (Settings.cycleInventoryCursors)
            Inventory.SelectItemByID(itemID, SelectItemMode.Use, false);
    }

    private int GetVerbID(InvInstance item)
    {
        if (Index < 0 && CyclesCursor)
            Index = 0;
        // With 3 interactions the valid indices are 0 to 2, so 3 gives -1, and so does an
        // interaction without an icon.
        return Index >= 0 && Index < item.enabledInteractions.Length ? item.enabledInteractions[Index].icon?.id ?? -1 : -1;
    }

    private int GetVerbID(Hotspot hotspot)
    {
        // With 3 use buttons an index of 3 or more stands on no verb. StepHotspot can get there by
        // counting matching items.
        if (Index >= hotspot.useButtons.Count)
            return -1;
        // A disabled button is passed over only with a cycling cursor. Otherwise its icon is still
        // returned.
        if (Index >= 0 && !(CyclesCursor && hotspot.useButtons[Index].isDisabled))
            return hotspot.useButtons[Index].iconID;

        // This getter writes the shared index, so asking for the verb can move the cycle to the
        // first enabled interaction.
        Index = hotspot.FindFirstEnabledInteraction();
        return hotspot.GetFirstUseIcon();
    }
}
