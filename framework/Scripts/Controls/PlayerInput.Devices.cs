namespace TLW;

/// <summary>
/// What the devices say. A host that reads them in its own way puts itself in place of each reading;
/// while the input system is off, nothing is read.
/// </summary>
public partial class PlayerInput
{
    public Func<string, bool>? InputGetButtonDownDelegate { get; set; }
    public Func<string, bool>? InputGetButtonUpDelegate { get; set; }
    public Func<string, bool>? InputGetButtonDelegate { get; set; }
    public Func<string, float>? InputGetAxisDelegate { get; set; }
    public Func<int, bool>? InputGetMouseButtonDelegate { get; set; }
    public Func<int, bool>? InputGetMouseButtonDownDelegate { get; set; }
    public Func<bool, Vector2>? InputMousePositionDelegate { get; set; }
    public Func<bool, Vector2>? InputGetFreeAimDelegate { get; set; }

    private static bool CanRead => KickStarter.stateHandler.CanReceiveInput();

    public bool InputGetButtonDown(string button, bool showError = false)
    {
        if (button.Length == 0 || !CanRead)
            return false;
        if (InputGetButtonDownDelegate != null)
            return InputGetButtonDownDelegate(button);
        if (showError && !Input.Has(button))
        {
            TLWDebug.LogWarning(
                $"Cannot find Input button '{button}' - please define it in Ferrow's Input Manager (Edit -> Project settings -> Input)."
            );
        }
        return Input.WasPressed(button);
    }

    public bool InputGetButtonUp(string button) =>
        button.Length > 0 && CanRead && (InputGetButtonUpDelegate?.Invoke(button) ?? Input.WasReleased(button));

    public bool InputGetButton(string button) =>
        button.Length > 0 && CanRead && (InputGetButtonDelegate?.Invoke(button) ?? Input.IsHeld(button));

    public float InputGetAxis(string axis) =>
        axis.Length > 0 && CanRead ? InputGetAxisDelegate?.Invoke(axis) ?? Input.Axis(axis) : 0;

    public bool InputGetMouseButton(int button) =>
        CanRead && (InputGetMouseButtonDelegate?.Invoke(button) ?? Input.Mouse.IsHeld(button));

    public bool InputGetMouseButtonDown(int button) =>
        CanRead && (InputGetMouseButtonDownDelegate?.Invoke(button) ?? Input.Mouse.WasPressed(button));

    public Vector2 InputMousePosition(bool isLocked)
    {
        if (InputMousePositionDelegate != null)
            return InputMousePositionDelegate(isLocked);
        return isLocked ? ScreenCentre : Input.Mouse.Position;
    }

    private Vector2 ReadFreeAim(float scale)
    {
        if (InputGetFreeAimDelegate != null)
            return InputGetFreeAimDelegate(cursorIsLocked);
        return cursorIsLocked
            ? new Vector2(InputGetAxis("CursorHorizontal"), InputGetAxis("CursorVertical")) * scale
            : Vector2.Zero;
    }
}
