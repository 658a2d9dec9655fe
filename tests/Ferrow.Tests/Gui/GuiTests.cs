/*
 * Checks the immediate-mode Gui through the draw list it leaves in the frame's picture. A test
 * hands a drawing callback to OnGui, which attaches it to a new Recorder, then steps a frame and
 * reads Items. Gui areas count y down from the top while the picture counts it up from the bottom,
 * so an expected y is 720 minus the area's lower edge.
 */
namespace Ferrow.Tests;

public class GuiTests : EngineTest
{
    private static readonly TextStyle _style = new(null, 20, new Color(1, 1, 1));
    private readonly Texture _texture = new(200, 100);

    /// <summary>
    /// Greater depths are painted earlier, and equal depths keep the call order. The second
    /// component never sets a depth and so lies at the default, between 10 and -1000. The canvas
    /// order of 1000 does not lift the menu over any of it.
    /// </summary>
    [Fact]
    public void The_lowest_depth_lies_in_front_whatever_the_call_order_and_everything_over_the_menus()
    {
        var canvas = new GameObject("Menu").Add<Canvas>();
        canvas.Order = 1000;
        var label = new GameObject("Label", canvas.Transform).Add<UiText>();
        label.Text = "menu";
        label.Style = _style;
        OnGui("first", () =>
        {
            Gui.Depth = -1000;
            Gui.Text(new Rect(0, 0, 500, 50), "front", _style);
            Gui.Depth = 10;
            Gui.Text(new Rect(0, 0, 500, 50), "back", _style);
        });
        OnGui("second", () =>
        {
            Gui.Text(new Rect(0, 0, 500, 50), "middle", _style);
            Gui.Text(new Rect(0, 0, 500, 50), "middle, later", _style);
        });
        Run.Frame(Tick);
        Assert.Equal(["menu", "back", "middle", "middle, later", "front"], Items().Select(item => item.Text));
    }

    /// <summary>
    /// The first component leaves its colour, depth, matrix and even an open group behind. None of
    /// that may reach the next one, whose texture is drawn unscaled, unclipped and in opaque white.
    /// </summary>
    [Fact]
    public void Every_component_starts_with_default_settings()
    {
        OnGui("careless", () =>
        {
            Gui.Color = new Color(1, 0, 0, 0.5f);
            Gui.Depth = 7;
            Gui.Matrix = Matrix3x2.CreateScale(2);
            Gui.BeginGroup(new Rect(10, 10, 5, 5));
        });
        OnGui("next", () => Gui.Draw(_texture, new Rect(20, 30, 40, 50)));
        Run.Frame(Tick);

        DrawItem item = Assert.Single(Items());
        Assert.Equal(new Rect(20, 720 - 80, 40, 50), item.Area);
        Assert.Null(item.Clip);
        Assert.Equal(uint.MaxValue, Run.Picture.Vertices[0].Color);
    }

    /// <summary>
    /// The texture is twice as wide as it is high. Fitted inside, it is 50 high with 25 free above.
    /// Cropped, it fills the square and shows half of its width, which the texture coordinates of
    /// opposite corners reveal.
    /// </summary>
    [Theory]
    [InlineData(Fit.Stretch, 0, 0, 100, 100, 1)]
    [InlineData(Fit.Inside, 0, 25, 100, 50, 1)]
    [InlineData(Fit.Crop, 0, 0, 100, 100, 0.5f)]
    public void A_texture_is_fitted_into_an_area_of_another_aspect_ratio(
        Fit fit,
        float x,
        float top,
        float width,
        float height,
        float shownShare
    )
    {
        OnGui("it", () => Gui.Draw(_texture, new Rect(0, 0, 100, 100), fit));
        Run.Frame(Tick);
        Assert.Equal(new Rect(x, 720 - top - height, width, height), Assert.Single(Items()).Area);
        Assert.Equal(shownShare, Run.Picture.Vertices[2].Coordinate.X - Run.Picture.Vertices[0].Coordinate.X);
    }

    /// <summary>
    /// The offsets add up before the matrix doubles them: x is (100 + 50 + 5) * 2 = 310. The clip
    /// is the overlap of both groups, 150 to 160 across and 50 to 110 down, also doubled.
    /// </summary>
    [Fact]
    public void A_group_moves_and_clips_what_it_holds()
    {
        OnGui("it", () =>
        {
            Gui.Matrix = Matrix3x2.CreateScale(2);
            Gui.BeginGroup(new Rect(100, 50, 60, 60));
            Gui.BeginGroup(new Rect(50, 0, 60, 60));
            Gui.Draw(_texture, new Rect(5, 5, 10, 10));
            Gui.EndGroup();
            Gui.EndGroup();
        });
        Run.Frame(Tick);
        DrawItem item = Assert.Single(Items());
        Assert.Equal(new Rect(310, 720 - 130, 20, 20), item.Area);
        Assert.Equal(new Rect(300, 720 - 220, 20, 120), item.Clip);
    }

    [Fact]
    public void A_window_is_as_high_as_its_content_and_its_buttons_can_be_clicked()
    {
        var area = new Rect(10, 10, 200, 21);
        int clicks = 0;
        // The height is reset to 21 in each pass and the returned area replaces the old one, so
        // the height that is checked comes from the content and not from an earlier pass.
        OnGui("status", () => area = Gui.Window(1, area with { Height = 21 }, "Status", () =>
            {
                Gui.Label("One line");
                if (Gui.Button("Press me"))
                    clicks++;
            }));
        Run.Frame(Tick);
        Assert.InRange(area.Height, 60, 80);
        // The window lies behind what was drawn before its height was known.
        Assert.Equal([null, "Status", "One line", null, "Press me"], Items().Select(item => item.Text));

        // Item 3 is the button's box. Its area is in picture coordinates, which the mouse uses
        // too, so it needs no flipping.
        Rect button = Items()[3].Area;
        Input.Mouse.MoveTo(new Vector2(button.X + 5, button.Y + 5));
        Input.Mouse.Press(0);
        Run.Frame(Tick);
        // A press alone is no click. The click counts on release, and just once over the two
        // frames that follow.
        Assert.Equal(0, clicks);
        Input.Mouse.Release(0);
        Frames(2);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_steady_pass_allocates_nothing()
    {
        new GameObject().Add<Sign>();
        Frames(3);
        Assert.Equal(0, Allocated.By(() => Frames(3)));
        Assert.Equal(3, Items().Length);
    }

    /// <summary>
    /// Overrides OnGui directly, so the measured pass runs without a Recorder in between. It makes
    /// three items over two depths.
    /// </summary>
    private sealed class Sign : Component
    {
        private readonly Texture _picture = new(10, 20);

        public override void OnGui()
        {
            Gui.Draw(_picture, new Rect(0, 0, 100, 100), Fit.Inside);
            Gui.Depth = -1;
            Gui.Text(new Rect(0, 0, 100, 100), "steady", _style);
            Gui.Label("as well");
        }
    }

    private static void OnGui(string name, Action draw) => NewRecorder(name).On["Gui"] = draw;

    private DrawItem[] Items() => Run.Picture.Items.ToArray();
}
