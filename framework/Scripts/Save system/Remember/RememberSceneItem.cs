/*
 * Saves the inventory instance linked to a scene item, both as its own text and as a place in the
 * player's inventory or a container. Loading first looks for the live instance at that place, and
 * rebuilds one from the text if there is none. It then waits until the scene item reports through
 * OnCompleteLoad that the link is in place. SaveSpawnData and LoadSpawnData serve items that must
 * be spawned again, carrying the item ID and the constant ID.
 */
using System.Collections;

namespace TLW;

/// <summary>Saves that a <see cref="SceneItem"/> is in the scene, and the inventory instance that it is linked to.</summary>
public class RememberSceneItem : Remember
{
    private const int FromPlayer = 1;
    private const int FromContainer = 2;

    /// <summary>The inventory item that the object stands for when its scene starts.</summary>
    public int defaultLinkedItemID;

    /// <summary>
    /// True from just before the instance is assigned until OnCompleteLoad; LoadDataCo waits on it.
    /// </summary>
    private bool _isLoading;

    /// <summary>After the containers, whose instances it may be linked to.</summary>
    public override int LoadOrder => 10;

    private SceneItem? SceneItem => GameObject.Get<SceneItem>();

    public SceneItemSpawnData SaveSpawnData() => new(SceneItem, constantID);

    public void LoadSpawnData(SceneItemSpawnData data)
    {
        // A spawned copy takes the saved constant ID, so that texts saved under that ID can find
        // it. Zero means that none was recorded.
        if (data.objectID != 0)
            Renumber(GameObject, data.objectID);
    }

    public override string SaveData()
    {
        if (SceneItem is not { } sceneItem)
            return "";

        SceneItemData data = new();
        if (InvInstance.IsValid(sceneItem.LinkedInvInstance))
        {
            data.invInstanceData = sceneItem.LinkedInvInstance.GetSaveData();
            SaveSource(data, sceneItem.LinkedInvInstance);
        }
        return Write(data);
    }

    public override IEnumerator LoadDataCo(string stringData)
    {
        if (SceneItem is not { } sceneItem || Read<SceneItemData>(stringData) is not { } data)
            yield break;

        // Linking to the instance already in the collection keeps item and collection sharing one
        // object instead of two copies.
        InvInstance? instance = FindSource(data)?.GetInstanceAtIndex(data.sourceCollectionIndex);
        if (!InvInstance.IsValid(instance))
            instance = InvInstance.LoadData(data.invInstanceData);
        if (!InvInstance.IsValid(instance))
            yield break;

        // Set before the call, because a callback that comes during it would otherwise be
        // overwritten and the loop would keep waiting.
        _isLoading = true;
        sceneItem.AssignLinkedInvInstance(instance, applyRememberData: true, OnCompleteLoad);

        // An object that is switched off meanwhile never calls back.
        while (_isLoading && this.Alive() && IsActiveAndEnabled)
            yield return null;
    }

    public void OnCompleteLoad() => _isLoading = false;

    protected override void OnInitialiseScene() => SceneItem?.AssignLinkedInvInstance(new InvInstance(defaultLinkedItemID));

    private static InvCollection? FindSource(SceneItemData data) =>
        data.sourceType switch
        {
            FromPlayer => KickStarter.runtimeInventory.PlayerInvCollection,
            FromContainer => GetComponent<Container>(data.sourceID)?.InvCollection,
            _ => null,
        };

    private void SaveSource(SceneItemData data, InvInstance instance)
    {
        if (instance.GetSource() is not { } source)
            return;

        data.sourceCollectionIndex = source.IndexOf(instance);
        if (instance.GetSourceContainer() is not { } container)
        {
            // With type 0, FindSource returns null and the instance is rebuilt from its text,
            // whatever index was stored.
            data.sourceType = source.IsPlayerInventory() ? FromPlayer : 0;
        }
        else if (container.GameObject.Get<ConstantID>() is { } containerID)
        {
            data.sourceType = FromContainer;
            data.sourceID = containerID.constantID;
        }
        else
        {
            TLWDebug.LogWarning(
                $"Cannot save source data of Scene Item {Name} as the Container {container.Name} has no Constant ID",
                this
            );
        }
    }
}
