namespace TLW;

/// <summary>The hotspot's interactions: finding, switching and running its buttons.</summary>
public partial class Hotspot
{
    public bool provideUseInteraction;

    /// <summary>The single use button of old content; moved into <see cref="useButtons"/> on wake.</summary>
    public Button useButton = new();
    public List<Button> useButtons = [];

    /// <summary>One click runs the first use interaction, whatever the interaction method.</summary>
    public bool oneClick;
    public DoubleClickingHotspot doubleClickingHotspot;

    public bool provideLookInteraction;
    public Button lookButton = new();

    public bool provideInvInteraction;
    public List<Button> invButtons = [];

    // Fallbacks for a verb or item that no button handles
    public bool provideUnhandledUseInteraction;
    public Button unhandledUseButton = new();
    public bool provideUnhandledInvInteraction;
    public Button unhandledInvButton = new();

    /// <summary>The position in the interaction cycle to return to when the hotspot is selected again.</summary>
    public int lastInteractionIndex;

    /// <summary>Runs one of this hotspot's use, examine or inventory buttons as a click would.</summary>
    public void RunInteraction(Button button)
    {
        switch (GetButtonInteractionType(button))
        {
            case HotspotInteractionType.Use:
                RunUseInteraction(button.iconID);
                break;
            case HotspotInteractionType.Examine:
                RunExamineInteraction();
                break;
            case HotspotInteractionType.Inventory:
                RunInventoryInteraction(new InvInstance(button.invID, 1) { SelectItemMode = button.selectItemMode });
                break;
        }
    }

    /// <param name="iconID">-1 for the first enabled use button.</param>
    public void RunUseInteraction(int iconID = -1)
    {
        if (useButtons.Count > 0)
            KickStarter.playerInteraction.UseHotspot(this, iconID);
    }

    public void RunExamineInteraction() => KickStarter.playerInteraction.ExamineHotspot(this);

    /// <param name="invID">-1 for the selected item.</param>
    public void RunInventoryInteraction(int invID = -1) => RunInventoryInteraction(invID < 0 ? null : new InvInstance(invID, 1));

    /// <param name="invItem">Null for the selected item.</param>
    public void RunInventoryInteraction(InvItem? invItem) => RunInventoryInteraction(invItem?.id ?? -1);

    /// <param name="invInstance">Null for the selected item.</param>
    public void RunInventoryInteraction(InvInstance? invInstance) =>
        KickStarter.playerInteraction.UseInventoryOnHotspot(this, invInstance ?? KickStarter.runtimeInventory.SelectedInstance);

    /// <summary>The first use button for that verb, enabled or not.</summary>
    public Button? GetUseButton(int iconID) => useButtons.Find(button => button.iconID == iconID);

    /// <summary>The first inventory button for that item, enabled or not.</summary>
    public Button? GetInvButton(int invID) => invButtons.Find(button => button.invID == invID);

    /// <summary>The first use button that is enabled.</summary>
    public Button? GetFirstUseButton() => useButtons.Find(static button => !button.isDisabled);

    public int GetFirstUseIcon() => GetFirstUseButton()?.iconID ?? -1;

    public HotspotInteractionType GetButtonInteractionType(Button? button) =>
        button switch
        {
            null => HotspotInteractionType.NotFound,
            _ when button == lookButton => HotspotInteractionType.Examine,
            _ when button == unhandledInvButton => HotspotInteractionType.UnhandledInventory,
            _ when button == unhandledUseButton => HotspotInteractionType.UnhandledUse,
            _ when useButtons.Contains(button) => HotspotInteractionType.Use,
            _ when invButtons.Contains(button) => HotspotInteractionType.Inventory,
            _ => HotspotInteractionType.NotFound,
        };

    public void SetButtonState(Button? button, bool isEnabled)
    {
        if (
            button is null
            || button.isDisabled != isEnabled
            || GetButtonInteractionType(button) == HotspotInteractionType.NotFound
        )
            return;
        button.isDisabled = !isEnabled;
        EventManager.Call_OnHotspotSetInteractionState(this, button, isEnabled);
    }

    public bool IsSingleInteraction() => oneClick && provideUseInteraction && GetFirstUseButton() is not null;

    public bool HasContextUse() =>
        (oneClick || KickStarter.settingsManager.interactionMethod == TLW_InteractionMethod.ContextSensitive)
        && provideUseInteraction
        && GetFirstUseButton() is not null;

    public bool HasContextLook() => provideLookInteraction && !lookButton.isDisabled;

    /// <summary>Whether using the item here runs a button, the unhandled one included.</summary>
    public bool HasInventoryInteraction(InvInstance? invInstance)
    {
        if (provideUnhandledInvInteraction && !unhandledInvButton.isDisabled)
            return true;
        return provideInvInteraction && InvInstance.IsValid(invInstance) && HasEnabledInvInteraction(invInstance.itemID);
    }

    public bool HasEnabledUseInteraction(int iconID) => iconID >= 0 && FindEnabledUseButton(iconID) is not null;

    public bool HasEnabledInvInteraction(int invID) => invID >= 0 && FindEnabledInvButton(invID, null) is not null;

    /// <summary>The enabled use buttons plus the given number of inventory interactions.</summary>
    public int GetNumInteractions(int numInvInteractions) =>
        useButtons.Count(static button => !button.isDisabled) + numInvInteractions;

    /// <inheritdoc cref="HotspotCycle.GetMatchingItems"/>
    public MatchingInvInteractionData GetMatchingInvInteractionData(bool rebuild) => Cycle.GetMatchingItems(rebuild);

    /// <summary>The next position in the interaction cycle, carried items included.</summary>
    public int GetNextInteraction(int i) => GetNextInteraction(i, Cycle.GetMatchingItems(true).NumMatchingInteractions);

    public int GetNextInteraction(int i, int numInvInteractions) => Cycle.GetNext(i, numInvInteractions);

    public int GetPreviousInteraction(int i) => GetPreviousInteraction(i, Cycle.GetMatchingItems(true).NumMatchingInteractions);

    public int GetPreviousInteraction(int i, int numInvInteractions) => Cycle.GetPrevious(i, numInvInteractions);

    /// <summary>The index of the first enabled use button; 0 when there is none.</summary>
    public int FindFirstEnabledInteraction() => Math.Max(useButtons.FindIndex(static button => !button.isDisabled), 0);

    public int FindLastEnabledInteraction(int numInvInteractions) =>
        numInvInteractions > 0
            ? useButtons.Count + numInvInteractions - 1
            : Math.Max(useButtons.FindLastIndex(static button => !button.isDisabled), 0);

    /// <summary>The ID of the item that the interaction cycle stands on; -1 when it stands on none.</summary>
    public int GetActiveInvButtonID() => Cycle.ActiveInvButton?.invID ?? -1;

    /// <inheritdoc cref="HotspotCycle.Restore"/>
    public void RestoreInteraction() => Cycle.Restore();

    internal Button? FindEnabledUseButton(int iconID)
    {
        foreach (Button button in useButtons)
        {
            if (!button.isDisabled && button.iconID == iconID)
                return button;
        }
        return null;
    }

    /// <param name="mode">Null for either mode.</param>
    internal Button? FindEnabledInvButton(int invID, SelectItemMode? mode)
    {
        foreach (Button button in invButtons)
        {
            if (!button.isDisabled && button.invID == invID && (mode is null || button.selectItemMode == mode))
                return button;
        }
        return null;
    }

    private void UpgradeUseButton()
    {
        if (!useButton.IsButtonModified())
            return;

        Button upgraded = new();
        upgraded.CopyButton(useButton);
        useButtons.Add(upgraded);
        useButton = new Button();
        provideUseInteraction = true;
        TLWDebug.Log(
            App.IsPlaying
                ? $"Hotspot '{Name}' has been temporarily upgraded - please view its Inspector when the game ends and save the scene."
                : $"Upgraded Hotspot '{Name}', please save the scene.",
            GameObject
        );
    }
}
