namespace TLW;

/// <summary>The definition of a letter, note or book that the player can collect and read.</summary>
public class Document : ITranslatable
{
    public int ID;
    public string title = "";
    public int titleLineID = -1;
    public bool rememberLastOpenPage;
    public bool carryOnStart;
    public Texture? texture;
    public List<JournalPage> pages = [];
    public int binID;

    public Document() { }

    public Document(int id) => ID = id;

    /// <summary>A new document for a list whose documents have the given IDs.</summary>
    public Document(int[] idArray) => ID = NewID.For(idArray);

    public string Title => title.Length > 0 ? title : title = "(Untitled)";

    public string GetTitleText(int languageNumber = 0) => Translate(title, titleLineID, languageNumber);

    public string GetPageText(int pageIndex, int languageNumber = 0) =>
        pages.ElementAtOrDefault(pageIndex) is { } page ? Translate(page.text, page.lineID, languageNumber) : "";

    // Text 0 is the title; the pages follow.
    public string GetTranslatableString(int index) => index == 0 ? title : pages[index - 1].text;

    public int GetTranslationID(int index) => index == 0 ? titleLineID : pages[index - 1].lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.Document;

    private static string Translate(string text, int lineID, int languageNumber) =>
        KickStarter.runtimeLanguages.GetTranslation(text, lineID, languageNumber, TLW_TextType.Document);
}
