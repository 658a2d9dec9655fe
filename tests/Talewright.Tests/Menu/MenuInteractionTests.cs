/*
 * Checks menus that offer verbs or items for a hotspot, and the labels and cursors that go with
 * them. InteractionTest supplies the scene: a door, a key in the inventory, cursor icons for the
 * verbs, and notes that tell which interaction ran. AddInteractionMenu sets up the common case,
 * where clicking a hotspot opens a menu of what can be done with it; tests of other interaction
 * methods change Settings themselves. After that a test hovers or clicks and compares the shown
 * texts and TakeNotes, which stays empty until an interaction has run.
 */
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
        // The player still stands at the origin, so this verb ran without walking to the door.
        Assert.Equal(Vector2.Zero, Run.Player.Transform.Position.AsVector2());
    }

    [Theory]
    [InlineData(MenuSource.Talewright, true, "talk")]
    [InlineData(MenuSource.FerrowUiPrefab, true, "talk")]
    [InlineData(MenuSource.Talewright, false, "")]
    [InlineData(MenuSource.FerrowUiPrefab, false, "")]
    public void A_quick_second_click_chooses_a_verb_only_if_the_pointer_has_moved_to_it(MenuSource source, bool moves, string ran)
    {
        MenuElement verb = AddInteractionMenu(source, NewIcon(Talk)).elements[0];
        // The door is moved to the middle and made 10 units wide and high, so that the pointer is
        // over it at both places used below.
        Door.Transform.Position = Vector3.Zero;
        Door.GameObject.Get<BoxCollider2D>()!.Size = new Vector2(10, 10);
        Click(Vector2.Zero);
        // The menu is opened once just to learn where the verb appears, then turned off so that
        // the quick clicks start from a closed menu.
        Vector2 place = MenuSpace.GuiToScreen(verb.ParentMenu!.GetSlotCentre(verb, 0));
        verb.ParentMenu.TurnOff();

        // Either 100 pixels away from the verb or right on its place. In the second case the menu
        // opens under a resting pointer, and the second click of a hurried double click must not
        // choose the verb.
        Input.Mouse.MoveTo(place + new Vector2(0, moves ? 100 : 0));
        Run.Frames(2);

        Press();
        Input.Mouse.MoveTo(place);
        Run.Frames();
        Press();

        Assert.Equal(ran, TakeNotes());

        // Takes 0.1 seconds in all, so the second press follows the first within a few frames.
        void Press()
        {
            Input.Mouse.Press(0);
            Run.Seconds(0.05f);
            Input.Mouse.Release(0);
            Run.Seconds(0.05f);
        }
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void Fixed_icons_hide_for_a_hotspot_that_has_no_use_for_them(MenuSource source)
    {
        Menu menu = AddInteractionMenu(source, NewIcon(Use), NewIcon(Look), NewIcon(Talk));
        // With the use button off, neither Use nor Look applies to the door. Look stays hidden
        // after Use comes back, because the door has no interaction for it.
        Door.SetButtonState(Door.useButtons[0], false);
        Click(AtDoor);
        Assert.Equal(["Talk to"], TestMenus.ShownTexts());
        Run.ClickSlot(menu.elements[2]);

        Door.SetButtonState(Door.useButtons[0], true);
        Click(AtDoor);
        Assert.Equal(["Use", "Talk to"], TestMenus.ShownTexts());
        Run.ClickSlot(menu.elements[0]);
        // The notes of both clicks have piled up, as TakeNotes was not called between them.
        Assert.Equal("talk use", TakeNotes());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_menu_closes_for_a_verb_that_the_player_has_to_walk_for(bool pauses)
    {
        // A blocking walk puts time between the choice and its result: the menu has to close and
        // the cutscene begin at once, while the note appears when the player arrives.
        Door.useButtons[0].playerAction = PlayerAction.WalkTo;
        Door.useButtons[0].isBlocking = true;
        Menu menu = AddInteractionMenu(MenuSource.Talewright, NewIcon(Use));
        menu.pauseWhenEnabled = pauses;

        Click(AtDoor);
        Assert.Equal((true, pauses), (menu.IsOn(), State == GameState.Paused));
        Run.PointAtSlot(menu.elements[0]);
        Click();

        // A menu that paused the game must also have released it by now, as the state is Cutscene
        // in both cases and the walk could not go on while paused.
        Assert.Equal((false, GameState.Cutscene, ""), (menu.IsEnabled(), State, TakeNotes()));
        Run.Until(() => TakeNotes() == "use", atMostSeconds: 5);
    }

    [Theory]
    [InlineData(SelectInteractions.ClickingMenu)]
    [InlineData(SelectInteractions.CyclingMenuAndClickingHotspot)]
    public void The_menu_of_an_item_runs_the_combination_that_it_offers(SelectInteractions selection)
    {
        Settings.selectInteractions = selection;
        Settings.inventoryInteractions = InventoryInteractions.Multiple;
        Settings.cycleInventoryCursors = true;
        // Both items leave the note "unhandled" for a combination that nobody defined, so a wrong
        // pairing shows up in the result.
        InvItem rope = new()
        {
            id = 8,
            label = "Rope",
            unhandledCombineActionList = NewAsset("unhandled"),
        };
        InvItem map = new()
        {
            id = 9,
            label = "Map",
            unhandledCombineActionList = NewAsset("unhandled"),
        };
        // The combination is stored on the map alone and names the rope by its ID, 8.
        map.combineInteractions = [new(rope.id, NewAsset("tied"))];
        map.Upgrade();
        KickStarter.inventoryManager.items.AddRange([rope, map]);
        Inventory.Add(rope.id);
        Inventory.Add(map.id);
        MenuInventoryBox offers = MenuInventoryBoxTests.NewBox(TLW_InventoryBoxType.HotspotBased);
        Menu inventory = TestMenus.Define(MenuSource.Talewright, MenuInventoryBoxTests.NewBox());
        inventory.positionType = TLW_PositionType.Aligned;
        inventory.alignment = TextAlign.TopLeft;
        TestMenus.Add(inventory);
        Menu menu = AddInteractionMenu(MenuSource.Talewright, offers);
        // Up to here the variable held the definition; from here on it holds the menu in the list,
        // which is the one that can be turned on and clicked.
        inventory = PlayerMenus.GetMenus()[0];
        inventory.TurnOn(false);
        Run.Frames(2);

        // The key fills slot 0 and the rope slot 1, so slot 2 is the map. Clicking it opens the
        // interaction menu with the rope on offer.
        Run.ClickSlot(inventory.elements[0], 2);
        Assert.True(menu.IsOn());
        // When the menu is clicked, its slot runs the combination. When it is cycled, a second
        // click on the map runs the entry that the menu stands on.
        if (selection == SelectInteractions.ClickingMenu)
            Run.ClickSlot(menu.elements[0]);
        else
            Run.ClickSlot(inventory.elements[0], 2);

        Assert.Equal("tied", TakeNotes());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_sentence_line_names_the_hovered_item_wherever_the_inventory_stands(bool isInSameMenu)
    {
        MenuLabel line = new() { labelType = TLW_LabelType.Hotspot, updateIfEmpty = true };
        MenuInventoryBox box = MenuInventoryBoxTests.NewBox();
        if (!isInSameMenu)
            TestMenus.Add(TestMenus.Define(MenuSource.Talewright, line));
        Menu inventory = Run.ShowMenu(MenuSource.Talewright, isInSameMenu ? [line, box] : [box]);
        // In both layouts the line is the first element of the first menu. When it has a menu of
        // its own, that menu comes before the inventory in the list, and the label must still name
        // the item hovered in the later one.
        PlayerMenus.GetMenus()[0].TurnOn(false);

        Run.PointAtSlot(inventory.elements[^1]);
        Assert.Equal("Key", PlayerMenus.GetMenus()[0].elements[0].GetLabel(0, 0));

        Hover(AtNothing);
        Assert.Equal("", PlayerMenus.GetMenus()[0].elements[0].GetLabel(0, 0));
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void A_verb_bar_chooses_the_cursor_for_the_next_click(MenuSource source)
    {
        // Here the verb comes before the hotspot, so the menu is shown directly instead of through
        // AddInteractionMenu, which would set the opposite method.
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
        // The settings above make hovering open the menu. It starts on Use in slot 0, and one step
        // of the axis brings it to Talk to in slot 1.
        Menu menu = AddInteractionMenu(source, new MenuInteraction { fixedIcon = false, displayType = TLW_DisplayType.TextOnly });
        Hover(AtDoor);
        Assert.True(menu.IsOn());

        // The axis stays pushed for several frames, and steps once.
        KickStarter.playerInput.SimulateInputAxis("CycleInteractions", 1);
        Run.Frames(4);
        // A canvas menu shows the cycled slot through the event system's selection; a
        // framework-drawn one has no widget to select, so the expected value is false.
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
        // Position is set in both forms because the test runs with a framework-drawn menu and with
        // one on a canvas.
        definition.uiPositionType = UIPositionType.OnHotspot;
        definition.manualPosition = new Vector2(50, 50);
        definition.ignoreMouseClicks = true;
        Menu menu = TestMenus.Add(definition);

        Hover(AtDoor);
        Run.Frames(5);
        Assert.Equal(["Door"], TestMenus.ShownTexts());
        Vector2 centre = MenuSpace.GuiToScreen(menu.GetSlotCentre(menu.elements[0], 0));
        // Allows two pixels between the middle of the label and the hotspot's icon position.
        Assert.InRange(Vector2.Distance(centre, Door.GetIconScreenPosition()), 0, 2);
        // The event comes from canvas menus alone, and once, although the pointer rests on the
        // door for several frames.
        Assert.Equal(menu.IsFerrowUI() ? 1 : 0, moves);
    }

    [Fact]
    public void A_label_menu_shows_the_icons_that_fit_its_hotspot_and_announces_each_once()
    {
        Settings.interactionMethod = TLW_InteractionMethod.ContextSensitive;
        Menu definition = TestMenus.Define(MenuSource.Talewright, NewIcon(Use), NewIcon(Talk));
        definition.appearType = AppearType.OnHotspot;
        Menu menu = TestMenus.Add(definition);
        List<MenuElement> changes = [];
        // Both events feed one list. Use stays visible and so raises neither, and Talk to is
        // hidden once, which leaves one entry after five frames.
        EventManager.OnMenuElementShow += changes.Add;
        EventManager.OnMenuElementHide += changes.Add;

        Hover(AtDoor);
        Run.Frames(5);

        Assert.Equal((true, false), (menu.elements[0].IsVisible, menu.elements[1].IsVisible));
        Assert.Equal([menu.elements[1]], changes);
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void An_item_that_can_be_used_and_given_has_a_slot_for_each(MenuSource source)
    {
        Cursors.addHotspotPrefix = true;
        Settings.inventoryInteractions = InventoryInteractions.Multiple;
        // The door already accepts the key by use. This adds a second interaction for the same
        // item in Give mode, so the box needs slot 0 for using and slot 1 for giving.
        Button give = NewButton("give");
        give.invID = KeyID;
        give.selectItemMode = SelectItemMode.Give;
        Door.invButtons.Add(give);
        MenuElement box = AddInteractionMenu(source, MenuInventoryBoxTests.NewBox(TLW_InventoryBoxType.HotspotBased)).elements[0];

        List<string> labels = [];
        foreach (int slot in (int[])[1, 0])
        {
            // Choosing a slot closes the menu, so the door is clicked again on each pass. The
            // label is read while the slot is hovered, before the click.
            Click(AtDoor);
            Run.PointAtSlot(box, slot);
            labels.Add(KickStarter.playerMenus.GetHotspotLabel());
            Run.ClickSlot(box, slot);
        }

        Assert.Equal(["Give Key to Door", "Use Key on Door"], labels);
        Assert.Equal("give key", TakeNotes());
    }

    /// <summary>
    /// The right click moves the map's cycle from use to talk. Pointing at the key in slot 0 and
    /// coming back either restores talk or starts over at use, and the left click runs whichever is
    /// current.
    /// </summary>
    [Theory]
    [InlineData(WhenReselectHotspot.RestoreHotspotIcon, "talk")]
    [InlineData(WhenReselectHotspot.ResetIcon, "use")]
    public void An_item_that_is_hovered_again_resumes_or_restarts_its_cycle(WhenReselectHotspot setting, string expected)
    {
        Settings.interactionMethod = TLW_InteractionMethod.ChooseHotspotThenInteraction;
        Settings.selectInteractions = SelectInteractions.CyclingCursorAndClickingHotspot;
        Settings.inventoryInteractions = InventoryInteractions.Multiple;
        Settings.whenReselectHotspot = setting;
        InvItem map = new() { id = 8, label = "Map" };
        // The order matters: the cycle starts at the first entry, use, and one step leads to the
        // second, talk.
        map.interactions = [new(Cursors.cursorIcons[0], NewAsset("use")), new(Cursors.cursorIcons[2], NewAsset("talk"))];
        map.Upgrade();
        KickStarter.inventoryManager.items.Add(map);
        Inventory.Add(map.id);
        MenuElement box = Run.ShowMenu(MenuSource.Talewright, MenuInventoryBoxTests.NewBox()).elements[0];

        Run.PointAtSlot(box, 1);
        Click(mouseButton: 1);
        Run.PointAtSlot(box, 0);
        Run.ClickSlot(box, 1);

        Assert.Equal(expected, TakeNotes());
    }

    [Theory]
    [InlineData(MenuSource.Talewright, true, "key")]
    [InlineData(MenuSource.FerrowUiPrefab, true, "key")]
    [InlineData(MenuSource.FerrowUiPrefab, false, "")]
    public void An_item_dragged_out_of_its_menu_is_used_where_it_is_dropped(MenuSource source, bool onDoor, string expected)
    {
        Settings.inventoryDragDrop = true;
        Run.PointAtSlot(Run.ShowMenu(source, MenuInventoryBoxTests.NewBox()).elements[0]);

        Input.Mouse.Press(0);
        // Holding the button for 0.2 seconds while the pointer rests on the item begins the drag;
        // the pointer leaves the menu afterwards.
        Run.Seconds(0.2f);
        Hover(onDoor ? AtDoor : AtNothing);
        Assert.Equal(DragState.Inventory, KickStarter.playerInput.dragState);
        Input.Mouse.Release(0);
        Run.Seconds(0.2f);

        Assert.Equal(expected, TakeNotes());
        // The item must be let go wherever it was dropped, over the door or over nothing.
        Assert.Null(Inventory.SelectedItem);
    }

    [Theory]
    [MemberData(nameof(Sources))]
    public void A_hot_key_chooses_a_verb_whose_icon_the_bar_shows(MenuSource source)
    {
        Settings.interactionMethod = TLW_InteractionMethod.ChooseInteractionThenHotspot;
        Cursors.allowIconInput = true;
        // The same texture object goes to the verb's icon and to the local variable, so the drawn
        // item can be recognised by reference.
        Texture icon = Cursors.cursorIcons[2].texture = new Texture(32, 32);
        Run.ShowMenu(source, new MenuInteraction { iconID = Talk });
        Assert.Contains(LastFrame.Items, item => item.Texture == icon);

        // The input name is "Icon_" followed by the verb's label without its space. No slot is
        // clicked: the key press alone has to choose the verb.
        KickStarter.playerInput.SimulateInputButton("Icon_Talkto");
        Click(AtDoor);

        Assert.Equal("talk", TakeNotes());
    }

    /// <summary>
    /// Draws the verb as text, because ShownTexts could not find an icon that was drawn as a
    /// texture.
    /// </summary>
    private static MenuInteraction NewIcon(int verb) => new() { iconID = verb, displayType = TLW_DisplayType.TextOnly };

    /// <summary>
    /// Sets the interaction method as well as adding the menu, so a test that needs another method
    /// must set it afterwards. The elements keep their order, which lets callers reach them by
    /// index in the returned menu.
    /// </summary>
    private static Menu AddInteractionMenu(MenuSource source, params MenuElement[] elements)
    {
        Settings.interactionMethod = TLW_InteractionMethod.ChooseHotspotThenInteraction;
        Menu definition = TestMenus.Define(source, elements);
        definition.appearType = AppearType.OnInteraction;
        return TestMenus.Add(definition);
    }
}
