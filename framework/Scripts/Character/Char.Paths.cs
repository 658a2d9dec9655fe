namespace TLW;

/// <summary>
/// Starting and ending paths. An authored path is followed as it is; pathfinding routes are copied into the character's
/// own path, which is rebuilt each time. An interrupted authored path can be resumed.
/// </summary>
public partial class Char
{
    protected Paths ownPath = null!;

    private Paths? _activePath;
    private Paths? _lastPath;
    private int _lastTargetNode;
    private int _lastPrevNode;

    /// <summary>Counts every start and end of a path, to detect that an event listener has given a new order.</summary>
    private int _orders;

    public Paths? activePath => _activePath.OrNull();
    public int targetNode { get; private set; }
    public int prevNode { get; private set; }

    public Paths? GetPath() => activePath;

    public int GetTargetNode() => targetNode;

    public int GetPreviousNode() => prevNode;

    public Paths? GetLastPath() => _lastPath.OrNull();

    public int GetLastTargetNode() => _lastTargetNode;

    public int GetLastPrevNode() => _lastPrevNode;

    /// <summary>Whether the active path is a pathfinding route.</summary>
    public bool IsPathfinding() => activePath is { } path && path == ownPath;

    public bool IsMovingAlongPath() => activePath is not null && !pausePath;

    public bool WillStopAtNextNode() => activePath is { } path && path.WillStopAtNextNode(targetNode);

    /// <summary>The target node or the path's last node; without one, the character's own position.</summary>
    public Vector3 GetTargetPosition(bool wantFinalDestination = false)
    {
        if (activePath is not { nodes: { Count: > 0 } nodes })
            return Transform.Position;
        int node = wantFinalDestination ? nodes.Count - 1 : targetNode;
        return node >= 0 && node < nodes.Count ? nodes[node] : Transform.Position;
    }

    /// <summary>Walks to a point, by pathfinding or in a straight line.</summary>
    public void MoveToPoint(Vector3 point, bool run = false, bool usePathfinding = false)
    {
        if (usePathfinding && KickStarter.Optional.navigationManager?.navigationEngine is { } engine)
        {
            MoveAlongPoints(engine.GetPointsArray(Transform.Position, point, this), run);
        }
        else
            MoveAlongPoints([point], run, false);
    }

    /// <summary>Walks along a route. With updating allowed, it is planned again at the pathfinding frequency.</summary>
    public void MoveAlongPoints(Vector3[]? pointData, bool run, bool allowUpdating = true)
    {
        if (pointData is not { Length: > 0 })
            return;
        if (!ownPath.Alive())
        {
            TLWDebug.LogWarning($"{GameObject.Name} cannot pathfind without a Paths component", this);
            return;
        }
        ownPath.BuildNavPath(pointData);
        SetPath(ownPath, run ? PathSpeed.Run : PathSpeed.Walk);
        ScheduleRouteUpdate(allowUpdating);
    }

    public void SetPath(Paths? pathOb)
    {
        if (!pathOb.Alive())
            return;
        int last = pathOb.nodes.Count - 1;
        int first = pathOb.pathType == TLW_PathType.ReverseOnly ? Math.Max(last, 0) : FirstTarget(pathOb);
        SetPath(pathOb, pathOb.pathSpeed, first, 0);
    }

    public void SetPath(Paths? pathOb, PathSpeed speed)
    {
        if (!pathOb.Alive())
            return;
        if (pathOb.nodes.Count == 1 && Maths.Same(pathOb.nodes[0], Transform.Position))
        {
            // Already there. If the active path has just been rebuilt, its other nodes are gone.
            if (pathOb == activePath)
                EndPath();
            return;
        }
        SetPath(pathOb, speed, FirstTarget(pathOb), 0);
    }

    public void SetPath(Paths? pathOb, int targetNode, int prevNode)
    {
        if (pathOb.Alive())
            SetPath(pathOb, pathOb.pathSpeed, targetNode, prevNode);
    }

    public void SetPath(Paths? pathOb, int targetNode, int prevNode, bool affectY)
    {
        if (!pathOb.Alive())
            return;
        SetPath(pathOb, targetNode, prevNode);
        pathOb.affectY = affectY;
    }

    public void SetPath(Paths? pathOb, PathSpeed speed, int targetNode, int prevNode)
    {
        if (!pathOb.Alive())
            return;

        SetPathQuietly(pathOb, targetNode, prevNode);
        if (CanTurnBeforeMoving())
            TurnBeforeWalking();
        isRunning = speed == PathSpeed.Run;
        if (charState == CharState.Custom)
            charState = CharState.Idle;
        CancelPathfindRecalculations();
        EventManager.Call_OnCharacterSetPath(this, pathOb);
    }

    public virtual void EndPath() => EndPath(null);

    /// <summary>Ends the path and decelerates. With a path given, only if that is the active one.</summary>
    public void EndPath(Paths? optionalPath, bool stopTurningToo = true)
    {
        if (optionalPath.Alive() && activePath is { } current && current != optionalPath)
            return;

        if (stopTurningToo)
            StopTurning();
        int orders = _orders;
        try
        {
            if (activePath is { } path)
                EventManager.Call_OnCharacterEndPath(this, path);
        }
        finally
        {
            // A listener may have set a new path. One that throws must not keep the character walking.
            if (orders == _orders)
                ComeToStop();
        }
    }

    /// <summary>Ends the path and stops at once.</summary>
    public void Halt(bool haltTurning = false)
    {
        LeavePath();
        if (haltTurning)
            StopTurning();
        StopDead();
    }

    public void ResumeLastPath() => SetPath(GetLastPath(), _lastTargetNode, _lastPrevNode);

    public void ForgetLastPath() => _lastPath = null;

    public void SetLastPath(Paths? path, int lastTargetNode, int lastPrevNode)
    {
        _lastPath = path;
        _lastTargetNode = lastTargetNode;
        _lastPrevNode = lastPrevNode;
    }

    public void ReverseDirection() => (targetNode, prevNode) = (prevNode, targetNode);

    /// <summary>Makes a path the active one, without changing the character's state or raising an event.</summary>
    internal void SetPathQuietly(Paths path, int targetNode, int prevNode)
    {
        _orders++;
        if (path != activePath)
        {
            OnPathDropped();
            EndPause();
        }
        _activePath = path;
        this.targetNode = targetNode;
        this.prevNode = prevNode;
        BeginApproach(
            path.pathType == TLW_PathType.ReverseOnly || path.nodes.Count == 0 ? path.Transform.Position : path.nodes[^1]
        );
    }

    /// <summary>Called when the active path ends or is replaced by another.</summary>
    private protected virtual void OnPathDropped() { }

    /// <summary>The own path starts at the character's position, so its first node is skipped.</summary>
    private int FirstTarget(Paths path) => path == ownPath && path.nodes.Count > 0 ? 1 : 0;

    private void ComeToStop()
    {
        if (IsPathfinding())
            ownPath.nodes.Clear();
        LeavePath();

        if (charState != CharState.Move)
            return;
        if (retroPathfinding)
            Halt(true);
        else
            charState = CharState.Decelerate;
    }

    private void LeavePath()
    {
        if (activePath is { } path && path != ownPath)
            SetLastPath(path, targetNode, prevNode);
        _orders++;
        OnPathDropped();
        EndPause();
        _activePath = null;
        CancelArrival();
        targetNode = 0;
        CancelPathfindRecalculations();
    }

    /// <summary>A route that is planned again during a walk must not make the character stop to turn.</summary>
    private bool CanTurnBeforeMoving() =>
        turnBeforeWalking
        && IsPathfinding()
        && targetNode <= 1
        && ownPath.nodes.Count >= 2
        && !(charState == CharState.Move && PathfindUpdateFrequency > 0);
}
