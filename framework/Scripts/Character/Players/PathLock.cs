/*
 * Keeps a directly controlled player on a path by starting the player's path follower and
 * remembering the path's type. Lock checks the request, releases any earlier lock, then either
 * begins travel or refuses at the path's end. Reverse and a backward start overwrite the type on
 * the shared path, so Release must run to put it back. SaveData and LoadData carry the lock
 * through a saved game, and LoadData needs the player's active path and nodes restored first.
 */
namespace TLW;

/// <summary>
/// Constrains a directly controlled player to a path. The direction of travel is held in the path's own type, which other
/// characters share, so releasing the lock restores that type.
/// </summary>
internal sealed class PathLock(Player player)
{
    private Paths? _path;
    /// <summary>
    /// The path's type from before the lock, which Release writes back and GetNextNode steps by.
    /// </summary>
    private TLW_PathType _lockedPathType;
    private bool _canReverse;

    public bool IsLocked => _path is not null;

    public void Lock(Paths path, bool canReverse, PathSnapping snapping, int startingNode)
    {
        MovementMethod method = KickStarter.settingsManager.movementMethod;
        if (method is not (MovementMethod.Direct or MovementMethod.FirstPerson))
        {
            TLWDebug.LogWarning("Path-constrained player movement is only available with Direct control.", player);
            return;
        }

        int start = snapping switch
        {
            PathSnapping.SnapToStart => 0,
            PathSnapping.SnapToNode => startingNode,
            _ => path.GetNearestNode(player.Transform.Position),
        };
        // An empty path fails here for every start, and a rejected request leaves an existing lock
        // in place.
        if (start < 0 || start >= path.nodes.Count)
        {
            TLWDebug.LogWarning($"Cannot lock Player to path '{path}' - invalid node index {start}", player);
            return;
        }

        // Must precede Begin: on relocking the same path, Begin would otherwise record a direction
        // as the type to restore.
        Release();
        if (snapping != PathSnapping.None)
            player.Teleport(path.affectY ? path.nodes[start] : player.GetSmartPosition(path.nodes[start]));

        canReverse &= method == MovementMethod.Direct;
        bool isAtEnd = start == path.nodes.Count - 1;
        // From the last node the only way is back; a path of one node has no neighbour either way.
        if (isAtEnd && (!canReverse || start == 0))
            RefuseAtEnd(path, start);
        else
            Begin(path, start, canReverse, isReversed: isAtEnd);
        player.charState = CharState.Idle;
    }

    public void Release()
    {
        if (_path.Alive())
            _path.pathType = _lockedPathType;
        _path = null;
    }

    /// <summary>Heads back for the node that was passed last. Returns false when the direction cannot change.</summary>
    public bool Reverse()
    {
        if (!_canReverse || !_path.Alive() || _path.pathType is TLW_PathType.PingPong or TLW_PathType.IsRandom)
            return false;
        bool wasReversed = _path.pathType == TLW_PathType.ReverseOnly;
        int count = _path.nodes.Count;
        _path.pathType = wasReversed ? TLW_PathType.ForwardOnly : TLW_PathType.ReverseOnly;
        // Swaps the two nodes: with 5 nodes, going from 1 to 2 becomes 2 to 1, as (2 + 4) % 5 = 1.
        // The modulo wraps round a looped path.
        player.PathFollower.StartQuietly(_path, (player.targetNode + (wasReversed ? 1 : count - 1)) % count, player.targetNode);
        return true;
    }

    /// <summary>
    /// Uses the remembered type, since pathType may by now hold a direction.
    /// </summary>
    public int GetNextNode(Paths path) => path.GetNextNode(player.targetNode, player.prevNode, true, _lockedPathType);

    public void SaveData(PlayerData data)
    {
        data.playerLockedPath = IsLocked;
        data.playerLockedPathReversing = IsLocked && _canReverse;
        data.playerLockedPathType = IsLocked ? (int)_lockedPathType : 0;
    }

    /// <summary>Locks the player again to the path that loading has just made active, without moving the player.</summary>
    public void LoadData(PlayerData data)
    {
        if (!data.playerLockedPath || player.IsPathfinding() || player.activePath is not { nodes.Count: > 1 } path)
            return;
        _path = path;
        _lockedPathType = (TLW_PathType)data.playerLockedPathType;
        _canReverse = data.playerLockedPathReversing;

        // The direction of travel is not saved, but the order of the two nodes tells it.
        int step = player.prevNode - player.targetNode;
        int last = path.nodes.Count - 1;
        // Going back from 3 to 2 gives step 1; wrapping back from 0 to the last node gives -last.
        // With two nodes, -1 is plain forward travel, hence last > 1.
        bool isReversed = step == 1 || (last > 1 && step == -last);
        path.pathType = isReversed ? TLW_PathType.ReverseOnly : TLW_PathType.ForwardOnly;
    }

    private void Begin(Paths path, int start, bool canReverse, bool isReversed)
    {
        player.PathFollower.StartQuietly(path, isReversed ? start - 1 : start + 1, start);
        _path = path;
        // Recorded before the type is overwritten below.
        _lockedPathType = path.pathType;
        _canReverse = canReverse;
        if (isReversed)
            path.pathType = TLW_PathType.ReverseOnly;
        player.isRunning = path.pathSpeed == PathSpeed.Run;
        player.SetLookDirection(Char.ToLook(player.GetTargetPosition() - player.Transform.Position), true);
    }

    private void RefuseAtEnd(Paths path, int start)
    {
        TLWDebug.LogWarning(
            $"Cannot lock Player to path '{path}' - node index {start} is the end of the path, and bi-directional movement is disabled.",
            player
        );
        // The player stays unlocked, facing along the path's final stretch if there is one.
        player.Halt();
        if (start > 0)
            player.SetLookDirection(Char.ToLook(player.Transform.Position - path.nodes[start - 1]), true);
    }
}
