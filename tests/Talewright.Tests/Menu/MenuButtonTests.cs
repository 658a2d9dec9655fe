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
        run.ClickSlot(menu.elements[0], button: 1);
        run.ClickSlot(menu.elements[1]);

        Assert.Equal([0, 1], clicked);
        Assert.True(menu.IsOff());
        Assert.Empty(TestMenus.ShownTexts());
    }
}
