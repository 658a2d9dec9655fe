/*
 * Applies one change, chosen by changeType, to a menu, one of its elements or a journal in it.
 * AssignValues must run first, since it prepares the token-converted names and page text that the
 * rest reads. Run and Skip both find the menu and hand it to Change, which branches to the methods
 * for visibility and journal pages; Run may fade and wait, Skip does neither. A name that can't be
 * found is logged, and nothing is changed.
 */
namespace TLW;

/// <summary>Turns a menu on or off, locks or unlocks it, shows or hides an element, or changes a journal's pages.</summary>
public class ActionMenuState : Action, ITranslatable
{
    public MenuChangeType changeType;
    public RemoveJournalPageMethod removeJournalPageMethod;
    public string menuToChange = "";
    public int menuToChangeParameterID = -1;
    public string elementToChange = "";
    public int elementToChangeParameterID = -1;
    public string journalText = "";
    public bool onlyAddNewJournal;
    public bool doFade;
    /// <summary>
    /// The translation ID of journalText; -1 means that it has none, which AddJournalPage warns
    /// about.
    /// </summary>
    public int lineID = -1;
    /// <summary>
    /// Used both as the place to insert a new page and as the page to remove, depending on
    /// changeType.
    /// </summary>
    public int journalPageIndex = -1;
    public int journalPageIndexParameterID = -1;

    /// <summary>The new page's tokens are replaced once, when it is added, instead of whenever it is shown.</summary>
    public bool preprocessTextTokens;

    private string _runtimeMenuToChange = "";
    private string _runtimeElementToChange = "";
    private string _runtimeJournalText = "";

    public override ActionCategory Category => ActionCategory.Menu;
    public override string Title => "Change state";
    public override string Description => "Turns a menu on or off, locks it, or changes one of its elements.";
    /// <summary>
    /// Adding or removing pages again could alter the journal a second time. The other changes set
    /// a state, so repeating them leads to the same result.
    /// </summary>
    public override bool RepeatsWhenSkipped =>
        changeType is not (MenuChangeType.AddJournalPage or MenuChangeType.RemoveJournalPage);

    /// <param name="unlockMenu">Only unlocks the menu, which then appears by its own rule.</param>
    public static ActionMenuState CreateNew_TurnOnMenu(
        string menuToTurnOn,
        bool unlockMenu = true,
        bool doTransition = true,
        bool waitUntilFinish = false
    ) =>
        new()
        {
            menuToChange = menuToTurnOn,
            changeType = unlockMenu ? MenuChangeType.UnlockMenu : MenuChangeType.TurnOnMenu,
            doFade = doTransition,
            willWait = waitUntilFinish,
        };

    /// <summary>
    /// With lockMenu the menu is closed and locked, however it is controlled. Without it the menu
    /// is only turned off, which CanSwitch allows just for manually controlled menus.
    /// </summary>
    public static ActionMenuState CreateNew_TurnOffMenu(
        string menuToTurnOff,
        bool lockMenu = false,
        bool doTransition = true,
        bool waitUntilFinish = false
    ) =>
        new()
        {
            menuToChange = menuToTurnOff,
            changeType = lockMenu ? MenuChangeType.LockMenu : MenuChangeType.TurnOffMenu,
            doFade = doTransition,
            willWait = waitUntilFinish,
        };

    public static ActionMenuState CreateNew_SetElementVisibility(string menuName, string elementToAffect, bool makeVisible) =>
        new()
        {
            menuToChange = menuName,
            elementToChange = elementToAffect,
            changeType = makeVisible ? MenuChangeType.ShowMenuElement : MenuChangeType.HideMenuElement,
        };

    public static ActionMenuState CreateNew_AddJournalPage(
        string menuName,
        string journalElementName,
        string newPageText,
        int newPageTranslationID = -1,
        int pageIndexToInsertInto = -1,
        bool avoidDuplicates = true
    ) =>
        new()
        {
            changeType = MenuChangeType.AddJournalPage,
            menuToChange = menuName,
            elementToChange = journalElementName,
            journalText = newPageText,
            lineID = newPageTranslationID,
            journalPageIndex = pageIndexToInsertInto,
            onlyAddNewJournal = avoidDuplicates,
        };

    /// <summary>
    /// pageIndexToRemove has no effect with RemoveAllPages.
    /// </summary>
    public static ActionMenuState CreateNew_RemoveJournalPage(
        string menuName,
        string journalElementName,
        RemoveJournalPageMethod removeJournalPageMethod = RemoveJournalPageMethod.RemoveSinglePage,
        int pageIndexToRemove = -1
    ) =>
        new()
        {
            changeType = MenuChangeType.RemoveJournalPage,
            menuToChange = menuName,
            elementToChange = journalElementName,
            removeJournalPageMethod = removeJournalPageMethod,
            journalPageIndex = pageIndexToRemove,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        menuToChange = AssignString(parameters, menuToChangeParameterID, menuToChange);
        elementToChange = AssignString(parameters, elementToChangeParameterID, elementToChange);
        journalPageIndex = AssignInteger(parameters, journalPageIndexParameterID, journalPageIndex);
        _runtimeMenuToChange = ConvertTokens(menuToChange, parameters);
        _runtimeElementToChange = ConvertTokens(elementToChange, parameters);
        // Without preprocessing the page keeps its tokens, so they can still be replaced when it
        // is shown.
        _runtimeJournalText = preprocessTextTokens ? ConvertTokens(journalText, parameters) : journalText;
    }

    public override float Run()
    {
        // The change is made on the first call only. When Run is called again with isRunning set,
        // the test stops before the menu lookup and the wait ends; a missing menu ends the action
        // the same way.
        if (isRunning || FindMenu() is not { } menu)
            return StopWaiting();
        Change(menu, doFade);
        // The wait depends on doFade alone, whatever the change was: the menu's fadeSpeed with it,
        // 0 without.
        return WaitSeconds(doFade ? menu.fadeSpeed : 0);
    }

    /// <summary>
    /// Goes straight to the end state: doFade is ignored and nothing is waited for.
    /// </summary>
    public override void Skip()
    {
        if (FindMenu() is { } menu)
            Change(menu, withTransition: false);
    }

    public string GetTranslatableString(int index) => journalText;

    public int GetTranslationID(int index) => lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.JournalEntry;

    private Menu? FindMenu()
    {
        Menu? menu = PlayerMenus.GetMenuWithName(_runtimeMenuToChange);
        if (menu == null)
            LogWarning($"Could not find menu of name '{_runtimeMenuToChange}'");
        return menu;
    }

    private void Change(Menu menu, bool withTransition)
    {
        switch (changeType)
        {
            // The guard runs only when changeType matches, so CanSwitch logs its warning only for
            // the change that was asked for. If it returns false, no other case applies and the
            // menu stays as it is.
            case MenuChangeType.TurnOnMenu when CanSwitch(menu, "on", "Unlock"):
                menu.TurnOn(withTransition);
                break;
            case MenuChangeType.TurnOffMenu when CanSwitch(menu, "off", "Lock"):
                menu.TurnOff(withTransition);
                break;
            // Locking closes the menu too, by a fade or at once, and needs no CanSwitch test.
            case MenuChangeType.LockMenu:
                if (withTransition)
                    menu.TurnOff(true);
                else
                    menu.ForceOff();
                menu.isLocked = true;
                break;
            case MenuChangeType.UnlockMenu:
                // Only the lock is lifted; the menu isn't turned on here.
                menu.isLocked = false;
                break;
            case MenuChangeType.ShowMenuElement or MenuChangeType.HideMenuElement:
                SetElementVisibility(menu, changeType == MenuChangeType.ShowMenuElement);
                break;
            case MenuChangeType.AddJournalPage:
                AddJournalPage(menu);
                break;
            case MenuChangeType.RemoveJournalPage:
                RemoveJournalPages(menu);
                break;
        }
    }

    /// <summary>
    /// Doubles as the source of the warning: state and alternative are put into its text, for
    /// example "on" and "Unlock".
    /// </summary>
    private bool CanSwitch(Menu menu, string state, string alternative)
    {
        if (!menu.IsManualControlled())
            LogWarning(
                $"Can only turn {state} Menus with an Appear Type of Manual, OnInputKey, OnContainer or OnViewDocument - did you mean '{alternative} Menu'?"
            );
        return menu.IsManualControlled();
    }

    private void SetElementVisibility(Menu menu, bool isVisible)
    {
        if (menu.GetElementWithName(_runtimeElementToChange) is not { } element)
        {
            LogWarning($"Could not find element of name '{_runtimeElementToChange}' on menu '{_runtimeMenuToChange}'");
            return;
        }
        // An input box is deselected before it is hidden, so that it doesn't stay selected while
        // out of sight.
        if (!isVisible && element is MenuInput input)
            KickStarter.playerMenus.DeselectInputBox(input);
        element.IsVisible = isVisible;
        // Both calls must follow the change to IsVisible, so that the menu is laid out from the
        // new visibility.
        menu.ResetVisibleElements();
        menu.Recalculate();
    }

    private void AddJournalPage(Menu menu)
    {
        // Tests the text as entered, before any token conversion, and comes before the journal
        // lookup, so an empty text gives just this one warning.
        if (journalText.Length == 0)
        {
            LogWarning("No journal text to add!");
            return;
        }
        if (FindJournal() is not { } journal)
            return;
        // Only a warning: the page is still added and shown.
        if (lineID == -1)
            LogWarning(
                "The new Journal page has no ID number, and will not be included in save game files - this can be corrected by clicking 'Gather text' in the Speech Manager"
            );
        journal.AddPage(new JournalPage(lineID, _runtimeJournalText), onlyAddNewJournal, journalPageIndex);
        menu.Recalculate();
    }

    private void RemoveJournalPages(Menu menu)
    {
        if (FindJournal() is not { } journal)
            return;
        // journalPageIndex is read only when a single page is removed.
        if (removeJournalPageMethod == RemoveJournalPageMethod.RemoveAllPages)
            journal.RemoveAllPages();
        else
            journal.RemovePage(journalPageIndex);
        menu.Recalculate();
    }

    /// <summary>
    /// Searches by the converted names instead of the raw fields, and logs a missing element or one
    /// that isn't a journal. Callers just stop on null.
    /// </summary>
    private MenuJournal? FindJournal() =>
        JournalLookup.Find(_runtimeMenuToChange, _runtimeElementToChange, problem => LogWarning(problem));
}

public enum MenuChangeType
{
    TurnOnMenu,
    TurnOffMenu,
    HideMenuElement,
    ShowMenuElement,
    LockMenu,
    UnlockMenu,
    AddJournalPage,
    RemoveJournalPage,
}

public enum RemoveJournalPageMethod
{
    RemoveSinglePage,
    RemoveAllPages,
}
