/*
 * Gives the rest of the class one place to ask for buttons, axes, the mouse and touches. A read
 * first checks that input is allowed, then asks the host's delegate if one is set and the engine
 * otherwise. Named buttons and axes can also be fed by simulated input, which SimulateInput hands
 * to a shared store and which passes the same check. The check goes through
 * KickStarter.stateHandler, so that must exist before anything is read.
 */
namespace TLW;

/// <summary>
/// The raw reads. A host with its own input system replaces each through a delegate.
/// While the input system is switched off, every read reports no input.
/// </summary>
public partial class PlayerInput
{
    private readonly SimulatedInput _simulated = new();

    public delegate bool InputButtonDelegate(string buttonName);
    public delegate float InputAxisDelegate(string axisName);
    public delegate bool InputMouseButtonDelegate(int button);
    public delegate Vector2 InputMouseDelegate(bool cursorIsLocked);
    public delegate Vector2 InputTouchDelegate(int index);
    public delegate TouchPhase InputTouchPhaseDelegate(int index);
    public delegate int _InputTouchCountDelegate();
    public delegate DragState InputDragStateDelegate(DragState currentDragState);

    /// <summary>
    /// Null selects the engine's own read. Once a delegate is set its answer is final: a false or a
    /// 0 does not fall back to the engine, because the reads use ?? and only a missing delegate
    /// gives null.
    /// </summary>
    public InputButtonDelegate? InputGetButtonDownDelegate { get; set; }
    public InputButtonDelegate? InputGetButtonUpDelegate { get; set; }
    public InputButtonDelegate? InputGetButtonDelegate { get; set; }
    public InputAxisDelegate? InputGetAxisDelegate { get; set; }
    public InputMouseButtonDelegate? InputGetMouseButtonDelegate { get; set; }
    public InputMouseButtonDelegate? InputGetMouseButtonDownDelegate { get; set; }
    public InputMouseDelegate? InputMousePositionDelegate { get; set; }
    public InputMouseDelegate? InputGetFreeAimDelegate { get; set; }
    public InputTouchDelegate? InputTouchPositionDelegate { get; set; }
    public InputTouchDelegate? InputTouchDeltaPositionDelegate { get; set; }
    public InputTouchPhaseDelegate? InputGetTouchPhaseDelegate { get; set; }
    public _InputTouchCountDelegate? InputTouchCountDelegate { get; set; }
    public InputDragStateDelegate? InputGetDragStateDelegate { get; set; }

    private static bool CanRead => KickStarter.stateHandler.CanReceiveInput();

    /// <summary>
    /// Simulated presses are asked for last, so TakeButton is not called when the device already
    /// reports the press.
    /// </summary>
    public bool InputGetButtonDown(string axis, bool showError = false) =>
        CanReadButton(axis, showError)
        && ((InputGetButtonDownDelegate?.Invoke(axis) ?? Input.WasPressed(axis)) || _simulated.TakeButton(axis));

    public bool InputGetButtonUp(string axis, bool showError = false) =>
        CanReadButton(axis, showError)
        && ((InputGetButtonUpDelegate?.Invoke(axis) ?? Input.WasReleased(axis)) || _simulated.TakeButton(axis));

    public bool InputGetButton(string axis, bool showError = false) =>
        CanReadButton(axis, showError)
        && ((InputGetButtonDelegate?.Invoke(axis) ?? Input.IsHeld(axis)) || _simulated.TakeButton(axis));

    /// <summary>
    /// A simulated value replaces the device's instead of adding to it. Only null falls through to
    /// the device, so a simulated 0 holds the axis still even if the stick is pushed.
    /// </summary>
    public float InputGetAxis(string axis) => CanReadInput(axis) ? _simulated.GetAxis(axis) ?? InputGetAxisRaw(axis) : 0;

    /// <summary>The device's axis value, without simulated input.</summary>
    public float InputGetAxisRaw(string axis) => CanReadInput(axis) ? InputGetAxisDelegate?.Invoke(axis) ?? Input.Axis(axis) : 0;

    /// <summary>
    /// Looks at the keyboard and gamepad alone: mouse buttons, host delegates and simulated buttons
    /// do not count.
    /// </summary>
    public bool InputAnyKeyDown() => CanRead && (Input.Keyboard.WasAnyPressed || Input.Gamepad.WasAnyButtonPressed);

    public bool InputAnyKey() => CanRead && (Input.Keyboard.IsAnyHeld || Input.Gamepad.IsAnyButtonHeld);

    /// <summary>
    /// The defaultMouseClicks setting silences only the engine's mouse. A delegate is asked
    /// whatever the setting says.
    /// </summary>
    public bool InputGetMouseButton(int button) =>
        CanRead && (InputGetMouseButtonDelegate?.Invoke(button) ?? (Settings.defaultMouseClicks && Input.Mouse.IsHeld(button)));

    public bool InputGetMouseButtonDown(int button) =>
        CanRead
        && (InputGetMouseButtonDownDelegate?.Invoke(button) ?? (Settings.defaultMouseClicks && Input.Mouse.WasPressed(button)));

    public Vector2 InputMousePosition(bool _cursorIsLocked)
    {
        // Repeating the last position keeps the cursor where it is while input is off; a zero
        // would throw it into a corner.
        if (!CanRead)
            return mousePosition;
        if (InputMousePositionDelegate != null)
            return InputMousePositionDelegate(_cursorIsLocked);
        return _cursorIsLocked ? LockedCursorPosition : Input.Mouse.Position;
    }

    public Vector2 InputGetFreeAim(bool _cursorIsLocked, float scaleFactor = 1)
    {
        // The host's aim is returned as it comes, without scaleFactor. Otherwise only a locked
        // cursor aims, since the same axes move a controller's free cursor.
        if (CanRead && InputGetFreeAimDelegate != null)
            return InputGetFreeAimDelegate(_cursorIsLocked);
        if (!_cursorIsLocked)
            return Vector2.Zero;
        return new Vector2(InputGetAxis("CursorHorizontal"), InputGetAxis("CursorVertical")) * scaleFactor;
    }

    public int InputTouchCount() => CanRead ? InputTouchCountDelegate?.Invoke() ?? Input.Touchscreen.Touches.Length : 0;

    public Vector2 InputTouchPosition(int index) =>
        CanRead ? InputTouchPositionDelegate?.Invoke(index) ?? GetTouch(index).Position : Vector2.Zero;

    public Vector2 InputTouchDeltaPosition(int index) =>
        CanRead ? InputTouchDeltaPositionDelegate?.Invoke(index) ?? GetTouch(index).Delta : Vector2.Zero;

    public TouchPhase InputTouchPhase(int index) =>
        CanRead ? InputGetTouchPhaseDelegate?.Invoke(index) ?? GetTouch(index).Phase : TouchPhase.Canceled;

    /// <summary>
    /// Buttons and axes share this entry; a button is passed with the value 1.
    /// </summary>
    public void SimulateInput(SimulateInputType input, string axis, float value) => _simulated.Start(input, axis, value);

    public void SimulateInputButton(string button) => SimulateInput(SimulateInputType.Button, button, 1);

    public void SimulateInputAxis(string axis, float value) => SimulateInput(SimulateInputType.Axis, axis, value);

    public void StopSimulatingInput() => _simulated.Stop();

    /// <summary>Whether the engine lacks a button. A host that replaces the reads reports its own missing ones.</summary>
    internal bool IsButtonMissing(string name) =>
        !Settings.assumeInputsDefined && InputGetButtonDownDelegate is null && !Input.Has(name);

    /// <summary>
    /// An empty name ends here without a warning and never reaches a delegate or the engine. A
    /// missing button only causes the warning: the result is still true and the read goes ahead.
    /// </summary>
    private bool CanReadButton(string name, bool showError)
    {
        if (!CanReadInput(name))
            return false;
        if (showError && IsButtonMissing(name))
        {
            TLWDebug.LogWarning(
                $"Cannot find Input button '{name}' - please define it in Ferrow's Input Manager (Edit -> Project settings -> Input)."
            );
        }
        return true;
    }

    private static bool CanReadInput(string? name) => !string.IsNullOrEmpty(name) && CanRead;

    /// <summary>
    /// An index outside the current touches gives a cancelled touch instead of an exception. With
    /// two fingers down, 0 and 1 are real touches and 2 reports Canceled.
    /// </summary>
    private static Touch GetTouch(int index)
    {
        ReadOnlySpan<Touch> touches = Input.Touchscreen.Touches;
        return index >= 0 && index < touches.Length ? touches[index] : new Touch(-1, default, default, TouchPhase.Canceled);
    }
}
