/*
 * Hands a follower and its settings to FollowAssign, or tells it to stop, and leaves the movement
 * itself to the character. AssignValues works out the follower, the leader and whether the leader
 * is whoever is active; Run then checks the pair and gives the order. Run returns 0 on each path
 * and does not wait for the follower to catch up.
 */
namespace TLW;

/// <summary>Makes an NPC or an inactive player follow another character, or stop following.</summary>
public class ActionCharFollow : Action
{
    public bool movePlayer;
    public int movePlayerID;
    public NPC? npcToMove;
    public int npcToMoveID;
    public int npcToMoveParameterID = -1;

    public FollowType followType;

    public bool followPlayer;

    /// <summary>-1 follows whichever player is active, also after a player switch.</summary>
    public int followPlayerID = -1;
    public Char? charToFollow;
    public int charToFollowID;
    public int charToFollowParameterID = -1;

    /// <summary>Seconds between path recalculations.</summary>
    public float updateFrequency = 2;
    public float followDistance = 1;

    /// <summary>Beyond this distance the follower runs.</summary>
    public float followDistanceMax = 15;
    public bool faceWhenIdle;
    public bool randomDirection;
    public bool followAcrossScenes;

    private NPC? _follower;
    private Char? _leader;
    private bool _followsActivePlayer;

    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "NPC follow";
    public override string Description => "Makes a character follow another one, or stop following.";

    public static ActionCharFollow CreateNew_Start(
        NPC npcToMove,
        Char characterToFollow,
        float minimumDistance,
        float maximumDistance,
        float updateFrequency = 2,
        bool randomisePosition = false,
        bool faceCharacterWhenIdle = false
    ) =>
        new()
        {
            npcToMove = npcToMove,
            charToFollow = characterToFollow,
            followDistance = minimumDistance,
            followDistanceMax = maximumDistance,
            updateFrequency = updateFrequency,
            randomDirection = randomisePosition,
            faceWhenIdle = faceCharacterWhenIdle,
        };

    public static ActionCharFollow CreateNew_Stop(NPC npcToMove) =>
        new() { followType = FollowType.StopFollowing, npcToMove = npcToMove };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        bool allowsSwitching = KickStarter.settingsManager.playerSwitching == PlayerSwitching.Allow;
        // movePlayer counts only while player switching is allowed; otherwise npcToMove is used,
        // even with movePlayer set.
        _follower =
            movePlayer && allowsSwitching
                ? AssignPlayer(movePlayerID, parameters, npcToMoveParameterID)
                : AssignFile(parameters, npcToMoveParameterID, npcToMoveID, npcToMove);
        // Stopping needs no leader, so the leader fields stay as they were; Run does not read them
        // in that case.
        if (followType == FollowType.StopFollowing)
            return;

        // One parameter ID serves two purposes: with followPlayer it yields a player ID, otherwise
        // the character itself. The ID is already resolved here, which is why AssignPlayer below
        // gets no parameters.
        int leaderID = AssignInteger(parameters, charToFollowParameterID, followPlayerID);
        // With followPlayer set and switching allowed, an ID of 2 gives false and ties the
        // follower to that player, while -1 gives true. Without switching it is true for any ID.
        _followsActivePlayer = followPlayer && (leaderID < 0 || !allowsSwitching);
        _leader = followPlayer
            ? AssignPlayer(leaderID, null, -1)
            : AssignFile(parameters, charToFollowParameterID, charToFollowID, charToFollow);
    }

    public override float Run()
    {
        if (!_follower.Alive())
            return 0;
        // The self check comes first, so an active player told to follow itself gets that warning.
        // Neither warning changes whom the follower was following before.
        if (followType == FollowType.StopFollowing)
            _follower.StopFollowing();
        else if (_follower == _leader)
            LogWarning($"The character {_follower.GetName()} cannot follow themselves!", _follower);
        else if (_follower.IsActivePlayer())
            LogWarning("The active Player cannot follow another character.", _follower);
        else
            _follower.FollowAssign(
                _leader,
                _followsActivePlayer,
                updateFrequency,
                followDistance,
                followDistanceMax,
                faceWhenIdle,
                randomDirection,
                followAcrossScenes
            );
        return 0;
    }
}

public enum FollowType
{
    /// <summary>
    /// Has to stay the zero value, because CreateNew_Start does not set followType.
    /// </summary>
    StartFollowing,
    StopFollowing,
}
