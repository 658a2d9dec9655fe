namespace TLW;

/// <summary>
/// A character's active path: starts and ends it, steers from node to node, and runs the pauses and commands at the nodes.
/// Event listeners and node commands may give the character another path at any of these steps; the newer order then holds.
/// </summary>
internal sealed class PathFollower(Char character)
{
    /// <summary>The distance at which retro movement, which lands exactly on each node, has reached it.</summary>
    private const float RetroReach = 0.01f;

    private readonly NodePause _pause = new(character);
    private Paths? _path;

    /// <summary>Counts every start and end of a path, to detect that a callback has given a new order.</summary>
    private int _orders;

    public Paths? Path => _path.OrNull();
    public int TargetNode { get; private set; }
    public int PrevNode { get; private set; }
    public bool IsPaused => _pause.IsActive;

    /// <summary>Where the character left its last authored path.</summary>
    public PathProgress Interrupted { get; set; }

    /// <summary>The path lacks the target node. The character then stands still until it gets another path.</summary>
    public bool HasInvalidTarget => Path is { } path && (TargetNode < 0 || TargetNode >= path.nodes.Count);

    public void Start(Paths path, PathSpeed speed, int targetNode, int prevNode)
    {
        StartQuietly(path, targetNode, prevNode);
        if (CanTurnBeforeMoving(path))
            character.Turning.TurnBeforeWalking();
        character.isRunning = speed == PathSpeed.Run;
        if (character.charState == CharState.Custom)
            character.charState = CharState.Idle;
        character.RoutePlanner.CancelUpdates();
        EventManager.Call_OnCharacterSetPath(character, path);
    }

    /// <summary>Makes a path the active one, without changing the character's state or raising an event.</summary>
    public void StartQuietly(Paths path, int targetNode, int prevNode)
    {
        _orders++;
        if (path != Path)
        {
            character.OnPathDropped();
            _pause.End();
        }
        _path = path;
        TargetNode = targetNode;
        PrevNode = prevNode;
        character.Arrival.AimAtEndOf(path);
        character.Motor.StopReversing();
    }

    /// <summary>Raises the end event, leaves the path and decelerates.</summary>
    public void End()
    {
        int orders = _orders;
        try
        {
            if (Path is { } path)
                EventManager.Call_OnCharacterEndPath(character, path);
        }
        finally
        {
            // A listener that throws must not keep the character walking.
            if (orders == _orders)
                ComeToStop();
        }
    }

    /// <summary>Leaves the path, without changing the character's state or raising an event.</summary>
    public void EndQuietly()
    {
        if (Path is { } path && !character.IsPathfinding())
            Interrupted = new PathProgress(path, TargetNode, PrevNode);
        _orders++;
        character.OnPathDropped();
        _pause.End();
        _path = null;
        TargetNode = 0;
        character.Arrival.Cancel();
        character.RoutePlanner.CancelUpdates();
    }

    public void Reverse() => (TargetNode, PrevNode) = (PrevNode, TargetNode);

    public void Pause(float seconds)
    {
        character.StartDecelerating();
        _pause.Begin(seconds);
    }

    public void Pause(float delay, Func<ActionList?> runCommand)
    {
        character.StartDecelerating();
        _pause.Begin(delay, RunUnlessRedirected);

        ActionList? RunUnlessRedirected()
        {
            int orders = _orders;
            ActionList? list = runCommand();
            return orders == _orders ? list : null;
        }
    }

    public void Update()
    {
        if (_path is { IsDestroyed: true })
            character.EndPath();
        if (Path is not { nodes.Count: > 0 })
            return;
        if (IsPaused)
        {
            if (_pause.IsOver())
                SetNextNodes(justResumedPath: true);
            return;
        }
        if (HasInvalidTarget)
        {
            TLWDebug.LogWarning($"Invalid node target - cannot update pathfinding on {character.Name}", character);
            return;
        }

        character.RoutePlanner.Update();
        if (Path is { } path && !IsPaused && !HasInvalidTarget)
            ApproachNode(path);
    }

    private void ApproachNode(Paths path)
    {
        SettingsManager settings = KickStarter.settingsManager;
        bool is2D = SceneSettings.IsFerrow2D();
        Vector3 offset = path.nodes[TargetNode] - character.Transform.Position;
        if (is2D)
            offset.Z = 0;
        else if (!path.affectY)
            offset.Y = 0;
        float distance = offset.Length();
        float threshold = settings.GetDestinationThreshold();

        // Moving along the facing direction gives a curve while the character turns.
        bool followsFacing = is2D ? settings.alwaysPathfindInSpriteDirection && distance > threshold : !path.affectY;
        character.SetLookDirection(Char.ToLook(offset), isInstant: false);
        if (followsFacing)
            character.SetMoveDirectionAsForward();
        else
            character.SetMoveDirection(offset);

        if (character.isRunning && distance < character.runDistanceThreshold && character.WillStopAtNextNode())
            character.isRunning = false;

        // In a long frame the character could step over a node and then turn back for it.
        float halfStep = character.Motor.Velocity.Length() * Time.Delta / 2;
        if (distance < (character.retroPathfinding ? RetroReach : MathF.Max(threshold, halfStep)))
            ReachNode(path);
    }

    private void ReachNode(Paths path)
    {
        int orders = _orders;
        try
        {
            EventManager.Call_OnCharacterReachNode(character, path, TargetNode);
        }
        finally
        {
            // Also when a listener throws, or this node would be reached again in every frame.
            if (orders == _orders)
                LeaveNode(path);
        }
    }

    private void LeaveNode(Paths path)
    {
        if (TargetNode < path.nodeCommands.Count)
        {
            int orders = _orders;
            NodeCommand command = path.nodeCommands[TargetNode];
            command.SetParameter(path.commandSource, character.GameObject);
            if (orders != _orders || TryPauseFor(command, path))
                return;
        }

        if (path.nodePause > 0)
            Pause(path.nodePause);
        else
            SetNextNodes(justResumedPath: false);
    }

    private bool TryPauseFor(NodeCommand command, Paths path)
    {
        if (!command.pausesCharacter)
            return false;
        if (path.commandSource == ActionListSource.InScene && command.cutscene.Alive())
            character.PausePath(path.nodePause, command.cutscene);
        else if (path.commandSource == ActionListSource.AssetFile && command.actionListAsset.Alive())
            character.PausePath(path.nodePause, command.actionListAsset);
        else
            return false;
        return true;
    }

    private void SetNextNodes(bool justResumedPath)
    {
        if (Path is not { } path)
            return;
        _pause.End();
        AdvanceNode(path);
        if (TargetNode == 0 && path is { pathType: TLW_PathType.Loop, teleportToStart: true, nodes.Count: > 1 })
        {
            character.Teleport(path.Transform.Position);
            character.SetLookDirection(Char.ToLook(path.nodes[1] - path.nodes[0]), isInstant: true);
            AdvanceNode(path);
        }

        if (TargetNode == -1)
        {
            character.EndPath();
            character.Arrival.Begin();
        }
        else if (justResumedPath && character.turnBeforeWalking)
            character.Turning.TurnBeforeWalking();
    }

    private void AdvanceNode(Paths path)
    {
        int next = character.GetNextNode(path);
        PrevNode = TargetNode;
        TargetNode = next;
    }

    private void ComeToStop()
    {
        if (character.IsPathfinding())
            Path!.nodes.Clear();
        EndQuietly();

        if (character.charState != CharState.Move)
            return;
        if (character.retroPathfinding)
            character.Halt(haltTurning: true);
        else
            character.charState = CharState.Decelerate;
    }

    /// <summary>A route that is planned again during a walk must not make the character stop to turn.</summary>
    private bool CanTurnBeforeMoving(Paths path) =>
        character.turnBeforeWalking
        && character.IsPathfinding()
        && TargetNode <= 1
        && path.nodes.Count >= 2
        && !(character.charState == CharState.Move && character.PathfindUpdateFrequency > 0);
}
