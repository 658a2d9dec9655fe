/*
 * Checks that the screen keeps reporting 800 by 600 after its display shrinks to nothing.
 */
namespace Ferrow.Tests;

public class ScreenTests
{
    [Fact]
    public void A_minimised_window_keeps_its_last_size_and_a_screenshot_stays_within_it()
    {
        var display = new PlainDisplay(800, 600);
        using var run = new GameRun(new RunOptions { Display = display });
        run.Frame(0);
        Assert.Equal((800, 600), (Screen.Width, Screen.Height));
        display.Width = 0;
        display.Height = 0;
        Assert.Equal(new Rect(0, 0, 800, 600), Screen.SafeArea);

        // The area is cut to the screen: 700 to 1000 becomes 700 to 800, and -50 to 50 becomes 0
        // to 50.
        Texture part = Screen.Capture(new Rect(700, -50, 300, 100));
        Assert.Equal((100, 50), (part.Width, part.Height));
        Assert.Equal(0xFF808080, part.Pixels[^1]);
    }
}
