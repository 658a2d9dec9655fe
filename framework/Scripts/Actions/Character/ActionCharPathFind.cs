namespace TLW;

/// <summary>Sends a character to a marker.</summary>
public class ActionCharPathFind : Action
{
    // Whom
    public bool isPlayer;
    public int playerID = -1;
    public int playerParameterID = -1;
    public Char? charToMove;
    public int charToMoveID;
    public int charToMoveParameterID = -1;

    // Where to
    public Marker? marker;
    public int markerID;
    public int markerParameterID = -1;
    public float minDistance; // so near is near enough; 0: only as near as everybody comes
    public bool faceAfter; // he then faces as the marker does

    public PathSpeed speed;
    public bool pathFind = true; // else straight there
    public bool doFloat; // a straight way leads up and down as well
    public bool doTimeLimit;
    public float maxTime = 10;
    public int maxTimeParameterID = -1;
    public OnReachTimeLimit onReachTimeLimit;

    private Char? _character;
    private Marker? _marker;
    private float _secondsLeft;
    private bool _isFacingAfter;

    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "Move to point";
    public override string Description => "Sends a character to a marker.";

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
    }

    public override float Run()
    {
        if (!_character.Alive() || !_marker.Alive())
            return 0;
        if (!isRunning)
            Start(_character, _marker);
        else if (!_isFacingAfter)
            GoOn(_character, _marker);

        // Turning is the last thing that he does.
        if (_isFacingAfter)
            isRunning = _character.IsTurning();
        return isRunning ? defaultPauseTime : 0;
    }

    public override void Skip()
    {
        if (!_character.Alive() || !_marker.Alive())
            return;
        if (!IsNear(_character, _marker))
            Place(_character, _marker);
        if (faceAfter)
            _character.SetLookDirection(_marker.ForwardDirection, true);
    }

    private void Start(Char character, Marker goal)
    {
        if (character is NPC npc && !character.IsActivePlayer())
            npc.StopFollowing();
        _isFacingAfter = false;
        _secondsLeft = maxTime;
        if (IsThere(character, goal))
            FaceAfter(character, goal);
        else
        {
            Vector3 destination = character.GetSmartPosition(goal.Position);
            bool runs = speed == PathSpeed.Run;
            if (pathFind)
                character.MoveToPoint(destination, runs, true);
            else
                character.MoveAlongPoints([doFloat ? goal.Position : destination], runs);
            isRunning = willWait;
        }
    }

    private void GoOn(Char character, Marker goal)
    {
        if (minDistance > 0 && IsNear(character, goal))
            character.EndPath();
        if (doTimeLimit && (_secondsLeft -= Time.Delta) <= 0)
        {
            if (onReachTimeLimit == OnReachTimeLimit.TeleportToDestination)
                Place(character, goal);
            else
                character.EndPath();
        }
        if (character.IsMovingAlongPath() || character.charState is CharState.Move or CharState.Decelerate)
            return;
        isRunning = false;
        FaceAfter(character, goal);
    }

    private void FaceAfter(Char character, Marker goal)
    {
        if (!willWait || !faceAfter)
            return;
        character.SetLookDirection(goal.ForwardDirection, false);
        _isFacingAfter = true;
    }

    private bool IsThere(Char character, Marker goal) =>
        GetDistance(character, goal) < KickStarter.settingsManager.GetDestinationThreshold() || IsNear(character, goal);

    private bool IsNear(Char character, Marker goal) => minDistance > 0 && GetDistance(character, goal) <= minDistance;

    private static float GetDistance(Char character, Marker goal) =>
        Vector3.Distance(character.GetSmartPosition(goal.Position), character.Transform.Position);

    private static void Place(Char character, Marker goal)
    {
        character.EndPath();
        character.Halt();
        character.Teleport(character.GetSmartPosition(goal.Position));
    }
}

/// <summary>What becomes of a walk that takes too long.</summary>
public enum OnReachTimeLimit
{
    TeleportToDestination,
    StopMoving,
}
