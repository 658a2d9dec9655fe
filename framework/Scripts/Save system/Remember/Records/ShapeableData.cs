namespace TLW;

/// <summary>The active key and its value for each blend-shape group.</summary>
public class ShapeableData : RememberData
{
    public string _activeKeyIDs = "";
    public string _values = "";
}
