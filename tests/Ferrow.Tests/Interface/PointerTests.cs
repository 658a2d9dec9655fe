/*
 * Checks how the event system turns the mouse into enter, press, click and exit events on
 * interface elements. A test places controls, drives the mouse either directly or through Click,
 * and compares what was noted in a list. Click runs one frame each for the press, the move and the
 * release, so a click is raised during its last frame. The private classes at the end refuse the
 * pointer, record a control's states or note the events an object gets.
 */
namespace Ferrow.Tests;

public class PointerTests : InterfaceTest
{
    /// <summary>
    /// Shared by the handlers of one test; xUnit makes a new instance for each test case, so it
    /// starts empty.
    /// </summary>
    private readonly List<string> _heard = [];

    [Fact]
    public void A_click_is_over_before_any_update_of_its_frame()
    {
        UiButton button = Put<UiButton>("Button", 0, 0);
        button.Clicked += () => _heard.Add("click");
        NewRecorder("Scene").On["Update"] = () => _heard.Add("update");
        Input.Mouse.MoveTo(PointOf(button));
        Input.Mouse.Press(0);
        Input.Mouse.Release(0);
        // Move, press and release all fall into this single frame, and the click must still come
        // before Update.
        Frames(1);
        Assert.Equal(["click", "update"], _heard);
    }

    [Fact]
    public void Only_a_press_and_release_of_the_left_button_over_one_control_click_it()
    {
        UiButton first = Put<UiButton>("First", -100, 0),
            second = Put<UiButton>("Second", 100, 0);
        first.Clicked += () => _heard.Add("first");
        second.Clicked += () => _heard.Add("second");
        Put<UiText>("Label", 0, 0, first.Transform); // the pointer hits the label and the event bubbles to the button
        // Three gestures that must not click: released over another control, released over empty
        // space, and made with button 1.
        Click(PointOf(first), PointOf(second));
        Click(PointOf(second), new Vector2(5, 5));
        Click(PointOf(first), PointOf(first), button: 1);
        Assert.Empty(_heard);
        // The button reaches 50 to either side of its centre, so a release 20 away is still over
        // it.
        Click(PointOf(first), PointOf(first) + new Vector2(20, 0));
        Assert.Equal(["first"], _heard);
    }

    /// <summary>
    /// The table is static, so each row is handed the running test and its button to set up the
    /// obstacle.
    /// </summary>
    public static TheoryData<string, Action<PointerTests, UiButton>> Obstacles =>
        new()
        {
            { "in front", (test, _) => test.Put<UiImage>("Cover", 0, 0) },
            {
                "on a higher canvas",
                (test, _) =>
                {
                    var canvas = new GameObject("Above").Add<Canvas>();
                    canvas.Order = 1;
                    test.Put<UiImage>("Cover", 0, 0, canvas.Transform);
                }
            },
            { "disabled", (_, button) => button.IsInteractable = false },
            { "in a disabled group", (test, _) => test.Canvas.GameObject.Add<CanvasGroup>().IsInteractable = false },
            { "in a group without pointer", (test, _) => test.Canvas.GameObject.Add<CanvasGroup>().BlocksPointer = false },
            { "refused pointer", (test, _) => test.Events.GameObject.Add<RefusingPointer>() },
        };

    [Theory, MemberData(nameof(Obstacles))]
    public void A_control_that_the_pointer_cannot_use_is_not_clicked(string obstacle, Action<PointerTests, UiButton> place)
    {
        UiButton button = Put<UiButton>("Button", 0, 0);
        button.Clicked += () => _heard.Add(obstacle);
        // The obstacle comes after the button, since a later sibling lies in front of an earlier
        // one.
        place(this, button);
        Click(button);
        Assert.Empty(_heard);
    }

    [Fact]
    public void A_flattened_control_is_clicked_and_an_image_that_is_no_target_lets_the_pointer_through()
    {
        UiButton button = Put<UiButton>("Button", 0, 0);
        // A scale of 0 in depth leaves the transform without an inverse, yet the button must still
        // be hit.
        button.Transform.LocalScale = new Vector3(1, 1, 0);
        button.Clicked += () => _heard.Add("click");
        // Glass lies in front at the same place, but as no target it is passed over.
        Put<UiImage>("Glass", 0, 0).IsTarget = false;
        Assert.Equal(button.GameObject, Events.HitAt(PointOf(button)));
        Click(button);
        Assert.Equal(["click"], _heard);
        Assert.True(Events.IsPointerOver());
        Input.Mouse.MoveTo(Vector2.Zero);
        Frames(1);
        Assert.False(Events.IsPointerOver());
    }

    [Fact]
    public void A_click_may_destroy_its_button_and_the_whole_menu()
    {
        UiButton close = Put<UiButton>("Close", 0, 0),
            leave = Put<UiButton>("Leave", 0, 100);
        // The handlers destroy the very object whose event is being raised, the second one along
        // with its canvas.
        close.Clicked += close.GameObject.DestroyNow;
        leave.Clicked += Canvas.GameObject.DestroyNow;
        Vector2 place = PointOf(leave);
        Click(close);
        Click(place, place);
        // Further frames make the event system go on after its pressed and selected objects are
        // gone; the log must stay empty.
        Frames(2);
        Assert.Equal((false, false, 0), (close.Alive(), leave.Alive(), Log.Lines.Count));
    }

    [Fact]
    public void Events_reach_every_component_of_the_first_object_that_handles_them()
    {
        UiButton button = Put<UiButton>("Button", 0, 0);
        Listener onButton = button.GameObject.Add<Listener>(),
            onPanel = Canvas.GameObject.Add<Listener>();
        onButton.Heard = _heard;
        onPanel.Heard = [];
        // Button 1 raises the pointer events too, though it does not raise the button's Clicked.
        Click(PointOf(button), PointOf(button), button: 1);
        button.IsInteractable = false;
        Input.Mouse.MoveTo(Vector2.Zero);
        Frames(1);
        // The exit is still heard after the button was disabled. The panel is the button's parent
        // and hears nothing, because events stop at the first object that handles them.
        Assert.Equal(["enter", "down 1", "up 1", "click 1", "exit"], _heard);
        Assert.Empty(onPanel.Heard);
    }

    [Fact]
    public void A_control_shows_its_state_and_its_colours_fade_in_real_time()
    {
        // Game time stands still, so the fade can only advance by real time.
        Time.Scale = 0;
        StateRecordingButton button = Put<StateRecordingButton>("Button", 0, 0);
        button.Colors = button.Colors with { Pressed = new Color(0, 0, 0), Fade = 0.1f };
        button.Heard = _heard;
        Input.Mouse.MoveTo(PointOf(button));
        Frames(1);
        Input.Mouse.Press(0);
        Frames(1);
        // The fade has hardly begun in the frame of the press. Three frames later it is half done,
        // and after three more it has ended, so these six frames cover the 0.1 seconds.
        Assert.Equal(1, button.Target!.Tint.R, 0.11f);
        Frames(3);
        Assert.Equal(0.5f, button.Target.Tint.R, 0.06f);
        Frames(3);
        Assert.Equal(0, button.Target.Tint.R);
        Input.Mouse.Release(0);
        Frames(1);
        button.IsInteractable = false;
        // After the release the pointer is still over the button, but Selected takes precedence
        // over Highlighted.
        Assert.Equal(["Highlighted", "Pressed", "Selected", "Disabled"], _heard);
    }

    [Fact]
    public void Steady_frames_with_an_open_menu_allocate_nothing()
    {
        var layout = Put<UiLayout>("Menu", 0, 0);
        for (int i = 0; i < 20; i++)
        {
            UiButton button = Put<UiButton>("Button", 0, 0, layout.Transform);
            button.GameObject.Get<UiImage>()!.Texture = new Texture(2, 2);
        }
        Put<UiText>("Title", 0, 0, layout.Transform).Text = "Options";
        UiScrollView view = Put<UiScrollView>("View", 0, 0);
        view.Content = PlaceOf(Put<UiSlider>("Slider", 0, 0, view.Transform));
        view.Vertical = Put<UiScrollbar>("Bar", 0, 0);
        // The first frames may allocate while things are set up; only the hundred after them are
        // measured.
        Frames(10);
        Assert.Equal(0, Allocated.By(() => Frames(100)));
    }

    private sealed class RefusingPointer : UiPointer
    {
        public override bool Read(Span<PointerEvent> buttons) => false;
    }

    private sealed class StateRecordingButton : UiButton
    {
        /// <summary>
        /// Null until the test sets it, so states reported while the button is being made are not
        /// recorded.
        /// </summary>
        public List<string>? Heard;

        public override void OnState(ControlState state, bool isInstant) => Heard?.Add(state.ToString());
    }

    private sealed class Listener : UiComponent
    {
        public List<string> Heard = [];

        public override void OnPointerEnter(PointerEvent e) => Heard.Add("enter");

        public override void OnPointerExit(PointerEvent e) => Heard.Add("exit");

        public override void OnPointerDown(PointerEvent e) => Heard.Add($"down {e.Button}");

        public override void OnPointerUp(PointerEvent e) => Heard.Add($"up {e.Button}");

        public override void OnPointerClick(PointerEvent e) => Heard.Add($"click {e.Button}");
    }
}
