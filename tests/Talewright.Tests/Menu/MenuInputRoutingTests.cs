/*
 * Checks which element receives mouse, touch and controller input, and where the selection goes
 * when widgets or menus disappear. A test calls the local Open with an input method, shows its
 * menus, then drives the simulated devices frame by frame. Clicks arrive through
 * OnMenuElementClick and are gathered in _clicked, which most assertions compare with the expected
 * titles. Frames must pass between a change of input and the check, because the menus react as the
 * run advances.
 */
namespace TLW.Tests;

public class MenuInputRoutingTests
{
    /// <summary>
    /// Titles of the clicked elements in order of arrival. It starts empty for each case, since
    /// xUnit creates a new instance of the class for every one.
    /// </summary>
    private readonly List<string> _clicked = [];

    /// <summary>
    /// Sets the input method while the run opens and subscribes to clicks once it has. The caller
    /// owns the returned run and must dispose it.
    /// </summary>
    private TestRun Open(InputMethod method)
    {
        var run = TestRun.Open("Yard", settings => settings.inputMethod = method);
        EventManager.OnMenuElementClick += (_, element, _, _) => _clicked.Add(element.title);
        return run;
    }

    /// <summary>
    /// The label at index 0 cannot be selected, so automatic selection lands on Resume at index 1,
    /// with Quit at index 2. Tests below use these indices.
    /// </summary>
    private static Menu PauseMenu(MenuSource source)
    {
        Menu definition = TestMenus.Define(
            source,
            new MenuLabel(),
            new MenuButton { title = "Resume" },
            new MenuButton { title = "Quit" }
        );
        definition.pauseWhenEnabled = true;
        definition.autoSelectFirstVisibleElement = true;
        return definition;
    }

    [Fact]
    public void Of_overlapping_menus_only_the_front_one_is_clicked()
    {
        using TestRun run = Open(InputMethod.MouseAndKeyboard);
        TestMenus.Add(TestMenus.Define(MenuSource.Talewright, new MenuButton { title = "Back" }));
        Menu front = run.ShowMenu(MenuSource.Talewright, new MenuButton { title = "Front" });
        // Back is turned on last yet must not get the click: being added later puts Front on top,
        // not being opened later.
        PlayerMenus.GetMenus()[0].TurnOn();

        run.ClickSlot(front.elements[0]);

        Assert.Equal(["Front"], _clicked);
    }

    /// <summary>
    /// A framework-drawn menu clicks on press unless touchUpWhenPaused is set, while a canvas
    /// button waits for the release in any case. The final comparison also proves that a release
    /// after a click on press does not click a second time.
    /// </summary>
    [Theory]
    [InlineData(MenuSource.Talewright, false, 1)]
    [InlineData(MenuSource.Talewright, true, 0)]
    [InlineData(MenuSource.FerrowUiPrefab, false, 0)]
    public void A_tap_clicks_once_on_press_or_on_release(MenuSource source, bool touchUp, int clicksWhileDown)
    {
        using TestRun run = Open(InputMethod.TouchScreen);
        KickStarter.settingsManager.touchUpWhenPaused = touchUp;
        Menu menu = run.ShowMenu(PauseMenu(source));

        Input.Touchscreen.Press(0, MenuSpace.GuiToScreen(menu.GetSlotCentre(menu.elements[2], 0)));
        run.Frames(3);
        Assert.Equal(clicksWhileDown, _clicked.Count);
        Input.Touchscreen.Release(0);
        run.Frames(3);

        Assert.Equal(["Quit"], _clicked);
    }

    [Fact]
    public void A_controller_moves_one_slot_per_push_and_clicks_the_selected_one()
    {
        using TestRun run = Open(InputMethod.KeyboardOrController);
        Menu definition = PauseMenu(MenuSource.Talewright);
        // Catches a selection that moves too often: the stick is held for ten frames, and a second
        // step would go from Quit to this button.
        definition.elements.Add(new MenuButton { title = "Too far" });
        run.ShowMenu(definition);

        Input.Gamepad.Set("leftStick/y", -1);
        run.Frames(10);
        Input.Gamepad.Set("buttonSouth", 1);
        run.Frames(3);

        Assert.Equal(["Quit"], _clicked);
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void A_controller_can_click_one_button_right_after_the_other(MenuSource source)
    {
        using TestRun run = Open(InputMethod.KeyboardOrController);
        run.ShowMenu(PauseMenu(source));
        run.Frames(3);

        Push("buttonSouth", 1);
        Push("leftStick/y", -1);
        Push("buttonSouth", 1);

        // The second press starts 0.05 + 0.03 + 0.05 + 0.03 = 0.16 seconds after the first, so
        // neither the click nor the move may block input for longer than these gaps.
        Assert.Equal(["Resume", "Quit"], _clicked);

        void Push(string control, float value)
        {
            Input.Gamepad.Set(control, value);
            run.Seconds(0.05f);
            Input.Gamepad.Set(control, 0);
            run.Seconds(0.03f);
        }
    }

    /// <summary>
    /// With an empty name the listener does nothing and the menu falls back to Resume, its first
    /// button still visible. With Quit, the choice made by the listener has to stand.
    /// </summary>
    [Theory]
    [InlineData("", "Resume")]
    [InlineData("Quit", "Quit")]
    public void When_the_selected_widget_is_hidden_the_selection_stays_in_its_menu(string chosenByListener, string selected)
    {
        using TestRun run = Open(InputMethod.KeyboardOrController);
        TestMenus.Add(PauseMenu(MenuSource.FerrowUiPrefab));
        Menu definition = TestMenus.Define(
            MenuSource.FerrowUiPrefab,
            new MenuInventoryBox { title = "Items" },
            new MenuButton { title = "Resume" },
            new MenuButton { title = "Quit" }
        );
        definition.pauseWhenEnabled = true;
        KickStarter.inventoryManager.items.Add(new InvItem { id = 7, label = "Key" });
        KickStarter.runtimeInventory.Add(7);
        Menu menu = run.ShowMenu(definition);
        // A second open menu with a Resume button of its own gives the selection somewhere wrong
        // to go. The final check therefore asks the element of this menu, not just for a title.
        PlayerMenus.GetMenus()[0].TurnOn(false);
        run.Frames(3);
        menu.Select("Items");
        run.Frames(3);
        EventManager.OnHideSelectedElement += (_, _, _) =>
        {
            if (chosenByListener.Length > 0)
                menu.Select(chosenByListener);
        };

        // The key is the sole item shown in the box, so removing it hides the selected slot and
        // raises OnHideSelectedElement.
        KickStarter.runtimeInventory.Remove(7);
        run.Frames(4);

        Assert.True(menu.GetElementWithName(selected)!.IsSelectedByEventSystem(0));
    }

    [Fact]
    public void The_selection_returns_to_the_menu_below_and_survives_a_screenshot()
    {
        using TestRun run = Open(InputMethod.KeyboardOrController);
        TestMenus.Add(PauseMenu(MenuSource.FerrowUiPrefab));
        Menu top = TestMenus.Add(PauseMenu(MenuSource.FerrowUiPrefab));
        Menu below = PlayerMenus.GetMenus()[0];
        below.TurnOn();
        top.TurnOn();
        run.Frames(2);
        Assert.True(top.elements[1].IsSelectedByEventSystem(0));

        top.TurnOff();
        run.Frames(2);
        // The backup switches the canvas off, which would lose the event system's selection. After
        // the restore, Resume in the lower menu must be selected again without another frame.
        KickStarter.playerMenus.PreScreenshotBackup();
        Assert.False(below.runtimeCanvas!.IsActiveAndEnabled);
        KickStarter.playerMenus.PostScreenshotBackup();

        Assert.True(below.elements[1].IsSelectedByEventSystem(0));
    }

    /// <summary>
    /// Traces three presses. The first turns the journal from page a to b, its last, so Next has no
    /// effect any more and hides, and the selection falls to Resume. The second press clicks
    /// Resume. Then the item box is selected and emptied, the selection falls to Resume again, and
    /// the third press clicks it. Both hide styles must behave alike.
    /// </summary>
    [Theory]
    [InlineData(UISelectableHideStyle.DisableObject)]
    [InlineData(UISelectableHideStyle.DisableInteractability)]
    public void A_controller_goes_on_after_the_last_page_and_the_last_item(UISelectableHideStyle style)
    {
        using TestRun run = Open(InputMethod.KeyboardOrController);
        Menu definition = TestMenus.Define(
            MenuSource.FerrowUiPrefab,
            new MenuButton { title = "Resume" },
            new MenuJournal { title = "Book", pages = [new JournalPage(-1, "a"), new JournalPage(-1, "b")] },
            new MenuButton
            {
                title = "Next",
                buttonClickType = TLW_ButtonClickType.OffsetJournal,
                inventoryBoxTitle = "Book",
                shiftInventory = TLW_ShiftInventory.ShiftNext,
                onlyShowWhenEffective = true,
                uiSelectableHideStyle = style,
            },
            new MenuInventoryBox { title = "Items" }
        );
        definition.pauseWhenEnabled = definition.autoSelectFirstVisibleElement = true;
        KickStarter.inventoryManager.items.Add(new InvItem { id = 7, label = "Key" });
        KickStarter.runtimeInventory.Add(7);
        Menu menu = run.ShowMenu(definition);

        menu.Select("Next");
        run.Frames(2);
        Press("buttonSouth");
        Press("buttonSouth");
        menu.Select(menu.elements[3]);
        run.Frames(2);
        KickStarter.runtimeInventory.Remove(7);
        run.Frames(3);
        Press("buttonSouth");

        Assert.Equal("Next Resume Resume", string.Join(" ", _clicked));

        void Press(string button)
        {
            Input.Gamepad.Set(button, 1);
            run.Frames(3);
            // The button has to come up between presses to count as a new one, and the pause lets
            // the selection settle.
            Input.Gamepad.Set(button, 0);
            run.Seconds(0.3f);
        }
    }

    [Theory]
    [InlineData(MenuSource.Talewright, false)]
    [InlineData(MenuSource.Talewright, true)]
    [InlineData(MenuSource.FerrowUiPrefab, false)]
    [InlineData(MenuSource.FerrowUiPrefab, true)]
    public void A_cutscene_blocks_clicks_unless_the_menu_allows_them(MenuSource source, bool allows)
    {
        using TestRun run = Open(InputMethod.MouseAndKeyboard);
        Menu menu = run.ShowMenu(source, new MenuButton());
        menu.canClickInCutscene = allows;
        // Cutscene mode starts after the menu is open, and one frame passes so that the state is
        // in force before the click.
        KickStarter.stateHandler.EnforceCutsceneMode = true;
        run.Frames();

        run.ClickSlot(menu.elements[0]);

        Assert.Equal(allows ? 1 : 0, _clicked.Count);
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void A_controller_presses_the_button_of_a_menu_that_appears_with_a_cutscene(MenuSource source)
    {
        using TestRun run = Open(InputMethod.KeyboardOrController);
        KickStarter.menuManager.keyboardControlWhenCutscene = true;
        Menu definition = TestMenus.Define(source, new MenuButton { title = "Skip" });
        definition.appearType = AppearType.DuringCutscene;
        // Both flags are needed: without the first the click is blocked in the cutscene, and
        // without the second no button is selected for the controller to press.
        definition.canClickInCutscene = definition.autoSelectFirstVisibleElement = true;
        TestMenus.Add(definition);
        // The pause action keeps the cutscene going while the menu appears and the button is
        // pressed.
        Cutscenes.Start(ActionPause.CreateNew(3));
        run.Frames(5);

        Input.Gamepad.Set("buttonSouth", 1);
        run.Frames(5);

        Assert.Equal(["Skip"], _clicked);
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void Hovering_is_announced_on_change_and_sets_the_cursor(MenuSource source)
    {
        using TestRun run = Open(InputMethod.MouseAndKeyboard);
        Menu menu = run.ShowMenu(source, new MenuButton(), new MenuButton { changeCursor = true, cursorID = 4 });
        List<int?> hovered = [];
        EventManager.OnMouseOverMenu += (_, element, _) => hovered.Add(element?.ID);

        // Pointing twice at the same element must not announce it again, so four moves give two
        // entries, 0 and 1. These are element IDs, which here match the order in the menu.
        foreach (int index in new[] { 0, 0, 1, 1 })
            run.PointAtSlot(menu.elements[index]);

        Assert.Equal([0, 1], hovered);
        Assert.Equal(4, KickStarter.playerMenus.GetElementOverCursorID());
    }

    [Fact]
    public void Open_menus_allocate_nothing_while_nothing_changes()
    {
        using TestRun run = Open(InputMethod.MouseAndKeyboard);
        foreach (MenuSource source in new[] { MenuSource.Talewright, MenuSource.FerrowUiPrefab })
        {
            // One menu for every appear type and both sources, so that the checks for hidden menus
            // are measured as well as those for visible ones.
            foreach (AppearType appearType in Enum.GetValues<AppearType>())
            {
                Menu definition = TestMenus.Define(source, new MenuButton(), new MenuLabel(), new MenuTimer());
                definition.appearType = appearType;
                KickStarter.menuManager.menus.Add(definition);
            }
        }
        KickStarter.playerMenus.RebuildMenus();
        // Lets allocations that happen once, such as those of the first layout, pass before the
        // measured 30 frames.
        run.Frames(30);

        Assert.Equal(0, Allocated.By(() => run.Frames(30)));
    }
}
