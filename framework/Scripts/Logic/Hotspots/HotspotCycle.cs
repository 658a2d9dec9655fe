namespace TLW;

/// <summary>
/// Steps through a hotspot's interactions for the cycling selection methods. Positions 0 to n - 1 are the use buttons; after
/// them come the inventory buttons whose items the player carries. <see cref="PlayerInteraction"/> holds the current position.
/// </summary>
internal sealed class HotspotCycle(Hotspot hotspot)
{
    private MatchingInvInteractionData? _matchingItems;

    /// <summary>The inventory button at the current position, if the position is past the use buttons.</summary>
    public Button? ActiveInvButton
    {
        get
        {
            int entry = KickStarter.playerInteraction.InteractionIndex - UseButtons.Count;
            if (entry < 0 || entry >= GetMatchingItems(false).NumMatchingInteractions)
                return null;

            // The buttons may have been replaced since the matches were cached.
            int index = GetMatchingItems(false).GetInvInteractionIndex(entry);
            return index < hotspot.invButtons.Count ? hotspot.invButtons[index] : null;
        }
    }

    private List<Button> UseButtons => hotspot.useButtons;

    /// <summary>The inventory interactions that the player can perform with the items carried.</summary>
    public MatchingInvInteractionData GetMatchingItems(bool rebuild)
    {
        if (rebuild || _matchingItems is null)
            _matchingItems = new MatchingInvInteractionData(hotspot);
        return _matchingItems;
    }

    public int GetNext(int position, int itemCount)
    {
        int next = position + 1;
        if (position < UseButtons.Count && hotspot.IsSingleInteraction())
            next = UseButtons.Count;
        while (next < UseButtons.Count && UseButtons[next].isDisabled)
            next++;
        return next < UseButtons.Count + itemCount ? next : hotspot.FindFirstEnabledInteraction();
    }

    public int GetPrevious(int position, int itemCount)
    {
        int previous = Math.Min(position, UseButtons.Count + itemCount) - 1;
        while (previous >= 0 && previous < UseButtons.Count && UseButtons[previous].isDisabled)
            previous--;
        return previous >= 0 ? previous : hotspot.FindLastEnabledInteraction(itemCount);
    }

    /// <summary>Returns to the interaction that was last chosen here, or to the first one, as the settings say.</summary>
    public void Restore()
    {
        SettingsManager settings = KickStarter.settingsManager;
        PlayerInteraction interaction = KickStarter.playerInteraction;
        if (!settings.cycleInventoryCursors && InvInstance.IsValid(KickStarter.runtimeInventory.SelectedInstance))
            return;

        GetMatchingItems(true);
        if (settings.whenReselectHotspot == WhenReselectHotspot.ResetIcon)
        {
            hotspot.lastInteractionIndex = 0;
            interaction.InteractionIndex = 0;
            return;
        }

        interaction.InteractionIndex = hotspot.lastInteractionIndex;
        int itemID = hotspot.GetActiveInvButtonID();
        if (!settings.cycleInventoryCursors && itemID >= 0)
            interaction.InteractionIndex = -1;
        else
            KickStarter.runtimeInventory.SelectItemByID(itemID, SelectItemMode.Use, false);
    }
}
