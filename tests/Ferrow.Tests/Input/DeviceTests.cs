/*
 * Checks what a frame sees of input that reached the devices before it. The tests press, move and
 * set controls, run frames with Frames, and compare the state of that particular frame, because a
 * press, a release or a typed stroke shows for one frame and is then gone. Keys, mouse buttons and
 * a bound action share one theory that gets its calls as delegates; touches, the locked cursor,
 * lost focus and typed text have tests of their own.
 */
namespace Ferrow.Tests;

public class DeviceTests : EngineTest
{
    /// <summary>
    /// Each row holds a name, a press, a release and a reader of the three flags. The lambdas look
    /// up Input when the test runs them, not when the table is built.
    /// </summary>
    public static TheoryData<string, Action, Action, Func<(bool Held, bool Pressed, bool Released)>> Buttons =>
        new()
        {
            {
                "key",
                () => Input.Keyboard.Press(Key.Space),
                () => Input.Keyboard.Release(Key.Space),
                () =>
                    (
                        Input.Keyboard.IsHeld(Key.Space),
                        Input.Keyboard.WasPressed(Key.Space),
                        Input.Keyboard.WasReleased(Key.Space)
                    )
            },
            {
                "mouse button",
                () => Input.Mouse.Press(1),
                () => Input.Mouse.Release(1),
                () => (Input.Mouse.IsHeld(1), Input.Mouse.WasPressed(1), Input.Mouse.WasReleased(1))
            },
            {
                "action",
                () => Input.Gamepad.Set("buttonSouth", 1),
                () => Input.Gamepad.Set("buttonSouth", 0),
                () => (Input.IsHeld("Submit"), Input.WasPressed("Submit"), Input.WasReleased("Submit"))
            },
        };

    [Theory, MemberData(nameof(Buttons))]
    public void A_press_and_a_release_are_both_seen_however_quick(
        string what,
        Action press,
        Action release,
        Func<(bool, bool, bool)> state
    )
    {
        press();
        release();
        Frames(1);
        // Both calls came before the frame, so the control is already up, yet both edges are
        // reported. The name is in the tuple only so that a failure tells which row it was.
        Assert.Equal((what, (false, true, true)), (what, state()));
        Frames(1);
        Assert.Equal((false, false, false), state());

        press();
        Frames(1);
        Assert.Equal((true, true, false), state());
        Frames(1);
        Assert.Equal((true, false, false), state());
        // Let go and pressed again between two frames: held at the end, with both edges set.
        release();
        press();
        Frames(1);
        Assert.Equal((true, true, true), state());
        release();
        Frames(1);
        Assert.Equal((false, false, true), state());
    }

    [Fact]
    public void A_tap_begins_in_one_frame_and_ends_in_the_next()
    {
        Input.Touchscreen.Press(3, new Vector2(10, 20));
        Input.Touchscreen.MoveTo(3, new Vector2(12, 20));
        Input.Touchscreen.Release(3);
        Frames(1);
        // The release is put off to the next frame, so that even this quick tap has a frame with
        // Began. The move from 10 to 12 only shows in the position and gets no Moved phase.
        Assert.Equal([new Touch(3, new(12, 20), default, TouchPhase.Began)], Input.Touchscreen.Touches.ToArray());
        Frames(1);
        Assert.Equal([new Touch(3, new(12, 20), default, TouchPhase.Ended)], Input.Touchscreen.Touches.ToArray());
        Frames(1);
        Assert.True(Input.Touchscreen.Touches.IsEmpty);
    }

    [Fact]
    public void The_mouse_stands_in_for_a_finger_even_while_the_cursor_is_locked()
    {
        Input.Touchscreen.FollowsMouse = true;
        Cursor.IsLocked = true;
        Input.Mouse.MoveTo(new Vector2(10, 20));
        Frames(1);
        Assert.True(Input.Touchscreen.Touches.IsEmpty);

        // Although the cursor is locked, the touch has the coordinates given to the mouse, 10 and
        // then 15, and not the window's centre.
        Action[] steps = [() => Input.Mouse.Press(0), () => Input.Mouse.MoveTo(new(15, 20)), () => Input.Mouse.Release(0)];
        List<(float, TouchPhase)> seen = [];
        foreach (Action step in steps)
        {
            step();
            Frames(1);
            Touch touch = Assert.Single(Input.Touchscreen.Touches.ToArray());
            seen.Add((touch.Position.X, touch.Phase));
        }
        Assert.Equal([(10, TouchPhase.Began), (15, TouchPhase.Moved), (15, TouchPhase.Ended)], seen);
    }

    [Fact]
    public void A_locked_cursor_stays_in_the_middle_while_movement_still_arrives()
    {
        Input.Mouse.MoveTo(new Vector2(100, 100));
        Frames(1);
        Cursor.IsLocked = true;
        Input.Mouse.MoveTo(new Vector2(103, 99));
        Frames(1);
        // The position is the centre of a window of 1280 by 720, while the delta comes from the
        // moves: 103 - 100 = 3 and 99 - 100 = -1.
        Assert.Equal((new Vector2(640, 360), new Vector2(3, -1)), (Input.Mouse.Position, Input.Mouse.Delta));
    }

    [Fact]
    public void Losing_the_focus_releases_all_controls()
    {
        App.RunsInBackground = true;
        Input.Keyboard.Press(Key.A);
        Input.Mouse.Press(0);
        Input.Gamepad.Set("leftStick/x", 1);
        Frames(1);
        Run.SetFocus(false);
        Frames(1);
        Assert.False(Input.Keyboard.IsAnyHeld || Input.Mouse.IsHeld(0) || Input.Gamepad.Get("leftStick/x") != 0);
        // Release was not called for this key; losing the focus alone has to report it.
        Assert.True(Input.Keyboard.WasReleased(Key.A));
    }

    [Fact]
    public void A_typed_character_follows_its_key()
    {
        Input.Keyboard.Press(Key.LeftShift);
        Input.Keyboard.Press(Key.A);
        Input.Keyboard.Type("A");
        Frames(1);
        // A pressed key has no character and a typed character has the key None, so one letter
        // makes two strokes, in the order of the calls.
        Assert.Equal(
            [new("LeftShift", '\0', true), new("A", '\0', true), new KeyStroke("None", 'A', true)],
            Input.Keyboard.Strokes.ToArray()
        );
        Frames(1);
        Assert.True(Input.Keyboard.Strokes.IsEmpty);
    }
}
