namespace TLW;

/// <summary>The definition of an inventory item.</summary>
public class InvItem
{
    public int id;
    public string label = "";
    public int binID;

    public string GetLabel(int languageNumber) => throw new NotImplementedException();
}
