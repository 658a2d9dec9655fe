/*
 * Starts a turn of the body or the head and can hold up the cutscene until it has finished.
 * AssignValues resolves the character and the target into private fields, so it has to come before
 * Run or Skip. The first Run call starts the turn through Turn, and later calls poll the character
 * until the movement ends. Skip goes through the same Turn with atOnce set, which gives the end
 * state without the motion.
 */
namespace TLW;

/// <summary>Turns a character's body or head towards an object.</summary>
public class ActionCharFace : Action
{
    public bool isPlayer;
    public int playerID;
    public int playerParameterID;
    public Char? charToMove;
    public int charToMoveID;
    public int charToMoveParameterID = -1;

    public bool facePlayer;
    public int facePlayerID;
    public GameObject? faceObject;
    public int faceObjectID;
    public int faceObjectParameterID = -1;

    public CharFaceType faceType;
    public bool isInstant;

    /// <summary>The body faces the way the object does instead of facing the object.</summary>
    public bool copyRotation;
    public bool lookUpDown; // a first-person player also tilts the view
    public bool stopLooking;

    /// <summary>When the object is a character, the head turns to that character's head.</summary>
    public bool lookAtHead;

    private Char? _character;
    private GameObject? _target;

    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "Face object";
    public override string Description => "Turns a character's body or head towards an object.";

    public static ActionCharFace CreateNew_BodyFace(
        Char characterToTurn,
        GameObject objectToFace,
        bool useObjectRotation = false,
        bool isInstant = false,
        bool waitUntilFinish = false
    ) =>
        new()
        {
            charToMove = characterToTurn,
            faceObject = objectToFace,
            copyRotation = useObjectRotation,
            isInstant = isInstant,
            willWait = waitUntilFinish,
        };

    public static ActionCharFace CreateNew_HeadTurn(
        Char characterToTurn,
        GameObject objectToFace,
        bool faceHeadIfCharacter = true,
        bool isInstant = false,
        bool waitUntilFinish = false
    ) =>
        new()
        {
            faceType = CharFaceType.Head,
            charToMove = characterToTurn,
            faceObject = objectToFace,
            lookAtHead = faceHeadIfCharacter,
            isInstant = isInstant,
            willWait = waitUntilFinish,
        };

    public static ActionCharFace CreateNew_HeadStop(Char characterToTurn, bool isInstant = false) =>
        new()
        {
            faceType = CharFaceType.Head,
            charToMove = characterToTurn,
            stopLooking = true,
            isInstant = isInstant,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _character = isPlayer
            ? AssignPlayer(playerID, parameters, playerParameterID)
            : AssignFile(parameters, charToMoveParameterID, charToMoveID, charToMove);
        // A player to face is reduced to its GameObject, so the rest of the class treats players
        // and objects alike. If no player is found, _target is null and Turn returns false.
        _target = facePlayer
            ? AssignPlayer(facePlayerID, parameters, faceObjectParameterID)?.GameObject
            : AssignFile(parameters, faceObjectParameterID, faceObjectID, faceObject);
    }

    public override float Run()
    {
        if (!_character.Alive())
            return StopWaiting();
        // Turn returns false when it has no target, and then there is nothing to wait for. An
        // instant turn is complete at once, so it ends here even with willWait set.
        if (!isRunning)
            return Turn(_character, isInstant) && !isInstant ? WaitWhile(willWait) : StopWaiting();

        // The poll has to match the part that was turned: a body still turning for another reason
        // must not hold up a head turn.
        bool isTurning = faceType == CharFaceType.Head ? _character.IsMovingHead() : _character.IsTurning();
        if (!isTurning && TiltsView(_character))
            KickStarter.playerInput.ClearFreeAimInput();
        return WaitWhile(isTurning);
    }

    public override void Skip()
    {
        if (_character.Alive())
            Turn(_character, atOnce: true);
    }

    /// <summary>False when there is nothing to turn to.</summary>
    private bool Turn(Char character, bool atOnce)
    {
        // Checked before the target, because ending a look needs none. With faceType Body the
        // stopLooking flag has no effect.
        if (faceType == CharFaceType.Head && stopLooking)
            character.ClearHeadTurnTarget(atOnce, HeadFacing.Manual);
        else if (!_target.Alive())
            return false;
        else if (faceType == CharFaceType.Head)
            character.SetHeadTurnTarget(FindHeadTarget(_target), Vector3.Zero, atOnce);
        else
            TurnBody(character, _target, atOnce);
        return true;
    }

    private void TurnBody(Char character, GameObject target, bool atOnce)
    {
        // Tests isInstant, not atOnce: skipping a gradual turn still ends the walk, as playing it
        // would, while an instant turn leaves the character on its path.
        if (!isInstant && character.IsMovingAlongPath())
            character.EndPath();
        if (TiltsView(character))
            ((Player)character).SetTilt(target.Transform.Position, atOnce);
        Vector3 look = FindLookVector(character, target);
        // A target at the character's own position gives a zero vector, which has no direction, so
        // the character keeps its facing.
        if (!Maths.Same(look, Vector3.Zero))
            character.SetLookDirection(look, atOnce);
    }

    private bool TiltsView(Char character) =>
        lookUpDown && character.IsActivePlayer() && KickStarter.settingsManager.IsInFirstPerson();

    private Vector3 FindLookVector(Char character, GameObject target)
    {
        if (copyRotation)
            return target.Get<Marker>()?.ForwardDirection ?? target.Transform.Forward;

        Vector3 from = character.Transform.Position;
        // A Hotspot's centre point, when it has one, wins over the object's own position. From (1,
        // 0, 1) to a target at (4, 0, 1) the difference is (3, 0, 0), along x.
        Vector3 to = target.Get<Hotspot>()?.centrePoint.OrNull()?.Position ?? target.Transform.Position;
        return SceneSettings.ActInScreenSpace() ? TaleGame.GetScreenDirection(from, to) : Char.ToLook(to - from);
    }

    private Transform FindHeadTarget(GameObject target)
    {
        if (!lookAtHead || target.Get<Char>() is not { } other)
            return target.Transform;
        if (other.neckBone.Alive())
            return other.neckBone;
        Log($"Cannot look at {other.Name}'s head as their 'Neck bone' has not been defined.", other);
        return target.Transform;
    }
}

public enum CharFaceType
{
    /// <summary>
    /// Has to stay the zero value, because CreateNew_BodyFace leaves faceType at its default.
    /// </summary>
    Body,
    Head,
}
