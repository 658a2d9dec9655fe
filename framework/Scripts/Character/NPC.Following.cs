namespace TLW;

/// <summary>
/// Following a character at a distance. The route is planned again at intervals, and at once when the follower falls far
/// enough behind to run, or has caught up enough to walk.
/// </summary>
public partial class NPC
{
    private Char? _followTarget;
    private float _secondsToUpdate;

    /// <summary>Follows the active player, also after a player switch.</summary>
    public bool followTargetIsPlayer { get; private set; }

    /// <summary>Seconds between path recalculations.</summary>
    public float followFrequency { get; private set; }

    /// <summary>The distance at which the follower stops.</summary>
    public float followDistance { get; private set; }

    /// <summary>The distance beyond which the follower runs.</summary>
    public float followDistanceMax { get; private set; }

    public bool followFaceWhenIdle { get; private set; }

    /// <summary>Walks to random points around the target.</summary>
    public bool followRandomDirection { get; private set; }

    /// <summary>Follows the active player into other scenes. Only playable characters can.</summary>
    public bool followAcrossScenes { get; private set; }

    /// <summary>The distance below which a running follower walks again.</summary>
    private float followDistanceMed => (followDistance + followDistanceMax) / 2;

    public Char? GetFollowTarget() => followTargetIsPlayer ? KickStarter.player : _followTarget.OrNull();

    public void FollowAssign(
        Char? followTarget,
        bool followTargetIsPlayer,
        float followFrequency,
        float followDistance,
        float followDistanceMax,
        bool faceWhenIdle,
        bool followRandomDirection,
        bool followAcrossScenes = false
    )
    {
        Char? target = followTargetIsPlayer ? KickStarter.player : followTarget.OrNull();
        string? missing =
            target == null ? "no target was set"
            : followFrequency <= 0 ? "frequency was zero"
            : followDistance <= 0 ? "distance was zero"
            : followDistanceMax <= 0 ? "max distance was zero"
            : null;
        if (missing != null)
        {
            StopFollowing();
            TLWDebug.LogWarning($"NPC {GetName()} cannot follow because {missing}.", this);
            return;
        }

        _followTarget = target;
        this.followTargetIsPlayer = followTargetIsPlayer;
        this.followFrequency = _secondsToUpdate = followFrequency;
        this.followDistance = followDistance;
        this.followDistanceMax = followDistanceMax;
        followFaceWhenIdle = faceWhenIdle;
        this.followRandomDirection = followRandomDirection;
        this.followAcrossScenes = followAcrossScenes && followTargetIsPlayer && this is Player { id: >= -1 };
    }

    /// <summary>Stops and clears the follow target.</summary>
    public void StopFollowing()
    {
        FollowStop();
        _followTarget = null;
        followTargetIsPlayer = followAcrossScenes = false;
        followFrequency = followDistance = 0;
    }

    /// <summary>Ends the current walk to the target, but keeps following.</summary>
    public void FollowStop()
    {
        if (GetFollowTarget() != null)
            EndPath();
    }

    private void Follow()
    {
        if (GetFollowTarget() is not { } target)
            return;

        _secondsToUpdate -= Time.Delta;
        if (_secondsToUpdate <= 0)
            FollowUpdate(target);
        if (activePath is null)
            return;

        float distance = FollowCheckDistance(target);
        bool mustRun = distance > followDistanceMax && !isRunning;
        bool mayWalk = distance < followDistanceMed && isRunning;
        if (mustRun || mayWalk)
            FollowUpdate(target);
    }

    private void FollowUpdate(Char target)
    {
        RestartFollowTimer();
        float distance = FollowCheckDistance(target);
        if (distance <= followDistance)
            return;

        Vector3 goal = TaleGame.ProjectInScreenSpace(target.Transform.Position);
        NavigationEngine engine = KickStarter.navigationManager.navigationEngine;
        if (followRandomDirection)
            goal = engine.GetPointNear(goal, followDistance, followDistanceMax);
        bool run = distance > followDistanceMax || (isRunning && distance >= followDistanceMed);
        MoveAlongPoints(engine.GetPointsArray(Transform.Position, goal, this), run);
        isEvadingPlayer = false;
    }

    /// <summary>Returns the distance to the target. Within the follow distance the follower stops and may face it.</summary>
    private float FollowCheckDistance(Char target)
    {
        Vector3 way = target.Transform.Position - Transform.Position;
        float distance = way.Length();
        if (distance >= followDistance || isEvadingPlayer)
            return distance;

        if (!followRandomDirection && activePath is not null)
            EndPath();
        if (followFaceWhenIdle && activePath is null)
            SetLookDirection(ToLook(way), false);
        return distance;
    }

    private void RestartFollowTimer() => _secondsToUpdate = followFrequency;

    /// <summary>Bypasses FollowAssign, because a follower is often loaded before the player exists.</summary>
    private void LoadFollowing(NPCData npcData, bool followsAcrossScenes)
    {
        _followTarget = ConstantID.GetComponent<Char>(npcData.followTargetID);
        followTargetIsPlayer = npcData.followTargetIsPlayer;
        followAcrossScenes = followsAcrossScenes && followTargetIsPlayer;
        followFrequency = npcData.followFrequency;
        followDistance = npcData.followDistance;
        followDistanceMax = npcData.followDistanceMax;
        followFaceWhenIdle = npcData.followFaceWhenIdle;
        followRandomDirection = npcData.followRandomDirection;
        RestartFollowTimer();
    }
}
