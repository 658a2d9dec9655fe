/*
 * Moves one object or player character to a placement in a single step, with no waiting.
 * AssignValues settles which object and marker to use and must come before Run or Skip. Run lets
 * FindPlacement combine the marker, or the object's own placement, with the relative settings of
 * PlacementAction, and keeps the outcome in ResultOfRun; Skip reuses that outcome if there is one.
 * Both end in Teleport, which treats characters and plain objects differently.
 */
namespace TLW;

/// <summary>Places an object or a character at a marker, at once.</summary>
public class ActionTeleport : PlacementAction
{
    public bool isPlayer;
    public int playerID = -1;
    public int playerParameterID = -1;
    public GameObject? obToMove;
    public int obToMoveID;
    public int obToMoveParameterID = -1;

    /// <summary>Without a marker the object starts from its own placement.</summary>
    public Marker? teleporter;
    public int markerID;
    public int markerParameterID = -1;

    public bool copyRotation;
    public bool recalculateActivePathFind;

    /// <summary>A camera that follows the player jumps along.</summary>
    public bool snapCamera;

    private GameObject? _object;
    private Marker? _marker;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Teleport";
    public override string Description => "Places an object at a marker.";

    public static ActionTeleport CreateNew(GameObject objectToMove, Marker marker, bool copyRotation = true) =>
        new()
        {
            obToMove = objectToMove,
            teleporter = marker,
            copyRotation = copyRotation,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        base.AssignValues(parameters);
        _object = isPlayer
            ? AssignPlayer(playerID, parameters, playerParameterID)?.GameObject
            : AssignFile(parameters, obToMoveParameterID, obToMoveID, obToMove);
        // FindPlacement and Turn test the marker with plain null checks, so it goes through OrNull
        // first.
        _marker = AssignFile(parameters, markerParameterID, markerID, teleporter).OrNull();
    }

    public override float Run()
    {
        if (_object.Alive())
            Teleport(_object, FindPlacement(_object));
        return 0;
    }

    /// <summary>The marker or the reference may have moved on since this action played.</summary>
    public override void Skip()
    {
        if (_object.Alive())
            Teleport(_object, ResultOfRun as Placement? ?? FindPlacement(_object));
    }

    private Placement FindPlacement(GameObject target)
    {
        Placement placement = Placement.Of(_marker?.Transform ?? target.Transform);
        // A player measured from the player would have its own position added to itself: without a
        // marker, one standing unrotated at (2, 0, 0) would land at (4, 0, 0).
        bool isRelativeToItself = isPlayer && positionRelativeTo == PositionRelativeTo.RelativeToPlayer;
        if (!isRelativeToItself)
            placement = MakeRelative(placement);
        ResultOfRun = placement;
        return placement;
    }

    private void Teleport(GameObject target, Placement placement)
    {
        if (target.Get<Char>() is { } character)
        {
            if (copyRotation)
                Turn(character, placement.Rotation);
            character.Teleport(placement.Position, recalculateActivePathFind);
        }
        else
        {
            if (copyRotation)
                target.Transform.Rotation = placement.Rotation;
            target.Transform.Position = placement.Position;
        }

        // This comes after the move, so that the camera jumps to the new position.
        if (isPlayer && snapCamera && KickStarter.mainCamera?.attachedCamera is { targetIsPlayer: true } camera)
            camera.MoveCameraInstant();
        EventManager.Call_OnTeleport(target);
    }

    private void Turn(Char character, Quaternion rotation)
    {
        // Without a marker the rotation is the placement's. With one, the character faces the
        // marker's own forward direction and the placement's rotation goes unused.
        if (_marker is null)
        {
            character.SetRotation(rotation);
            return;
        }
        character.SetLookDirection(_marker.ForwardDirection, true);
        character.Halt(haltTurning: true);
    }
}
