namespace TLW;

/// <summary>
/// Steps through an item's interactions for the cycling selection methods, as <see cref="HotspotCycle"/> does for a hotspot: first
/// the enabled interactions, then the carried items that combine with it.
/// </summary>
internal sealed class ItemCycle(InvInstance item)
{
    private MatchingInvInteractionData? _matchingItems;

    /// <summary>The ID of the carried item at the current position; -1 when that is not past the interactions.</summary>
    public int ActiveItemID
    {
        get
        {
            int entry = KickStarter.playerInteraction.InteractionIndex - item.enabledInteractions.Length;
            MatchingInvInteractionData matching = GetMatchingItems(false);
            if (entry < 0 || entry >= matching.NumMatchingInteractions)
                return -1;
            return item.enabledCombineInteractions[matching.GetInvInteractionIndex(entry)].combineID;
        }
    }

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static RuntimeInventory Inventory => KickStarter.runtimeInventory;

    private int Length => item.enabledInteractions.Length + GetMatchingItems(false).NumMatchingInteractions;

    public MatchingInvInteractionData GetMatchingItems(bool rebuild)
    {
        if (rebuild || _matchingItems == null)
            _matchingItems = new MatchingInvInteractionData(item);
        return _matchingItems;
    }

    public void ForgetMatchingItems() => _matchingItems = null;

    public ItemCycle CopyFor(InvInstance copy) => new(copy) { _matchingItems = _matchingItems };

    public int GetNext(int position) => position + 1 < Length ? position + 1 : 0;

    public int GetPrevious(int position) => position > 0 ? position - 1 : Length - 1;

    /// <summary>Keeps the remembered position on the same interaction when one before it is switched.</summary>
    public void KeepPosition(int switchedIndex, int listStart, bool isEnabled)
    {
        if (switchedIndex >= 0 && listStart + switchedIndex <= item.lastInteractionIndex)
            item.lastInteractionIndex += isEnabled ? 1 : -1;
    }

    /// <summary>Returns to the interaction that was last chosen here, or to the first one, as the settings say.</summary>
    public void Restore()
    {
        bool isHoldingItem = InvInstance.IsValid(Inventory.SelectedInstance) && Settings.CanSelectItems(false);
        if (!InvInstance.IsValid(item) || isHoldingItem || !ItemInteractions.CyclesCursor)
            return;

        PlayerInteraction interaction = KickStarter.playerInteraction;
        GetMatchingItems(rebuild: true);
        if (Settings.whenReselectHotspot == WhenReselectHotspot.ResetIcon)
        {
            item.lastInteractionIndex = 0;
            interaction.InteractionIndex = 0;
        }
        if (Settings.whenReselectHotspot != WhenReselectHotspot.RestoreHotspotIcon)
            return;

        interaction.InteractionIndex = item.lastInteractionIndex;
        int otherItemID = ActiveItemID;
        if (!Settings.cycleInventoryCursors)
        {
            if (otherItemID >= 0)
                interaction.InteractionIndex = -1;
        }
        else if (otherItemID >= 0)
            Inventory.SelectItemByID(otherItemID);
        else if (ItemInteractions.HasMultipleInteractions)
            Inventory.SetNull();
    }
}
