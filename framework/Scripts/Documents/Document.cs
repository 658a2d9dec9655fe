namespace TLW;

/// <summary>The definition of a document that the player can read.</summary>
public class Document
{
    public int ID;
    public string title = "";
    public int titleLineID = -1;
    public int binID;

    public string GetTitleText(int languageNumber) =>
        KickStarter.runtimeLanguages.GetTranslation(title, titleLineID, languageNumber, TLW_TextType.Document);
}
