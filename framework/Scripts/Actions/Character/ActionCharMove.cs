/*
 * Puts a character on a path or takes it off one, and can wait until it leaves that path.
 * AssignValues comes first and resolves the character, the path and the node index. Run and Skip
 * both enter through Start, which returns the path now followed, or null when there is none. Run
 * then polls until the character's current path is a different one, whereas Skip places the
 * character where a finite path ends. _path is shared between these calls, and resuming overwrites
 * it.
 */
namespace TLW;

/// <summary>Sends a character along an authored path, stops the character, or resumes the last path.</summary>
public class ActionCharMove : Action
{
    public bool isPlayer;
    public int playerID = -1;
    public int playerParameterID = -1;
    public Char? charToMove;
    public int charToMoveID;
    public int charToMoveParameterID = -1;

    public MovePathMethod movePathMethod;
    public bool stopInstantly;

    public Paths? movePath;
    public int movePathID;
    public int movePathParameterID = -1;

    public MovePathNode movePathNode;
    public int nodeIndex;
    public int nodeIndexParameterID = -1;

    /// <summary>Places the character on the start node instead of walking there.</summary>
    public bool doTeleport;

    /// <summary>Superseded by <see cref="movePathNode"/>.</summary>
    public bool startRandom;

    private Char? _character;
    private Paths? _path;

    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "Move along path";
    public override string Description => "Sends a character along a path, or stops the character.";

    public static ActionCharMove CreateNew_NewPath(Char characterToMove, Paths pathToFollow, bool teleportToStart = false) =>
        new()
        {
            charToMove = characterToMove,
            movePath = pathToFollow,
            doTeleport = teleportToStart,
        };

    public static ActionCharMove CreateNew_ResumeLastPath(Char characterToMove) =>
        new() { movePathMethod = MovePathMethod.ResumeLastSetPath, charToMove = characterToMove };

    public static ActionCharMove CreateNew_StopMoving(Char characterToStop, bool stopInstantly = false) =>
        new()
        {
            movePathMethod = MovePathMethod.StopMoving,
            charToMove = characterToStop,
            stopInstantly = stopInstantly,
        };

    public override void Upgrade()
    {
        base.Upgrade();
        if (!startRandom || _path is not { pathType: TLW_PathType.IsRandom })
            return;
        // Clearing the flag keeps a second upgrade from overwriting a movePathNode that was chosen
        // since.
        startRandom = false;
        movePathNode = MovePathNode.Random;
    }

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _character = isPlayer
            ? AssignPlayer(playerID, parameters, playerParameterID)
            : AssignFile(parameters, charToMoveParameterID, charToMoveID, charToMove);
        _path = AssignFile(parameters, movePathParameterID, movePathID, movePath);
        nodeIndex = AssignInteger(parameters, nodeIndexParameterID, nodeIndex);
    }

    public override float Run()
    {
        if (!_character.Alive())
            return StopWaiting();
        // The wait ends as soon as the character has no path or another one, so a move ordered
        // elsewhere also releases it.
        if (isRunning)
            return WaitWhile(_path.Alive() && _character.GetPath() == _path);

        if (Start(_character, isSkipping: false) is not { } path || !willWait)
            return WaitWhile(false);
        // A path without an end would not release the wait, so willWait is switched off. A resumed
        // endless path gives no warning, but the last line does not wait for it either.
        if (!HasEnd(path) && movePathMethod == MovePathMethod.MoveOnNewPath)
        {
            willWait = false;
            LogWarning("Cannot pause while character moves along a linear path, as this will create an indefinite cutscene.");
        }
        return WaitWhile(HasEnd(path));
    }

    /// <summary>A path with an end is skipped to that end. An NPC stays on an endless path; a player is left at its start.</summary>
    public override void Skip()
    {
        if (!_character.Alive() || Start(_character, isSkipping: true) is not { } path)
            return;
        if (HasEnd(path))
            PlaceAtEnd(_character, path);
        else if (_character.IsActivePlayer())
            _character.Halt();
    }

    private static bool HasEnd(Paths path) => path.pathType is TLW_PathType.ForwardOnly or TLW_PathType.ReverseOnly;

    /// <summary>The step from a node to the next one.</summary>
    private static int StepOf(Paths path) => path.pathType == TLW_PathType.ReverseOnly ? -1 : 1;

    private static bool HasNode(Paths path, int node) => node >= 0 && node < path.nodes.Count;

    /// <summary>Returns the path that the character follows from now on.</summary>
    private Paths? Start(Char character, bool isSkipping)
    {
        // A path on a character's own object is refused before anything is changed, so the
        // character goes on with what it was doing.
        if (_path.OrNull()?.GameObject.Get<Char>() is not null)
        {
            LogWarning("Can't follow a Path attached to a Character!");
            return null;
        }
        if (character is NPC npc && !npc.IsActivePlayer())
            npc.StopFollowing();
        if (isSkipping)
        {
            character.EndPath();
            character.Halt();
        }

        switch (movePathMethod)
        {
            case MovePathMethod.StopMoving:
                Stop(character);
                return null;
            case MovePathMethod.ResumeLastSetPath:
                character.ResumeLastPath();
                // Stored so that later Run calls compare against the resumed path and not the
                // authored one. Null, when the character has no path, means there is nothing to
                // wait for.
                return _path = character.GetPath();
            // An empty path falls through to the default case. Follow needs at least one node,
            // since Math.Clamp throws when its upper bound, here -1, is below the lower bound of
            // 0.
            case MovePathMethod.MoveOnNewPath when _path.OrNull() is { nodes.Count: > 0 } path:
                Follow(character, path, doTeleport || isSkipping);
                return path;
            default:
                return null;
        }
    }

    private void Stop(Char character)
    {
        character.EndPath();
        if (character.IsActivePlayer())
            KickStarter.playerInteraction.StopMovingToHotspot();
        if (stopInstantly)
            character.Halt();
    }

    private void Follow(Char character, Paths path, bool teleports)
    {
        // Indices out of range are pulled in: on a path of 4 nodes, 9 becomes 3 and -1 becomes 0.
        int start = Math.Clamp(FindStartNode(character, path), 0, path.nodes.Count - 1);
        int step = StepOf(path);
        if (teleports)
        {
            character.Teleport(path.nodes[start]);
            // The next node of a random path is not known here, so there is no direction to face.
            if (path.pathType != TLW_PathType.IsRandom)
                FaceAlong(character, path, start, start + step);
        }

        // Passes the start node and the one before it in walking order: starting at 2 on a path of
        // 4 nodes gives 2 and 1 forwards, 2 and 3 in reverse. The first node walked has none
        // before it, so the path is set without nodes.
        if (HasNode(path, start - step))
            character.SetPath(path, start, start - step);
        else
            character.SetPath(path);
    }

    /// <summary>
    /// Random on a path with a single node falls to nodeIndex, which Follow clamps to 0. The
    /// default case starts a reverse path at its highest index, since that path is walked
    /// downwards.
    /// </summary>
    private int FindStartNode(Char character, Paths path) =>
        movePathNode switch
        {
            MovePathNode.Random when path.nodes.Count >= 2 => Chance.Int(0, path.nodes.Count),
            MovePathNode.Random or MovePathNode.Specific => nodeIndex,
            MovePathNode.Closest => path.GetNearestNode(character.Transform.Position),
            _ => StepOf(path) < 0 ? path.nodes.Count - 1 : 0,
        };

    private static void PlaceAtEnd(Char character, Paths path)
    {
        // On a path of 4 nodes the character ends at 3, facing from 2 to 3; in reverse it ends at
        // 0, facing from 1 to 0.
        int end = StepOf(path) < 0 ? 0 : path.nodes.Count - 1;
        character.EndPath();
        character.Halt();
        // The path counts as completed, so a later ResumeLastSetPath should not take it up again.
        character.ForgetLastPath();
        if (!HasNode(path, end))
            return;
        character.Teleport(path.nodes[end]);
        FaceAlong(character, path, end - StepOf(path), end);
    }

    private static void FaceAlong(Char character, Paths path, int from, int to)
    {
        // At either end of a path one of the two nodes may not exist, and the character then keeps
        // its facing.
        if (HasNode(path, from) && HasNode(path, to))
            character.SetLookDirection(Char.ToLook(path.nodes[to] - path.nodes[from]), true);
    }
}

public enum MovePathMethod
{
    MoveOnNewPath,
    StopMoving,
    ResumeLastSetPath,
}

/// <summary>The node at which a character joins a path.</summary>
public enum MovePathNode
{
    First,
    Random,
    Specific,
    Closest,
}
