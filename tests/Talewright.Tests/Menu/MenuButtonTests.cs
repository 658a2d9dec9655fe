/*
 * Checks that mouse clicks on menu elements are counted exactly, neither lost nor doubled. Each
 * test shows a menu, listens to EventManager.OnMenuElementClick, and compares the events with the
 * clicks it made through TestRun or ClickQuickly. The quick tests point at an element first,
 * because ClickQuickly only presses and releases wherever the pointer is.
 */
namespace TLW.Tests;

public class MenuButtonTests
{
    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void One_press_clicks_a_button_once(MenuSource source)
    {
        using var run = TestRun.Open("Yard");
        Menu menu = run.ShowMenu(
            source,
            new MenuButton { label = "Stay" },
            new MenuButton { label = "Close", buttonClickType = TLW_ButtonClickType.TurnOffMenu }
        );
        List<int> clicked = [];
        EventManager.OnMenuElementClick += (_, element, _, _) => clicked.Add(element.ID);
        Assert.Equal(["Stay", "Close"], TestMenus.ShownTexts());

        run.ClickSlot(menu.elements[0]);
        // A click with mouse button 1 raises no event here, so three clicks leave just the IDs 0
        // and 1.
        run.ClickSlot(menu.elements[0], button: 1);
        run.ClickSlot(menu.elements[1]);

        Assert.Equal([0, 1], clicked);
        Assert.True(menu.IsOff());
        Assert.Empty(TestMenus.ShownTexts());
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void A_double_click_on_a_button_that_closes_its_menu_acts_once(MenuSource source)
    {
        using var run = TestRun.Open("Yard");
        Menu definition = TestMenus.Define(
            source,
            new MenuButton { buttonClickType = TLW_ButtonClickType.TurnOffMenu, doFade = true }
        );
        definition.transitionType = MenuTransition.Fade;
        definition.uiTransitionType = UITransition.CanvasGroupFade;
        // The fade has to outlast both clicks, which take 0.2 seconds together, so that the second
        // one hits a menu that is still visible but already closing.
        definition.fadeSpeed = 0.5f;
        Menu menu = run.ShowMenu(definition);
        int clicks = 0;
        EventManager.OnMenuElementClick += (_, _, _, _) => clicks++;

        run.PointAtSlot(menu.elements[0]);
        for (int i = 0; i < 2; i++)
            ClickQuickly(run);

        Assert.Equal((true, 1), (menu.IsFadingOut(), clicks));
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void Quick_clicks_count_one_by_one(MenuSource source)
    {
        using var run = TestRun.Open("Yard");
        Menu menu = run.ShowMenu(
            source,
            new MenuButton { title = "1" },
            new MenuToggle { title = "2" },
            new MenuCycle { title = "3" }
        );
        List<string> clicked = [];
        EventManager.OnMenuElementClick += (_, element, _, _) => clicked.Add(element.title);

        // Mixes repeated clicks on one element with jumps between elements. All ten must be
        // counted, including the first click after each jump.
        foreach (int index in (int[])[0, 0, 0, 1, 1, 2, 2, 0, 1, 2])
        {
            run.PointAtSlot(menu.elements[index]);
            ClickQuickly(run);
        }

        Assert.Equal("1 1 1 2 2 3 3 1 2 3", string.Join(" ", clicked));
    }

    [Fact]
    public void Quick_clicks_do_not_go_on_in_the_menu_that_they_open()
    {
        using var run = TestRun.Open("Yard");
        // Added first but not shown, so it is the menu at index 0 that the handler opens later.
        TestMenus.Add(TestMenus.Define(MenuSource.Talewright, new MenuButton { title = "Delete" }));
        Menu menu = run.ShowMenu(MenuSource.Talewright, new MenuButton { title = "Next" });
        List<string> clicked = [];
        EventManager.OnMenuElementClick += (_, element, _, _) =>
        {
            clicked.Add(element.title);
            // The third click swaps the menus while two more are on their way. Those two land
            // after the swap and must not trigger "Delete".
            if (clicked.Count == 3)
            {
                menu.TurnOff(false);
                PlayerMenus.GetMenus()[0].TurnOn(false);
            }
        };

        run.PointAtSlot(menu.elements[0]);
        for (int i = 0; i < 5; i++)
            ClickQuickly(run);

        Assert.Equal("Next Next Next", string.Join(" ", clicked));
    }

    /// <summary>
    /// One click takes 0.1 seconds, half of it with the button held, so calls in a row act like a
    /// rapid series of clicks.
    /// </summary>
    private static void ClickQuickly(TestRun run)
    {
        Input.Mouse.Press(0);
        run.Seconds(0.05f);
        Input.Mouse.Release(0);
        run.Seconds(0.05f);
    }
}
