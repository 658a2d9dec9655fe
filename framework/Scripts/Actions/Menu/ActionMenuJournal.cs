/*
 * Moves a journal to a page and refreshes the menu that holds it. AssignValues fills the names and
 * the page number from the parameters, then Run finds the journal through JournalLookup, which
 * logs the reason when there is none. Names are used as entered, without token conversion.
 */
namespace TLW;

/// <summary>Opens a journal at its first page, its last page or a given page.</summary>
public class ActionMenuJournal : Action
{
    public string menuToChange = "";
    public int menuToChangeParameterID = -1;
    public string elementToChange = "";
    public int elementToChangeParameterID = -1;
    public SetJournalPage setJournalPage;

    /// <summary>Counted from 1.</summary>
    public int pageNumber;
    public int pageNumberParameterID = -1;

    public override ActionCategory Category => ActionCategory.Menu;
    public override string Title => "Set Journal page";
    public override string Description => "Sets the page that a journal shows.";

    /// <param name="pageIndexNumber">0 for the first page, -1 for the last; otherwise a page number counted from 1.</param>
    public static ActionMenuJournal CreateNew(string menuName, string journalElementName, int pageIndexNumber) =>
        new()
        {
            menuToChange = menuName,
            elementToChange = journalElementName,
            pageNumber = pageIndexNumber,
            setJournalPage = pageIndexNumber switch
            {
                0 => SetJournalPage.FirstPage,
                -1 => SetJournalPage.LastPage,
                _ => SetJournalPage.SetHere,
            },
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        menuToChange = AssignString(parameters, menuToChangeParameterID, menuToChange);
        elementToChange = AssignString(parameters, elementToChangeParameterID, elementToChange);
        pageNumber = AssignInteger(parameters, pageNumberParameterID, pageNumber);
    }

    public override float Run()
    {
        if (JournalLookup.Find(menuToChange, elementToChange, problem => LogWarning(problem)) is not { } journal)
            return 0;
        // Pages count from 1, so the last page's number equals the page count. pageNumber is read
        // only for SetHere, so the 0 or -1 that CreateNew may leave in it has no effect.
        int page = setJournalPage switch
        {
            SetJournalPage.FirstPage => 1,
            SetJournalPage.LastPage => journal.pages.Count,
            _ => pageNumber,
        };
        // A page past the end leaves the journal as it is, and so does an empty journal. With 3
        // pages, 5 changes nothing, while 0 or -2 is raised to page 1.
        if (journal.pages.Count > 0 && page <= journal.pages.Count)
        {
            journal.showPage = Math.Max(page, 1);
            journal.parentMenu?.Recalculate();
        }
        return 0;
    }
}

public enum SetJournalPage
{
    FirstPage,
    LastPage,
    SetHere,
}
