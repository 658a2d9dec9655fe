namespace TLW;

/// <summary>The definition of a document that the player can read.</summary>
public class Document
{
    public int ID;
    public string title = "";

    public string GetTitleText(int languageNumber) => throw new NotImplementedException();
}
