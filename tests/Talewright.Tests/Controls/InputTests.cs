/*
 * Feeds simulated mouse, gamepad and touch devices, or delegates and simulated inputs, into
 * PlayerInput and checks the states it reports. Each test opens its own Yard scene, optionally
 * changing settings on the way, then sets a device, runs frames and reads the result. Device
 * changes count only once a frame has run, so the order of press, frame and release decides what
 * is seen.
 */
namespace TLW.Tests;

public class InputTests
{
    /// <summary>
    /// A second click after 0.05 seconds is swallowed, after 0.1 it makes a double click, and after
    /// 0.3 it counts as a new single click.
    /// </summary>
    [Theory]
    [InlineData(0.1f, MouseState.DoubleClick)]
    [InlineData(0.3f, MouseState.SingleClick)]
    [InlineData(0.05f, MouseState.Normal)]
    public void The_time_between_two_clicks_decides_what_the_second_one_is(float pause, MouseState expected)
    {
        using var run = TestRun.Open("Yard");
        run.Seconds(0.5f);
        Press();
        Assert.Equal(MouseState.SingleClick, KickStarter.playerInput.GetMouseState());
        // The first Press has already run one frame of a sixtieth of a second. Taking that off
        // makes the two presses lie exactly the given pause apart.
        run.Seconds(pause - 1 / 60f);
        Press();
        Assert.Equal(expected, KickStarter.playerInput.GetMouseState());

        void Press()
        {
            Input.Mouse.Press(0);
            run.Frames();
            // Releasing after the frame leaves the reported state as it was when the button went
            // down, since no further frame runs before the assertion.
            Input.Mouse.Release(0);
        }
    }

    [Fact]
    public void Clicks_shorter_than_a_frame_count_as_well()
    {
        using var run = TestRun.Open("Yard");
        run.Seconds(0.5f);
        List<MouseState> states = [];
        for (int i = 0; i < 2; i++)
        {
            // Press and release both happen before the frame, so the button is already up when
            // input is read. Frames of 0.1 seconds put the second click inside the double click
            // time.
            Input.Mouse.Press(0);
            Input.Mouse.Release(0);
            run.Frames(1, seconds: 0.1f);
            states.Add(KickStarter.playerInput.GetMouseState());
        }
        Assert.Equal([MouseState.SingleClick, MouseState.DoubleClick], states);
    }

    /// <summary>
    /// With four directions the stronger axis stays and the other becomes 0. With eight, (-0.5,
    /// 0.8) is near a diagonal and both axes take the smaller size, giving (-0.5, 0.5), whereas
    /// (-0.1, 0.8) is near the vertical and loses its x.
    /// </summary>
    [Theory]
    [InlineData(LimitDirectMovement.NoLimit, -0.5f, 0.8f, -0.5f, 0.8f)]
    [InlineData(LimitDirectMovement.FourDirections, -0.5f, 0.8f, 0, 0.8f)]
    [InlineData(LimitDirectMovement.EightDirections, -0.5f, 0.8f, -0.5f, 0.5f)]
    [InlineData(LimitDirectMovement.EightDirections, -0.1f, 0.8f, 0, 0.8f)]
    public void A_stick_is_limited_to_the_configured_directions(
        LimitDirectMovement limit,
        float x,
        float y,
        float expectedX,
        float expectedY
    )
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.movementMethod = MovementMethod.Direct;
            settings.limitDirectMovement = limit;
        });
        Input.Gamepad.Set("leftStick/x", x);
        Input.Gamepad.Set("leftStick/y", y);
        run.Seconds(0.2f);
        Assert.Equal(new Vector2(expectedX, expectedY), KickStarter.playerInput.moveKeys);
    }

    /// <summary>
    /// Without dragging, the click comes as the finger lands. With dragging it comes after the
    /// finger lifts, and only for a short touch: 6 frames click, 18 do not.
    /// </summary>
    [Theory]
    [InlineData(false, 6, 0, "SingleClick HeldDown LetGo")]
    [InlineData(false, 2, 0, "SingleClick HeldDown")]
    [InlineData(true, 6, 0, "HeldDown LetGo SingleClick")]
    [InlineData(true, 18, 0, "HeldDown LetGo")]
    [InlineData(true, 8, 2, "SingleClick HeldDown LetGo")] // the cutscene ends under the finger
    public void A_touch_clicks_once_at_most(bool isCursorDragged, int frames, int cutsceneFrames, string expected)
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.inputMethod = InputMethod.TouchScreen;
            settings.offsetTouchCursor = isCursorDragged;
        });
        run.Seconds(0.5f);
        List<MouseState> states = [];
        // The touch starts before the loop, so frame 0 is the first to see it and the finger stays
        // down for the given number of frames.
        Input.Touchscreen.Press(0, new Vector2(100, 100));
        // Five more frames follow the release, to catch the let go state and any late click.
        for (int frame = 0; frame < frames + 5; frame++)
        {
            KickStarter.stateHandler.EnforceCutsceneMode = frame < cutsceneFrames;
            if (frame == frames)
                Input.Touchscreen.Release(0);
            run.Frames();
            states.Add(KickStarter.playerInput.GetMouseState(false));
        }
        // Distinct keeps the order in which states first appear but hides repeats, which is why
        // the clicks are counted separately below.
        Assert.Equal(expected, string.Join(' ', states.Where(state => state != MouseState.Normal).Distinct()));
        Assert.True(states.Count(state => state is MouseState.SingleClick or MouseState.DoubleClick) <= 1);
        // A dragged cursor ignores where the finger lands and keeps its own place, while a direct
        // one jumps to the touch.
        Assert.Equal(isCursorDragged ? new Vector2(640, 360) : new Vector2(100, 100), KickStarter.playerInput.mousePosition);
    }

    [Fact]
    public void A_host_replaces_the_reads_and_a_switched_off_input_system_silences_it()
    {
        using var run = TestRun.Open("Yard");
        PlayerInput input = KickStarter.playerInput;
        run.Seconds(0.5f);
        input.InputMousePositionDelegate = _ => new Vector2(200, 300);
        // Only this one name counts as pressed, and it is the one that makes a right click.
        input.InputGetButtonDownDelegate = name => name == "InteractionB";
        input.InputGetAxisDelegate = _ => 0.5f;
        run.Frames();
        Assert.Equal((new Vector2(200, 300), MouseState.RightClick), (input.GetMousePosition(), input.GetMouseState()));

        // The delegates are still set and would answer true and 0.5, so the switch has to be
        // checked before they are asked.
        KickStarter.stateHandler.SetInputSystem(false);
        Assert.Equal((false, 0), (input.InputGetButtonDown("InteractionB"), input.InputGetAxis("Horizontal")));
    }

    [Fact]
    public void A_simulated_button_counts_once_and_a_simulated_axis_ends_even_while_paused()
    {
        using var run = TestRun.Open("Yard");
        PlayerInput input = KickStarter.playerInput;
        input.SimulateInputButton("Jump");
        // The tuple is evaluated from left to right with no frame between, so the first read
        // itself must use up the simulated press.
        Assert.Equal((true, false), (input.InputGetButtonDown("Jump"), input.InputGetButtonDown("Jump")));

        // The simulated axis has to run out by a clock that goes on during a pause. It still holds
        // after 0.05 seconds and is gone after 0.15 in all.
        KickStarter.stateHandler.EnforcePauseMode = true;
        input.SimulateInputAxis("Horizontal", -1);
        run.Seconds(0.05f);
        Assert.Equal(-1, input.InputGetAxis("Horizontal"));
        run.Seconds(0.1f);
        Assert.Equal(0, input.InputGetAxis("Horizontal"));
    }

    [Fact]
    public void A_time_curve_ends_on_its_last_value_and_the_saved_state_comes_back()
    {
        using var run = TestRun.Open("Yard");
        PlayerInput input = KickStarter.playerInput;
        input.SetTimeCurve(new Curve { Keys = { new(0, 1), new(0.2f, 0.5f) } }, true);
        input.CanKeyboardControlMenusDuringGameplay = true;
        // One second is well past the last key at 0.2, so the scale must rest at that key's value.
        run.Seconds(1);
        Assert.Equal((0.5f, 0.01f), (Time.Scale, Time.Step));

        MainData data = input.SaveMainData(new MainData());
        // Both values are moved away from the saved ones first, otherwise loading could do nothing
        // and still pass.
        input.SetTimeScale(2);
        input.CanKeyboardControlMenusDuringGameplay = false;
        input.LoadMainData(data);
        Assert.Equal((0.5f, true), (Time.Scale, input.CanKeyboardControlMenusDuringGameplay));
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_missing_button_is_reported_unless_inputs_are_assumed_to_be_defined(bool isAssumed, int warnings)
    {
        using var run = TestRun.Open("Yard", settings => settings.assumeInputsDefined = isAssumed);

        Assert.False(KickStarter.playerInput.InputGetButton("Whistle", showError: true));

        // The read gives false in both cases. Only the number of warnings tells them apart, and
        // one read must log exactly one.
        Assert.Equal(warnings, run.Logged(LogKind.Warning).Count(line => line.Contains("Cannot find Input button 'Whistle'")));
    }
}
