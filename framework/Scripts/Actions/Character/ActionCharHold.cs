/*
 * Changes what a character's hand holds or reaches for, in a single step without waiting.
 * AssignValues resolves the character, the object and the angles; after that Run and Skip both go
 * through Apply, which picks the work by charHoldMethod. The holding and reaching branches fetch
 * their object from GetSceneObject, which may create a copy, while dropping does not need one.
 */
namespace TLW;

/// <summary>Puts an object into a character's hand, drops it, or makes the hand reach for it by inverse kinematics (IK).</summary>
public class ActionCharHold : Action
{
    public bool isPlayer;
    public int playerID = -1;
    public int playerParameterID = -1;
    public Char? _char;
    public int _charID;

    public CharHoldMethod charHoldMethod;
    public Hand hand;

    /// <summary>An object that is not active in the scene, such as a template, is copied into it.</summary>
    public GameObject? objectToHold;
    public int objectToHoldID;
    public int objectToHoldParameterID = -1;
    public Vector3 localEulerAngles;
    public int localEulerAnglesParameterID = -1;

    public bool deleteDroppedObject;

    public IKHoldMethod ikHoldMethod;
    public Curve ikTransitionCurve = Curve.Linear();

    private Char? _character;
    private GameObject? _object;

    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "Hold object";
    public override string Description => "Makes a character hold, drop or reach for an object.";

    public static ActionCharHold CreateNew(
        Char characterToUpdate,
        GameObject objectToHold,
        Hand handToUse,
        Vector3 localEulerAngles = default
    ) =>
        new()
        {
            _char = characterToUpdate,
            objectToHold = objectToHold,
            hand = handToUse,
            localEulerAngles = localEulerAngles,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _character = isPlayer ? AssignPlayer(playerID, parameters, playerParameterID) : AssignFile(_charID, _char);
        _object = AssignFile(parameters, objectToHoldParameterID, objectToHoldID, objectToHold);
        localEulerAngles = AssignVector3(parameters, localEulerAnglesParameterID, localEulerAngles);
    }

    public override float Run()
    {
        Apply(isSkipping: false);
        return 0;
    }

    public override void Skip() => Apply(isSkipping: true);

    private void Apply(bool isSkipping)
    {
        // The last branch handles ParentObjectToHand. It sets the angles only after HoldObject has
        // succeeded, because local angles are measured from the parent, which the hold changes.
        if (!_character.Alive())
            LogWarning("No character assigned!");
        else if (charHoldMethod == CharHoldMethod.DropObject)
            _character.ReleaseHeldObject(hand, deleteDroppedObject);
        else if (charHoldMethod == CharHoldMethod.MoveHandWithIK)
            MoveHand(hand == Hand.Left ? _character.LeftHandIKController : _character.RightHandIKController, isSkipping);
        else if (GetSceneObject() is { } held && _character.HoldObject(held, hand))
            held.Transform.LocalAngles = localEulerAngles;
    }

    private void MoveHand(IKLimbController limb, bool isSkipping)
    {
        // Clear receives true for ReleaseInstantly, and during a skip for Release as well, so a
        // skipped release is not played out gradually. A missing object passes a null target to
        // AddTarget.
        if (ikHoldMethod == IKHoldMethod.SetTarget)
            limb.AddTarget(GetSceneObject()?.Transform, ikTransitionCurve, isSkipping);
        else
            limb.Clear(isSkipping || ikHoldMethod == IKHoldMethod.ReleaseInstantly);
    }

    private GameObject? GetSceneObject()
    {
        // A missing object gives null, and one already active in the scene is used as it is;
        // anything else is copied. _object keeps pointing at the source, so another call makes
        // another copy.
        if (!_object.Alive() || _object.IsActiveInScene)
            return _object.OrNull();
        GameObject copy = _object.Copy();
        // A skip runs the action again, and would otherwise leave two copies.
        RegisterSpawnedObject(copy);
        return copy;
    }
}

public enum CharHoldMethod
{
    /// <summary>
    /// Has to stay the zero value, because CreateNew does not set charHoldMethod.
    /// </summary>
    ParentObjectToHand,
    MoveHandWithIK,
    DropObject,
}

public enum IKHoldMethod
{
    SetTarget,
    Release,
    ReleaseInstantly,
}
