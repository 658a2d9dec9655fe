/*
 * Works out each frame where the cursor is and whether it is locked, for all three input methods.
 * Update is the core: it settles the lock first, because the position read depends on it, then
 * reads the raw position, derives the movement and the limited position, and raises the lock event
 * last. The lock is a chain of rules in ShouldLock, in which game state and held objects beat the
 * forced setting, and that beats the player's toggle. Centre and SetSimulatedPosition change the
 * stored positions between updates.
 */
namespace TLW;

/// <summary>The cursor's lock and position, for mouse, controller and touch screen.</summary>
internal sealed class CursorTracker(PlayerInput input, TouchTimer touch, HeldObjects held)
{
    private const float UnscaledControllerSpeed = 300;

    /// <summary>
    /// Kept apart from Position, which may have been limited to the camera's aspect, so that the
    /// stick goes on from its own last place.
    /// </summary>
    private Vector2 _controllerPosition;
    /// <summary>
    /// Last frame's raw reading. It starts at zero, so the first Delta equals the whole first
    /// position.
    /// </summary>
    private Vector2 _unconstrainedPosition;

    public Vector2 Position { get; private set; }

    /// <summary>This frame's movement, before the position is limited to the playable area.</summary>
    public Vector2 Delta { get; private set; }
    public bool IsOnScreen { get; private set; } = true;
    public bool IsLocked { get; private set; }

    /// <summary>The player's own lock toggle; game state and scripts can overrule it.</summary>
    public bool IsToggledOn { get; set; }
    public Vector2? LockedPositionOverride { get; set; }
    public Vector2 LockedPosition => LockedPositionOverride ?? ScreenSize / 2;

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static Vector2 ScreenSize => new(TLWScreen.width, TLWScreen.height);

    public void InitialiseLock(MovementMethod movementMethod)
    {
        bool isFirstPerson = Settings.IsInFirstPerson();
        // Outside first person the setting alone decides. In first person the lock also needs the
        // FirstPerson movement method, so first person with Direct movement starts unlocked.
        IsToggledOn = Settings.lockCursorOnStart && (movementMethod == MovementMethod.FirstPerson || !isFirstPerson);
        bool needsCursor =
            Settings.inputMethod == InputMethod.MouseAndKeyboard && Settings.hotspotDetection == HotspotDetection.MouseOver;
        if (IsToggledOn && !isFirstPerson && needsCursor)
            TLWDebug.Log("Starting a non-First Person game with a locked cursor - is this correct?");
        // Sends the toggle, not IsLocked, which stays unchanged until the next Update.
        EventManager.Call_OnCursorLock(IsToggledOn);
    }

    public void Centre()
    {
        // The controller position moves in every case, but Position only when the cursor can be
        // dragged, since a dragged touch cursor builds on Position itself.
        _controllerPosition = LockedPosition;
        if (Settings.CanDragCursor())
            Position = LockedPosition;
    }

    public void SetSimulatedPosition(Vector2 position)
    {
        _controllerPosition = position;
        // While locked, only the controller position takes the new value, and MoveControllerCursor
        // goes on from it after unlocking.
        if (!IsLocked)
            Position = position;
    }

    public void Update()
    {
        bool wasLocked = IsLocked;
        // Has to come before ReadPosition, which returns the locked position or passes the lock on
        // to the mouse read.
        IsLocked = ShouldLock();
        if (Settings.inputMethod == InputMethod.MouseAndKeyboard)
            FerrowVersionHandler.CursorLock = IsLocked;

        Vector2 position = ReadPosition();
        // Compares raw positions, so pushing against the edge of the playable area still counts as
        // movement: from 100 to 130 gives 30, even if Position stops at 110.
        Delta = position - _unconstrainedPosition;
        _unconstrainedPosition = position;
        Position = KickStarter.mainCamera?.LimitToAspect(position) ?? position;
        // Clamping leaves a position unchanged only inside the screen, borders included: on a
        // width of 1920, x = 1920 is on screen and 1921 is not.
        IsOnScreen = Position == ClampToScreen(Position);

        // Raised after the position is set, so that listeners read this frame's values.
        if (IsLocked != wasLocked)
            EventManager.Call_OnCursorLock(IsLocked);
    }

    private static Vector2 ClampToScreen(Vector2 position) => Vector2.Clamp(position, Vector2.Zero, ScreenSize);

    /// <summary>
    /// A controller cursor is freed in every state but gameplay. A mouse cursor is freed only when
    /// paused, or during dialogue options if gameplay is not allowed to go on, so a cutscene alone
    /// does not free it.
    /// </summary>
    private static bool IsUnlockedByGameState() =>
        Settings.inputMethod switch
        {
            InputMethod.TouchScreen => false,
            InputMethod.KeyboardOrController => !KickStarter.stateHandler.IsInGameplay(),
            _ => KickStarter.stateHandler.gameState switch
            {
                GameState.Paused => true,
                GameState.DialogOptions => !Settings.allowGameplayDuringConversations,
                _ => false,
            },
        };

    /// <summary>
    /// Only cancels the player's toggle; KeepLocked is tested earlier and still locks.
    /// </summary>
    private static bool IsFreeAimLocked() =>
        Settings.inputMethod != InputMethod.TouchScreen
        && Settings.IsInFirstPerson()
        && KickStarter.player is { freeAimLocked: true };

    private bool IsUnlockedByHeldObject()
    {
        if (Settings.inputMethod == InputMethod.TouchScreen || !input.IsDragObjectHeld() || !Settings.IsInFirstPerson())
            return false;
        return (Settings.disableFreeAimWhenDragging && held.Holds<Moveable_Drag>())
            || (Settings.disableFreeAimWhenDraggingPickUp && held.Holds<Moveable_PickUp>());
    }

    private bool ShouldLock()
    {
        // The order sets the priority: a pause frees the cursor even under KeepLocked, and
        // KeepUnlocked wins over the toggle.
        if (IsUnlockedByGameState() || IsUnlockedByHeldObject())
            return false;
        if (input.forceGameplayCursor != ForceGameplayCursor.None)
            return input.forceGameplayCursor == ForceGameplayCursor.KeepLocked;
        return IsToggledOn && !IsFreeAimLocked();
    }

    private Vector2 ReadPosition()
    {
        if (Settings.inputMethod == InputMethod.MouseAndKeyboard)
            return input.InputMousePosition(IsLocked);
        if (IsLocked)
            return LockedPosition;
        return Settings.inputMethod == InputMethod.TouchScreen ? ReadTouchPosition() : MoveControllerCursor();
    }

    private Vector2 MoveControllerCursor()
    {
        // Pixels per unit of speed: half the playable diagonal, or 300 if scaling is off or there
        // is no camera. With a full axis, a speed setting of 4 and a RealDelta of 0.02, 300 gives
        // a step of 24 pixels.
        float scale =
            Settings.scaleCursorSpeedWithScreen && KickStarter.mainCamera is { } mainCamera
                ? mainCamera.PlayableScreenDiagonalLength / 2
                : UnscaledControllerSpeed;
        Vector2 direction = new(input.InputGetAxis("CursorHorizontal"), input.InputGetAxis("CursorVertical"));
        Vector2 step = direction * (Settings.simulatedCursorMoveSpeed * Time.RealDelta * scale);
        // The clamped value is what is stored, so holding the stick against an edge builds up no
        // distance that must be undone first.
        _controllerPosition = ClampToScreen(_controllerPosition + step);
        return _controllerPosition;
    }

    private Vector2 ReadTouchPosition()
    {
        int touchCount = input.InputTouchCount();
        // With no finger down, the cursor stays where it was left.
        if (touchCount == 0)
            return Position;
        if (!Settings.CanDragCursor())
            return input.InputTouchPosition(0);
        // Only a single moving finger in a long touch drags the cursor. It moves by the finger's
        // own movement, so it does not jump to the fingertip.
        bool isDragged = touchCount == 1 && input.InputTouchPhase(0) == TouchPhase.Moved && touch.IsLongTouch;
        return isDragged ? ClampToScreen(Position + input.InputTouchDeltaPosition(0)) : Position;
    }
}
