/*
 * Puts a prefix, such as a verb, a walk phrase or an item's phrase, before the hotspot's
 * translated name. GetFull lets GetPrefix choose the prefix and WithPrefix join it; callers with a
 * prefix of their own can start at WithPrefix. The first source that applies wins: selected item,
 * walking, cycled item, then the verb that the interaction method gives. Asking for a label is not
 * a pure read, since it can change the select mode of a carried item.
 */
namespace TLW;

/// <summary>Builds a hotspot's name and full label. Both are asked for in every frame, so each is cached with its inputs.</summary>
internal sealed class HotspotLabel(Hotspot hotspot)
{
    private readonly JoinedLabel _full = new();
    private (string Text, int LineID, int Language) _nameKey;
    private string _name = "";

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static CursorManager Cursors => KickStarter.cursorManager;
    private static bool IsItemSelected => InvInstance.IsValid(KickStarter.runtimeInventory.SelectedInstance);

    public static string GetWalkPrefix(int language) =>
        KickStarter.runtimeLanguages.GetTranslation(
            Cursors.walkPrefix.label,
            Cursors.walkPrefix.lineID,
            language,
            TLW_TextType.HotspotPrefix
        );

    public string GetName(int language)
    {
        string text = hotspot.ToString();
        // Outside play, or without the languages, the plain text is returned and the cache is left
        // alone.
        if (!App.IsPlaying || KickStarter.Optional.runtimeLanguages is not { } languages)
            return text;

        // A new text, line ID or language misses the cache. The default key set by Forget has a
        // null text, which matches no hotspot's text, so the next call translates again.
        var key = (text, hotspot.displayLineID, language);
        if (key != _nameKey)
        {
            _nameKey = key;
            _name = languages.GetTranslation(text, hotspot.displayLineID, language, TLW_TextType.Hotspot);
        }
        return _name;
    }

    /// <summary>Drops the cached name; an import may have replaced the translations of the language that stays chosen.</summary>
    public void Forget() => _nameKey = default;

    /// <summary>
    /// A cursorID of 0 or more names the verb; a negative one leaves the choice to GetPrefix. While
    /// a conversation blocks interactions the whole label is empty, name included.
    /// </summary>
    public string GetFull(int language, int cursorID)
    {
        if (KickStarter.Optional.cursorManager is null || KickStarter.Optional.playerInteraction is null)
            return GetName(language);
        return ItemInteractions.AreBlockedByConversation ? "" : WithPrefix(GetPrefix(language, cursorID), language);
    }

    public string WithPrefix(string prefix, int language)
    {
        string name = GetName(language);
        return prefix.Length == 0 ? name : _full.Join(prefix, name, language, hotspot.canBeLowerCase);
    }

    private string GetPrefix(int language, int cursorID)
    {
        InvInstance? selected = KickStarter.runtimeInventory.SelectedInstance;
        // Stands before the addHotspotPrefix test, so an item's phrase appears even with verb
        // prefixes turned off. The same holds for the walk prefix below.
        if (InvInstance.IsValid(selected) && ItemLabels.ItemsChangeLabel)
            return selected.GetHotspotPrefixLabel(language, true);

        // With cursorID 3 the verb is 3 and the walk prefix is ruled out. With -1, the walk prefix
        // is possible only if the implied verb is -1 as well.
        int verbID = cursorID >= 0 ? cursorID : GetImpliedVerb(cursorID);
        if (cursorID < 0 && verbID == -1 && WouldClickWalk())
            return GetWalkPrefix(language);

        // Called before the addHotspotPrefix test, so the item's mode is set even when no prefix
        // is shown.
        InvInstance? cycledItem = PrepareCycledItem();
        if (!Cursors.addHotspotPrefix)
            return "";
        if (cycledItem is not null)
            return cycledItem.GetHotspotPrefixLabel(language, true);
        if (Settings.interactionMethod == TLW_InteractionMethod.ContextSensitive)
            return GetContextPrefix(language);
        return IsCyclingMenu() ? GetCycledVerbPrefix(language) : Cursors.GetLabelFromID(verbID, language);
    }

    /// <summary>
    /// Only exactly -1 can stand for the single use icon; another negative number, such as -2,
    /// takes the verb that the cursor names.
    /// </summary>
    private int GetImpliedVerb(int cursorID)
    {
        bool isOneClick = hotspot.IsSingleInteraction() && Settings.interactionMethod != TLW_InteractionMethod.ContextSensitive;
        return cursorID == -1 && isOneClick && !IsItemSelected
            ? hotspot.GetFirstUseIcon()
            : KickStarter.playerCursor.GetNamedVerbID();
    }

    private bool WouldClickWalk()
    {
        if (!Cursors.addWalkPrefix || IsItemSelected || KickStarter.playerMenus.IsInteractionMenuOn())
            return false;
        // Under the context-sensitive method, a hotspot with a use button gets that button's verb
        // instead of the walk prefix.
        return Settings.interactionMethod != TLW_InteractionMethod.ContextSensitive || hotspot.GetFirstUseButton() is null;
    }

    private static bool IsCyclingMenu() => Settings.SelectInteractionMethod() == SelectInteractions.CyclingMenuAndClickingHotspot;

    /// <summary>The carried item that a cycled menu stands on, set to its button's mode so that its phrase says use or give.</summary>
    private InvInstance? PrepareCycledItem()
    {
        if (!IsCyclingMenu() || !KickStarter.playerMenus.IsInteractionMenuOn() || hotspot.Cycle.ActiveInvButton is not { } button)
            return null;

        InvInstance? item = KickStarter.runtimeInventory.GetInstance(button.invID);
        if (!InvInstance.IsValid(item))
            return null;
        // This writes to the carried instance itself, so the mode outlasts the label.
        item.SelectItemMode = button.selectItemMode;
        return item;
    }

    private string GetContextPrefix(int language) =>
        hotspot.provideUseInteraction && !IsItemSelected && hotspot.GetFirstUseButton() is { } button
            ? Cursors.GetLabelFromID(button.iconID, language)
            : "";

    /// <summary>
    /// With three use buttons, index 2 names the last verb, while 3 is the first inventory position
    /// and gives no verb. A negative index means that no position is chosen.
    /// </summary>
    private string GetCycledVerbPrefix(int language)
    {
        int index = KickStarter.playerInteraction.InteractionIndex;
        if (index < 0)
            return "";
        if (!KickStarter.playerMenus.IsInteractionMenuOn())
            return hotspot.IsSingleInteraction() ? GetContextPrefix(language) : "";
        return index < hotspot.useButtons.Count ? Cursors.GetLabelFromID(hotspot.useButtons[index].iconID, language) : "";
    }
}
