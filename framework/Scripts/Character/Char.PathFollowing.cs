using System.Collections;

namespace TLW;

/// <summary>
/// Following the active path: from node to node, with the pauses and commands at the nodes,
/// and planning a pathfinding route again at intervals.
/// </summary>
public partial class Char
{
    private const float NeverUpdated = -1;

    public float pathfindUpdateFrequency = -1; // seconds between route updates; below 0: the game's setting

    private float _secondsToNewRoute;
    private float _pauseEnd;
    private ActionList? _nodeActionList;
    private Routine? _nodeCommand;

    /// <summary>Whether the character is waiting at a node.</summary>
    public bool pausePath { get; private set; }

    public float PathfindUpdateFrequency
    {
        get => pathfindUpdateFrequency >= 0 ? pathfindUpdateFrequency : KickStarter.settingsManager.pathfindUpdateFrequency;
        set => pathfindUpdateFrequency = value;
    }

    public void PausePath(float pauseTime)
    {
        StopAtNode();
        _pauseEnd = Time.Now + pauseTime;
    }

    /// <summary>Waits for the given time, then runs the list and waits for its end.</summary>
    public void PausePath(float pauseTime, Cutscene pauseCutscene) => PausePath(pauseTime, () =>
        {
            pauseCutscene.Interact();
            return pauseCutscene;
        });

    public void PausePath(float pauseTime, ActionListAsset pauseAsset) =>
        PausePath(pauseTime, () => TaleGame.RunActionListAsset(pauseAsset));

    /// <summary>Plans the current route again, to the same destination.</summary>
    public void RecalculateActivePathfind()
    {
        if (!IsPathfinding() || pausePath || _secondsToNewRoute < 0 || ownPath.nodes.Count == 0)
            return;
        Vector3 destination = ownPath.nodes[^1];
        EventManager.Call_OnCharacterRecalculatePathfind(this, ref destination);
        MoveToPoint(destination, isRunning, true);
    }

    /// <summary>Whether the path lacks the target node. The character then stands still until it gets another path.</summary>
    private bool IsAstray => activePath is { } path && !(targetNode >= 0 && targetNode < path.nodes.Count);

    /// <summary>Keeps the current route from being planned again.</summary>
    public void CancelPathfindRecalculations() => _secondsToNewRoute = 0;

    private protected virtual int GetNextNode(Paths path) => path.GetNextNode(targetNode, prevNode, false);

    private protected void PathUpdate()
    {
        // The path's object may have been destroyed.
        if (_activePath is { IsDestroyed: true })
            EndPath();
        if (activePath is not { nodes.Count: > 0 } path)
            return;
        if (pausePath)
        {
            if (!IsPauseOver())
                return;
            SetNextNodes(true);
            return;
        }
        if (IsAstray)
        {
            TLWDebug.LogWarning($"Invalid node target - cannot update pathfinding on {GameObject.Name}", this);
            return;
        }

        UpdateRoute();
        if (IsMovingAlongPath() && !IsAstray)
            GoToNode(activePath);
    }

    private void ScheduleRouteUpdate(bool allowUpdating) =>
        _secondsToNewRoute = allowUpdating ? MathF.Max(PathfindUpdateFrequency, 0) : NeverUpdated;

    private void UpdateRoute()
    {
        if (_secondsToNewRoute <= 0)
            return;
        _secondsToNewRoute -= Time.Delta;
        if (_secondsToNewRoute > 0)
            return;
        _secondsToNewRoute = 0;
        RecalculateActivePathfind();
    }

    private void GoToNode(Paths path)
    {
        Vector3 way = path.nodes[targetNode] - Transform.Position;
        if (SceneSettings.IsFerrow2D())
            way.Z = 0;
        else if (!path.affectY)
            way.Y = 0;
        float distance = way.Length(),
            threshold = KickStarter.settingsManager.GetDestinationThreshold();

        Head(
            way,
            followsFacing: SceneSettings.IsFerrow2D()
                ? KickStarter.settingsManager.alwaysPathfindInSpriteDirection && distance > threshold
                : !path.affectY
        );
        if (isRunning && distance < runDistanceThreshold && WillStopAtNextNode())
            isRunning = false;

        // In a long frame the character could step over a node and then turn back for it.
        float reach = retroPathfinding ? 0.01f : MathF.Max(threshold, _velocity.Length() * Time.Delta / 2);
        if (distance < reach)
            ReachNode(path);
    }

    /// <summary>Looks and moves along an offset. Following the facing direction gives a curve while turning.</summary>
    private void Head(Vector3 way, bool followsFacing)
    {
        SetLookDirection(ToLook(way), false);
        if (followsFacing)
            SetMoveDirectionAsForward();
        else
            SetMoveDirection(way);
    }

    private void ReachNode(Paths path)
    {
        int orders = _orders;
        try
        {
            EventManager.Call_OnCharacterReachNode(this, path, targetNode);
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
        if (targetNode < path.nodeCommands.Count)
        {
            int orders = _orders;
            NodeCommand command = path.nodeCommands[targetNode];
            command.SetParameter(path.commandSource, GameObject);
            if (orders != _orders || PausesFor(command, path))
                return;
        }

        if (path.nodePause > 0)
            PausePath(path.nodePause);
        else
            SetNextNodes(false);
    }

    private bool PausesFor(NodeCommand command, Paths path)
    {
        if (!command.pausesCharacter)
            return false;
        if (path.commandSource == ActionListSource.InScene && command.cutscene.Alive())
            PausePath(path.nodePause, command.cutscene);
        else if (path.commandSource == ActionListSource.AssetFile && command.actionListAsset.Alive())
            PausePath(path.nodePause, command.actionListAsset);
        else
            return false;
        return true;
    }

    private void SetNextNodes(bool justResumedPath)
    {
        if (activePath is not { } path)
            return;
        EndPause();
        GoOnToNextNode(path);
        if (targetNode == 0 && path is { pathType: TLW_PathType.Loop, teleportToStart: true, nodes.Count: > 1 })
        {
            Teleport(path.Transform.Position);
            SetLookDirection(ToLook(path.nodes[1] - path.nodes[0]), true);
            GoOnToNextNode(path);
        }

        if (targetNode == -1)
            ArriveAtEnd();
        else if (justResumedPath && turnBeforeWalking)
            TurnBeforeWalking();
    }

    private void GoOnToNextNode(Paths path)
    {
        int next = GetNextNode(path);
        prevNode = targetNode;
        targetNode = next;
    }

    private void ArriveAtEnd()
    {
        bool isExact = IsAccurate && !CanBeDirectControlled();
        EndPath();
        BeginArrival(isExact);
    }

    private void StopAtNode()
    {
        EndPause();
        StartDecelerating();
        pausePath = true;
    }

    private void PausePath(float pauseTime, Func<ActionList?> runCommand)
    {
        StopAtNode();
        _pauseEnd = float.PositiveInfinity;
        _nodeCommand = StartRoutine(RunNodeCommand(pauseTime, runCommand));
    }

    private IEnumerator RunNodeCommand(float delay, Func<ActionList?> runCommand)
    {
        if (delay > 0)
            yield return new Wait(delay);
        int orders = _orders;
        ActionList? list = runCommand();
        if (orders == _orders)
        {
            _nodeActionList = list;
            _pauseEnd = 0;
        }
    }

    private bool IsPauseOver()
    {
        if (_nodeActionList.Alive())
            return !_nodeActionList.IsAboutToStart && !KickStarter.actionListManager.IsListRunning(_nodeActionList);
        // The command's coroutine has stopped if the character was deactivated meanwhile.
        return Time.Now > _pauseEnd || _nodeCommand is { IsDone: true };
    }

    /// <summary>A pending node command belongs to the pause and is dropped with it.</summary>
    private void EndPause()
    {
        _nodeCommand?.Stop();
        _nodeCommand = null;
        _nodeActionList = null;
        pausePath = false;
    }
}
