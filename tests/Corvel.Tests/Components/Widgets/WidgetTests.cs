/*
 * Copies a template with one of each custom widget into a running story and operates it with the
 * mouse or the keyboard. Widgets are found by their object names, so these names link the tests to
 * the template. Input takes effect only as frames run, which is why key presses and text changes
 * are followed by Frames before the result is read.
 */
namespace Corvel.Tests;

public sealed class WidgetTests : IDisposable
{
    private readonly StoryRun _run = StoryRun.Open("Screens");

    public WidgetTests()
    {
        Assets.Find<GameObject>("Templates/Widgets")!.Copy();
        _run.Frames(2);
    }

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// IsRightButtonReactive decides which mouse button raises the down and up events. The left
    /// button raises Clicked in both cases, but a right click is reported only when the flag is
    /// set.
    /// </summary>
    [Theory]
    [InlineData(false, 0, "down up click")]
    [InlineData(false, 1, "")]
    [InlineData(true, 0, "click")]
    [InlineData(true, 1, "down up right")]
    public void A_flex_button_reports_only_the_mouse_button_it_reacts_to(bool isRightReactive, int mouseButton, string expected)
    {
        FlexButton button = Find.Component<FlexButton>("Flex");
        List<string> events = [];
        button.IsRightButtonReactive = isRightReactive;
        // Records whether the button is already in its pressed state when the event arrives;
        // "unpressed" would make the comparison fail.
        button.OnPointerDownEvent += _ => events.Add(button.State == ControlState.Pressed ? "down" : "unpressed");
        button.OnPointerUpEvent += _ => events.Add("up");
        button.OnRightClick += _ => events.Add("right");
        button.Clicked += () => events.Add("click");

        _run.ClickOn(button, mouseButton);
        Assert.Equal(expected, string.Join(' ', events));
    }

    [Fact]
    public void A_click_on_a_caption_reaches_its_toggle()
    {
        _run.ClickOn(Find.Component<UiButton>("Proxy"));
        Assert.True(Find.Component<UiToggle>("Toggle").Value);
    }

    /// <summary>
    /// An empty text leaves the panel at its minimum of 50, and 200 letters, far too wide for one
    /// line, stop at 300.
    /// </summary>
    [Theory]
    [InlineData(0, 50)]
    [InlineData(200, 300)]
    public void A_text_panel_stays_between_its_minimum_and_its_designed_width(int letters, float width)
    {
        UiText text = Find.Component<UiText>("Bubble");
        text.Text = new string('m', letters);
        _run.Frames();
        Assert.Equal(width, ((RectTransform)text.Transform).Size.X);
    }

    /// <summary>
    /// With 5 steps there are 4 gaps between the positions, so one key press moves the bar by 1 / 4
    /// = 0.25. Without steps it moves by 0.02.
    /// </summary>
    [Theory]
    [InlineData(0, 0.02f)]
    [InlineData(5, 0.25f)]
    public void A_key_moves_a_scrollbar_by_one_step(int steps, float expected)
    {
        UiScrollbar bar = Find.Component<UiScrollbar>("Bar");
        bar.Steps = steps;
        // The key press goes to the selected object, so the bar has to be selected first.
        EventSystem.Current!.Selected = bar.GameObject;
        Input.Keyboard.Press(Key.UpArrow);
        _run.Frames(2);
        Assert.Equal(expected, bar.Value, 0.001f);
    }

    [Fact]
    public void A_list_follows_the_selection_while_the_game_is_paused()
    {
        // The list must scroll although the game stands still, so its movement may not depend on
        // game time.
        RuntimeMenu.IsPaused = true;
        EventSystem.Current!.Selected = Find.GameObject("Row0");
        Input.Keyboard.Press(Key.DownArrow);
        _run.Frames(2);
        // The key is released before the long wait, so that the selection does not move on while
        // the list scrolls.
        Input.Keyboard.Release(Key.DownArrow);
        _run.Seconds(1);
        Assert.Equal(0.5f, Find.Component<UiScrollView>("List").Position.Y, 0.01f);
    }
}
