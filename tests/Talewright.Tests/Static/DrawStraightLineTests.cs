/*
 * Draws lines from a GUI callback and measures what reached the last frame. Drawing has to happen
 * inside OnGui, so a small component carries the test's delegate there.
 */
namespace TLW.Tests;

public class DrawStraightLineTests
{
    [Theory]
    [InlineData(0, 100, true, 6, 100)]
    [InlineData(100, 0, false, 100, 2)]
    public void A_line_covers_its_length_and_an_anti_aliased_one_three_times_its_width(
        float x,
        float y,
        bool antiAlias,
        float width,
        float height
    )
    {
        using var run = TestRun.Open("Yard");
        Color red = new(1, 0, 0);
        Vector2 start = new(50, 50);
        GuiCallback painter = new GameObject("Painter").Add<GuiCallback>();
        painter.Draw = () =>
        {
            // A line without length must draw nothing; a second item would make Single below
            // throw.
            DrawStraightLine.Draw(start, start, red, 2, antiAlias);
            DrawStraightLine.Draw(start, start + new Vector2(x, y), red, 2, antiAlias);
            // The color and matrix used for drawing must be put back, or later GUI items would
            // inherit them.
            Assert.Equal((new Color(1, 1, 1), Matrix3x2.Identity), (Gui.Color, Gui.Matrix));
        };
        run.Frames(2);

        Rect area = LastFrame.Items.Single(item => item.Texture?.Width == 1).Area;
        Assert.Equal((width, height), (MathF.Round(area.Width), MathF.Round(area.Height)));
        // A point near the far end shows that the line runs the right way, which its size alone
        // does not.
        Assert.True(area.Contains(MenuSpace.GuiToScreen(start + new Vector2(x, y) * 0.9f)));
    }

    private sealed class GuiCallback : Component
    {
        /// <summary>
        /// Written with its namespace because plain Action is the game's own action type in these
        /// tests.
        /// </summary>
        public System.Action? Draw { get; set; }

        public override void OnGui() => Draw?.Invoke();
    }
}
