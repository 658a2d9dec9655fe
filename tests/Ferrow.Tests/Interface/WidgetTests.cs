/*
 * Checks the text, scroll, dropdown, input field and image widgets by building them on the test
 * canvas, feeding them mouse and keyboard input, and comparing their state or the items drawn.
 * Queued input takes hold when a frame runs, so tests queue it, advance with Frames(1) and then
 * assert. Where a property is set and checked with no frame between, the immediate effect is part
 * of the check. DrawnBy reads the picture of the current run, and EditedField prepares a field
 * that is already being edited.
 */
namespace Ferrow.Tests;

public class WidgetTests : InterfaceTest
{
    [Fact]
    public void A_text_measures_what_it_draws_also_right_after_a_change_and_while_its_canvas_is_off()
    {
        Canvas.GameObject.IsActive = false;
        UiText text = Put<UiText>("Text", 0, 0);
        text.Text = "A lantern in the window";
        text.Style = new TextStyle(null, 20, new Color(1, 1, 1), TextAlign.Middle);
        Vector2 onOneLine = text.Preferred;
        // Preferred is the size on one unbroken line, here over 100 wide. Rendered obeys the
        // rectangle's width, so the text wraps to about two lines or more.
        Assert.True(onOneLine.X > 100 && text.Rendered.X <= 100 && text.Rendered.Y > 1.9f * onOneLine.Y);
        PlaceOf(text).Size = new Vector2(400, 40);
        Assert.Equal(onOneLine, text.Rendered);

        var fit = text.GameObject.Add<UiLayoutSize>();
        fit.FitsContent = true;
        Assert.Equal(onOneLine, PlaceOf(text).Size);
        text.Text += "s";
        // No frame runs after the text grows, so the rectangle must be up to date as soon as it is
        // read.
        Assert.Equal((text.Preferred, text.Rendered), (PlaceOf(text).Size, PlaceOf(text).Size));
        // A zero leaves that axis to the content: the width is fixed at 120, and the height
        // becomes that of the text wrapped to it.
        fit.Preferred = new Vector2(120, 0);
        Assert.Equal(new Vector2(120, text.Rendered.Y), PlaceOf(text).Size);

        Canvas.GameObject.IsActive = true;
        Frames(1);
        Rect drawn = Run.Picture.Items.ToArray().Where(item => item.Source == text).Select(item => item.Area).First();
        Assert.Equal(PointOf(text).X, drawn.X + drawn.Width / 2, 2f);
        Assert.InRange(drawn.Width, text.Rendered.X - 4, text.Rendered.X + 2);
    }

    [Fact]
    public void A_scroll_view_moves_its_content_within_its_viewport_and_updates_the_scrollbar()
    {
        UiScrollView view = Put<UiScrollView>("View", 0, 0);
        PlaceOf(view).Size = new Vector2(100, 100);
        UiButton content = Put<UiButton>("Content", 0, 0, view.Transform);
        PlaceOf(content).Size = new Vector2(100, 300);
        view.Content = PlaceOf(content);
        view.Vertical = Put<UiScrollbar>("Bar", 200, 0);
        view.Vertical.Direction = MoveDirection.Up;
        int clicks = 0;
        content.Clicked += () => clicks++;
        // Position.Y is 1 at the top and 0 at the bottom. The viewport spans 310 to 410, so
        // content 300 high with its top at 410 has its centre at 260.
        view.Position = new Vector2(0, 1);
        Frames(1);
        Assert.Equal((1, new Vector2(640, 260)), (view.Vertical.Value, PointOf(content)));

        Input.Mouse.MoveTo(PointOf(view));
        Input.Mouse.Turn(new Vector2(0, -120));
        Frames(1);
        // Content of 300 in a viewport of 100 leaves 200 units to scroll, so the step from 1 to
        // 0.7 is a move of 60 units.
        Assert.Equal(0.7f, view.Position.Y, 0.001f);
        Click(PointOf(view), PointOf(view) + new Vector2(0, 40)); // a drag, not a click
        // Dragging up by 40 scrolls 40 / 200 = 0.2 further, from 0.7 to 0.5.
        Assert.Equal((0, 0.5f), (clicks, view.Vertical.Value));
        // Setting the bar moves the content without a frame: its bottom now rests at 310, which
        // puts its centre at 310 + 150 = 460.
        view.Vertical.Value = 0;
        Assert.Equal(new Vector2(640, 460), PointOf(content));

        Click(new Vector2(640, 420), new Vector2(640, 420)); // on the content, but outside the viewport
        Assert.Equal(0, clicks);
        PlaceOf(content).Size = new Vector2(100, 50);
        Frames(1);
        // Content shorter than the viewport sticks to the top, at 410 - 25 = 385, and the position
        // reads 1 although it was 0 before.
        Assert.Equal((new Vector2(640, 385), 1), (PointOf(content), view.Position.Y));
    }

    [Fact]
    public void A_dropdown_opens_over_its_neighbours_takes_a_choice_and_closes_on_losing_the_focus()
    {
        UiDropdown dropdown = Put<UiDropdown>("Dropdown", 0, 0);
        dropdown.Options.AddRange(["Low", "Middle", "High"]);
        Put<UiText>("Label", 0, 0, dropdown.Transform);
        var list = Put<UiLayout>("List", 0, -80, dropdown.Transform);
        list.Kind = LayoutKind.Column;
        PlaceOf(list).Size = new Vector2(100, 120);
        // The list holds a single option button, yet three choices must come out of it when it
        // opens.
        Put<UiText>("Name", 0, 0, Put<UiButton>("Option", 0, 0, list.Transform).Transform);
        list.GameObject.IsActive = false;
        Put<UiButton>("Neighbour", 0, -60); // where the first option will lie

        Click(dropdown);
        Assert.True(list.GameObject.IsActive);
        // The list covers 120 units around -80, from -20 to -140, so -120 falls into its lowest
        // third, the entry with index 2.
        Click(PointOf(dropdown) + new Vector2(0, -120), PointOf(dropdown) + new Vector2(0, -120));
        Assert.Equal(
            (2, "High", false),
            (dropdown.Value, dropdown.GameObject.Get<UiText>(Scope.Children)!.Text, list.GameObject.IsActive)
        );
        Assert.Equal(dropdown.GameObject, Events.Selected);

        Click(dropdown);
        // This corner is away from the widgets, so the click takes the focus from the dropdown.
        Click(new Vector2(5, 5), new Vector2(5, 5));
        Assert.False(list.GameObject.IsActive);
        Click(dropdown);
        Click(dropdown);
        Assert.False(list.GameObject.IsActive);
    }

    [Fact]
    public void A_tap_on_a_second_dropdown_closes_the_first()
    {
        List<GameObject> lists = [];
        foreach (int x in (int[])[0, 200])
        {
            UiDropdown dropdown = Put<UiDropdown>("Dropdown", x, 0);
            dropdown.Options.Add("Low");
            GameObject list = Put<UiLayout>("List", 0, -80, dropdown.Transform).GameObject;
            Put<UiButton>("Option", 0, 0, list.Transform);
            list.IsActive = false;
            lists.Add(list);

            Input.Mouse.MoveTo(PointOf(dropdown));
            // Press and release arrive within one frame, so the tap must count although no frame
            // sees the button held.
            Input.Mouse.Press(0);
            Input.Mouse.Release(0);
            Frames(1);
        }
        Assert.Equal([false, true], lists.Select(list => list.IsActive));
    }

    [Fact]
    public void An_input_field_takes_what_is_typed_until_return()
    {
        UiInputField field = Put<UiInputField>("Field", 0, 0);
        UiText text = Put<UiText>("Text", 0, 0, field.Transform);
        field.Limit = 4;
        Put<UiButton>("Above", 0, 100);
        Click(field);
        // The keys queue up for a single frame and must apply in order: backspace removes the x,
        // then a, b, < and c fill the limit of 4 and d is dropped.
        foreach (string letter in (string[])["a", "x", "b", "<", "c", "d"])
        {
            Input.Keyboard.Type(letter);
            if (letter == "x")
                Input.Keyboard.Press(Key.Backspace);
        }
        // While a single-line field is edited, the up arrow must not move the selection to the
        // button above.
        Input.Keyboard.Press(Key.UpArrow);
        Frames(1);
        Assert.Equal(("ab<c", field.GameObject), (field.Value, Events.Selected));
        Input.Keyboard.Press(Key.Return);
        Frames(1);
        // Return has ended the editing, so neither of these keys may change the value.
        Input.Keyboard.Type("e");
        Input.Keyboard.Press(Key.Backspace);
        Frames(1);
        Assert.Equal(("ab<c", "ab<c"), (field.Value, text.Text));
    }

    [Fact]
    public void The_prompt_of_an_input_field_shows_until_something_is_typed()
    {
        UiInputField field = Put<UiInputField>("Field", 0, 0);
        UiText prompt = Put<UiText>("Placeholder", 0, 0, field.Transform);
        field.BeginEditing();
        Frames(1);
        Assert.True(prompt.GameObject.IsActive);
        Input.Keyboard.Type("a");
        Frames(1);
        Assert.False(prompt.GameObject.IsActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_long_text_is_clipped_to_its_field_with_the_caret_in_view(bool isMultiLine)
    {
        UiInputField field = EditedField(isMultiLine, out UiText text);
        Input.Keyboard.Type(new string('m', 100));
        Frames(1);

        Assert.Equal(100, field.Value.Length);
        DrawItem[] drawn = DrawnBy(text);
        Assert.All(drawn, item => Assert.Equal((200, 60), (item.Clip!.Value.Width, item.Clip.Value.Height)));
        // The caret is the one item drawn without a texture; its centre must lie inside the clip
        // rectangle.
        DrawItem caret = drawn.Single(item => item.Texture is null);
        Assert.True(
            caret.Clip!.Value.Contains(new Vector2(caret.Area.X + caret.Area.Width / 2, caret.Area.Y + caret.Area.Height / 2))
        );
        // Wrapping makes the text higher than its 60 units; on a single line it overflows sideways
        // instead.
        Assert.Equal(isMultiLine, text.Rendered.Y > 60);
    }

    [Fact]
    public void Return_and_the_arrows_work_by_lines_in_a_multi_line_field()
    {
        UiInputField field = EditedField(isMultiLine: true, out _);
        Input.Keyboard.Type("1234");
        Input.Keyboard.Press(Key.Return);
        Input.Keyboard.Type("12");
        // The caret stands after the second character and keeps that column on the line above, so
        // the x lands between 2 and 3.
        Input.Keyboard.Press(Key.UpArrow);
        Input.Keyboard.Type("x");
        Frames(1);
        Assert.Equal(("12x34\n12", true), (field.Value, field.IsEditing));
    }

    [Fact]
    public void Neither_backspace_nor_the_limit_splits_a_surrogate_pair()
    {
        UiInputField field = EditedField(isMultiLine: false, out _);
        field.Limit = 4;
        // The limit counts UTF-16 units: a and one emoji take 3, and the second emoji would need
        // 5, so it is dropped whole.
        Input.Keyboard.Type("a\U0001F600\U0001F600");
        Frames(1);
        Assert.Equal("a\U0001F600", field.Value);
        Input.Keyboard.Press(Key.Backspace);
        Frames(1);
        Assert.Equal("a", field.Value);
        // Cutting this value of 5 units at 4 would leave half a pair, so the result ends before
        // the emoji.
        field.Value = "abc\U0001F600";
        Assert.Equal("abc", field.Value);
    }

    [Fact]
    public void A_dropdown_names_its_option_once_the_options_are_filled()
    {
        UiDropdown dropdown = Put<UiDropdown>("Dropdown", 0, 0);
        UiText label = Put<UiText>("Label", 0, 0, dropdown.Transform);
        // This frame runs while there are no options; the label must still catch up after they are
        // added, without Value being set.
        Frames(1);
        dropdown.Options.AddRange(["English", "Deutsch"]);
        Frames(1);
        Assert.Equal("English", label.Text);
    }

    [Fact]
    public void An_outline_and_a_shadow_lie_behind_the_text_and_reach_beyond_it()
    {
        UiText text = Put<UiText>("Text", 0, 0);
        text.Text = "Hi";
        text.Style = text.Style with { Outline = 2, Shadow = new Vector2(5, 3) };
        Frames(1);

        // Items are drawn back to front: shadow, outline, then the letters.
        Assert.Equal([null, null, "Hi"], DrawnBy(text).Select(item => item.Text));
        Rect[] areas = [.. DrawnBy(text).Select(item => item.Area)];
        Assert.Equal((areas[2].X + 5, areas[2].Y - 3), (areas[0].X, areas[0].Y));
        // An outline of 2 adds to both the top and the bottom, hence 4.
        Assert.Equal(areas[2].Height + 4, areas[1].Height, 1f);
    }

    /// <summary>
    /// Borders of 10 need 20 units along an axis. A height of 10 has half of that, so the corners
    /// shrink to 5, and in width as well.
    /// </summary>
    [Theory]
    [InlineData(300, 100, 10)]
    [InlineData(300, 10, 5)]
    public void A_nine_slice_image_keeps_its_corners_unless_they_do_not_fit(float width, float height, float corner)
    {
        UiImage image = Put<UiImage>("Panel", 0, 0);
        image.Sprite = new Sprite(new Texture(40, 40), new Rect(0, 0, 40, 40)) { Border = new Vector4(10) };
        ((RectTransform)image.Transform).Size = new Vector2(width, height);
        Frames(1);

        Rect area = DrawnBy(image).Single().Area;
        Vector2 innerCorner = new(area.X + corner, area.Y + corner);
        Assert.Equal((width, height), (area.Width, area.Height));
        // The inner corner must show the texture at the border's edge, 10 / 40 = 0.25, whatever
        // size the corner is drawn at.
        Assert.Contains(GameRun.Current.Picture.Vertices.ToArray(), vertex =>
            vertex.Position == innerCorner && vertex.Coordinate == new Vector2(0.25f)
        );
    }

    /// <summary>
    /// Returns the source's items in drawing order; a frame must have run since the last change.
    /// </summary>
    private static DrawItem[] DrawnBy(FerrowObject source) =>
        [.. GameRun.Current.Picture.Items.ToArray().Where(item => item.Source == source)];

    /// <summary>
    /// Editing begins without a click, and no frame runs here, so callers can queue keys at once.
    /// </summary>
    private UiInputField EditedField(bool isMultiLine, out UiText text)
    {
        UiInputField field = Put<UiInputField>("Field", 0, 0);
        text = Put<UiText>("Text", 0, 0, field.Transform);
        ((RectTransform)text.Transform).Size = new Vector2(200, 60);
        field.IsMultiLine = isMultiLine;
        field.BeginEditing();
        return field;
    }
}
