/*
 * Checks which control is selected, how the selection moves by keyboard, and how values change.
 * Selecting and leaving take effect at once, without a frame, while key presses need frames to be
 * noticed. SelectionListener sits on the same object as the control and notes both events in
 * order.
 */
namespace Ferrow.Tests;

public class SelectionTests : InterfaceTest
{
    /// <summary>
    /// The rows that use the parent act on the canvas, because the button is put directly on it.
    /// </summary>
    public static TheoryData<string, Action<UiControl>> WaysOut =>
        new()
        {
            { "disabled", it => it.IsInteractable = false },
            { "group disabled", it => it.Transform.Parent!.GameObject.Add<CanvasGroup>().IsInteractable = false },
            { "switched off", it => it.GameObject.IsActive = false },
            { "canvas switched off", it => it.Transform.Parent!.GameObject.IsActive = false },
            { "destroyed", it => it.GameObject.DestroyNow() },
        };

    [Theory, MemberData(nameof(WaysOut))]
    public void A_control_that_cannot_be_used_any_more_loses_the_selection_at_once(string way, Action<UiControl> leave)
    {
        UiButton button = Put<UiButton>("Button", 0, 0);
        var listener = button.GameObject.Add<SelectionListener>();
        Events.Selected = button.GameObject;
        Assert.Equal(ControlState.Selected, button.State);
        leave(button);
        // No frame has run since the control became unusable, so the selection must have been
        // dropped by the change itself.
        Assert.True(Events.Selected is null, way);
        Assert.Equal(["select", "deselect"], listener.Heard);
    }

    [Fact]
    public void Moves_lead_to_the_nearest_control_or_to_the_neighbour_given()
    {
        UiButton a = Put<UiButton>("A", -100, 50),
            b = Put<UiButton>("B", 100, 50),
            c = Put<UiButton>("C", -90, -50),
            d = Put<UiButton>("D", 100, -50);
        Events.Selected = a.GameObject;
        // The results follow the order of the enum's values: nothing in the first two directions,
        // B to the right and C below.
        Assert.Equal([null, null, b, c], Enum.GetValues<MoveDirection>().Select(a.Next));
        b.IsInteractable = false;
        // A lies 10 further left than C but 100 higher, which does not count as left.
        Assert.Null(c.Next(MoveDirection.Left));
        c.Neighbours = c.Neighbours with { Wraps = true, Up = d };
        // Wrapping leads from C to the far end of its row, which is D. The neighbour given for Up
        // wins over A, the nearest one above.
        Assert.Equal((d, d), (c.Next(MoveDirection.Left), c.Next(MoveDirection.Up)));
    }

    [Fact]
    public void A_tap_of_an_arrow_moves_once_holding_it_moves_on_and_submit_clicks()
    {
        UiButton[] list = [.. Enumerable.Range(0, 5).Select(i => Put<UiButton>(i.ToString(), 0, -50 * i))];
        Events.Selected = list[0].GameObject;
        Input.Keyboard.Press(Key.DownArrow);
        Input.Keyboard.Release(Key.DownArrow);
        // A single tap must not repeat, however many frames follow.
        Frames(60);
        Assert.Equal("1", Events.Selected?.Name);

        Input.Keyboard.Press(Key.DownArrow);
        Frames(40);
        // Held down, the arrow repeats from 1 to 4, the last of the five.
        Assert.Equal("4", Events.Selected?.Name);

        int clicks = 0;
        list[4].Clicked += () => clicks++;
        Input.Keyboard.Press(Key.Return);
        // Return stays down for five frames but submits only once.
        Frames(5);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Value_changes_raise_an_event_unless_they_are_set_quietly()
    {
        var slider = Put<UiSlider>("Slider", 0, 0);
        slider.Max = 10;
        slider.IsWhole = true;
        List<float> heard = [];
        slider.Changed += heard.Add;
        slider.SetQuietly(3);
        slider.Value = 3;
        slider.Value = 20;
        Click(PointOf(slider) + new Vector2(-30, 0), PointOf(slider) + new Vector2(10, 0));
        Events.Selected = slider.GameObject;
        Input.Keyboard.Press(Key.LeftArrow);
        Frames(1);
        // Setting 3 again is no change, and 20 is cut to the maximum of 10. On a slider 100 wide,
        // 30 left of the centre is 0.2 of the way, so 2, and 10 right of it is 6. The arrow then
        // takes one step down to 5.
        Assert.Equal([10, 2, 6, 5], heard);

        var toggle = Put<UiToggle>("Toggle", 0, 100);
        // The toggle shows its value by switching this child on and off, even when it is set
        // quietly.
        GameObject check = new("Check", toggle.Transform);
        Click(toggle);
        Assert.True(toggle.Value && check.IsActive);
        toggle.SetQuietly(false);
        Assert.False(check.IsActive);
    }

    private sealed class SelectionListener : UiComponent
    {
        public List<string> Heard { get; } = [];

        public override void OnSelect() => Heard.Add("select");

        public override void OnDeselect() => Heard.Add("deselect");
    }
}
