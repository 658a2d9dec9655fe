namespace TLW;

/// <summary>The definition of something the player should achieve.</summary>
public class Objective
{
    public int ID;
    public string title = "";
    public int titleLineID = -1;
    public bool perPlayer;

    public string GetTitle(int languageNumber) =>
        KickStarter.runtimeLanguages.GetTranslation(title, titleLineID, languageNumber, TLW_TextType.Objective);
}
