namespace TLW;

/// <summary>A scene item's linked instance. The source type is 0 for none, 1 for the player's inventory and 2 for a container.</summary>
public class SceneItemData : RememberData
{
    public string invInstanceData = "";
    public int sourceCollectionIndex;
    public int sourceType;
    public int sourceID;
}
