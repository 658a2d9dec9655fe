/*
 * Keeps a list of pages with a current page number, and turns that page into translated text for
 * drawing. Where pages come from depends on journalType: its own list, a copy of the open
 * document's pages refreshed by FollowActiveDocument, or another journal in the same menu, which
 * is read but not changed. PreDisplay builds the text that Display or the widget shows. Page
 * numbers count from 1 while list indices count from 0, and changes to the list pass through
 * ShowNearestPage or set the number directly to keep the two in step.
 */
namespace TLW;

/// <summary>Shows one page at a time: of its own pages, of another journal in the menu, or of the open document.</summary>
public class MenuJournal : MenuTextElement, ITranslatable
{
    public List<JournalPage> pages = [new()];

    /// <summary>The page shown, counted from 1; 0 when there are no pages.</summary>
    public int showPage = 1;
    public ActionListAsset? actionListOnAddPage;
    public JournalType journalType;

    /// <summary>For a two-page spread: how many pages after the other journal's this one shows.</summary>
    public int pageOffset;
    public string otherJournalTitle = "";

    private string _fullText = "";
    /// <summary>
    /// Found by name in Initialise only. If the name matches no journal it stays null, and this
    /// element shows empty text.
    /// </summary>
    private MenuJournal? _otherJournal;
    /// <summary>
    /// The instance whose pages were copied last; comparing against it avoids a new copy on each
    /// PreDisplay.
    /// </summary>
    private DocumentInstance? _ownDocumentInstance;

    public UiText? uiText { get; private set; }

    protected override Component? Widget => uiText;

    private bool IsLinked => journalType == JournalType.DisplayExistingJournal;

    public override void Initialise(Menu menu)
    {
        base.Initialise(menu);
        _otherJournal = IsLinked ? menu.GetElementWithName(otherJournalTitle) as MenuJournal : null;
    }

    public override void LoadFerrowUI(Menu menu, Canvas canvas, bool addEventListeners = true) =>
        uiText = LinkUIElement(canvas, uiText);

    public override void OnMenuTurnOn(Menu menu)
    {
        base.OnMenuTurnOn(menu);
        // Forgetting the instance forces a new copy when the menu opens, even for the same
        // document, and with it a return to its last open page.
        _ownDocumentInstance = null;
        FollowActiveDocument();
    }

    public override void PreDisplay(int slot, int languageNumber, bool isActive)
    {
        // Another document may be opened while the menu is already on.
        FollowActiveDocument();
        // Keeps the previous text when there are pages but the number points at none of them. An
        // empty list, or a linked journal past its end, does update and so goes blank.
        if (IsLinked || pages.Count == 0 || GetCurrentPage() != null)
            _fullText = TaleGame.ConvertTokens(GetLabel(slot, languageNumber), languageNumber);
        uiText.OrNull()?.Text = _fullText;
        UpdateUIElement(uiText);
    }

    public override void Display(TextStyle style, int slot, float zoom, bool isActive)
    {
        base.Display(style, slot, zoom, isActive);
        DrawText(relativeRect, _fullText, style, zoom);
    }

    public override string GetLabel(int slot, int languageNumber) =>
        GetCurrentPage() is { } page ? TranslatePage(page, languageNumber) : "";

    public int GetCurrentPageNumber() => showPage;

    public JournalPage? GetCurrentPage() =>
        IsLinked ? _otherJournal?.GetPage(_otherJournal.showPage + pageOffset) : GetPage(showPage);

    public int GetTotalNumberOfPages() => pages.Count;

    public override bool CanBeShifted(TLW_ShiftInventory shiftType) =>
        !IsLinked && pages.Count > 0 && (shiftType == TLW_ShiftInventory.ShiftNext ? showPage < pages.Count : showPage != 1);

    public override void Shift(TLW_ShiftInventory shiftType, int amount) => Shift(shiftType, false, amount);

    public void Shift(TLW_ShiftInventory shiftType, bool doLoop, int amount)
    {
        if (IsLinked)
        {
            WarnLinked("shifted", "shifted");
            return;
        }

        int page = showPage + (shiftType == TLW_ShiftInventory.ShiftNext ? amount : -amount);
        // Overshooting lands on the opposite end, however far it went: page 4 of 5 shifted by 2
        // gives 6 and so page 1. Without looping ShowNearestPage stops at 5.
        if (doLoop && (page < 1 || page > pages.Count))
            page = page < 1 ? pages.Count : 1;
        ShowNearestPage(page);
        if (journalType == JournalType.DisplayActiveDocument)
            KickStarter.runtimeDocuments.SetLastOpenPage(_ownDocumentInstance, showPage);
        EventManager.Call_OnMenuElementShift(this, shiftType);
    }

    /// <summary>Inserts a page, or appends it when the index is outside the list. The page shown stays the same.</summary>
    /// <param name="onlyAddNew">A page whose line ID is already present is not added again.</param>
    public void AddPage(JournalPage newPage, bool onlyAddNew, int index = -1)
    {
        if (journalType != JournalType.NewJournal)
        {
            if (IsLinked)
                WarnLinked("added to", "modified");
            else
                TLWDebug.LogWarning($"The journal '{title}' cannot be added to.");
            return;
        }
        // Pages with a negative line ID cannot be recognised as duplicates and are added each
        // time.
        if (onlyAddNew && newPage.lineID >= 0 && pages.Exists(page => page.lineID == newPage.lineID))
            return;

        if (index < 0 || index > pages.Count)
            index = pages.Count;
        pages.Insert(index, newPage);
        // showPage is one above the shown page's index, so "greater than index" means the
        // insertion came at or before it. With page 3 shown, inserting at index 2 moves it to page
        // 4; inserting at index 3 leaves it at 3. In an empty journal 0 is raised to 1.
        ShowNearestPage(showPage > index ? showPage + 1 : showPage);
        EventManager.Call_OnModifyJournalPage(this, newPage, index, true);
        // Runs last, so the listeners and the action list both find the new page in place.
        TaleGame.RunActionListAsset(actionListOnAddPage);
    }

    /// <summary>Removes a page; a negative index means the last one.</summary>
    public void RemovePage(int index = -1)
    {
        if (!CanRemovePages() || pages.Count == 0)
            return;
        if (index >= pages.Count)
        {
            TLWDebug.LogWarning(
                $"The journal '{title}' cannot have it's {index} page removed, as it only has {pages.Count} pages!"
            );
            return;
        }

        if (index < 0)
            index = pages.Count - 1;
        JournalPage page = pages[index];
        // This is a warning only; the page is still removed.
        if (page.lineID == -1)
        {
            TLWDebug.LogWarning(
                "The removed Journal page has no ID number, and the change will not be included in save game files - this can be corrected by clicking 'Gather text' in the Speech Manager."
            );
        }
        pages.RemoveAt(index);
        // With page 3 shown, removing index 0 makes it page 2, still the same page. Removing the
        // shown page itself, index 2, also gives 2, which is the page before it. When the last
        // remaining page goes, the number becomes 0.
        ShowNearestPage(showPage > index ? showPage - 1 : showPage);
        EventManager.Call_OnModifyJournalPage(this, page, index, false);
    }

    public void RemoveAllPages()
    {
        if (!CanRemovePages())
            return;
        pages.Clear();
        showPage = 0;
    }

    public string GetTranslatableString(int index) => pages[index].text;

    public int GetTranslationID(int index) => pages[index].lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.JournalEntry;

    protected override void AutoSize() => AutoSizeToLabel(GetLabel(0, Options.GetLanguage()));

    private static string TranslatePage(JournalPage page, int languageNumber) =>
        KickStarter.runtimeLanguages.GetTranslation(page.text, page.lineID, languageNumber, TLW_TextType.JournalEntry);

    private JournalPage? GetPage(int pageNumber) => pageNumber >= 1 && pageNumber <= pages.Count ? pages[pageNumber - 1] : null;

    /// <summary>
    /// The lower bound is applied first and the page count second, so an empty list gives 0 and not
    /// 1. With five pages, 0 becomes 1 and 9 becomes 5.
    /// </summary>
    private void ShowNearestPage(int pageNumber) => showPage = Math.Min(Math.Max(pageNumber, 1), pages.Count);

    private void FollowActiveDocument()
    {
        if (journalType != JournalType.DisplayActiveDocument)
            return;
        DocumentInstance? instance = KickStarter.runtimeDocuments.ActiveDocumentInstance;
        // When the document closes the instance is null, and the copied pages stay in place, so
        // the text does not vanish while the menu is still visible.
        if (instance == _ownDocumentInstance || instance?.Document is not { } document)
            return;

        // A copy, so that removing pages here leaves the document's definition whole.
        _ownDocumentInstance = instance;
        pages = [.. document.pages];
        // Must follow the copy, since the number is limited by the new page count.
        ShowNearestPage(KickStarter.runtimeDocuments.GetLastOpenPage(instance));
    }

    private bool CanRemovePages()
    {
        // Warns as part of the test, so callers only need to return on false. A journal that shows
        // a document may remove pages, as it works on its copy.
        if (IsLinked)
            WarnLinked("modified", "modified");
        return !IsLinked;
    }

    private void WarnLinked(string refused, string instead) =>
        TLWDebug.LogWarning(
            $"The journal '{title}' cannot be {refused} - instead its linked journal ({otherJournalTitle}) must be {instead} instead."
        );
}

/// <summary>Whose pages a journal shows.</summary>
public enum JournalType
{
    NewJournal,
    /// <summary>
    /// Ignores its own pages for display; the journal named in otherJournalTitle has to be shifted
    /// or changed instead.
    /// </summary>
    DisplayExistingJournal,
    DisplayActiveDocument,
}
