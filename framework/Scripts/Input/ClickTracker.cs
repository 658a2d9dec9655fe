namespace TLW;

/// <summary>The state machine that turns buttons and touches into each frame's <see cref="MouseState"/>.</summary>
internal sealed class ClickTracker(PlayerInput input, TouchTimer touch, DragTracker drag)
{
    /// <summary>The click timers run at this multiple of real time.</summary>
    private const float TimerSpeed = 4;

    /// <summary>How far a double click may stray, as a fraction of the screen's longest side.</summary>
    private const float DoubleClickReach = 0.02f;

    private float _clickTime;
    private float _doubleClickTime;
    private float _lastClickTime;
    private Vector2? _clickPosition;
    private bool _wasReleasedQuickly;

    public MouseState State { get; private set; }
    public bool LastClickWasDouble { get; private set; }
    public bool HasUnclickedSinceClick { get; private set; }
    public bool CanClick => _clickTime <= 0;
    public bool CanDoubleClick => _doubleClickTime > 0 && CanClick;
    public bool WasReleasedQuickly => _wasReleasedQuickly;
    public bool ClickedRecently => _lastClickTime > 0;

    /// <summary>The current press has acted: holding it drags nothing in the scene, and its release is no click.</summary>
    public bool IsSpent { get; private set; }

    /// <summary>The state as the scene sees it, which can move the click from the touch to its release.</summary>
    public MouseState SceneState
    {
        get
        {
            if (!SceneClicksOnRelease())
                return State;
            if (_wasReleasedQuickly)
                return MouseState.SingleClick;
            return State == MouseState.SingleClick ? MouseState.Normal : State;
        }
    }

    /// <summary>The held button has clicked in a menu. Neither its hold nor its release is another click there.</summary>
    public bool HasClickedMenuWhileHeld { get; set; }

    /// <summary>
    /// The pointer, or the selection of a controller, has left the place of the last click, so that a double click there is aimed at
    /// something else.
    /// </summary>
    public bool HasPointerMoved =>
        _clickPosition is not { } position
        || Vector2.Distance(position, input.mousePosition) > DoubleClickReach * TLWScreen.LongestDimension;

    /// <summary>The element of a framework-drawn menu that the last click was on.</summary>
    public MenuElement? ClickedElement { get; private set; }

    private static SettingsManager Settings => KickStarter.settingsManager;

    public void Hide()
    {
        State = MouseState.Normal;
        _wasReleasedQuickly = false;
    }

    public void Spend() => IsSpent = true;

    /// <summary>A click in a framework-drawn menu. Whatever it brings under the pointer is protected from a quick next click.</summary>
    public void RememberMenuClick(MenuElement element)
    {
        RestartDoubleClickTimer();
        _clickPosition = input.mousePosition;
        ClickedElement = element;
    }

    /// <summary>The player has moved the selection of a framework-drawn menu.</summary>
    public void RememberMenuNavigation() => _clickPosition = null;

    public void RestartClickTimer()
    {
        _clickTime = input.clickDelay;
        HasUnclickedSinceClick = false;
    }

    public void RestartDoubleClickTimer() => _doubleClickTime = input.doubleClickDelay;

    public void UpdateTimers()
    {
        _clickTime = Math.Max(_clickTime - Time.RealDelta * TimerSpeed, 0);
        _doubleClickTime = Math.Max(_doubleClickTime - Time.RealDelta * TimerSpeed, 0);
    }

    public void Update()
    {
        _wasReleasedQuickly = false;
        if (State == MouseState.Normal)
            drag.End();

        if (Settings.inputMethod == InputMethod.TouchScreen)
            ReadTouches();
        else
            ReadButtons();

        RememberLastClick();
        if (State == MouseState.Normal)
            HasUnclickedSinceClick = true;
    }

    private static bool SceneClicksOnRelease()
    {
        if (Settings is not { inputMethod: InputMethod.TouchScreen, offsetTouchCursor: true, touchUpInteractScene: true })
            return false;
        bool isDraggingItem =
            DragTracker.IsItemDraggable
            || (Settings.InventoryDragDrop && InvInstance.IsValid(KickStarter.runtimeInventory.HoverInstance));
        return !isDraggingItem && !Settings.IsInFirstPerson();
    }

    private void ReadButtons()
    {
        if (input.InputGetMouseButtonDown(0) || input.InputGetButtonDown("InteractionA"))
            Click();
        else if (input.InputGetMouseButtonDown(1) || input.InputGetButtonDown("InteractionB"))
            RightClick();
        else if (IsDragButtonHeld())
            Hold();
        else
            Release();
    }

    private bool IsDragButtonHeld()
    {
        if (input.dragOverrideInput.Length == 0)
            return input.InputGetMouseButton(0) || input.InputGetButton("InteractionA");
        if (!input.InputGetButton(input.dragOverrideInput))
            return false;

        // No click precedes a drag with this button, so the drag starts here.
        if (State != MouseState.HeldDown)
        {
            IsSpent = false;
            drag.StartAtCursor();
        }
        return true;
    }

    private void ReadTouches()
    {
        int touchCount = input.InputTouchCount();
        if (touch.IsShortTouch)
            drag.StartAtCursor();

        if (IsTap(touchCount))
        {
            if (touchCount > 0)
                touch.MarkUsed();
            Click();
        }
        else if (touchCount == 2 && input.InputTouchPhase(1) == TouchPhase.Began)
        {
            touch.MarkUsed();
            RightClick();
            if (Settings.IsFirstPersonDragComplex())
                drag.StartAtCursor();
        }
        else if (IsTouchHeld(touchCount))
            Hold();
        else
            Release();
    }

    private bool IsTap(int touchCount)
    {
        if (KickStarter.stateHandler.IsInCutscene() || !Settings.CanDragCursor())
            return touchCount == 1 && input.InputTouchPhase(0) == TouchPhase.Began;
        return touch.WasTapped && !IsSpent;
    }

    private bool IsTouchHeld(int touchCount) =>
        (touchCount == 1 || (touchCount == 2 && Settings.IsFirstPersonDragComplex()))
        && input.InputTouchPhase(0) is TouchPhase.Stationary or TouchPhase.Moved;

    private void Click()
    {
        // Another click button pressed during a hold does not interrupt the hold.
        if (State == MouseState.HeldDown)
            return;
        if (!CanClick)
        {
            State = MouseState.Normal;
            return;
        }

        IsSpent = false;
        State = CanDoubleClick ? MouseState.DoubleClick : MouseState.SingleClick;
        RestartClickTimer();
        if (State == MouseState.SingleClick)
        {
            RestartDoubleClickTimer();
            drag.StartAtCursor();
            _clickPosition = input.mousePosition;
            ClickedElement = null;
        }
    }

    private void RightClick()
    {
        // During a hold the first button's press goes on.
        IsSpent &= State == MouseState.HeldDown;
        State = MouseState.RightClick;
    }

    private void Hold()
    {
        State = MouseState.HeldDown;
        drag.ChooseState();
    }

    private void Release()
    {
        if (State == MouseState.HeldDown && drag.State == DragState.None && CanClick && !IsSpent)
            State = MouseState.LetGo;
        else if (State != MouseState.Normal)
        {
            State = MouseState.Normal;
            _wasReleasedQuickly = !CanClick && !IsSpent;
        }

        // The tap of a dragged cursor clicks only after the finger has left the screen.
        if (Settings.inputMethod != InputMethod.TouchScreen || input.InputTouchCount() == 0)
        {
            IsSpent = false;
            HasClickedMenuWhileHeld = false;
        }
    }

    private void RememberLastClick()
    {
        if (State is MouseState.SingleClick or MouseState.DoubleClick or MouseState.RightClick)
        {
            LastClickWasDouble = State == MouseState.DoubleClick;
            _lastClickTime = input.clickDelay;
        }
        else if (State == MouseState.LetGo)
            LastClickWasDouble = false;
        else if (_lastClickTime > 0)
            _lastClickTime -= Time.Delta;
    }
}
