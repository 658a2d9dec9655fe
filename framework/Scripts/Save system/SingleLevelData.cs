namespace TLW;

/// <summary>What a saved game knows about one scene.</summary>
public class SingleLevelData
{
    public string activeLists = "";
}
