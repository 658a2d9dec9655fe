namespace TLW;

/// <summary>Attaches an object to a parent, or detaches it.</summary>
public class ActionParent : Action
{
    public bool isPlayer;
    public int playerID = -1;
    public int playerParameterID = -1;
    public GameObject? obToAffect;
    public int obToAffectID;
    public int obToAffectParameterID = -1;

    public ParentAction parentAction;
    public Transform? parentTransform;
    public int parentTransformID;
    public int parentTransformParameterID = -1;

    public bool setPosition;
    public Vector3 newPosition;
    public bool setRotation;

    /// <summary>The local direction to look along, not euler angles.</summary>
    public Vector3 newRotation;

    private GameObject? _object;
    private Transform? _parent;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Set parent";
    public override string Description => "Attaches an object to another one, or detaches it.";

    public static ActionParent CreateNew_SetParent(GameObject objectToParent, Transform newParent) =>
        new() { obToAffect = objectToParent, parentTransform = newParent };

    public static ActionParent CreateNew_ClearParent(GameObject objectToClear) =>
        new() { parentAction = ParentAction.ClearParent, obToAffect = objectToClear };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _parent = AssignFile(parameters, parentTransformParameterID, parentTransformID, parentTransform);
        _object = isPlayer
            ? AssignPlayer(playerID, parameters, playerParameterID)?.GameObject
            : AssignFile(parameters, obToAffectParameterID, obToAffectID, obToAffect);
    }

    public override float Run()
    {
        if (!_object.Alive())
            return 0;
        if (parentAction == ParentAction.ClearParent)
            Detach(_object);
        else if (_parent.Alive())
            Attach(_object.Transform, _parent);
        // A movement that is under way goes on below the new parent.
        bool isMoving = _object.Get<Moveable>()?.IsMoving() ?? false;
        ResultOfRun = isMoving ? null : Pose.Of(_object.Transform, inWorldSpace: false);
        return 0;
    }

    /// <summary>
    /// The actions before this one have been repeated too, but on an object that has its new parent already, and that parent may
    /// have moved on.
    /// </summary>
    public override void Skip()
    {
        object? played = ResultOfRun;
        Run();
        if (!_object.Alive() || played is not Pose pose)
            return;
        _object.Transform.LocalPosition = pose.Position;
        _object.Transform.LocalRotation = pose.Rotation;
        _object.Transform.LocalScale = pose.Scale;
        ResultOfRun = pose;
    }

    private void Attach(Transform child, Transform parent)
    {
        if (parent.IsUnder(child))
        {
            LogWarning($"Cannot parent {child.Name} to {parent.Name}, which is the same object or below it.", child);
            return;
        }
        child.SetParent(parent);
        if (setPosition)
            child.LocalPosition = newPosition;
        if (setRotation)
            child.LocalRotation = Maths.Look(newRotation);
    }

    private static void Detach(GameObject child)
    {
        if (child.Transform.Parent is not { } parent)
            return;
        bool wasPersistent = parent.GameObject.IsPersistent();
        child.Transform.SetParent(null);
        // Otherwise the object would follow its former parent into every scene.
        if (wasPersistent && KickStarter.kickStarter.GameObject.Scene is { } scene)
            child.MoveTo(scene);
    }
}

public enum ParentAction
{
    SetParent,
    ClearParent,
}
