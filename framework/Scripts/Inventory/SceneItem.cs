using System.Collections;

namespace TLW;

/// <summary>
/// Links a scene object to the inventory item it stands for. When the object is picked up, the state of its
/// <see cref="Remember"/> components is stored in the item, so that it comes back when the item is dropped.
/// </summary>
public class SceneItem : Component
{
    private static readonly FileFormatHandler_Json _json = new();

    public InvInstance? LinkedInvInstance { get; private set; }
    public InvItem? LinkedInvItem => InvInstance.IsValid(LinkedInvInstance) ? LinkedInvInstance.invItem : null;

    public override void OnDisable()
    {
        bool isInPlay =
            App.IsPlaying && KickStarter.Optional.saveSystem != null && KickStarter.Optional.sceneChanger?.IsLoading() == false;
        if (isInPlay && InvInstance.IsValid(LinkedInvInstance))
            SaveRememberDataToLinkedInstance();
    }

    /// <summary>Gives a spawned object a constant ID of its own, unless its template has one.</summary>
    public void OnSpawn()
    {
        if (GameObject.Get<ConstantID>() is not { retainInPrefab: false, constantID: 0 })
            return;

        int newID = ConstantID.FindUnusedID();
        ConstantID.Renumber(GameObject, newID);
        TLWDebug.Log($"Spawned new instance of {Name}, given new ID: {newID}", this);
    }

    /// <summary>Links the stack. Applying its remembered state can take several frames; the callback runs afterwards.</summary>
    public void AssignLinkedInvInstance(InvInstance? invInstance, bool applyRememberData = true, System.Action? callback = null)
    {
        bool isValid = InvInstance.IsValid(invInstance);
        if (isValid)
            LinkedInvInstance = invInstance;

        if (applyRememberData && isValid && invInstance!.sceneItemRememberData.Length > 0)
            StartRoutine(Restore(invInstance.sceneItemRememberData, callback));
        else if (applyRememberData || isValid)
            callback?.Invoke();
    }

    public void SaveRememberDataToLinkedInstance()
    {
        if (!InvInstance.IsValid(LinkedInvInstance))
        {
            TLWDebug.LogWarning($"Scene Item {Name} is not linked to a valid InvInstance", this);
            return;
        }

        AllRememberData all = new();
        foreach (Remember remember in GetRemembersToRecord())
        {
            if (remember.constantID != 0)
                all.allScriptData.Add(new ScriptData { objectID = remember.constantID, data = remember.SaveData() });
        }

        // Save-text escapes do not nest: a "*COLON*" inside a record would become ":" when the inventory text is read.
        LinkedInvInstance.sceneItemRememberData =
            all.allScriptData.Count == 0 ? "" : _json.SerializeObject(all).Replace("*", @"\u002A");
    }

    public List<Remember> GetRemembersToRecord()
    {
        List<Remember> remembers = [];
        GameObject.GetAll(remembers);
        remembers.RemoveAll(static remember => remember is RememberSceneItem);
        return remembers;
    }

    /// <inheritdoc cref="InvInstance.SpawnInScene"/>
    internal static SceneItem? Spawn(InvInstance stack, bool transferOne, bool applyRememberData)
    {
        if (stack.invItem?.linkedPrefab.OrNull() is not { } template)
        {
            TLWDebug.LogWarning($"Cannot spawn {stack.invItem} because it has no linked object template.");
            return null;
        }

        GameObject spawned = template.Copy();
        SceneItem sceneItem = spawned.Get<SceneItem>() ?? spawned.Add<SceneItem>();
        sceneItem.OnSpawn();

        InvInstance linked = stack;
        if (transferOne)
            linked = stack.count > 1 ? stack.Take(1) : new InvInstance(stack);
        sceneItem.AssignLinkedInvInstance(linked, applyRememberData, () => EventManager.Call_OnInventorySpawn(linked, sceneItem));
        return sceneItem;
    }

    private IEnumerator Restore(string text, System.Action? callback)
    {
        List<ScriptData> records = Serializer.DeserializeObject<AllRememberData>(text, _json)?.allScriptData ?? [];
        yield return ScriptRecords.Restore(records, GetRemembersToRecord());
        callback?.Invoke();
    }

    private sealed class AllRememberData
    {
        public List<ScriptData> allScriptData = [];
    }
}
