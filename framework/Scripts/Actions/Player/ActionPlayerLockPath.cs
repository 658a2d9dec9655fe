/*
 * Puts the active player on a path or takes it off one, as unlock decides. AssignValues resolves
 * the path and the node first, and Run then acts in one call. Run only logs a warning if the
 * movement method is neither Direct nor FirstPerson, or if there is no player.
 */
namespace TLW;

/// <summary>Confines a directly controlled player to a path, or releases the player from it.</summary>
public class ActionPlayerLockPath : Action
{
    public bool unlock;

    public Paths? movePath;
    public int movePathConstantID;
    public int movePathParameterID = -1;
    public bool lockedPathCanReverse;

    public PathSnapping pathSnapping = PathSnapping.SnapToStart;
    public int snapNodeIndex;
    public int snapNodeIndexParameterID = -1;

    private Paths? _path;

    public override ActionCategory Category => ActionCategory.Player;
    public override string Title => "Lock to Path";
    public override string Description => "Confines the player to a path.";

    public static ActionPlayerLockPath CreateNew(Paths limitToPath) => new() { movePath = limitToPath };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        // Releasing the player needs neither path nor node, so both are left unresolved.
        if (unlock)
            return;
        _path = AssignFile(parameters, movePathParameterID, movePathConstantID, movePath);
        snapNodeIndex = AssignInteger(parameters, snapNodeIndexParameterID, snapNodeIndex);
    }

    public override float Run()
    {
        if (KickStarter.settingsManager.movementMethod is not (MovementMethod.Direct or MovementMethod.FirstPerson))
        {
            LogWarning("The Player can only be locked to a Path when using Direct or First Person movement.");
        }
        else if (KickStarter.player is not { } player)
        {
            LogWarning("No Player found!");
        }
        else if (unlock)
        {
            // Only a path the player is locked to is ended; one followed for another reason goes
            // on.
            if (player.IsLockedToPath())
                player.EndPath();
        }
        else if (_path.Alive())
        {
            // The direction is set after the path, since it is the locked path that gives
            // "forward" its meaning. A missing path leaves the player as it was, without a
            // warning.
            player.SetLockedPath(_path, lockedPathCanReverse, pathSnapping, snapNodeIndex);
            player.SetMoveDirectionAsForward();
        }
        return 0;
    }
}
