namespace TLW;

/// <summary>
/// What the save and profile actions share. Their slot numbers can be positions in a menu's list element, counted from the
/// first visible row, so the list's scroll offset has to be added.
/// </summary>
internal sealed class SlotChoice(string menuName, string elementName, Action<string> warn)
{
    private bool NamesElement => menuName.Length > 0 && elementName.Length > 0;

    /// <summary>Turns the older label variable into a text token.</summary>
    public static void UpgradeLabel(ref string label, ref int varID)
    {
        if (label.Length > 0 || varID < 0)
            return;

        label = VariableToken(varID);
        varID = -1;
    }

    public static string VariableToken(int varID) => $"[var:{SaveText.Of(varID)}]";

    public static string Label(string text, bool convertsTokens) => convertsTokens ? TaleGame.ConvertTokens(text) : text;

    /// <summary>With a position given, an action that names no element is warned about.</summary>
    public int SavesOffset(int? positionToReport = null)
    {
        if (!NamesElement && positionToReport != null)
            warn($"No SavesList element referenced when trying to find save slot {positionToReport}");
        return FindList<MenuSavesList>("SavesList")?.GetOffset() ?? 0;
    }

    /// <summary>The profile index and whether it counts the active profile; null for a list that shows one fixed profile.</summary>
    public (int Index, bool IncludesActive)? Profile(int position, string listNameInRefusal)
    {
        if (!NamesElement)
            warn($"No ProfilesList element referenced when trying to delete profile slot {position}");
        if (FindList<MenuProfilesList>("ProfilesList") is not { } list)
            return (position, true);
        if (!list.fixedOption)
            return (position + list.GetOffset(), list.showActive);

        warn($"Cannot refer to {listNameInRefusal} {elementName} in Menu {menuName}, as it lists a fixed profile ID only!");
        return null;
    }

    private T? FindList<T>(string kind)
        where T : MenuElement
    {
        if (!NamesElement)
            return null;

        var list = PlayerMenus.GetElementWithName(menuName, elementName) as T;
        if (list == null)
            warn($"Cannot find {kind} element '{elementName}' in Menu '{menuName}'.");
        return list;
    }
}
