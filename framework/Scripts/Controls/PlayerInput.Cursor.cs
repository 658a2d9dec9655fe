/*
 * Keeps the cursor position in screen pixels and a single mouse state, both refreshed by polling.
 * UpdateCursorPosition takes the position from the pointer, the screen centre or a point that a
 * controller pushes around, while UpdateClicks derives the next state from the buttons and the
 * state before it. The cursor must be updated first, because BeginClick stores mousePosition as
 * the start of a possible drag.
 */
namespace TLW;

/// <summary>The cursor and its clicks.</summary>
public partial class PlayerInput
{
    private MouseState _mouseState;
    private float _clickTime;
    private float _doubleClickTime;
    private Vector2 _controllerCursor;

    public MouseState GetMouseState(bool forScene = true) => _mouseState;

    public bool CanClick() => _clickTime <= 0;

    /// <summary>What the click was meant for has taken it: nobody else in this frame will.</summary>
    public void ResetMouseClick() => _mouseState = MouseState.Normal;

    public void ResetClick() => _clickTime = clickDelay;

    /// <summary>Places the cursor that a controller moves.</summary>
    public void SetSimulatedCursorPosition(Vector2 position)
    {
        // Stored even while the cursor is locked, so that the controller's cursor continues from
        // here once it is unlocked.
        _controllerCursor = position;
        if (!cursorIsLocked)
            mousePosition = position;
    }

    private void UpdateCursorPosition()
    {
        if (Settings.inputMethod != InputMethod.KeyboardOrController)
            mousePosition = InputMousePosition(cursorIsLocked);
        else if (cursorIsLocked)
            mousePosition = ScreenCentre;
        else
            mousePosition = _controllerCursor = MoveControllerCursor();
        if (KickStarter.mainCamera is { } mainCamera)
            mousePosition = mainCamera.LimitToAspect(mousePosition);

        mouseIsOnScreen =
            mousePosition.X >= 0
            && mousePosition.X <= TLWScreen.width
            && mousePosition.Y >= 0
            && mousePosition.Y <= TLWScreen.height;
    }

    private Vector2 MoveControllerCursor()
    {
        float screen =
            Settings.scaleCursorSpeedWithScreen && KickStarter.mainCamera is { } view
                ? view.PlayableScreenDiagonalLength / 2
                : 300;
        Vector2 direction = new(InputGetAxis("CursorHorizontal"), InputGetAxis("CursorVertical"));
        // With a full axis, a speed of 1 and no screen scaling, a step of 0.02 s moves the cursor
        // 300 * 0.02 = 6 pixels.
        Vector2 moved = _controllerCursor + direction * (Settings.simulatedCursorMoveSpeed * Time.RealDelta * screen);
        return Vector2.Clamp(moved, Vector2.Zero, new Vector2(TLWScreen.width, TLWScreen.height));
    }

    private void UpdateClicks()
    {
        // Clearing waits for the call after the release, so that the last branch below still sees
        // the drag and yields Normal, not LetGo.
        if (_mouseState == MouseState.Normal)
            dragState = DragState.None;

        if (InputGetMouseButtonDown(0) || InputGetButtonDown("InteractionA"))
            _mouseState = CanClick() ? BeginClick() : MouseState.Normal;
        else if (InputGetMouseButtonDown(1) || InputGetButtonDown("InteractionB"))
            _mouseState = MouseState.RightClick;
        else if (InputGetMouseButton(0) || InputGetButton("InteractionA"))
            _mouseState = MouseState.HeldDown;
        else
            _mouseState =
                _mouseState == MouseState.HeldDown && dragState == DragState.None && CanClick()
                    ? MouseState.LetGo
                    : MouseState.Normal;
    }

    private MouseState BeginClick()
    {
        _clickTime = clickDelay;
        // Only a single click opens the double-click window. A press inside it leaves both the
        // window and the drag start as they are.
        if (_doubleClickTime > 0)
            return MouseState.DoubleClick;
        _doubleClickTime = doubleClickDelay;
        _dragStart = mousePosition;
        return MouseState.SingleClick;
    }
}
