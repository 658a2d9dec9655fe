namespace TLW;

/// <summary>An interaction that the player can choose, such as "Use" or "Look at".</summary>
public class CursorIcon : CursorIconBase
{
    public bool dontCycle;
    public string label = "";
    public int lineID = -1;
    public int id;

    public string GetLabel(int languageNumber) =>
        KickStarter.runtimeLanguages.GetTranslation(label, lineID, languageNumber, TLW_TextType.CursorIcon);
}
