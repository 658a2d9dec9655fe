namespace TLW;

/// <summary>
/// Walking along paths. An authored path is followed as it is; pathfinding routes are copied into the character's own path,
/// which is rebuilt each time. An interrupted authored path can be resumed.
/// </summary>
public partial class Char
{
    public float pathfindUpdateFrequency = -1; // seconds between route updates; below 0: the game's setting

    public float PathfindUpdateFrequency
    {
        get => pathfindUpdateFrequency >= 0 ? pathfindUpdateFrequency : KickStarter.settingsManager.pathfindUpdateFrequency;
        set => pathfindUpdateFrequency = value;
    }

    public Paths? activePath => PathFollower.Path;
    public int targetNode => PathFollower.TargetNode;
    public int prevNode => PathFollower.PrevNode;

    /// <summary>Whether the character is waiting at a node.</summary>
    public bool pausePath => PathFollower.IsPaused;

    protected Paths ownPath => RoutePlanner.OwnPath;

    public Paths? GetPath() => activePath;

    public int GetTargetNode() => targetNode;

    public int GetPreviousNode() => prevNode;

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
    public void MoveToPoint(Vector3 point, bool run = false, bool usePathfinding = false) =>
        RoutePlanner.MoveToPoint(point, run, usePathfinding);

    /// <summary>Walks along a route. With updating allowed, it is planned again at the pathfinding frequency.</summary>
    public void MoveAlongPoints(Vector3[]? pointData, bool run, bool allowUpdating = true) =>
        RoutePlanner.MoveAlongPoints(pointData, run, allowUpdating);

    /// <summary>Plans the current route again, to the same destination.</summary>
    public void RecalculateActivePathfind() => RoutePlanner.Recalculate();

    /// <summary>Keeps the current route from being planned again at intervals.</summary>
    public void CancelPathfindRecalculations() => RoutePlanner.CancelUpdates();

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
        if (pathOb.Alive())
            PathFollower.Start(pathOb, speed, targetNode, prevNode);
    }

    public void ReverseDirection() => PathFollower.Reverse();

    public void PausePath(float pauseTime) => PathFollower.Pause(pauseTime);

    /// <summary>Waits for the given time, then runs the list and waits for its end.</summary>
    public void PausePath(float pauseTime, Cutscene pauseCutscene)
    {
        PathFollower.Pause(pauseTime, RunCutscene);

        ActionList RunCutscene()
        {
            pauseCutscene.Interact();
            return pauseCutscene;
        }
    }

    public void PausePath(float pauseTime, ActionListAsset pauseAsset) =>
        PathFollower.Pause(pauseTime, () => TaleGame.RunActionListAsset(pauseAsset));

    public virtual void EndPath() => EndPath(null);

    /// <summary>Ends the path and decelerates. With a path given, only if that is the active one.</summary>
    public void EndPath(Paths? optionalPath, bool stopTurningToo = true)
    {
        if (optionalPath.Alive() && activePath is { } current && current != optionalPath)
            return;
        if (stopTurningToo)
            StopTurning();
        PathFollower.End();
    }

    /// <summary>Ends the path and stops at once.</summary>
    public void Halt(bool haltTurning = false)
    {
        PathFollower.EndQuietly();
        if (haltTurning)
            StopTurning();
        Speed.StopAtOnce();
    }

    public Paths? GetLastPath() => PathFollower.Interrupted.Path.OrNull();

    public int GetLastTargetNode() => PathFollower.Interrupted.TargetNode;

    public int GetLastPrevNode() => PathFollower.Interrupted.PrevNode;

    public void SetLastPath(Paths? path, int lastTargetNode, int lastPrevNode) =>
        PathFollower.Interrupted = new PathProgress(path, lastTargetNode, lastPrevNode);

    /// <summary>Returns to the last authored path, unless the character had walked it to its end.</summary>
    public void ResumeLastPath()
    {
        int target = GetLastTargetNode();
        if (GetLastPath() is { } path && target >= 0 && target < path.nodes.Count)
            SetPath(path, target, GetLastPrevNode());
    }

    public void ForgetLastPath() => PathFollower.Interrupted = default;

    /// <summary>The node after the target node; -1 at the end of the path.</summary>
    internal virtual int GetNextNode(Paths path) => path.GetNextNode(targetNode, prevNode, false);

    /// <summary>Called when the active path ends or is replaced by another.</summary>
    internal virtual void OnPathDropped() { }

    /// <summary>The own path starts at the character's position, so its first node is skipped.</summary>
    private int FirstTarget(Paths path) => path == ownPath && path.nodes.Count > 0 ? 1 : 0;
}
