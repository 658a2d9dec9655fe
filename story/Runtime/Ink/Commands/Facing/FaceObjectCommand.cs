/*
 * Binding takes the object from the last parameter, and running queues a body turn towards it that
 * is waited for, or nothing while animations are locked.
 */
namespace Corvel;

/// <summary><c>$faceObject([character], object)</c> turns a character towards an object.</summary>
public sealed class FaceObjectCommand : CharacterCommand
{
    private GameObject _objectToFace = null!;

    protected override void BindInk()
    {
        // The count is checked first, because the next step infers from it whether the character
        // was left out.
        if (parameters.Length is not (1 or 2))
            throw new InkException("Invalid param count");
        BindCharacter(isLeftOut: parameters.Length == 1);
        _objectToFace = NextRequiredGameObject();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        if (AreAnimationsLocked)
            return 0;
        var turn = ActionCharFace.CreateNew_BodyFace(Character, _objectToFace, waitUntilFinish: true);
        turn.isPlayer = charInfo.IsPlayer;
        turn.playerID = charInfo.PlayerId;
        return Queue(inkAction, turn);
    }
}
