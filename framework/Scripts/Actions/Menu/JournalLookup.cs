/*
 * Looks up an element by menu and element name and returns it only if it is a journal; otherwise
 * it tells the caller why through warn and returns null.
 */
namespace TLW;

/// <summary>Finds the journal element that an action names.</summary>
internal static class JournalLookup
{
    public static MenuJournal? Find(string menuName, string elementName, Action<string> warn)
    {
        MenuElement? element = PlayerMenus.GetElementWithName(menuName, elementName);
        if (element == null)
            warn($"Could not find menu element of name '{elementName}' inside '{menuName}'");
        else if (element is not MenuJournal)
            warn($"{element.title} is not a journal!");
        return element as MenuJournal;
    }
}
