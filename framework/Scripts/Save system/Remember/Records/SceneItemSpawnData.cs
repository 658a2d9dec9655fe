namespace TLW;

/// <summary>A scene item that was present in its scene, and the item to spawn it from.</summary>
public class SceneItemSpawnData
{
    public int itemID = -1;
    public int objectID;
}
