/*
 * Walks a character to a marker, can turn it on arrival and can cut the walk short after a time
 * limit. AssignValues resolves the references and resets the phase, so it has to come before Run
 * or Skip. The first Run call sets off through StartWalking and later ones go through KeepWalking;
 * once the walk is over, Run polls the final turn instead. Skip and the time limit share
 * PlaceAtDestination, which works out where the walk would have ended.
 */
namespace TLW;

/// <summary>Sends a character to a marker, by pathfinding or in a straight line.</summary>
public class ActionCharPathFind : Action
{
    public bool isPlayer;
    public int playerID = -1;
    public int playerParameterID = -1;
    public Char? charToMove;
    public int charToMoveID;
    public int charToMoveParameterID = -1;

    public Marker? marker;
    public int markerID;
    public int markerParameterID = -1;

    /// <summary>Above 0, the walk ends this far from the marker.</summary>
    public float minDistance;

    /// <summary>On arrival the character turns to the marker's direction.</summary>
    public bool faceAfter;

    public PathSpeed speed;
    public bool pathFind = true;

    /// <summary>A straight move also changes the character's height.</summary>
    public bool doFloat;

    public bool doTimeLimit;
    public float maxTime = 10;
    public int maxTimeParameterID = -1;
    public OnReachTimeLimit onReachTimeLimit;

    private Char? _character;
    private Marker? _marker;
    private float _secondsLeft;
    /// <summary>
    /// True once the walk is over and the turn on arrival has begun. It keeps Run from going back
    /// to KeepWalking and starting the turn again.
    /// </summary>
    private bool _isFacingAfter;

    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "Move to point";
    public override string Description => "Sends a character to a marker.";

    private bool Floats => doFloat && !pathFind;

    public static ActionCharPathFind CreateNew(
        Char charToMove,
        Marker marker,
        PathSpeed pathSpeed = PathSpeed.Walk,
        bool usePathfinding = true,
        bool waitUntilFinish = true,
        bool turnToFaceAfter = false
    ) =>
        new()
        {
            charToMove = charToMove,
            marker = marker,
            speed = pathSpeed,
            pathFind = usePathfinding,
            willWait = waitUntilFinish,
            faceAfter = turnToFaceAfter,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _character = isPlayer
            ? AssignPlayer(playerID, parameters, playerParameterID)
            : AssignFile(parameters, charToMoveParameterID, charToMoveID, charToMove);
        _marker = AssignFile(parameters, markerParameterID, markerID, marker);
        maxTime = AssignFloat(parameters, maxTimeParameterID, maxTime);
        _isFacingAfter = false;
    }

    public override float Run()
    {
        if (!_character.Alive() || !_marker.Alive())
            return StopWaiting();
        if (_isFacingAfter)
            return WaitWhile(_character.IsTurning());

        bool isWalking = isRunning ? KeepWalking(_character, _marker) : StartWalking(_character, _marker);
        // Run starts the final turn only for an action that waits. If the character is at the
        // marker already, StartWalking returns false and the turn begins on the first call.
        if (isWalking || !willWait || !faceAfter)
            return WaitWhile(isWalking && willWait);
        _character.SetLookDirection(_marker.ForwardDirection, false);
        _isFacingAfter = true;
        return WaitWhile(true);
    }

    public override void Skip()
    {
        if (!_character.Alive() || !_marker.Alive())
            return;
        StopFollowing(_character);
        // Within minDistance the walk would be over, so the character stays where it is and is not
        // moved to the marker.
        if (IsWithinMinDistance(_character, _marker))
            _character.Halt();
        else
            PlaceAtDestination(_character, _marker);
        // Comes last, to replace the direction that PlaceAtDestination took from the route.
        if (faceAfter)
            _character.SetLookDirection(_marker.ForwardDirection, true);
    }

    private bool StartWalking(Char character, Marker goal)
    {
        if (character.GameObject.Get<Paths>() is null)
        {
            LogWarning("Cannot move a character with no Paths component", character);
            return false;
        }
        StopFollowing(character);
        if (
            DistanceTo(character, goal) < KickStarter.settingsManager.GetDestinationThreshold()
            || IsWithinMinDistance(character, goal)
        )
            return false;

        character.MoveToPoint(DestinationOf(character, goal), speed == PathSpeed.Run, pathFind);
        // MoveToPoint has to come first, because GetPath is read here for the path that the move
        // has set.
        if (Floats)
            character.GetPath()?.affectY = true;
        _secondsLeft = maxTime;
        return true;
    }

    private bool KeepWalking(Char character, Marker goal)
    {
        if (character.IsMovingAlongPath() && IsWithinMinDistance(character, goal))
            character.EndPath();

        // Counts down from maxTime while the action polls, so 10 lasts about ten seconds. The
        // result matters only with doTimeLimit.
        _secondsLeft -= Time.Delta;
        if (doTimeLimit && _secondsLeft <= 0)
        {
            if (onReachTimeLimit == OnReachTimeLimit.TeleportToDestination)
                PlaceAtDestination(character, goal);
            else
                character.EndPath();
        }
        // A path that has ended does not mean the character stands still: the wait goes on while
        // its state is Move or Decelerate.
        return character.IsMovingAlongPath() || character.charState is CharState.Move or CharState.Decelerate;
    }

    /// <summary>Leaves the character where the walk would have ended, which is short of a marker outside the walkable area.</summary>
    private void PlaceAtDestination(Char character, Marker goal)
    {
        Vector3 start = character.Transform.Position;
        Vector3 destination = DestinationOf(character, goal);
        Vector3[] found = pathFind
            ? KickStarter.navigationManager.navigationEngine.GetPointsArray(start, destination, character)
            : [destination];
        Vector3[] route = [start, .. found];
        // FollowGround adjusts the last point only when the route reaches the destination; a route
        // that falls short keeps the point the engine gave. If the engine returns no points, the
        // route is just the start and the character stays put.
        if (!Floats && route[^1] == destination)
            route[^1] = character.Body.FollowGround(route);

        character.EndPath();
        character.Halt();
        if (character.charState == CharState.Custom)
            character.ForceIdle(); // setting off would have ended the pose
        character.Teleport(route[^1]);
        // The character faces along the last leg: from (0, 0, 5) to (3, 0, 5) that is (3, 0, 0). A
        // route of one point, or a last leg without length, has no direction and leaves the facing
        // alone.
        if (route is [.., var before, var end] && !Maths.Same(Char.ToLook(end - before), Vector3.Zero))
            character.SetLookDirection(Char.ToLook(end - before), true);
    }

    private static void StopFollowing(Char character)
    {
        // The active player can be an NPC by type as well, so the type test alone would not leave
        // it out.
        if (character is NPC npc && !npc.IsActivePlayer())
            npc.StopFollowing();
    }

    private Vector3 DestinationOf(Char character, Marker goal)
    {
        Vector3 position = TaleGame.ProjectInScreenSpace(goal.Position);
        // A floating move aims at the projected position itself; otherwise the character adapts
        // it. The distance checks go through here too, so they measure to the point the walk
        // really aims at.
        return Floats ? position : character.GetSmartPosition(position);
    }

    private float DistanceTo(Char character, Marker goal) =>
        Vector3.Distance(DestinationOf(character, goal), character.Transform.Position);

    /// <summary>
    /// A minDistance of 0 switches the check off. The limit itself counts as within: with 2 set, a
    /// distance of 2 passes and 2.1 does not.
    /// </summary>
    private bool IsWithinMinDistance(Char character, Marker goal) =>
        minDistance > 0 && DistanceTo(character, goal) <= minDistance;
}

/// <summary>How a walk that takes too long is ended.</summary>
public enum OnReachTimeLimit
{
    TeleportToDestination,
    StopMoving,
}
