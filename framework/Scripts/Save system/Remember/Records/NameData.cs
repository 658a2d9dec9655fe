namespace TLW;

/// <summary>An object's name.</summary>
public class NameData : RememberData
{
    public string newName = "";
}
