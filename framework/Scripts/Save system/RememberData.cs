namespace TLW;

/// <summary>What a component that remembers writes down.</summary>
public class RememberData
{
    public int objectID;
    public bool savePrevented;
}
