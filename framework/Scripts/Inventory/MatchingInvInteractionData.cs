namespace TLW;

/// <summary>The carried items that can be used on an item or a hotspot, each with the interaction that it would run.</summary>
public class MatchingInvInteractionData
{
    public readonly List<InvInstance> invInstances = [];

    /// <summary>Indices into the item's enabled combinations, or into the hotspot's inventory buttons.</summary>
    public readonly List<int> invInteractionIndices = [];
    public readonly List<SelectItemMode> selectItemModes = [];

    /// <summary>Every carried stack that the item has an enabled combination with.</summary>
    public MatchingInvInteractionData(InvInstance target)
    {
        if (!AreItemsOffered)
            return;
        for (int i = 0; i < target.enabledCombineInteractions.Length; i++)
        {
            foreach (
                InvInstance carried in KickStarter.runtimeInventory.GetInstances(target.enabledCombineInteractions[i].combineID)
            )
                Add(carried, i, SelectItemMode.Use);
        }
    }

    /// <summary>For each enabled inventory button of the hotspot, the first carried stack of its item.</summary>
    public MatchingInvInteractionData(Hotspot hotspot)
    {
        if (!AreItemsOffered)
            return;
        for (int i = 0; i < hotspot.invButtons.Count; i++)
        {
            Button button = hotspot.invButtons[i];
            if (!button.isDisabled && KickStarter.runtimeInventory.GetInstance(button.invID) is { } carried)
                Add(carried, i, button.selectItemMode);
        }
    }

    public int NumMatchingInteractions => invInstances.Count;

    /// <summary>A cursor that cycles through interactions may be set to leave items out.</summary>
    private static bool AreItemsOffered =>
        KickStarter.settingsManager.cycleInventoryCursors
        || KickStarter.settingsManager.SelectInteractionMethod() != SelectInteractions.CyclingCursorAndClickingHotspot;

    public int GetInvInteractionIndex(int index) => invInteractionIndices[index];

    /// <summary>Makes the entry's item be used or given, as its interaction expects.</summary>
    public void SetSelectItemMode(int index)
    {
        if (index >= 0 && index < invInstances.Count)
            invInstances[index].SelectItemMode = selectItemModes[index];
    }

    private void Add(InvInstance carried, int interactionIndex, SelectItemMode mode)
    {
        invInstances.Add(carried);
        invInteractionIndices.Add(interactionIndex);
        selectItemModes.Add(mode);
    }
}
