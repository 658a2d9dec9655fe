namespace TLW;

/// <summary>What a component that remembers has to say, and whose it is.</summary>
public class ScriptData
{
    public int objectID;
    public string data = "";
}
