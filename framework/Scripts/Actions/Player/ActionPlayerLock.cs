/*
 * Applies a set of independent locks to the active player in a single call of Run. NoChange leaves
 * a setting as it is, so one action can alter one control and keep the others. Most locks become
 * flags on the Player through Apply, while the cursor goes to the player input and ConstrainPath
 * puts the player on a path or ends the current one. The movement method and other settings decide
 * whether some of the locks are applied at all.
 */
namespace TLW;

/// <summary>Constrains the active player's controls. For every lock, Disabled takes the ability away and Enabled restores it.</summary>
public class ActionPlayerLock : Action
{
    /// <summary>Stands for all four directions when the player is moved with the pointer.</summary>
    public LockType doUpLock = LockType.NoChange;
    public LockType doDownLock = LockType.NoChange;
    public LockType doLeftLock = LockType.NoChange;
    public LockType doRightLock = LockType.NoChange;

    public PlayerMoveLock doRunLock = PlayerMoveLock.NoChange;
    public LockType doJumpLock = LockType.NoChange;
    public LockType freeAimLock = LockType.NoChange;

    /// <summary>Enabled frees and shows the cursor; Disabled locks it.</summary>
    public LockType cursorState = LockType.NoChange;
    public LockType doGravityLock = LockType.NoChange;
    public LockType doHotspotHeadTurnLock = LockType.NoChange;

    /// <summary>
    /// A path set here confines the player to it. Leaving it empty is not neutral: ConstrainPath
    /// may then end the path the player is on.
    /// </summary>
    public Paths? movePath;
    public bool lockedPathCanReverse;

    public override ActionCategory Category => ActionCategory.Player;
    public override string Title => "Constrain";
    public override string Description => "Locks or unlocks the player's controls.";

    /// <summary>
    /// True if at least one direction is to be locked or freed. ConstrainPath uses it to decide
    /// whether a pathfinding move has to end.
    /// </summary>
    private bool ChangesMovement =>
        doUpLock != LockType.NoChange
        || doDownLock != LockType.NoChange
        || doLeftLock != LockType.NoChange
        || doRightLock != LockType.NoChange;

    /// <summary>
    /// Uses one lock for all four directions. Four LockType arguments bind here as movement, jump,
    /// free aim and cursor; a fifth LockType selects the overload with separate directions, because
    /// the fifth parameter here is a PlayerMoveLock.
    /// </summary>
    public static ActionPlayerLock CreateNew(
        LockType movementLock,
        LockType jumpLock = LockType.NoChange,
        LockType freeAimLock = LockType.NoChange,
        LockType cursorLock = LockType.NoChange,
        PlayerMoveLock movementSpeedLock = PlayerMoveLock.NoChange,
        LockType gravityLock = LockType.NoChange,
        LockType hotspotHeadTurnLock = LockType.NoChange,
        Paths? limitToPath = null
    ) =>
        CreateNew(
            movementLock,
            movementLock,
            movementLock,
            movementLock,
            jumpLock,
            freeAimLock,
            cursorLock,
            movementSpeedLock,
            gravityLock,
            hotspotHeadTurnLock,
            limitToPath
        );

    public static ActionPlayerLock CreateNew(
        LockType upMovementLock,
        LockType downMovementLock,
        LockType leftMovementLock,
        LockType rightMovementLock,
        LockType jumpLock,
        LockType freeAimLock = LockType.NoChange,
        LockType cursorLock = LockType.NoChange,
        PlayerMoveLock movementSpeedLock = PlayerMoveLock.NoChange,
        LockType gravityLock = LockType.NoChange,
        LockType hotspotHeadTurnLock = LockType.NoChange,
        Paths? limitToPath = null
    ) =>
        new()
        {
            doUpLock = upMovementLock,
            doDownLock = downMovementLock,
            doLeftLock = leftMovementLock,
            doRightLock = rightMovementLock,
            doJumpLock = jumpLock,
            freeAimLock = freeAimLock,
            cursorState = cursorLock,
            doRunLock = movementSpeedLock,
            doGravityLock = gravityLock,
            doHotspotHeadTurnLock = hotspotHeadTurnLock,
            movePath = limitToPath,
        };

    public override float Run()
    {
        if (KickStarter.player is not { } player)
        {
            LogWarning("No Player found!");
            return 0;
        }

        SettingsManager settings = KickStarter.settingsManager;
        // Must come before ConstrainPath, since it can rewrite the direction fields that
        // ChangesMovement reads there.
        LockDirections(player, settings.movementMethod);
        // With PointAndClick the jump lock is passed over and the player's flag keeps its value;
        // the same goes for free aim outside first person.
        if (settings.movementMethod != MovementMethod.PointAndClick)
            Apply(doJumpLock, ref player.jumpingLocked);
        if (settings.IsInFirstPerson())
            Apply(freeAimLock, ref player.freeAimLocked);
        if (cursorState != LockType.NoChange)
            KickStarter.playerInput.SetInGameCursorState(lockState: cursorState == LockType.Disabled);
        if (doRunLock != PlayerMoveLock.NoChange)
            player.runningLocked = doRunLock;

        ConstrainPath(player);
        // The flag is named for the absence of gravity, so the common mapping fits: Disabled sets
        // ignoreGravity to true, Enabled sets it to false.
        Apply(doGravityLock, ref player.ignoreGravity);
        if (doHotspotHeadTurnLock != LockType.NoChange && CanFaceHotspots(settings))
            player.SetHotspotHeadTurnLock(doHotspotHeadTurnLock == LockType.Disabled);
        return 0;
    }

    /// <summary>
    /// Disabled writes true and Enabled writes false. NoChange does not touch the flag, so a lock
    /// set by an earlier action stays in force.
    /// </summary>
    private static void Apply(LockType change, ref bool isLocked)
    {
        if (change != LockType.NoChange)
            isLocked = change == LockType.Disabled;
    }

    private static bool CanFaceHotspots(SettingsManager settings) =>
        settings.playerFacesHotspots && SceneSettings.CameraPerspective != CameraPerspective.TwoD;

    private void LockDirections(Player player, MovementMethod method)
    {
        // These methods have no separate directions, so the up lock is copied over the other three
        // fields. Whatever those held is overwritten in the action itself, not just for this run.
        if (method is MovementMethod.PointAndClick or MovementMethod.Drag or MovementMethod.StraightToCursor)
            doDownLock = doLeftLock = doRightLock = doUpLock;
        Apply(doUpLock, ref player.upMovementLocked);
        Apply(doDownLock, ref player.downMovementLocked);
        Apply(doLeftLock, ref player.leftMovementLocked);
        Apply(doRightLock, ref player.rightMovementLocked);
    }

    private void ConstrainPath(Player player)
    {
        // A given path takes precedence over the rest of the method. The player is snapped to its
        // start, and the direction is set once the path is in place.
        if (movePath.Alive())
        {
            player.SetLockedPath(movePath, lockedPathCanReverse, PathSnapping.SnapToStart, 0);
            player.SetMoveDirectionAsForward();
            return;
        }
        if (player.GetPath() is not { } path)
            return;
        // A pathfinding move survives if no direction lock changes. A path of another kind ends in
        // any case: with movePath empty, an action that only alters the cursor still releases a
        // player who is locked to a path.
        if (!player.IsPathfinding() || ChangesMovement)
        {
            player.EndPath();
        }
        else if (doRunLock is PlayerMoveLock.AlwaysWalk or PlayerMoveLock.AlwaysRun)
        {
            // The move goes on, so its pace is brought into line with the new lock: AlwaysRun
            // gives isRunning true and PathSpeed.Run, AlwaysWalk gives false and PathSpeed.Walk.
            player.isRunning = doRunLock == PlayerMoveLock.AlwaysRun;
            path.pathSpeed = player.isRunning ? PathSpeed.Run : PathSpeed.Walk;
        }
    }
}
