namespace TLW.Tests;

public class MenuInteractionTests : InteractionTest
{
    public static TheoryData<MenuSource> Sources => TestMenus.Sources;

    [Theory]
    [MemberData(nameof(Sources))]
    public void A_click_on_a_hotspot_lists_its_verbs_and_a_click_on_a_verb_runs_it(MenuSource source)
    {
        Menu menu = AddInteractionMenu(source, new MenuInteraction { fixedIcon = false, displayType = TLW_DisplayType.TextOnly });
        Click(AtDoor);
        Assert.Equal(["Use", "Talk to"], TestMenus.ShownTexts());
        Assert.Equal("", TakeNotes());

        Run.ClickSlot(menu.elements[0], 1);
        Assert.Equal("talk", TakeNotes());
        Assert.Empty(TestMenus.ShownTexts());
        Assert.Equal(Vector2.Zero, Run.Player.Transform.Position.AsVector2());
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void Fixed_icons_hide_for_a_hotspot_that_has_no_use_for_them(MenuSource source)
    {
        Menu menu = AddInteractionMenu(source, NewIcon(Use), NewIcon(Look), NewIcon(Talk));
        Door.SetButtonState(Door.useButtons[0], false);
        Click(AtDoor);
        Assert.Equal(["Talk to"], TestMenus.ShownTexts());
        Run.ClickSlot(menu.elements[2]);

        Door.SetButtonState(Door.useButtons[0], true);
        Click(AtDoor);
        Assert.Equal(["Use", "Talk to"], TestMenus.ShownTexts());
        Run.ClickSlot(menu.elements[0]);
        Assert.Equal("talk use", TakeNotes());
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void A_verb_bar_chooses_the_cursor_for_the_next_click(MenuSource source)
    {
        Settings.interactionMethod = TLW_InteractionMethod.ChooseInteractionThenHotspot;
        Menu menu = Run.ShowMenu(source, NewIcon(Use), NewIcon(Talk));
        Run.ClickSlot(menu.elements[1]);
        Click(AtDoor);
        Assert.Equal("talk", TakeNotes());
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void A_cycled_menu_runs_the_verb_it_stands_on_when_the_hotspot_is_clicked(MenuSource source)
    {
        Settings.selectInteractions = SelectInteractions.CyclingMenuAndClickingHotspot;
        Settings.seeInteractions = SeeInteractions.CursorOverHotspot;
        Settings.cancelInteractions = CancelInteractions.CursorLeavesMenuOrHotspot;
        Menu menu = AddInteractionMenu(source, new MenuInteraction { fixedIcon = false, displayType = TLW_DisplayType.TextOnly });
        Hover(AtDoor);
        Assert.True(menu.IsOn());

        Interaction.SetNextInteraction();
        Run.Frames();
        Assert.Equal(menu.IsFerrowUI(), menu.elements[0].IsSelectedByEventSystem(1));
        Click();
        Assert.Equal("talk", TakeNotes());
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void A_label_menu_sits_on_its_hotspot_and_announces_each_new_place_once(MenuSource source)
    {
        int moves = 0;
        EventManager.OnHotspotAutoPosChange += _ => moves++;
        Menu definition = TestMenus.Define(source, new MenuLabel { labelType = TLW_LabelType.Hotspot });
        definition.appearType = AppearType.OnHotspot;
        definition.positionType = TLW_PositionType.OnHotspot;
        definition.uiPositionType = UIPositionType.OnHotspot;
        definition.manualPosition = new Vector2(50, 50);
        definition.ignoreMouseClicks = true;
        Menu menu = TestMenus.Add(definition);

        Hover(AtDoor);
        Run.Frames(5);
        Assert.Equal(["Door"], TestMenus.ShownTexts());
        Vector2 centre = MenuSpace.GuiToScreen(menu.GetSlotCentre(menu.elements[0], 0));
        Assert.InRange(Vector2.Distance(centre, Door.GetIconScreenPosition()), 0, 2);
        Assert.Equal(menu.IsFerrowUI() ? 1 : 0, moves);
    }

    private static MenuInteraction NewIcon(int verb) => new() { iconID = verb, displayType = TLW_DisplayType.TextOnly };

    private static Menu AddInteractionMenu(MenuSource source, params MenuElement[] elements)
    {
        Settings.interactionMethod = TLW_InteractionMethod.ChooseHotspotThenInteraction;
        Menu definition = TestMenus.Define(source, elements);
        definition.appearType = AppearType.OnInteraction;
        return TestMenus.Add(definition);
    }
}
