/*
 * Checks which events input actions raise, and when, as controls change from frame to frame.
 * Listen builds an action in an enabled map and writes its events to _heard as text, so a test can
 * set controls, step frames and compare the whole sequence.
 */
namespace Ferrow.Tests;

public class ActionTests : EngineTest
{
    private readonly List<string> _heard = [];

    /// <summary>
    /// A value action performs when its value changes, so the second 1 is silent. The return to 0
    /// performs once more and then cancels, and WasPerformed is already false after that frame.
    /// </summary>
    [Fact]
    public void A_stick_that_returns_to_rest_performs_once_more()
    {
        InputAction move = Listen("gamepad/leftStick", InputActionKind.Value);
        foreach (float x in (float[])[1, 1, 0.5f, 0, 0])
        {
            Input.Gamepad.Set("leftStick/x", x);
            Frames(1);
            _heard.Add(move.WasPerformed ? "|" : ".");
        }
        Assert.Equal("start 1, perform 1, |, ., perform 0.5, |, perform 0, cancel 0, ., .", string.Join(", ", _heard));
    }

    /// <summary>
    /// Unlike a stick held still, the wheel performs again for an equal value, because each notch
    /// is a new movement. It returns to rest by itself in the frames after.
    /// </summary>
    [Fact]
    public void Two_equal_notches_of_the_wheel_perform_twice()
    {
        Listen("mouse/scroll", InputActionKind.Value);
        for (int i = 0; i < 2; i++)
        {
            Input.Mouse.Turn(new Vector2(0, -120));
            Input.Keyboard.Press(Key.A); // a quick tap elsewhere makes no notch of its own
            Input.Keyboard.Release(Key.A);
            Frames(1);
        }
        Frames(2);
        Assert.Equal(["start -120", "perform -120", "perform -120", "perform 0", "cancel 0"], _heard);
    }

    /// <summary>
    /// Holding for a second frame performs nothing more, and release cancels without the perform 0
    /// that a value action gives. The control reported is the one pressed, not the one bound first.
    /// </summary>
    [Fact]
    public void A_button_performs_when_pressed_and_tells_which_control_it_was()
    {
        InputAction jump = Listen("keyboard/space", InputActionKind.Button, new InputBinding { Path = "gamepad/buttonSouth" });
        InputControl? control = null;
        jump.Performed += context => control = context.Control;
        Input.Gamepad.Set("buttonSouth", 1);
        Frames(2);
        Input.Gamepad.Set("buttonSouth", 0);
        Frames(1);
        Assert.Equal(["start 1", "perform 1", "cancel 0"], _heard);
        Assert.Equal(new InputControl("gamepad", "buttonSouth"), control);
    }

    [Fact]
    public void Disabling_a_users_map_cancels_only_its_own_actions()
    {
        var asset = new InputMap
        {
            Actions = [new InputAction { Name = "Run", Bindings = [new InputBinding { Path = "keyboard/a" }] }],
        };
        var first = new GameObject("First").Add<InputMapUser>();
        var second = new GameObject("Second").Add<InputMapUser>();
        // Both users get the same asset, yet each has to end up with an action of its own, or the
        // last assertion could not hold.
        first.Map = second.Map = asset;
        InputAction run = first.Map!.Find("Run")!,
            other = second.Map!.Find("Run")!;
        run.Canceled += _ => _heard.Add("cancel");
        Input.Keyboard.Press(Key.A);
        Frames(1);
        Assert.True(run.IsHeld && other.IsHeld);

        first.GameObject.IsActive = false;
        // The cancel is heard at once, before another frame is stepped.
        Assert.Equal(["cancel"], _heard);
        Frames(1);
        Assert.True(!run.IsHeld && other.IsHeld);
    }

    [Fact]
    public void An_interaction_can_perform_again_and_again_while_a_key_is_held()
    {
        Listen("keyboard/a", InputActionKind.Button, interaction: new Repeat());
        Input.Keyboard.Press(Key.A);
        Frames(3);
        Input.Keyboard.Release(Key.A);
        Frames(2);
        Assert.Equal(["start 1", "perform 1", "perform 1", "perform 1", "cancel 0"], _heard);
    }

    /// <summary>
    /// The handlers are attached before the map is enabled, so no early event is missed. Invariant
    /// formatting keeps 0.5 written with a point in any culture.
    /// </summary>
    private InputAction Listen(
        string control,
        InputActionKind kind,
        InputBinding? second = null,
        InputInteraction? interaction = null
    )
    {
        var action = new InputAction
        {
            Name = "It",
            Kind = kind,
            Bindings = [new InputBinding { Path = control, Interaction = interaction }],
        };
        if (second is not null)
            action.Bindings.Add(second);
        action.Started += context => _heard.Add(FormattableString.Invariant($"start {context.Value}"));
        action.Performed += context => _heard.Add(FormattableString.Invariant($"perform {context.Value}"));
        action.Canceled += context => _heard.Add(FormattableString.Invariant($"cancel {context.Value}"));
        new InputMap { Actions = [action] }.Enabled = true;
        return action;
    }

    /// <summary>Performs in every frame while its control is held.</summary>
    private sealed class Repeat : InputInteraction
    {
        private InteractionContext? _context;

        public override void Process(InteractionContext context)
        {
            // Subscribes on the first call alone; a second subscription would perform twice in a
            // frame.
            if (_context is null)
                Input.Updated += OnUpdated;
            _context = context;
        }

        private void OnUpdated()
        {
            // Passing stays keeps the action performed, so the next frame can perform again. After
            // release Cancel runs in both remaining frames, but the test hears a single cancel.
            if (_context!.IsActuated())
                _context.Perform(stays: true);
            else
                _context.Cancel();
        }
    }
}
