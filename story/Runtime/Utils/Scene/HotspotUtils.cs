/*
 * Matches a cursor icon's id against the iconID of a hotspot's use buttons. GetUseButtonIndex does
 * the search, and the other look-ups turn its index into a button, after fetching the icon from
 * the cursor manager if only an ID is given.
 */
namespace Corvel;

/// <summary>Finds a hotspot's interaction for a cursor icon.</summary>
public static class HotspotUtils
{
    /// <summary>
    /// A null hotspot or icon throws whatever the flag says; the flag only chooses between a throw
    /// and -1 for a missing interaction. The first matching button wins.
    /// </summary>
    public static int GetUseButtonIndex(Hotspot? hotspot, CursorIcon? cursorIcon, bool throwOnFail = true)
    {
        if (!hotspot.Alive())
            throw new ArgumentException("Hotspot is null");
        if (cursorIcon is null)
            throw new ArgumentException("CursorIcon is null");

        int index = hotspot.useButtons.FindIndex(button => button.iconID == cursorIcon.id);
        if (index < 0 && throwOnFail)
            throw new InvalidOperationException(
                $"No interaction of type \"{cursorIcon.label}\" found on hotspot \"{hotspot.Name}\""
            );
        return index;
    }

    public static Button? GetButtonByCursorIcon(Hotspot hotspot, CursorIcon? cursorIcon, bool throwOnFail = true)
    {
        int index = GetUseButtonIndex(hotspot, cursorIcon, throwOnFail);
        return index < 0 ? null : hotspot.useButtons[index];
    }

    public static Button? GetButtonByCursorIconId(Hotspot hotspot, int cursorIconId, bool throwOnFail = true) =>
        GetButtonByCursorIcon(hotspot, KickStarter.cursorManager.GetCursorIconFromID(cursorIconId), throwOnFail);
}
