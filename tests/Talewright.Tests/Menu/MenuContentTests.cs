/*
 * Checks how menu elements follow game state: list offsets, variables, speech, timers, save locks,
 * the player's choices and links from the scene. Most tests set up the managers first, show a
 * menu, change the state, let frames pass, and then read the drawn texts or the UI component
 * behind the element. The Rows element supplies a list of known length, so offsets can be
 * predicted without real items.
 */
namespace TLW.Tests;

public class MenuContentTests
{
    /// <summary>A list that shows four entries at a time.</summary>
    public sealed class Rows : MenuElement
    {
        public int count = 10;

        /// <summary>
        /// Hands the window of four and the total to the inherited overload, which keeps the offset
        /// in range and raises the shift event.
        /// </summary>
        public override void Shift(TLW_ShiftInventory shiftType, int amount) => Shift(shiftType, 4, count, amount);

        /// <summary>
        /// Looks only at the forward end, whatever the direction. With ten entries it is true up to
        /// offset 5 and false at 6, where the last four are in view.
        /// </summary>
        public override bool CanBeShifted(TLW_ShiftInventory shiftType) => offset < count - 4;
    }

    [Theory]
    [InlineData(10, TLW_ShiftInventory.ShiftNext, 6, 2)]
    [InlineData(10, TLW_ShiftInventory.ShiftPrevious, 0, 0)]
    [InlineData(2, TLW_ShiftInventory.ShiftNext, 0, 0)]
    public void Shifting_stops_at_the_ends_of_a_list(int count, TLW_ShiftInventory direction, int offset, int events)
    {
        using var run = TestRun.Open("Yard");
        Rows rows = new() { count = count };
        int raised = 0;
        EventManager.OnMenuElementShift += (_, _) => raised++;

        // With ten entries the offset goes 0, 5, 6, 6, so just two of the three calls move it and
        // raise an event. Backwards from 0, or with two entries that fit the window, nothing
        // moves.
        for (int i = 0; i < 3; i++)
            rows.Shift(direction, 5);

        Assert.Equal(offset, rows.GetOffset());
        Assert.Equal(events, raised);
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void A_shift_button_hides_on_the_last_page(MenuSource source)
    {
        using var run = TestRun.Open("Yard");
        MenuButton next = new()
        {
            label = "More",
            buttonClickType = TLW_ButtonClickType.OffsetElementSlot,
            inventoryBoxTitle = "Rows",
            shiftInventory = TLW_ShiftInventory.ShiftNext,
            shiftAmount = 4,
            onlyShowWhenEffective = true,
        };
        Menu menu = run.ShowMenu(source, next, new Rows { title = "Rows" });

        run.ClickSlot(menu.elements[0]);
        Assert.Contains("More", TestMenus.ShownTexts());
        // The first click moves the offset from 0 to 4, which leaves entries to reach. This one is
        // cut short at 6, where CanBeShifted turns false and the button hides.
        run.ClickSlot(menu.elements[0]);
        Assert.DoesNotContain("More", TestMenus.ShownTexts());
    }

    [Fact]
    public void A_flick_of_the_wheel_scrolls_one_step()
    {
        using var run = TestRun.Open("Yard");
        Menu definition = TestMenus.Define(MenuSource.FerrowUiPrefab, new Rows { title = "Rows" });
        definition.canvas!.GameObject.Add<MousewheelScrollingUI>().elementToScroll = "Rows";
        Menu menu = run.ShowMenu(definition);

        // Three frames of -1 in a row count as one flick. The 0 ends it, so the last -1 starts a
        // second one and the offset ends at 2, not 4.
        foreach (float wheel in new[] { -1f, -1, -1, 0, -1 })
        {
            KickStarter.playerInput.InputGetAxisDelegate = axis => axis == "Mouse ScrollWheel" ? wheel : 0;
            run.Frames();
        }

        Assert.Equal(2, menu.elements[0].GetOffset());
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void Labels_follow_a_variable_and_report_a_missing_one_once(MenuSource source)
    {
        using var run = TestRun.Open("Yard");
        KickStarter.variablesManager.vars.Add(new GVar { id = 101, type = VariableType.Integer });
        // The runtime variables have to take over the new definition before a value can be set for
        // ID 101.
        KickStarter.runtimeVariables.TransferFromManager();
        run.ShowMenu(
            source,
            new MenuLabel { label = "Coins: [var:101]" },
            new MenuLabel { labelType = TLW_LabelType.GlobalVariable, variableID = 101 },
            new MenuLabel { labelType = TLW_LabelType.GlobalVariable, variableID = 999 }
        );

        GlobalVariables.SetIntegerValue(101, 12);
        run.Frames();

        Assert.Equal(["Coins: 12", "12"], TestMenus.ShownTexts());
        // The label for 999 is drawn in more than one frame, yet the warning may be logged only
        // once. That label also adds no text to the list above.
        Assert.Single(run.Logged(LogKind.Warning), line => line.Contains("cannot display Global Variable 999"));
    }

    [Fact]
    public void A_typewriter_label_holds_the_whole_line_and_reveals_it()
    {
        using var run = TestRun.Open("Yard");
        KickStarter.speechManager.scrollNarration = true;
        const string Line = "A rather long line that takes a while to scroll in.";
        Menu menu = run.ShowMenu(
            MenuSource.FerrowUiPrefab,
            new MenuLabel { labelType = TLW_LabelType.DialogueLine, hideScrollingCharacters = true }
        );
        UiText text = ((MenuLabel)menu.elements[0]).uiText!;

        Speech speech = KickStarter.dialog.StartDialog(null, Line)!;
        // Stops in the middle of the scroll, since a finished line could not tell revealing from
        // showing everything at once.
        run.Until(() => speech.CurrentCharIndex > 5, 5);

        Assert.Equal(Line, text.Text);
        // The component already holds all 51 characters, and only the visible count grows. The
        // upper bound proves that most of the line is still hidden.
        Assert.InRange(text.VisibleCharacters, 5, 15);
    }

    [Fact]
    public void An_inverted_smoothed_timer_moves_steadily_to_its_target()
    {
        using var run = TestRun.Open("Yard");
        Timer timer = new() { id = 7 };
        KickStarter.variablesManager.timers.Add(timer);
        MenuTimer element = new()
        {
            timerType = TLW_TimerType.Timer,
            timerID = 7,
            doInvert = true,
            smoothingFactor = 0.5f,
        };
        UiSlider slider = ((MenuTimer)run.ShowMenu(MenuSource.FerrowUiPrefab, element).elements[0]).uiSlider!;

        // Changing the range after the slider is on show moves its target, which gives the
        // smoothing a distance to cover.
        timer.minValue = -30;
        List<float> values = [];
        for (int frame = 0; frame < 180; frame++)
        {
            run.Frames();
            values.Add(slider.Value);
        }

        // The values must equal their own descending order, so a single step back up, from
        // overshoot or jitter, fails the test.
        Assert.Equal(values.OrderDescending(), values);
        // A first value near the start shows that the slider does not jump. The end value of 0.25
        // is the inverted form of 0.75.
        Assert.True(values[0] > 0.8f);
        Assert.Equal(0.25f, values[^1], 0.01f);
        Assert.False(slider.IsInteractable);
    }

    [Fact]
    public void The_pause_menu_hides_its_save_button_while_saving_is_locked()
    {
        using var run = TestRun.Open("Yard");
        Menu definition = TestMenus.Define(MenuSource.Talewright, new MenuButton { title = "SaveButton" });
        // Only the titles "Pause" and "SaveButton" tie this definition to saving, so changing
        // either would take the point out of the test.
        definition.title = "Pause";
        KickStarter.playerMenus.SetManualSaveLock(true);

        Assert.False(run.ShowMenu(definition).elements[0].IsVisible);
        // Hiding the button asks about the lock without logging. The warning appears only after
        // the call with showDebug below.
        Assert.DoesNotContain(run.Logged(LogKind.Warning), line => line.StartsWith("Cannot save"));
        Assert.True(PlayerMenus.IsSavingLocked(showDebug: true));
        Assert.StartsWith("Cannot save at this time - saving has been manually locked.", run.Logged(LogKind.Warning).Last());
    }

    [Theory]
    [InlineData(TLW_LabelType.InventoryProperty, "12")]
    [InlineData(TLW_LabelType.DocumentTitle, "Letter")]
    [InlineData(TLW_LabelType.SelectedObjective, "Escape")]
    public void A_label_follows_what_the_player_has_chosen(TLW_LabelType type, string expected)
    {
        using var run = TestItems.Open();
        InventoryManager manager = KickStarter.inventoryManager;
        manager.invVars = [new InvVar(0, VariableType.Integer)];
        // Each coin is worth 4 and three are carried, so multiplying by the item count gives the
        // expected 12.
        TestItems.Item(TestItems.Coin).vars = [new InvVar(0, VariableType.Integer) { IntegerValue = 4 }];
        manager.documents = [new(0) { title = "Letter" }];
        manager.objectives = [new() { title = "Escape" }];
        TestItems.Carry("coin3");
        run.ShowMenu(MenuSource.Talewright, new MenuLabel { labelType = type, multiplyByItemCount = true });
        Assert.Empty(TestMenus.ShownTexts());

        // An item, a document and an objective are chosen in every case, so the label type alone
        // decides which one is shown.
        TestItems.Inventory.SelectItemByID(TestItems.Coin);
        KickStarter.runtimeDocuments.OpenDocument(manager.documents[0]);
        new ActionObjectiveSet { selectAfter = true }.Run();
        run.Frames();

        Assert.Equal(expected, TestMenus.ShownTexts()[0]);
    }

    [Fact]
    public void A_text_in_the_scene_mirrors_and_clicks_its_element()
    {
        using var run = TestRun.Open("Yard");
        run.ShowMenu(MenuSource.Talewright, new MenuToggle { title = "Lamp", label = "Lamp" });
        GameObject sign = new("Sign");
        WorldText text = sign.Add<WorldText>();
        MenuLink link = sign.Add<MenuLink>();
        link.menuName = "Test";
        link.elementName = "Lamp";
        link.setTextLabels = true;
        run.Frames(2);

        // Clicks the toggle through the link. The sign then has to show the element's new text,
        // state included, which takes a few frames to arrive.
        link.Interact();
        run.Frames(3);

        Assert.Equal("Lamp : On", text.Text);
    }
}
