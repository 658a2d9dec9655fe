/*
 * Composes the text shown for a hovered item from a prefix and the item's name. Full checks
 * whether a label may be shown, then joins the result of Prefix with the name. Prefix takes its
 * words from the selected item, the cycling menu or the current verb, in that order of precedence.
 * UseOn builds the phrase for a selected or cycled item, choosing verb and preposition through
 * ChoosePrefixes, and its result can pass through all three JoinedLabel fields in turn.
 */
namespace TLW;

/// <summary>Builds the hotspot labels that name items, called through <see cref="InvInstance"/>.</summary>
internal static class ItemLabels
{
    private static readonly JoinedLabel _full = new();
    private static readonly JoinedLabel _verbAndName = new();
    private static readonly JoinedLabel _withPreposition = new();

    /// <summary>Whether a selected item puts "Use ... on" before the name of what is hovered.</summary>
    public static bool SelectionChangesLabel =>
        InvInstance.IsValid(KickStarter.runtimeInventory.SelectedInstance) && ItemsChangeLabel;

    public static bool ItemsChangeLabel =>
        Cursors.inventoryHandling is InventoryHandling.ChangeHotspotLabel or InventoryHandling.ChangeCursorAndHotspotLabel;

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static CursorManager Cursors => KickStarter.cursorManager;

    public static string Full(InvInstance item, int language)
    {
        if (
            !InvInstance.IsValid(item)
            || ItemInteractions.AreBlockedByConversation
            || !KickStarter.runtimeInventory.ShowHoverLabel
        )
            return "";

        string name = item.GetLabel(language);
        // The selected item under the cursor shows its bare name unless the setting asks for more,
        // which avoids a phrase that uses the item on itself.
        if (item.IsSelected && !Settings.ShowHoverInteractionInHotspotLabel())
            return name;
        return _full.Join(Prefix(item, language, -1), name, language);
    }

    public static string Prefix(InvInstance item, int language, int cursorID)
    {
        // The words come from the selected item, not the hovered one, and this happens even when
        // hotspot prefixes are switched off.
        if (SelectionChangesLabel)
            return UseOn(KickStarter.runtimeInventory.SelectedInstance!, language, canGive: true);
        if (!Cursors.addHotspotPrefix || Settings.interactionMethod == TLW_InteractionMethod.ContextSensitive)
            return "";

        bool cyclesMenu =
            Settings.interactionMethod == TLW_InteractionMethod.ChooseHotspotThenInteraction
            && Settings.selectInteractions == SelectInteractions.CyclingMenuAndClickingHotspot;
        // The cycling menu never falls back to the cursor's verb: while it is closed there is no
        // prefix.
        if (cyclesMenu)
            return KickStarter.playerMenus.interactionMenuIsOn ? CycledPrefix(item, language) : "";
        return Cursors.GetLabelFromID(cursorID < 0 ? KickStarter.playerCursor.GetNamedVerbID() : cursorID, language);
    }

    public static string UseOn(InvInstance item, int language, bool canGive)
    {
        // Gives no text without a definition; the count is not checked, so callers must rule out
        // used-up stacks themselves.
        if (item.invItem is not { } definition || KickStarter.Optional.runtimeInventory == null)
            return "";

        (HotspotPrefix verb, HotspotPrefix preposition) = ChoosePrefixes(
            definition,
            canGive && item.selectItemMode == SelectItemMode.Give
        );
        string before = Translate(verb, language);
        string after = Translate(preposition, language);
        string name = item.GetLabel(language);
        // An empty verb leaves only the preposition, without the item's name.
        if (before.Length == 0 && after.Length > 0)
            return after;

        // A single space as the verb means "no verb", where an empty one also drops the item's name.
        string start = before == " " ? name : _verbAndName.Join(before, name, language, definition.canBeLowerCase);
        // With "Use", "key" and "on" the first join makes "Use key" and this one adds "on"; with a
        // single space as the verb, only the name and "on" are joined.
        return _withPreposition.Join(start, after, language);
    }

    private static (HotspotPrefix Verb, HotspotPrefix Preposition) ChoosePrefixes(InvItem definition, bool isGiving)
    {
        // Giving takes the general give words even when the item overrides its use syntax.
        if (isGiving)
            return (Cursors.hotspotPrefix3, Cursors.hotspotPrefix4);
        return definition.overrideUseSyntax
            ? (definition.hotspotPrefix1, definition.hotspotPrefix2)
            : (Cursors.hotspotPrefix1, Cursors.hotspotPrefix2);
    }

    private static string Translate(HotspotPrefix prefix, int language) =>
        KickStarter.runtimeLanguages.GetTranslation(prefix.label, prefix.lineID, language, TLW_TextType.HotspotPrefix);

    private static string CycledPrefix(InvInstance item, int language)
    {
        // The index runs through the enabled interactions first and then the enabled combinations.
        // With 2 interactions and 1 combination, index 1 names the second interaction's verb,
        // index 2 becomes combination 0, and index 3 gives no text.
        int index = KickStarter.playerInteraction.InteractionIndex;
        if (index < 0)
            return "";
        if (index < item.enabledInteractions.Length)
            return Cursors.GetLabelFromID(item.enabledInteractions[index].icon.id, language);

        index -= item.enabledInteractions.Length;
        if (index >= item.enabledCombineInteractions.Length)
            return "";
        InvInstance? other = KickStarter.runtimeInventory.GetInstance(item.enabledCombineInteractions[index].combineID);
        // The phrase is built from the other item, as if that were used on the hovered one; it
        // stays empty when no instance of it is found.
        return other == null ? "" : UseOn(other, language, canGive: false);
    }
}
