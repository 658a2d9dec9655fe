/*
 * Checks how the main camera divides a 1280 by 720 screen: bars that keep an aspect ratio, limits
 * for cursor and menus, split screens and overlay boxes. The tests configure the run or the
 * cameras, and compare the resulting rectangles with AssertSame where rounding matters. CoveredBy
 * measures the area drawn with the fade texture, which is how bars and gaps are recognised. For
 * that, the texture must be assigned before the frame that is measured.
 */
namespace TLW.Tests;

public class BorderTests
{
    /// <summary>
    /// The screen's own ratio is about 1.78. Fixed 4/3 gives a width of 720 * 4/3 = 960 and bars of
    /// (1280 - 960) / 2 = 160, and fixed 2 gives a height of 1280 / 2 = 640 and bars of 40. A range
    /// changes nothing if the ratio lies within it; otherwise the nearer limit applies, so 1 to 1.5
    /// gives a width of 1080. A wanted ratio or a maximum of zero leaves the whole screen in use.
    /// </summary>
    [Theory]
    [InlineData(AspectRatioEnforcement.NoneEnforced, 1, 1, 0, 0, 1280, 720)]
    [InlineData(AspectRatioEnforcement.Fixed, 4 / 3f, 1, 160, 0, 960, 720)]
    [InlineData(AspectRatioEnforcement.Fixed, 2, 1, 0, 40, 1280, 640)]
    [InlineData(AspectRatioEnforcement.Fixed, 0, 2, 0, 0, 1280, 720)]
    [InlineData(AspectRatioEnforcement.Range, 4 / 3f, 2, 0, 0, 1280, 720)]
    [InlineData(AspectRatioEnforcement.Range, 4 / 3f, 0, 0, 0, 1280, 720)]
    [InlineData(AspectRatioEnforcement.Range, 1, 1.5f, 100, 0, 1080, 720)]
    [InlineData(AspectRatioEnforcement.Range, 2, 2.5f, 0, 40, 1280, 640)]
    public void Borders_keep_the_views_aspect_ratio(
        AspectRatioEnforcement enforcement,
        float wanted,
        float max,
        float x,
        float y,
        float width,
        float height
    )
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.aspectRatioEnforcement = enforcement;
            settings.wantedAspectRatio = wanted;
            settings.maxAspectRatio = max;
        });
        Views.Main.fadeTexture = new Texture(1, 1);
        run.Frames();

        AssertSame(new Rect(x, y, width, height), Views.Main.GetPlayableScreenArea(false));
        AssertSame(new Rect(x, y, width, height), Views.Main.Camera.PixelRect);
        // The bars must fill exactly what the view leaves free: for 4/3 that is 921600 - 691200 =
        // 230400 pixels.
        Assert.Equal(1280 * 720 - width * height, CoveredBy(Views.Main.fadeTexture), 10f);
    }

    [Fact]
    public void The_cursor_and_the_menus_stay_between_the_bars()
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.aspectRatioEnforcement = AspectRatioEnforcement.Fixed;
            settings.wantedAspectRatio = 4 / 3f;
        });

        // The playable area runs from 160 to 1120. The cursor is kept one pixel inside it, at 161
        // to 1119, while a menu may touch the edge: 1120 - 200 = 920. A menu wider than the area
        // is narrowed to 960.
        Assert.Equal(new Vector2(161, 1), Views.Main.LimitToAspect(new Vector2(0, 0)));
        Assert.Equal(new Vector2(1119, 400), Views.Main.LimitToAspect(new Vector2(2000, 400)));
        Assert.Equal(new Rect(160, 50, 200, 100), Views.Main.LimitMenuToAspect(new Rect(20, 50, 200, 100)));
        Assert.Equal(new Rect(920, 50, 200, 100), Views.Main.LimitMenuToAspect(new Rect(1000, 50, 200, 100)));
        Assert.Equal(new Rect(160, 50, 960, 100), Views.Main.LimitMenuToAspect(new Rect(0, 50, 1280, 100)));
        Assert.Equal(new Vector2(640, 360), Views.Main.CorrectScreenPositionForFerrowUI(new Vector2(640, 360)));
        // Relative positions count upwards and UI positions downwards, so the relative origin
        // lands at the bottom left of the playable area, at y = 720.
        Assert.Equal(new Vector2(160, 720), MainCamera.ConvertRelativeScreenSpaceToUI(Vector2.Zero));
    }

    [Fact]
    public void A_screen_within_the_allowed_range_keeps_menus_between_its_sides()
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.aspectRatioEnforcement = AspectRatioEnforcement.Range;
            settings.wantedAspectRatio = 4 / 3f;
            settings.maxAspectRatio = 2;
        });
        // There are no bars at this ratio, so the limit is the screen's own edge: 1280 - 200 =
        // 1080.
        Assert.Equal(new Rect(1080, 50, 200, 100), Views.Main.LimitMenuToAspect(new Rect(1200, 50, 200, 100)));
    }

    /// <summary>
    /// Viewports are measured from the bottom left, so the upper half starts at y = 0.51. Two
    /// shares of 0.49 leave a gap of 0.02 between the cameras, which is painted with the fade
    /// texture.
    /// </summary>
    [Theory]
    [InlineData(CameraSplitOrientation.Horizontal, true, 0, 0.51f, 1, 0.49f, 0, 0, 1, 0.49f)]
    [InlineData(CameraSplitOrientation.Horizontal, false, 0, 0, 1, 0.49f, 0, 0.51f, 1, 0.49f)]
    [InlineData(CameraSplitOrientation.Vertical, true, 0, 0, 0.49f, 1, 0.51f, 0, 0.49f, 1)]
    [InlineData(CameraSplitOrientation.Vertical, false, 0.51f, 0, 0.49f, 1, 0, 0, 0.49f, 1)]
    public void Two_cameras_share_the_screen(
        CameraSplitOrientation orientation,
        bool isTopLeft,
        float x,
        float y,
        float width,
        float height,
        float otherX,
        float otherY,
        float otherWidth,
        float otherHeight
    )
    {
        using var run = TestRun.Open("Yard");
        Views.Main.fadeTexture = new Texture(1, 1);
        _Camera main = Views.Add<_Camera>(default),
            other = Views.Add<_Camera>(default);
        Views.Main.SetSplitScreen(main, other, orientation, isTopLeft, 0.49f, 0.49f);
        run.Frames();

        Assert.Equal((true, other, orientation), (Views.Main.isSplitScreen, Views.Main.splitCamera, Views.Main.splitOrientation));
        AssertSame(new Rect(x, y, width, height), Views.Main.Camera.Viewport);
        AssertSame(new Rect(otherX, otherY, otherWidth, otherHeight), other.Camera.Viewport);
        Assert.Equal(0.02f * 1280 * 720, CoveredBy(Views.Main.fadeTexture), 10f);
        // Tests the centre of each half in pixels. For the first row that is y = (0.51 + 0.245) *
        // 720 = 543.6 for the main camera's half.
        Assert.True(Views.Main.IsPointInCamera(new Vector2((x + width / 2) * 1280, (y + height / 2) * 720)));
        Assert.False(Views.Main.IsPointInCamera(new Vector2((otherX + otherWidth / 2) * 1280, (otherY + otherHeight / 2) * 720)));

        Views.Main.SwapSplitScreenMainCamera();
        AssertSame(new Rect(otherX, otherY, otherWidth, otherHeight), Views.Main.Camera.Viewport);
        Views.Main.RemoveSplitScreen();
        // The swap made the other camera the main one, so that is the one that remains when the
        // split ends.
        Assert.Equal(other, Views.Main.attachedCamera);
        Assert.Equal(new Rect(0, 0, 1, 1), Views.Main.Camera.Viewport);
        Assert.False(main.Camera.Enabled || other.Camera.Enabled);
    }

    [Fact]
    public void An_overlay_box_shows_another_camera_over_the_view()
    {
        using var run = TestRun.Open("Yard");
        _Camera room = Views.Add<_Camera>(default),
            keyhole = Views.Add<_Camera>(default);
        Views.Main.SetBoxOverlay(room, keyhole, new Rect(0.5f, 0.5f, 0.3f, 0.3f));
        // The box is given by its centre: 0.5 - 0.3 / 2 = 0.35. The main camera takes the box and
        // is drawn later, while the room's own camera fills the screen beneath it.
        AssertSame(new Rect(0.35f, 0.35f, 0.3f, 0.3f), Views.Main.Camera.Viewport);
        Assert.Equal(new Rect(0, 0, 1, 1), room.Camera.Viewport);
        Assert.True(Views.Main.Camera.Order > room.Camera.Order);

        Views.Main.RemoveSplitScreen();
        Assert.Equal(room, Views.Main.attachedCamera);
        Assert.Equal(0, Views.Main.Camera.Order);
    }

    [Fact]
    public void An_overlay_that_replaces_another_leaves_nothing_of_it_behind()
    {
        using var run = TestRun.Open("Yard");
        _Camera room = Views.Add<_Camera>(default),
            cellar = Views.Add<_Camera>(default),
            keyhole = Views.Add<_Camera>(default);
        Views.Main.SetBoxOverlay(room, keyhole, new Rect(0.5f, 0.5f, 0.3f, 0.3f));
        Views.Main.SetBoxOverlay(cellar, keyhole, new Rect(0.5f, 0.5f, 0.3f, 0.3f));
        // The first overlay had switched the room's camera on, and replacing the overlay has to
        // switch it off again.
        Assert.False(room.Camera.Enabled);

        Views.Main.RemoveSplitScreen();
        // One removal must be enough. If the second overlay remembered the already raised order as
        // the one to restore, the main camera would stay above zero.
        Assert.Equal(0, Views.Main.Camera.Order);
    }

    /// <summary>
    /// Adds up areas without regard to overlap, so pieces that lie over each other are counted
    /// twice and make the comparison fail.
    /// </summary>
    private static float CoveredBy(Texture texture)
    {
        float area = 0;
        foreach (DrawItem item in GameRun.Current.Picture.Items)
        {
            if (item.Texture == texture)
                area += item.Area.Width * item.Area.Height;
        }
        return area;
    }

    private static void AssertSame(Rect expected, Rect actual)
    {
        Vector4 difference = new(
            expected.X - actual.X,
            expected.Y - actual.Y,
            expected.Width - actual.Width,
            expected.Height - actual.Height
        );
        // The length of the four differences taken together allows for float rounding in values
        // such as 4/3 or 0.51.
        Assert.True(difference.Length() < 0.001f, $"{actual} is not {expected}");
    }
}
