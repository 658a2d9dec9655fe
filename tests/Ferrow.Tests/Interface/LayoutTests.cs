/*
 * Checks the arithmetic of rectangles, canvas scaling and layouts, mostly by reading sizes and
 * screen points right after a change. Several tests run no frame at all, because layout has to be
 * current whenever it is read, even on an inactive canvas. Elements made by Put are 100 by 40
 * around a centred pivot, and the canvas starts out as large as the window of 1280 by 720; the
 * expected numbers follow from these. Frames are run where the window's size or the drawn picture
 * matters.
 */
namespace Ferrow.Tests;

public class LayoutTests : InterfaceTest
{
    [Fact]
    public void Layout_is_up_to_date_immediately_even_on_a_disabled_canvas()
    {
        Canvas.GameObject.IsActive = false;
        RectTransform panel = PlaceOf(Put<UiImage>("Panel", 0, 0)),
            part = PlaceOf(Put<UiImage>("Part", 0, 0, panel));
        // With anchors at opposite corners the part stretches with its panel, and Low and High are
        // distances from the panel's corners: 100 - 10 - 10 = 80 and 40 - 5 - 5 = 30.
        part.AnchorMin = Vector2.Zero;
        part.AnchorMax = Vector2.One;
        part.Low = new Vector2(10, 5);
        part.High = new Vector2(-10, -5);
        Assert.Equal(new Vector2(80, 30), part.Size);

        panel.Size = new Vector2(300, 200);
        panel.Offset = new Vector2(100, 0);
        Assert.Equal((new Vector2(280, 190), new Vector2(740, 360)), (part.Size, part.ScreenPoint));
        // The part now covers 600 to 880 across and 265 to 455 upwards. The low edges belong to
        // it, the high edge at 880 does not.
        Assert.True(
            part.Contains(new Vector2(600, 265)) && !part.Contains(new Vector2(599, 265)) && !part.Contains(new Vector2(880, 265))
        );

        // Setting the size of a stretched part changes its edges but keeps its centre in place.
        part.Size = new Vector2(50, 50);
        Assert.Equal((new Vector2(50, 50), new Vector2(740, 360)), (part.Size, part.ScreenPoint));
        part.ScreenPoint = new Vector2(3, 4);
        Assert.Equal(new Vector2(3, 4), part.ScreenPoint);
    }

    /// <summary>
    /// The window is 1200 / 400 = 3 times the reference in width and 600 / 400 = 1.5 times in
    /// height. Expand takes the smaller ratio and Shrink the larger. Blend goes from width at 0 to
    /// height at 1 by a geometric mean, so 0.5 gives the root of 3 * 1.5, about 2.1213.
    /// </summary>
    [Theory]
    [InlineData(ScaleMatch.Expand, 0, 1.5f)]
    [InlineData(ScaleMatch.Shrink, 0, 3)]
    [InlineData(ScaleMatch.Blend, 0, 3)]
    [InlineData(ScaleMatch.Blend, 1, 1.5f)]
    [InlineData(ScaleMatch.Blend, 0.5f, 2.1213203f)]
    public void A_canvas_is_scaled_with_the_window(ScaleMatch match, float weight, float scale)
    {
        var scaler = Canvas.GameObject.Add<CanvasScaler>();
        scaler.Reference = new Vector2(400, 400);
        scaler.Match = match;
        scaler.Weight = weight;
        ((PlainDisplay)Run.Display).Width = 1200;
        ((PlainDisplay)Run.Display).Height = 600;
        RectTransform corner = PlaceOf(Put<UiImage>("Corner", 0, 0));
        corner.AnchorMin = Vector2.One;
        corner.AnchorMax = Vector2.One;
        Frames(1);
        Assert.Equal(scale, Canvas.ScaleFactor, 0.0001f);
        Assert.Equal(1200 / scale, PlaceOf(Canvas).Size.X, 0.001f);
        // Anchored to the canvas's high corner, it must meet the window's corner at whatever
        // scale.
        Assert.Equal(new Vector2(1200, 600), corner.ScreenPoint);
        Assert.Equal(scale, corner.Scale.X, 0.0001f);
    }

    /// <summary>
    /// A row starts at 10, goes on at 10 + 100 + 5 = 115 and is centred upwards at (200 - 40) / 2 =
    /// 80. A column fills from the top: 200 - 10 - 40 = 150, then 150 - 45 = 105. The grid has room
    /// for two in a line, so the third child starts a new one.
    /// </summary>
    public static TheoryData<LayoutKind, float[]> Kinds =>
        new()
        {
            // Left and low edge of each child of 100 by 40 in a layout of 230 by 200 with a padding of 10 and gaps of 5.
            { LayoutKind.Row, [10, 80, 115, 80] },
            { LayoutKind.Column, [65, 150, 65, 105] },
            { LayoutKind.Grid, [10, 150, 115, 150, 10, 105] },
        };

    [Theory, MemberData(nameof(Kinds))]
    public void Rows_columns_and_grids_leave_no_gaps_for_inactive_children(LayoutKind kind, float[] expected)
    {
        var layout = Put<UiLayout>("Layout", 0, 0);
        layout.Kind = kind;
        layout.Spacing = 5;
        layout.Padding = new Vector4(10, 10, 10, 10);
        PlaceOf(layout).Size = new Vector2(230, 200);
        UiImage first = Put<UiImage>("A", 0, 0, layout.Transform),
            off = Put<UiImage>("Off", 0, 0, layout.Transform);
        UiImage second = Put<UiImage>("B", 0, 0, layout.Transform),
            third = Put<UiImage>("C", 0, 0, layout.Transform);
        // Read once while Off still takes part, so that the later positions have to show the
        // effect of switching it off.
        Assert.NotEqual(PointOf(first), PointOf(second));
        off.GameObject.IsActive = false;

        // The pivot is centred, so half the size of 230 by 200 leads to the low left corner, from
        // which the table measures.
        Vector2 corner = PointOf(layout) - new Vector2(115, 100);
        List<float> found = [];
        foreach (UiImage child in (UiImage[])[first, second, third])
        {
            Rect area = PlaceOf(child).ScreenArea(null);
            found.AddRange([area.X - corner.X, area.Y - corner.Y]);
        }
        // Rows and columns list only two children, so the third is left out of the comparison
        // there.
        Assert.Equal(expected, found.Take(expected.Length));
    }

    [Fact]
    public void A_layout_grows_to_fit_its_content_and_shrinks_flexible_children_when_space_is_short()
    {
        var list = Put<UiLayout>("List", 0, 0);
        list.Kind = LayoutKind.Column;
        var fit = list.GameObject.Add<UiLayoutSize>();
        fit.FitsContent = true;
        UiImage first = Put<UiImage>("A", 0, 0, list.Transform);
        Put<UiImage>("B", 0, 0, list.Transform);
        // The column is as wide as its widest child and as high as their sum: 40 + 40 = 80, and
        // below 60 + 40 = 100.
        Assert.Equal(new Vector2(100, 80), PlaceOf(list).Size);
        PlaceOf(first).Size = new Vector2(150, 60);
        Assert.Equal(new Vector2(150, 100), PlaceOf(list).Size);

        first.GameObject.Add<UiLayoutSize>().Min = new Vector2(0, 20);
        fit.FitsContent = false;
        PlaceOf(list).Size = new Vector2(100, 70);
        // The children want 100 but have 70. Only the first has a minimum below its size, so it
        // gives up the missing 30 and stays above its minimum of 20.
        Assert.Equal(30, PlaceOf(first).Size.Y);
    }

    [Fact]
    public void Layout_components_on_a_disabled_canvas_can_be_toggled_and_removed()
    {
        Canvas.GameObject.IsActive = false;
        var scaler = Canvas.GameObject.Add<CanvasScaler>();
        scaler.Reference = new Vector2(640, 360);
        var layout = Put<UiLayout>("Layout", 0, 0);
        PlaceOf(layout).Size = new Vector2(300, 100);
        UiImage child = Put<UiImage>("Child", 40, 0, layout.Transform);
        var wish = child.GameObject.Add<UiLayoutSize>();
        wish.Preferred = new Vector2(200, 0);
        // The scale is 2, so the canvas is 640 wide and the layout starts at 320 - 150 = 170. A
        // child of 200 has its centre at 270, which is 540 on the screen. The preferred height of
        // 0 leaves the 40 as it was.
        Assert.Equal((new Vector2(540, 360), new Vector2(200, 40)), (PointOf(child), PlaceOf(child).Size));

        wish.DestroyNow();
        layout.Enabled = false;
        // Without the layout the child gets back its own size and its offset of 40: (320 + 40) * 2
        // = 720.
        Assert.Equal((new Vector2(720, 360), new Vector2(100, 40)), (PointOf(child), PlaceOf(child).Size));
        UiImage second = Put<UiImage>("Second", 0, 0, layout.Transform);
        layout.Enabled = true;
        Assert.Equal(new Vector2(640, 360), PointOf(second));
        scaler.Enabled = false;
        Assert.Equal(new Vector2(1280, 720), PlaceOf(Canvas).Size);
    }

    [Fact]
    public void What_is_drawn_lies_where_its_layout_says_and_a_group_fades_it()
    {
        var texture = new Texture(10, 10);
        UiImage image = Put<UiImage>("Image", -590, -340);
        image.Texture = texture;
        Canvas.GameObject.Add<CanvasGroup>().Alpha = 0.5f;
        PlaceOf(image).LocalScale = new Vector3(0.5f, 1, 0);
        Frames(1);
        DrawItem item = Assert.Single(Run.Picture.Items.ToArray(), item => item.Source == image);
        // The centre is at (640 - 590, 360 - 340) = (50, 20). Half of the width of 100 is left, so
        // the area starts at 50 - 25 = 25.
        Assert.Equal((texture, new Rect(25, 0, 50, 40)), (item.Texture, item.Area));
        // The group's alpha of 0.5 scales the colour channels as well as the alpha, so white
        // becomes 0x80 in each byte.
        Assert.Equal(0x80808080, Run.Picture.Vertices[Run.Picture.Indices[item.FirstIndex]].Color);

        Canvas.GameObject.Get<CanvasGroup>()!.Alpha = 0;
        Frames(1);
        Assert.DoesNotContain(Run.Picture.Items.ToArray(), item => item.Source == image);
    }

    [Fact]
    public void Adding_an_interface_component_converts_the_transform_to_a_rectangle_in_place()
    {
        var it = new GameObject("It") { Transform = { LocalPosition = new Vector3(3, 4, 5) } };
        var child = new GameObject("Child", it.Transform);
        it.Add<UiImage>();
        // The transform object is replaced, so it must be read again from the game object;
        // position and children carry over.
        Assert.Equal(new Vector3(3, 4, 5), Assert.IsType<RectTransform>(it.Transform).LocalPosition);
        Assert.Equal(it.Transform, child.Transform.Parent);
        Assert.IsType<RectTransform>(new GameObject("Second", it.Transform).Transform);
    }
}
