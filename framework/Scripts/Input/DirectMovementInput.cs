/*
 * Turns keys, a stick or a drag into the direction in Keys and the flag in IsRunning. Update reads
 * the raw direction, removes what the player's locks forbid, reads the run state, snaps the
 * direction to the allowed ones and then stores it, smoothed if so set. BeginCameraLockSnap can
 * freeze the stored direction, and only CreateMoveKeys lifts that freeze again.
 */
namespace TLW;

/// <summary>The direction and run flag of direct movement, from keys, a stick or a drag.</summary>
internal sealed class DirectMovementInput(PlayerInput input, DragTracker drag)
{
    private const float RunAxisThreshold = 0.1f;

    /// <summary>Within this slope of an axis (22.5 degrees), eight-direction input snaps to the axis.</summary>
    private static readonly float _axisSlope = MathF.Tan(MathF.PI / 8);

    private readonly LerpUtils.Vector2Lerp _lerp = new();

    public Vector2 Keys { get; private set; }
    public bool IsRunning { get; private set; }
    /// <summary>
    /// While true, Keys holds its old direction, so a change of camera does not at once turn a
    /// player who keeps the same keys pressed.
    /// </summary>
    public bool IsCameraLockSnapping { get; private set; }

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static bool IsTouch => Settings.inputMethod == InputMethod.TouchScreen;

    private static bool IsRelativeToCamera =>
        Settings is { movementMethod: MovementMethod.Direct, directMovementType: DirectMovementType.RelativeToCamera };

    public void Stop() => Keys = Vector2.Zero;

    /// <summary>
    /// Only ever sets the flag. It needs camera-relative movement and a positive angle, and a
    /// player in gameplay who is neither turning nor locked to a path.
    /// </summary>
    public void BeginCameraLockSnap()
    {
        if (!IsRelativeToCamera || Settings.cameraLockSnapAngleThreshold <= 0 || SceneSettings.IsFerrow2D())
            return;
        if (
            KickStarter.stateHandler.IsInGameplay()
            && KickStarter.player is { } player
            && !player.IsTurning()
            && !player.IsLockedToPath()
        )
            IsCameraLockSnapping = true;
    }

    public void Update()
    {
        // Clears the direction only; IsRunning and the snap flag keep their last values.
        if (Settings.movementMethod == MovementMethod.PointAndClick)
        {
            Stop();
            return;
        }

        bool isDragged = IsDragBased();
        // Drags are measured with y downwards, so y is negated to make an upward drag a positive,
        // forward value.
        Vector2 keys = isDragged
            ? new Vector2(drag.Vector.X, -drag.Vector.Y)
            : new Vector2(input.InputGetAxis("Horizontal"), input.InputGetAxis("Vertical"));
        Player? player = KickStarter.player;
        // Locks come before snapping. With up locked and four directions, (0.5, 0.8) becomes (0.5,
        // 0) and the player moves right; snapping first would pick (0, 0.8), which the lock would
        // then cancel.
        if (player != null)
            keys = ApplyMovementLocks(keys, player);
        IsRunning = ReadRun(player, isDragged);
        CreateMoveKeys(SnapToAllowedDirections(keys));
    }

    /// <summary>
    /// On a touch screen every method counts as a drag, except first-person and direct movement
    /// when set to custom input.
    /// </summary>
    private static bool IsDragBased()
    {
        if (!IsTouch)
            return Settings.movementMethod == MovementMethod.Drag;
        return Settings.movementMethod switch
        {
            MovementMethod.FirstPerson => Settings.firstPersonTouchScreen != FirstPersonTouchScreen.CustomInput,
            MovementMethod.Direct => Settings.directTouchScreen != DirectTouchScreen.CustomInput,
            _ => true,
        };
    }

    private static Vector2 ApplyMovementLocks(Vector2 keys, Player player)
    {
        // A zero value takes the second branch, which can only set it to zero again.
        if (keys.Y > 0 ? player.upMovementLocked : player.downMovementLocked)
            keys.Y = 0;
        if (keys.X > 0 ? player.rightMovementLocked : player.leftMovementLocked)
            keys.X = 0;
        return keys;
    }

    private static Vector2 SnapToAllowedDirections(Vector2 keys)
    {
        if (!IsRelativeToCamera || IsTouch)
            return keys;

        // Four directions keep the longer axis, and a tie goes to vertical. For eight, the slope
        // is about 0.414: (0.3, 0.8) snaps to (0, 0.8), as 0.3 is below 0.33, while (0.5, 0.8)
        // becomes the diagonal (0.5, 0.5), where y takes the size of x and keeps its own sign.
        Vector2 size = Vector2.Abs(keys);
        return Settings.limitDirectMovement switch
        {
            LimitDirectMovement.FourDirections => size.X > size.Y ? new Vector2(keys.X, 0) : new Vector2(0, keys.Y),
            LimitDirectMovement.EightDirections when size.X < size.Y * _axisSlope => new Vector2(0, keys.Y),
            LimitDirectMovement.EightDirections when size.Y < size.X * _axisSlope => new Vector2(keys.X, 0),
            LimitDirectMovement.EightDirections => new Vector2(keys.X, MathF.CopySign(size.X, keys.Y)),
            _ => keys,
        };
    }

    private bool ReadRun(Player? player, bool isDragged)
    {
        // A run lock returns before any input is read, so a press of ToggleRun is ignored
        // meanwhile.
        if (player != null && player.runningLocked != PlayerMoveLock.Free)
            return player.runningLocked != PlayerMoveLock.AlwaysWalk;
        // The drag's Speed is its length in pixels, so a threshold of 5 means running once the
        // cursor is more than 50 pixels from the start.
        if (isDragged)
            return drag.HasStart && drag.Speed > Settings.dragRunThreshold * 10;

        bool isRunHeld = input.InputGetAxis("Run") > RunAxisThreshold || input.InputGetButton("Run");
        if (player == null)
            return isRunHeld;
        if (input.InputGetButtonDown("ToggleRun"))
            player.toggleRun = !player.toggleRun;
        bool canToggle = !IsTouch && Settings.movementMethod is MovementMethod.Direct or MovementMethod.FirstPerson;
        // The toggle inverts the run button: with it on, the player runs by default and walks
        // while the button is held.
        return isRunHeld != (canToggle && player.toggleRun);
    }

    private void CreateMoveKeys(Vector2 keys)
    {
        if (IsCameraLockSnapping)
        {
            // A squared length under 0.01 means an input shorter than 0.1, which counts as letting
            // go.
            bool isReleased = keys.LengthSquared() < 0.01f;
            float turn = Maths.Angle(new Vector3(keys, 0), new Vector3(Keys, 0));
            // Leaves Keys untouched while the input stays within the angle. Releasing or turning
            // further ends the freeze, and the new input applies in the same call.
            if (!isReleased && turn <= Settings.cameraLockSnapAngleThreshold)
                return;
            IsCameraLockSnapping = false;
        }
        float speed = input.directMovementResponsiveness;
        // A responsiveness of zero or less turns smoothing off.
        Keys = speed > 0 ? _lerp.Update(Keys, keys, speed) : keys;
    }
}
