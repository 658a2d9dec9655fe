namespace TLW;

/// <summary>Adds a copy of a template to the scene (spawns it), removes an object, or swaps one for the other.</summary>
public class ActionInstantiate : PlacementAction
{
    public InvAction invAction;

    /// <summary>What is added, or with Remove what is removed. An inventory-item parameter stands for the item's linked template.</summary>
    public GameObject? gameObject;
    public int constantID;
    public int parameterID = -1;

    /// <summary>What Replace removes.</summary>
    public GameObject? replaceGameObject;
    public int replaceConstantID;
    public int replaceParameterID = -1;

    /// <summary>Adds the template of that addressable key instead, which is loaded in the background.</summary>
    public bool referenceByAddressable;
    public string addressableName = "";
    public int addressableNameParameterID = -1;

    /// <summary>An object parameter that receives the added object.</summary>
    public int spawnedObjectParameterID = -1;

    private GameObject? _object;
    private InvItem? _item;
    private GameObject? _replaced;
    private ActionParameter? _spawnedParameter;
    private AssetLoad<GameObject>? _load;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Add or remove";
    public override string Description => "Adds an object to the scene, removes one or swaps two.";

    public static ActionInstantiate CreateNew_Add(GameObject prefabToAdd) => new() { gameObject = prefabToAdd };

    public static ActionInstantiate CreateNew_Remove(GameObject objectToRemove) =>
        new() { invAction = InvAction.Remove, gameObject = objectToRemove };

    public static ActionInstantiate CreateNew_Replace(GameObject prefabToAdd, GameObject objectToRemove) =>
        new()
        {
            invAction = InvAction.Replace,
            gameObject = prefabToAdd,
            replaceGameObject = objectToRemove,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        base.AssignValues(parameters);
        addressableName = AssignString(parameters, addressableNameParameterID, addressableName);
        _replaced = AssignFile(parameters, replaceParameterID, replaceConstantID, replaceGameObject);
        _spawnedParameter = GetParameterWithID(parameters, spawnedObjectParameterID);

        _item = KickStarter.inventoryManager.GetItem(AssignInvItemID(parameters, parameterID, -1));
        int objectID = invAction == InvAction.Remove ? constantID : 0;
        _object = _item is null ? AssignFile(parameters, parameterID, objectID, gameObject) : _item.linkedPrefab;
    }

    public override float Run()
    {
        if (invAction == InvAction.Add && referenceByAddressable)
        {
            if (!isRunning)
                StartLoading();
            return WaitWhile(_load is { IsDone: false });
        }

        if (!_object.Alive())
            return 0;
        if (invAction == InvAction.Add)
            Add(_object);
        else if (invAction == InvAction.Replace)
            Replace(_object);
        else
            Remove(_item is null ? _object : FindSceneInstance(_object));
        return 0;
    }

    /// <summary>Later actions may need the object, so a load is finished on the spot; one that is under way is not started twice.</summary>
    public override void Skip()
    {
        if (ResultOfRun is Removal removal)
            RemoveAgain(removal);
        else if (_load is not { IsDone: false })
            Run();
        _load?.Finish();
    }

    private static GameObject? FindByConstantID(GameObject template) =>
        template.Get<ConstantID>() is { constantID: not 0 } id ? ConstantID.GetComponent(id.constantID)?.GameObject : null;

    private static bool IsSpawnedByCutscene(GameObject target) => KickStarter.actionListManager.IsSpawnedByCutscene(target);

    /// <summary>The object in the scene that stands for the item with this template.</summary>
    private GameObject? FindSceneInstance(GameObject template)
    {
        if (template.Get<ConstantID>() is { constantID: not 0 })
            return FindByConstantID(template);
        if (FindItemObjects().FirstOrDefault() is { } found)
            return found;
        LogWarning($"Cannot locate the scene instance of {template.Name}, as it has no Constant ID number.", template);
        return null;
    }

    private IEnumerable<GameObject> FindItemObjects()
    {
        List<SceneItem> sceneItems = [];
        Scenes.FindAll(sceneItems);
        return sceneItems.Where(each => each.LinkedInvItem?.id == _item?.id).Select(each => each.GameObject);
    }

    private void Remove(GameObject? target)
    {
        if (!target.Alive() || (invAction == InvAction.Remove && !target.IsActiveInScene))
            return;
        ResultOfRun = new Removal(IsSpawnedByCutscene(target));
        KickStarter.sceneChanger.ScheduleForDeletion(target);

        // It lasts until the end of the frame, but the following actions must not find it.
        target.IsActive = false;
    }

    /// <summary>A removed object stays removed, unless the cutscene had spawned it: then the skip has spawned it again.</summary>
    private void RemoveAgain(Removal removal)
    {
        if (!removal.WasSpawnedByCutscene)
            return;
        if (invAction == InvAction.Replace)
            Remove(_replaced);
        else if (_item is null)
            Remove(_object);
        else if (_object.Alive())
            Remove(FindByConstantID(_object) ?? FindItemObjects().FirstOrDefault(IsSpawnedByCutscene));
    }

    private void StartLoading()
    {
        if (addressableName.Length == 0)
            return;
        _load = Assets.Load<GameObject>(addressableName);
        _load.Done += load =>
        {
            if (load.Result is { } template)
                Add(template);
        };
    }

    private void Add(GameObject template)
    {
        if (FindByConstantID(template)?.Get<RememberTransform>() is { saveScenePresence: true, linkedPrefabID: 0 })
        {
            LogWarning(
                $"Cannot instantiate {template.Name}, as it is already present in the scene. To allow several instances, give its Remember Transform component a non-zero linkedPrefabID.",
                template
            );
            return;
        }

        // A skip adds the object again, when the reference may have moved on.
        bool isRepeat = ParentList is { IsSkipping: true } && ResultOfRun is Placement;
        Placement placement = isRepeat ? (Placement)ResultOfRun! : MakeRelative(Placement.Of(template.Transform));
        ResultOfRun = placement;
        GameObject spawned = template.Copy(placement.Position, placement.Rotation);
        spawned.Get<RememberTransform>()?.OnSpawn();
        RegisterSpawnedObject(spawned);
        KickStarter.stateHandler.IgnoreNavMeshCollisions();
        if (_spawnedParameter is { parameterType: ParameterType.GameObject })
            _spawnedParameter.SetValue(spawned);
    }

    private void Replace(GameObject template)
    {
        if (!_replaced.Alive())
        {
            LogWarning("Cannot perform swap because the object to remove was not found in the scene.");
        }
        else if (template.IsActiveInScene || FindByConstantID(template) is not null)
        {
            Log($"{template.Name} won't be instantiated, as it is already present in the scene.", template);
        }
        else
        {
            Remove(_replaced);
            template.Copy(_replaced.Transform.Position, _replaced.Transform.Rotation);
            KickStarter.stateHandler.IgnoreNavMeshCollisions();
        }
    }

    private sealed record Removal(bool WasSpawnedByCutscene);
}
