/*
 * Declares menu element kinds and journal members whose methods have empty bodies or answer false,
 * so menu code can call them without any effect.
 */
#pragma warning disable CA1050
using TLW;

// Placeholders for element kinds that other subjects are about to land.
public abstract class MenuSavesList : MenuElement;

public abstract class MenuInput : MenuElement
{
    public bool requireSelection;

    public void Deselect() { }

    public void CheckForInput(string keycode, string character, bool shift, string menuName) { }
}

public abstract class MenuSlider : MenuElement
{
    public bool KeyboardControl(Vector2 direction) => false;
}

internal static class PendingForMenus
{
    extension(MenuJournal journal)
    {
        // The getter gives a new empty list each time and the setter discards its value, so pages
        // added through it are lost.
        public List<JournalPage> pages
        {
            get => [];
            set { }
        }
        public int showPage
        {
            get => 0;
            set { }
        }

        public void Shift(TLW_ShiftInventory shiftType, bool doLoop, int amount) { }
    }
}
