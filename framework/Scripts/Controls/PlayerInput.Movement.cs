/*
 * Turns a held button into a drag and turns axes or that drag into steering. UpdateDrag decides
 * once per drag whether it moves the camera or the player, then refreshes its vector and length on
 * each call. UpdateDirectInput picks axes or the drag vector, applies the player's locks, narrows
 * the direction and lets Steer write moveKeys. Clicks drive both: BeginClick sets _dragStart, and
 * UpdateClicks ends the drag, so UpdateDrag belongs after the clicks and before the steering.
 */
namespace TLW;

/// <summary>Dragging, looking round, and steering with keys or a stick.</summary>
public partial class PlayerInput
{
    private readonly LerpUtils.Vector2Lerp _moveLerp = new();
    private readonly LerpUtils.Vector2Lerp _aimLerp = new();
    private Vector2 _dragStart;
    private Vector2 _dragVector;
    private Vector2 _freeAim;
    /// <summary>
    /// The length of a player drag in pixels, not a rate: holding the cursor still far from the
    /// start keeps it high.
    /// </summary>
    private float _dragSpeed;

    public DragState dragState { get; set; }

    /// <summary>Which way the player steers: x to the right, y up.</summary>
    public Vector2 moveKeys { get; private set; }
    public bool playerIsControlledRunning { get; private set; }

    /// <summary>After a cut, the character keeps walking as the old picture showed it until the player steers anew.</summary>
    public bool cameraLockSnap { get; set; }

    public Vector2 GetDragVector() => _dragVector;

    public Vector2 GetFreeAim() => _freeAim;

    public bool IsDragMoveSpeedOverWalkThreshold() => _dragSpeed > Settings.dragWalkThreshold * 10;

    /// <summary>
    /// Lasts until the next UpdateDrag, which measures the length again.
    /// </summary>
    public void ResetDragMovement() => _dragSpeed = 0;

    // Not built yet: dragging objects, and the line that shows a drag.
    public float GetDragMovementSlowDown() => 1;

    public void LetGo() { }

    public void DrawDragLine() { }

    /// <summary>
    /// Only raises the flag; Steer lowers it. A threshold of 0 turns the feature off.
    /// </summary>
    public void BeginCameraLockSnap()
    {
        bool steersByCamera =
            Settings.movementMethod == MovementMethod.Direct
            && Settings.directMovementType == DirectMovementType.RelativeToCamera
            && Settings.cameraLockSnapAngleThreshold > 0;
        if (steersByCamera && !SceneSettings.IsFerrow2D() && KickStarter.stateHandler.IsInGameplay())
            cameraLockSnap = true;
    }

    public void UpdateDirectInput(bool isInGameplay)
    {
        if (!isInGameplay || Settings.movementMethod == MovementMethod.PointAndClick)
        {
            // Stops at once, without the easing that Steer applies.
            moveKeys = Vector2.Zero;
            return;
        }

        bool isDragged = Settings.movementMethod == MovementMethod.Drag || Settings.inputMethod == InputMethod.TouchScreen;
        // The drag vector counts y downwards, so it is flipped here. A drag from (100, 100) to
        // (130, 140) has the vector (30, -40) and steers (30, 40) with a length of 50. A camera
        // drag steers nothing.
        Vector2 keys =
            !isDragged ? new Vector2(InputGetAxis("Horizontal"), InputGetAxis("Vertical"))
            : dragState == DragState.Player ? new Vector2(_dragVector.X, -_dragVector.Y)
            : Vector2.Zero;
        playerIsControlledRunning = isDragged
            ? _dragSpeed > Settings.dragRunThreshold * 10
            : InputGetAxis("Run") > 0.1f || InputGetButton("Run");

        if (KickStarter.player is { } player)
        {
            keys = ObeyLocks(keys, player);
            playerIsControlledRunning = ObeyRunLock(playerIsControlledRunning, player, isDragged);
        }
        Steer(LimitDirections(keys));
    }

    private static Vector2 ObeyLocks(Vector2 keys, Player player)
    {
        if (keys.Y > 0 ? player.upMovementLocked : player.downMovementLocked)
            keys.Y = 0;
        if (keys.X > 0 ? player.rightMovementLocked : player.leftMovementLocked)
            keys.X = 0;
        return keys;
    }

    /// <summary>
    /// A run lock overrides the input, and the toggle button is not even read while it holds.
    /// Otherwise the toggle inverts the Run input: with toggleRun on, the player runs by default
    /// and walks while Run is held.
    /// </summary>
    private bool ObeyRunLock(bool wantsToRun, Player player, bool isDragged)
    {
        if (player.runningLocked != PlayerMoveLock.Free)
            return player.runningLocked != PlayerMoveLock.AlwaysWalk;
        if (isDragged)
            return wantsToRun;
        if (InputGetButtonDown("ToggleRun"))
            player.toggleRun = !player.toggleRun;
        return wantsToRun != player.toggleRun;
    }

    /// <summary>A stick's direction becomes one of four or eight, when the game knows no others.</summary>
    private static Vector2 LimitDirections(Vector2 keys)
    {
        bool isFree =
            Settings.movementMethod != MovementMethod.Direct
            || Settings.directMovementType != DirectMovementType.RelativeToCamera
            || Settings.inputMethod == InputMethod.TouchScreen;
        if (isFree || keys == Vector2.Zero)
            return keys;

        Vector2 size = Vector2.Abs(keys);
        switch (Settings.limitDirectMovement)
        {
            case LimitDirectMovement.FourDirections:
                // A tie goes to the vertical: (0.5, 0.5) becomes (0, 0.5).
                return size.X > size.Y ? new Vector2(keys.X, 0) : new Vector2(0, keys.Y);

            case LimitDirectMovement.EightDirections:
                // Within 22.5 degrees of an axis it is that axis; between them the diagonal, as strong as its sideways part.
                float diagonal = MathF.Tan(MathF.PI / 8);
                // The tangent is about 0.414. For (0.3, 0.8) the limit is 0.33, so the result is
                // (0, 0.8); (0.5, 0.8) lies beyond it and becomes (0.5, 0.5).
                if (size.X < size.Y * diagonal)
                    return new Vector2(0, keys.Y);
                if (size.Y < size.X * diagonal)
                    return new Vector2(keys.X, 0);
                return new Vector2(keys.X, MathF.CopySign(size.X, keys.Y));

            default:
                return keys;
        }
    }

    private void Steer(Vector2 keys)
    {
        if (cameraLockSnap)
        {
            bool isReleased = keys.LengthSquared() < 0.01f;
            // Measured against the frozen moveKeys, not the last input, so slow turning adds up.
            // With a threshold of 30, a turn of 20 keeps the old direction and one of 40 ends the
            // snap.
            float turn = Maths.Angle(new Vector3(keys, 0), new Vector3(moveKeys, 0));
            if (!isReleased && turn <= Settings.cameraLockSnapAngleThreshold)
                return;
            cameraLockSnap = false;
        }
        moveKeys = directMovementResponsiveness > 0 ? _moveLerp.Update(moveKeys, keys, directMovementResponsiveness) : keys;
    }

    private void UpdateDrag()
    {
        // The target is chosen only while there is none, so moving back towards the start does not
        // end a drag or change what it moves.
        if (_mouseState == MouseState.HeldDown && dragState == DragState.None)
            dragState = FindDragged();

        _dragVector = dragState switch
        {
            DragState._Camera => Input.Mouse.Delta,
            DragState.Player => new Vector2(mousePosition.X - _dragStart.X, _dragStart.Y - mousePosition.Y),
            _ => Vector2.Zero,
        };
        _dragSpeed = dragState == DragState.Player ? _dragVector.Length() : 0;
    }

    private DragState FindDragged()
    {
        // A fraction of the longer screen side: a threshold of 0.01 on 1920 pixels needs 19.2
        // pixels. A refusal is not final, since UpdateDrag asks again while the button is held,
        // for instance once the cursor has left a menu.
        float distance = Vector2.Distance(mousePosition, _dragStart) / TLWScreen.LongestDimension;
        if (
            distance < Settings.dragThreshold
            || KickStarter.playerMenus.isMouseOverMenu
            || KickStarter.playerInteraction.IsMouseOverHotspot()
        )
            return DragState.None;

        bool isCameraDragged =
            !KickStarter.stateHandler.AreCamerasDisabled()
            && KickStarter.mainCamera?.attachedCamera is { isDragControlled: true };
        // The camera comes first, so a camera that can be dragged keeps the player from being
        // dragged.
        if (isCameraDragged)
            return DragState._Camera;
        bool canMove =
            Settings.CanDragPlayer && KickStarter.stateHandler.IsInGameplay() && !KickStarter.stateHandler.MovementIsOff;
        return canMove ? DragState.Player : DragState.None;
    }

    private void UpdateFreeAim()
    {
        Vector2 aim = ReadFreeAim(Settings.inputMethod == InputMethod.KeyboardOrController ? 50 : 1);
        // Clears the target rather than _freeAim, so that with smoothing on the aim eases back
        // instead of jumping.
        if (KickStarter.playerInteraction.hotspotMovingTo.Alive())
            aim = Vector2.Zero;
        _freeAim = Settings.freeAimSmoothSpeed > 0 ? _aimLerp.Update(_freeAim, aim, Settings.freeAimSmoothSpeed) : aim;
    }
}
