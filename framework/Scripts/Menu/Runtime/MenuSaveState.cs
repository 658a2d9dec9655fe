/*
 * Turns the state of the menus into four texts and applies them again on loading. Save builds the
 * records, mostly through Join; Load sends each text through Read, which finds the menu by ID and
 * calls the matching Assign method. Records and menus are matched by ID and not by position, so
 * their order may differ, and a record whose menu no longer exists is skipped. Locks must be
 * restored before on/off states, because AssignMenuVisibility reads isLocked.
 */
namespace TLW;

/// <summary>
/// Saves and restores the regular menus as four texts of "|"-separated records:
/// locks ("menu:True"), on/off states ("menu:True"), element visibility ("menu:element=True+element=False") and journals
/// ("menu:element:line~line:shownPage").
/// </summary>
internal static class MenuSaveState
{
    public static MainData Save(Menu[] menus, MainData mainData)
    {
        mainData.menuLockData = Join(menus, static menu => $"{menu.isLocked}");
        mainData.menuVisibilityData = Join(menus.Where(static menu => menu.IsManualControlled()), static menu =>
            $"{menu.IsEnabled()}"
        );
        // The cut removes the "+" after the last element. A menu without elements would give an
        // empty text, on which the cut would throw, so such menus are filtered out.
        mainData.menuElementVisibilityData = Join(menus.Where(static menu => menu.NumElements > 0), static menu =>
            string.Concat(menu.elements.Select(static element => element.GetVisibilitySaveData()))[..^1]
        );
        mainData.menuJournalData = string.Join(
            '|',
            menus.SelectMany(static menu => menu.elements.OfType<MenuJournal>().Select(journal => JournalRecord(menu, journal)))
        );
        return mainData;
    }

    public static void Load(Menu[] menus, MainData mainData)
    {
        foreach (MenuInventoryBox box in menus.SelectMany(static menu => menu.elements).OfType<MenuInventoryBox>())
            box.ResetOffset();
        Read(menus, mainData.menuLockData, static (menu, fields) => menu.isLocked = IsTrue(fields[1]));
        Read(menus, mainData.menuVisibilityData, AssignMenuVisibility);
        Read(menus, mainData.menuElementVisibilityData, AssignMenuElementVisibility);
        Read(menus, mainData.menuJournalData, AssignMenuJournal);
    }

    private static string Join(IEnumerable<Menu> menus, Func<Menu, string> value) =>
        string.Join('|', menus.Select(menu => $"{SaveText.Of(menu.ID)}:{value(menu)}"));

    private static string JournalRecord(Menu menu, MenuJournal journal)
    {
        string pages = string.Join('~', journal.pages.Select(static page => SaveText.Of(page.lineID)));
        return $"{SaveText.Of(menu.ID)}:{SaveText.Of(journal.ID)}:{pages}:{SaveText.Of(journal.showPage)}";
    }

    /// <summary>Hands each record of at least two fields to the menu that its first field names.</summary>
    private static void Read(Menu[] menus, string? text, Action<Menu, string[]> assign)
    {
        // A missing or empty text yields one empty record with a single field, which the length
        // test below drops.
        foreach (string record in (text ?? "").Split('|'))
        {
            string[] fields = record.Split(':');
            if (fields.Length > 1 && Array.Find(menus, menu => menu.ID == SaveText.Int(fields[0])) is { } found)
                assign(found, fields);
        }
    }

    /// <summary>
    /// Anything that does not parse counts as false, so an unreadable value means unlocked, off or
    /// hidden.
    /// </summary>
    private static bool IsTrue(string text) => bool.TryParse(text, out bool value) && value;

    private static MenuElement? FindElement(Menu menu, string id) =>
        menu.elements.Find(element => element.ID == SaveText.Int(id));

    private static void AssignMenuVisibility(Menu menu, string[] fields)
    {
        // Tested again although Save filters by it too, since a record may come from a time when
        // the menu was set up differently.
        if (!menu.IsManualControlled())
            return;
        // This setting outranks the saved state: such a menu is turned off even if its record says
        // True.
        if (menu.ShouldTurnOffWhenLoading())
        {
            if (menu.ForceOff(true) && menu.actionListOnTurnOff is { } list)
            {
                TLWDebug.LogWarning(
                    $"The '{menu.title}' menu's 'ActionList On Turn Off' ({list.Name}) was not run because the menu was turned off as a result of loading.  The SavesList element's 'ActionList after loading' can be used to run the same Actions instead."
                );
            }
        }
        else if (IsTrue(fields[1]))
        {
            menu.TurnOn(false);
        }
        else if (menu.isLocked)
        {
            // The lock has just been restored, and TurnOff would leave a locked menu on the screen.
            menu.ForceOff();
        }
        else
        {
            menu.TurnOff(false);
        }
    }

    private static void AssignMenuElementVisibility(Menu menu, string[] fields)
    {
        foreach (string entry in fields[1].Split('+'))
        {
            // An entry without "=" or with an unknown element is skipped, and that element keeps
            // its visibility.
            if (entry.Split('=') is [var id, var isVisible, ..])
                FindElement(menu, id)?.IsVisible = IsTrue(isVisible);
        }
        // The layout holds only visible elements, so it is rebuilt once, after the last change.
        menu.Recalculate();
    }

    private static void AssignMenuJournal(Menu menu, string[] fields)
    {
        if (fields.Length < 3 || FindElement(menu, fields[1]) is not MenuJournal journal)
            return;

        // Splitting an empty field would otherwise give one empty entry, and a journal emptied in
        // play would look like one with an unreadable page.
        string[] entries = fields[2].Split('~', StringSplitOptions.RemoveEmptyEntries);
        // The list is complete before journal.pages is replaced, which matters because FindPicture
        // still searches the old pages.
        List<JournalPage> pages = [.. entries.Select(entry => ReadPage(entry, menu, journal)).OfType<JournalPage>()];

        // A journal saved without pages was emptied in play; one whose pages are all unreadable keeps what it has.
        if (entries.Length > 0 && pages.Count == 0)
            return;
        journal.pages = pages;
        int shownPage = fields.Length > 3 ? SaveText.Int(fields[3]) : 1;
        // Pages count from 1, and 0 means there are none. With three pages a saved 5 becomes 3;
        // with no pages the result is 0, where Math.Clamp would throw because its minimum exceeds
        // its maximum.
        journal.showPage = Math.Min(Math.Max(shownPage, 1), pages.Count);
    }

    /// <summary>Reads "line" or "line*text". Null when the line is not a journal entry.</summary>
    private static JournalPage? ReadPage(string entry, Menu menu, MenuJournal journal)
    {
        // Split into at most two parts, so a text may itself contain "*". For "-1*Hello" the line
        // is -1, the text is "Hello" and there is no picture.
        string[] parts = entry.Split('*', 2);
        int lineID = SaveText.Int(parts[0]);
        // Save writes the bare line, whose text is looked up; a text after "*" is taken as it
        // stands.
        string? text = parts.Length > 1 ? parts[1] : FindJournalLine(lineID);
        return text is null
            ? null
            : new JournalPage
            {
                lineID = lineID,
                text = text,
                texture = FindPicture(lineID, menu, journal),
            };
    }

    /// <summary>
    /// A line that exists but is not a journal entry also gives null, and ReadPage then drops the
    /// page.
    /// </summary>
    private static string? FindJournalLine(int lineID) =>
        lineID >= 0 && KickStarter.speechManager.GetLine(lineID) is { textType: TLW_TextType.JournalEntry } line
            ? line.text
            : null;

    /// <summary>A speech line has no picture, so it comes from the page that the journal, or its definition, has for that line.</summary>
    private static Texture? FindPicture(int lineID, Menu menu, MenuJournal journal)
    {
        Menu? definition = KickStarter.menuManager.menus.Find(other => other.ID == menu.ID);
        List<JournalPage> designed = (definition?.elements.Find(element => element?.ID == journal.ID) as MenuJournal)?.pages
            ?? [];
        // The journal's current pages come first, so a picture from play wins over the designed
        // one. The definition still covers pages that were removed in play.
        return lineID < 0 ? null : journal.pages.Concat(designed).FirstOrDefault(page => page.lineID == lineID)?.texture;
    }
}
