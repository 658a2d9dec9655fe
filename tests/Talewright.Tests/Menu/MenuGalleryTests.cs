/*
 * Checks the gallery as a whole: that its menus cover the element kinds, load without new
 * warnings, draw the expected texts, and regain their place after the window has shrunk. Both
 * tests open a run, call MenuGallery.Show and let two frames pass before they look.
 */
namespace TLW.Tests;

public class MenuGalleryTests
{
    [Fact]
    public void Every_element_kind_loads_from_content_and_shows_both_ways()
    {
        using var run = TestRun.Open("Yard");
        // Warnings logged while the run opened are counted here and skipped below, so just those
        // from the gallery fail the test.
        int warnings = run.Logged(LogKind.Warning).Count();
        MenuGallery.Show();
        run.Frames(2);

        // Reflection finds the concrete element kinds, so a new kind fails this test until the
        // first gallery menu contains one.
        IEnumerable<Type> kinds = typeof(Menu)
            .Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(MenuElement)) && !type.IsAbstract);
        Assert.Empty(kinds.Except(PlayerMenus.GetMenus()[0].elements.Select(element => element.GetType())));
        Assert.Empty(run.Logged(LogKind.Warning).Skip(warnings));
        DrawItem[] drawn = LastFrame.Items;
        foreach (
            string text in new[]
            {
                "Button",
                "Toggle : Off",
                "Cycle : One",
                "Slider",
                "Journal page",
                "Use",
                "Goodbye.",
                "New save",
            }
        )
        {
            // Text on a canvas is drawn with a UiText as its source, and framework-drawn text with
            // none, so each string must turn up once in either form.
            Assert.Contains(drawn, item => item.Text == text && item.Source is UiText);
            Assert.Contains(drawn, item => item.Text == text && item.Source is null);
        }
    }

    [Fact]
    public void Menus_come_back_unchanged_from_a_window_of_one_pixel()
    {
        using var run = TestRun.Open("Yard");
        MenuGallery.Show();
        run.Frames(2);
        Rect before = PlayerMenus.GetMenus()[0].GetRect();

        run.Resize(1, 1);
        Assert.True(PlayerMenus.GetMenus()[0].GetRect().Width < 2);
        run.Resize(1280, 720);

        Assert.Equal(before, PlayerMenus.GetMenus()[0].GetRect());
    }
}
