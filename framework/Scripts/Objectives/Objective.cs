namespace TLW;

/// <summary>The definition of something the player should achieve.</summary>
public class Objective
{
    public int ID;
    public string title = "";
    public bool perPlayer;

    public string GetTitle(int languageNumber) => throw new NotImplementedException();
}
