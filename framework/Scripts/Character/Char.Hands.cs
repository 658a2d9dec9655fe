namespace TLW;

/// <summary>Held objects and hand IK.</summary>
public partial class Char
{
    public Transform? leftHandBone;
    public Transform? rightHandBone;

    private GameObject? _leftHandHeldObject;
    private GameObject? _rightHandHeldObject;

    public IKLimbController LeftHandIKController { get; } = new();
    public IKLimbController RightHandIKController { get; } = new();

    public Transform? GetHandTransform(Hand hand) => hand == Hand.Left ? leftHandBone : rightHandBone;

    /// <summary>Attaches an object to a hand; false if the character has no such hand.</summary>
    public bool HoldObject(GameObject? objectToHold, Hand hand)
    {
        if (!objectToHold.Alive())
            return false;
        if (hand == Hand.Left)
            _leftHandHeldObject = objectToHold;
        else
            _rightHandHeldObject = objectToHold;

        if (GetHandTransform(hand).OrNull() is not { } bone)
        {
            TLWDebug.Log($"Character {GetName(0)} cannot hold object {objectToHold.Name} - no hand bone found.", objectToHold);
            return false;
        }
        objectToHold.Transform.SetParent(bone);
        objectToHold.Transform.LocalPosition = Vector3.Zero;
        EventManager.Call_OnCharacterHoldObject(this, objectToHold, hand);
        return true;
    }

    /// <summary>Puts an object back into the hand that held it in a saved game, without raising the hold event.</summary>
    internal void ResumeHolding(GameObject heldObject, Hand hand)
    {
        if (GetHandTransform(hand).OrNull() is not { } bone)
            return;

        (hand == Hand.Left ? ref _leftHandHeldObject : ref _rightHandHeldObject) = heldObject;
        heldObject.Transform.SetParent(bone);
    }

    public void ReleaseHeldObject(Hand hand, bool delete = false)
    {
        GameObject? held = hand == Hand.Left ? _leftHandHeldObject : _rightHandHeldObject;
        if (!held.Alive() || !held.Transform.IsUnder(Transform))
            return;

        EventManager.Call_OnCharacterDropObject(this, held, hand);
        if (delete)
        {
            held.Destroy();
            return;
        }

        // In the player's hand it survived scene changes; now it belongs to the scene, which saves it.
        held.Transform.SetParent(null);
        if (held.IsPersistent())
            held.MoveTo(SceneChanger.CurrentScene);
    }

    public void ReleaseHeldObjects(bool delete = false)
    {
        ReleaseHeldObject(Hand.Left, delete);
        ReleaseHeldObject(Hand.Right, delete);
    }
}
