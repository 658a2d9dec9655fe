namespace TLW;

/// <summary>
/// Makes an NPC follow a character at a distance. The route is planned again at intervals, and at once when the follower falls
/// far enough behind to run, or has caught up enough to walk.
/// </summary>
internal sealed class NPCFollowing(NPC npc)
{
    private float _secondsToUpdate;

    public FollowOrder Order { get; private set; }

    public Char? Target => Order.TargetIsPlayer ? KickStarter.player : Order.Target.OrNull();

    public void Assign(FollowOrder order)
    {
        if (FindObjection(order) is { } objection)
        {
            Stop();
            TLWDebug.LogWarning($"NPC {npc.GetName()} cannot follow because {objection}.", npc);
            return;
        }
        Begin(order);
    }

    public void Stop()
    {
        npc.FollowStop();
        Order = default;
    }

    public void RestartTimer() => _secondsToUpdate = Order.Frequency;

    public void Update()
    {
        if (Target is not { } target)
            return;

        _secondsToUpdate -= Time.Delta;
        if (_secondsToUpdate <= 0)
            PlanRoute(target);
        if (npc.activePath is not null && ShouldRun(StopIfNear(target)) != npc.isRunning)
            PlanRoute(target);
    }

    /// <summary>The active player follows nobody, so its order is not saved.</summary>
    public void SaveData(NPCData data)
    {
        FollowOrder order = Target is null || npc.IsActivePlayer() ? default : Order;
        data.followTargetID = 0;
        if (order is { TargetIsPlayer: false, Target: { } target })
        {
            data.followTargetID = Serializer.GetConstantID(target.GameObject, reportMissing: false);
            if (data.followTargetID == 0)
            {
                TLWDebug.LogWarning($"Want to save follow data for {npc.Name} but {target.Name} has no ID!", npc);
                order = default;
            }
        }
        data.followTargetIsPlayer = order.TargetIsPlayer;
        data.followFrequency = order.Frequency;
        data.followDistance = order.Distance;
        data.followDistanceMax = order.DistanceMax;
        data.followFaceWhenIdle = order.FacesWhenIdle;
        data.followRandomDirection = order.HasRandomDirection;
    }

    /// <summary>Does not validate the order, because a follower is often loaded before the player exists.</summary>
    public void LoadData(NPCData data, bool crossesScenes) =>
        Begin(
            new FollowOrder(
                ConstantID.GetComponent<Char>(data.followTargetID),
                data.followTargetIsPlayer,
                data.followFrequency,
                data.followDistance,
                data.followDistanceMax,
                data.followFaceWhenIdle,
                data.followRandomDirection,
                crossesScenes && data.followTargetIsPlayer
            )
        );

    private void Begin(FollowOrder order)
    {
        Order = order;
        RestartTimer();
    }

    private static string? FindObjection(FollowOrder order) =>
        order switch
        {
            { Target: null } => "no target was set",
            { Frequency: <= 0 } => "frequency was zero",
            { Distance: <= 0 } => "distance was zero",
            { DistanceMax: <= 0 } => "max distance was zero",
            _ => null,
        };

    /// <summary>A run starts beyond the maximum distance, and lasts until half way back to the stopping distance.</summary>
    private bool ShouldRun(float distance) =>
        distance > Order.DistanceMax || (npc.isRunning && distance >= (Order.Distance + Order.DistanceMax) / 2);

    private void PlanRoute(Char target)
    {
        RestartTimer();
        float distance = StopIfNear(target);
        if (distance <= Order.Distance)
            return;

        Vector3 goal = TaleGame.ProjectInScreenSpace(target.Transform.Position);
        if (Order.HasRandomDirection && KickStarter.Optional.navigationManager?.navigationEngine is { } engine)
            goal = engine.GetPointNear(goal, Order.Distance, Order.DistanceMax);
        npc.MoveAlongPoints(npc.RoutePlanner.FindRoute(goal), ShouldRun(distance));
        npc.Evasion.Cancel();
    }

    /// <summary>Returns the distance to the target. Within the follow distance the follower stops and may face it.</summary>
    private float StopIfNear(Char target)
    {
        Vector3 offset = target.Transform.Position - npc.Transform.Position;
        float distance = offset.Length();
        if (distance >= Order.Distance || npc.isEvadingPlayer)
            return distance;

        if (!Order.HasRandomDirection && npc.activePath is not null)
            npc.EndPath();
        if (Order.FacesWhenIdle && npc.activePath is null)
            npc.SetLookDirection(Char.ToLook(offset), isInstant: false);
        return distance;
    }
}
