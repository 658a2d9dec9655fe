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

        bool removes = invAction == InvAction.Remove;
        if (KickStarter.inventoryManager.GetItem(AssignInvItemID(parameters, parameterID, -1)) is { } item)
            _object = removes ? FindSceneInstance(item) : item.linkedPrefab;
        else
            _object = AssignFile(parameters, parameterID, removes ? constantID : 0, gameObject);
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
        else if (_object.IsActiveInScene)
            KickStarter.sceneChanger.ScheduleForDeletion(_object);
        return 0;
    }

    /// <summary>Later actions may need the object, so a load is finished on the spot; one that is under way is not started twice.</summary>
    public override void Skip()
    {
        bool hasSwapped = HasPlayed && invAction == InvAction.Replace && !_replaced.Alive();
        if (!hasSwapped && _load is not { IsDone: false })
            Run();
        _load?.Finish();
    }

    private static GameObject? FindByConstantID(GameObject template) =>
        template.Get<ConstantID>() is { constantID: not 0 } id ? ConstantID.GetComponent(id.constantID)?.GameObject : null;

    private GameObject? FindSceneInstance(InvItem item)
    {
        if (!item.linkedPrefab.Alive())
            return null;
        if (item.linkedPrefab.Get<ConstantID>() is { constantID: not 0 })
            return FindByConstantID(item.linkedPrefab);

        List<SceneItem> sceneItems = [];
        Scenes.FindAll(sceneItems);
        if (sceneItems.Find(sceneItem => sceneItem.LinkedInvItem?.id == item.id) is { } found)
            return found.GameObject;
        LogWarning(
            $"Cannot locate the scene instance of {item.linkedPrefab.Name}, as it has no Constant ID number.",
            item.linkedPrefab
        );
        return null;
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

        Placement placement = MakeRelative(Placement.Of(template.Transform));
        GameObject spawned = template.Copy(placement.Position, placement.Rotation);
        spawned.Get<RememberTransform>()?.OnSpawn();
        KickStarter.actionListManager.RegisterCutsceneSpawnedObject(spawned);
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
            KickStarter.sceneChanger.ScheduleForDeletion(_replaced);
            template.Copy(_replaced.Transform.Position, _replaced.Transform.Rotation);
            KickStarter.stateHandler.IgnoreNavMeshCollisions();
        }
    }
}
