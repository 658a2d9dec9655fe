namespace TLW;

/// <summary>A face that a character can make.</summary>
public class Expression
{
    public int ID;
    public string label = "";
    public CursorIconBase portraitIcon = new();
}
