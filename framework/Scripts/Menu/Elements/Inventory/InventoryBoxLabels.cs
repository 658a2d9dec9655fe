/*
 * Builds the label text from a prefix, such as a verb or the selected item's "Use key on", and the
 * name of what it applies to. ForInteractionMenu names the menu's target after the hovered item's
 * prefix, while ForInventory names the hovered item itself. An empty string means there is nothing
 * to show.
 */
namespace TLW;

/// <summary>The hotspot label while the cursor is over an item in a <see cref="MenuInventoryBox"/>.</summary>
internal static class InventoryBoxLabels
{
    private static readonly JoinedLabel _label = new();

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static CursorManager Cursors => KickStarter.cursorManager;

    /// <summary>"Use key on door", for the hotspot or item that the menu is open for.</summary>
    public static string ForInteractionMenu(InvInstance hovered, Menu? menu, int language)
    {
        bool isCycling =
            Settings.interactionMethod == TLW_InteractionMethod.ChooseHotspotThenInteraction
            && Settings.SelectInteractionMethod() != SelectInteractions.ClickingMenu;
        if (isCycling || menu == null)
            return "";

        string prefix = Cursors.addHotspotPrefix ? hovered.GetHotspotPrefixLabel(language, canGive: true) : "";
        // A target item is named even when prefixes are off; a hotspot is named only with a
        // prefix.
        if (InvInstance.IsValid(menu.TargetInvInstance))
            return Join(prefix, menu.TargetInvInstance, language);
        if (Cursors.addHotspotPrefix && menu.TargetHotspot.OrNull() is { } hotspot)
            return _label.Join(prefix, hotspot.GetName(language), language, hotspot.canBeLowerCase);
        return "";
    }

    /// <summary>The item's name, after the selected item's "Use key on" or the selected verb.</summary>
    public static string ForInventory(InvInstance hovered, int language)
    {
        InvInstance? selection = KickStarter.runtimeInventory.SelectedInstance;
        if (!InvInstance.IsValid(selection))
            return Join(FindVerb(hovered, language), hovered, language);
        // Over the selected item itself the prefix is dropped, so the label does not become "Use
        // key on key".
        if (ItemLabels.SelectionChangesLabel)
            return Join(hovered == selection ? "" : selection.GetHotspotPrefixLabel(language), hovered, language);

        // An item hidden from the menu while selected gets no label in its own slot.
        bool isHidden = hovered == selection && Settings.selectInventoryDisplay == SelectInventoryDisplay.HideFromMenu;
        return isHidden ? "" : hovered.GetLabel(language);
    }

    private static string FindVerb(InvInstance hovered, int language)
    {
        bool hasVerbs =
            Settings.interactionMethod
            is TLW_InteractionMethod.ChooseInteractionThenHotspot
                or TLW_InteractionMethod.ChooseHotspotThenInteraction;
        if (!hasVerbs || !Cursors.addHotspotPrefix)
            return "";

        // Here the verb comes from the item's own cycled interaction; otherwise it comes from the
        // cursor.
        bool cyclesMenu =
            Settings.SelectInteractionMethod() == SelectInteractions.CyclingMenuAndClickingHotspot
            && Settings.InventoryInteractions == InventoryInteractions.Multiple;
        return cyclesMenu
            ? hovered.GetLabelPrefix(language)
            : Cursors.GetLabelFromID(KickStarter.playerCursor.GetNamedVerbID(), language);
    }

    /// <summary>
    /// The item must be valid, because its invItem is read without a null check. ForInventory does
    /// not test the hovered item, so its caller has to.
    /// </summary>
    private static string Join(string prefix, InvInstance item, int language) =>
        _label.Join(prefix, item.GetLabel(language), language, item.invItem!.canBeLowerCase);
}
