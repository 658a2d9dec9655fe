namespace TLW;

/// <summary>A facial expression of a character, which "[expression:" tokens name by its label.</summary>
public class Expression
{
    public int ID;
    public string label = "New expression";
    public CursorIconBase portraitIcon = new();

    public Expression() { }

    public Expression(int[] idArray) => ID = NewID.For(idArray);
}
