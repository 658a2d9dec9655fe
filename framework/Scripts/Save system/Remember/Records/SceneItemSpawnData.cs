using MessagePack;

namespace TLW;

/// <summary>A scene item that was present in its scene, and the inventory item to spawn it from.</summary>
public class SceneItemSpawnData
{
    public int itemID = -1;
    public int objectID;

    [SerializationConstructor]
    public SceneItemSpawnData() { }

    /// <summary>Also has the scene item store its object's other save texts in its linked instance.</summary>
    public SceneItemSpawnData(SceneItem? sceneItem, int objectID)
    {
        if (!sceneItem.Alive() || !InvInstance.IsValid(sceneItem.LinkedInvInstance))
            return;

        sceneItem.SaveRememberDataToLinkedInstance();
        itemID = sceneItem.LinkedInvInstance.ItemID;
        this.objectID = objectID;
    }
}
