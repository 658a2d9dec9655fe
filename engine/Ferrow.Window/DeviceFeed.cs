/*
 * Turns native window events into calls on the engine's static Input devices. The constructor
 * registers OnEvent with Sdl, which calls it for each event until Dispose stops the listening.
 * OnEvent picks a case by event type, converts buttons, axes and positions to the engine's
 * numbering and directions, and leaves the choice of key to KeyTable. Events that match no case
 * are ignored.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using static Ferrow.Window.Sdl;

namespace Ferrow.Window;

/// <summary>Forwards keyboard, mouse, touch and controller events to the engine's input devices.</summary>
internal sealed class DeviceFeed : IDisposable
{
    private const float Notch = 120;

    // In the order of the window library's button numbers.
    private static readonly string[] _padButtons =
    [
        "buttonSouth",
        "buttonEast",
        "buttonWest",
        "buttonNorth",
        "select",
        "guide",
        "start",
        "leftStickPress",
        "rightStickPress",
        "leftShoulder",
        "rightShoulder",
        "dpad/up",
        "dpad/down",
        "dpad/left",
        "dpad/right",
    ];
    private static readonly string[] _padAxes =
    [
        "leftStick/x",
        "leftStick/y",
        "rightStick/x",
        "rightStick/y",
        "leftTrigger",
        "rightTrigger",
    ];

    private readonly WindowDisplay _display;

    public DeviceFeed(WindowDisplay display)
    {
        _display = display;
        // Comes last, since an event may arrive as soon as the listener is registered, and
        // ToPixels needs _display.
        Listen(OnEvent);
    }

    public void Dispose() => StopListening();

    private void OnEvent(Event e)
    {
        // Events that arrive while there is no current run are dropped, not kept for later.
        if (GameRun.CurrentOrNull is null)
            return;
        switch (e.Type)
        {
            case KeyDown:
                if (KeyOf(e) is var pressed and not Key.None)
                    Input.Keyboard.Press(pressed);
                break;
            case KeyUp:
                if (KeyOf(e) is var released and not Key.None)
                    Input.Keyboard.Release(released);
                break;
            case TextInput:
                Input.Keyboard.Type(TextOf(e));
                break;
            case MouseMotion:
                // While the cursor is held only its movement counts. The y is negated because the
                // window counts downwards and the engine upwards.
                if (Cursor.IsHeld)
                    Input.Mouse.MoveBy(new Vector2(e.MouseDeltaX, -e.MouseDeltaY));
                else
                    Input.Mouse.MoveTo(ToPixels(e.MouseX, e.MouseY));
                break;
            case MouseDown or MouseUp:
                // Moved first, so that the click counts at the event's own position.
                if (!Cursor.IsHeld)
                    Input.Mouse.MoveTo(ToPixels(e.MouseX, e.MouseY));
                // The library numbers left, middle and right as 1, 2 and 3, the engine as 0, 2 and
                // 1. Further buttons shift down by one: 4 becomes 3.
                int button = e.MouseButton switch
                {
                    1 => 0,
                    3 => 1,
                    2 => 2,
                    _ => e.MouseButton - 1,
                };
                if (e.Type == MouseDown)
                    Input.Mouse.Press(button);
                else
                    Input.Mouse.Release(button);
                break;
            case MouseWheel:
                Input.Mouse.Turn(new Vector2(e.WheelX, e.WheelY) * Notch);
                break;
            case PadRemoved:
                Input.Gamepad.Disconnect();
                break;
            // The table names controls 0 to 14; a higher number matches no case.
            case PadDown or PadUp when e.PadControl < _padButtons.Length:
                Input.Gamepad.Set(_padButtons[e.PadControl], e.Type == PadDown ? 1 : 0);
                break;
            case PadAxis when e.PadControl < _padAxes.Length:
                // The lowest value, -32768, would otherwise give slightly less than -1.
                float value = Math.Clamp(e.PadValue / 32767f, -1, 1);
                Input.Gamepad.Set(
                    _padAxes[e.PadControl],
                    _padAxes[e.PadControl].EndsWith("/y", StringComparison.Ordinal) ? -value : value
                );
                break;
            case FingerDown:
                // The system reports each touch as a mouse click too, which would be a second finger.
                Input.Touchscreen.FollowsMouse = false;
                // Finger positions are shares of the window: an x of 0.5 at a width of 800 gives
                // 400. Press, move and release cut the id to an int alike, so they still match.
                Input.Touchscreen.Press((int)e.Finger, ToPixels(e.FingerX * _display.Width, e.FingerY * _display.Height));
                break;
            case FingerMotion:
                Input.Touchscreen.MoveTo((int)e.Finger, ToPixels(e.FingerX * _display.Width, e.FingerY * _display.Height));
                break;
            case FingerUp:
                Input.Touchscreen.Release((int)e.Finger);
                break;
        }
    }

    /// <summary>
    /// The layout is asked for at each key event, so a switch during play takes effect with the
    /// next key.
    /// </summary>
    private static Key KeyOf(Event e) => KeyTable.Find(e.KeyCode, e.ScanCode, HasLatinLayout);

    /// <summary>The window's origin is at the top left, the engine's at the bottom left.</summary>
    private Vector2 ToPixels(float x, float y) => new(x, _display.Height - 1 - y);

    /// <summary>
    /// The text is UTF-8 and ends at the first zero byte.
    /// </summary>
    private static unsafe string TextOf(Event e) =>
        Encoding.UTF8.GetString(MemoryMarshal.CreateReadOnlySpanFromNullTerminated(e.Text));
}
