namespace TLW;

/// <summary>The save text of one <see cref="Remember"/> component, with that component's constant ID.</summary>
public class ScriptData
{
    public int objectID;
    public string data = "";
}
