namespace TLW.Tests;

/// <summary>Builds framework-drawn and canvas menus in code, and works them with the mouse.</summary>
/// <example>
/// <code>
/// Menu menu = run.ShowMenu(source, new MenuButton { title = "Quit" });
/// run.ClickSlot(menu.elements[0]);
/// </code>
/// The running menu holds copies of the elements that it was given.
/// </example>
public static class TestMenus
{
    public static TheoryData<MenuSource> Sources => [MenuSource.Talewright, MenuSource.FerrowUiPrefab];

    /// <summary>A centred column of elements. A canvas menu gets a widget for each element, or for each slot of a list.</summary>
    public static Menu Define(MenuSource source, params MenuElement[] elements)
    {
        Menu menu = new()
        {
            id = KickStarter.menuManager.menus.Count,
            title = "Test",
            menuSource = source,
            orientation = MenuOrientation.Vertical,
            elements = [.. elements],
        };
        for (int i = 0; i < elements.Length; i++)
            elements[i].ID = i;
        if (menu.IsFerrowUI())
            TestCanvas.BuildFor(menu);
        return menu;
    }

    /// <summary>Adds a definition to the game and returns its run-time menu. Menus added earlier are rebuilt as well.</summary>
    public static Menu Add(Menu definition)
    {
        KickStarter.menuManager.menus.Add(definition);
        KickStarter.playerMenus.RebuildMenus();
        return PlayerMenus.GetMenus()[^1];
    }

    /// <summary>Defines, adds and turns on a menu.</summary>
    public static Menu ShowMenu(this TestRun run, MenuSource source, params MenuElement[] elements) =>
        run.ShowMenu(Define(source, elements));

    public static Menu ShowMenu(this TestRun run, Menu definition)
    {
        Menu menu = Add(definition);
        menu.TurnOn(false);
        run.Frames(2);
        return menu;
    }

    public static void PointAtSlot(this TestRun run, MenuElement element, int slot = 0)
    {
        Input.Mouse.MoveTo(MenuSpace.GuiToScreen(element.ParentMenu!.GetSlotCentre(element, slot)));
        run.Frames();
    }

    /// <summary>Clicks a slot, and waits until the next press counts as a new single click.</summary>
    public static void ClickSlot(this TestRun run, MenuElement element, int slot = 0, int button = 0)
    {
        run.PointAtSlot(element, slot);
        Input.Mouse.Press(button);
        run.Frames();
        Input.Mouse.Release(button);
        run.Frames();
        run.Seconds(KickStarter.playerInput.doubleClickDelay + 0.1f);
    }

    /// <summary>The texts that the last frame drew.</summary>
    public static List<string> ShownTexts() => [.. LastFrame.Items.Select(item => item.Text).OfType<string>().Distinct()];
}
