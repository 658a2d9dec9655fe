/*
 * Plays the yard with a simulated mouse and keyboard and checks clicks, tooltips, paging,
 * shortcuts, speech skipping and saved games. Click first moves the pointer and lets frames pass,
 * then presses through the base class's Hold, so hovering is settled before the button goes down.
 * Played covers the run so far, so a test that clicks several times also proves that the earlier
 * clicks ran no section. The last tests swap RuntimeGameState.InputHandlerInfo by hand to save
 * under one input method and load under another.
 */
namespace Corvel.Tests;

public sealed class MouseInputHandlerTests() : InputHandlerTest(InputMethod.MouseAndKeyboard)
{
    private const int Left = 0;
    private const int Right = 1;

    [Fact]
    public void A_click_on_a_hotspot_and_then_on_a_verb_runs_it_and_nothing_is_missing_from_the_map()
    {
        Click(At(Door));
        Click(Verb("Pick"));
        Assert.Equal("Door_Pick", Played);
        Assert.Empty(Run.Warnings);
    }

    [Fact]
    public void The_verbs_close_as_the_walk_to_the_hotspot_begins()
    {
        // With a walk first, the verb has not run yet when Click returns, so Played is still empty
        // although the menu is already off.
        Door.useButtons.ForEach(button => button.playerAction = PlayerAction.WalkTo);
        Click(At(Door));
        Click(Verb("Pick"));
        Assert.Equal(("", true), (Played, RuntimeMenu.InteractionMenu.IsOff()));
    }

    [Fact]
    public void The_verbs_of_a_hotspot_close_when_another_player_takes_over()
    {
        Click(At(Door));
        Assert.True(RuntimeMenu.InteractionMenu.IsOn());
        RuntimeMenu.SwitchToPlayer(2);
        Run.UntilStoryRests();
        // The menu may still be fading when the story rests, so half a second passes before it is
        // checked.
        Run.Seconds(0.5f);
        Assert.True(RuntimeMenu.InteractionMenu.IsOff());
    }

    /// <summary>
    /// Columns: item held beforehand, slot clicked, mouse button, item selected afterwards,
    /// sections played. Key is selected by the left button and examined by the right, while Card is
    /// examined by the left. With an item in hand, a left click combines where a combination
    /// exists, and otherwise the item is put back, as it is by a right click.
    /// </summary>
    [Theory]
    [InlineData(null, KeySlot, Left, "Key", "")]
    [InlineData(null, KeySlot, Right, null, "Examine_Key")]
    [InlineData(null, CardSlot, Left, null, "Examine_Card")]
    [InlineData(null, CardSlot, Right, null, "")]
    [InlineData(RopeSlot, KeySlot, Left, null, "Combine_Key_Rope")]
    [InlineData(OilSlot, KeySlot, Left, null, "")]
    [InlineData(RopeSlot, KeySlot, Right, null, "")]
    public void A_click_on_an_item_selects_examines_combines_or_puts_back(
        int? held,
        int slot,
        int button,
        string? selected,
        string played
    )
    {
        // Picking up the held item plays nothing, so whatever Played shows comes from the second
        // click.
        if (held is not null)
            Click(Slot(held.Value));
        Click(Slot(slot), button);
        Assert.Equal((selected, played), (Selected, Played));
    }

    [Fact]
    public void The_cursor_shows_where_the_selected_item_has_no_use_and_a_click_there_does_nothing()
    {
        Click(Slot(KeySlot));
        // The Key can be combined with Rope and used on Door, so the cursor stays normal there, as
        // it does over the first portrait. Oil Can and Gate have no use for it.
        Vector2[] places = [Slot(OilSlot), Slot(RopeSlot), At(Gate), At(Door), Portrait(1)];
        Assert.Equal([true, false, true, false, false], places.Select(ShowsNoComboAt));

        // Gate is an exit, so a click that was not blocked could send the player walking.
        // Comparing positions shows that the Key prevents that as well.
        Vector3 start = Run.Player.Transform.Position;
        Click(At(Gate));
        Assert.Equal(("", start), (Played, Run.Player.Transform.Position));
        // The clicks on the slots may not run a section either: the final Played has to be
        // Door_Key alone.
        Click(Slot(KeySlot));
        Click(Slot(RopeSlot), Right);
        Click(Slot(KeySlot));
        Click(At(Door));
        Assert.Equal("Door_Key", Played);
    }

    [Fact]
    public void The_tooltip_shows_which_mouse_button_does_what_with_an_item()
    {
        // A horizontal scale of -1 mirrors the picture to mean the right button, and 1 means the
        // left. Key is looked at with the right and picked with the left, whereas Card is looked
        // at with the left.
        Assert.Equal([("Look", -1), ("Pick", 1)], ButtonsShownAt(KeySlot));
        Assert.Equal([("Look", 1)], ButtonsShownAt(CardSlot));
        // Both buttons share one sprite, so only the mirroring tells them apart. The entries
        // checked are those of the slot hovered last.
        Assert.All(TooltipEntries, entry => Assert.Equal("English", entry.IconImage.Sprite?.Name));

        (string, float)[] ButtonsShownAt(int slot)
        {
            MoveTo(Slot(slot));
            // The spread reads the entries at once, before the next MoveTo changes what the
            // tooltip shows.
            return [.. TooltipEntries.Select(entry => (entry.Container.Name, entry.IconImage.Transform.LocalScale.X))];
        }
    }

    [Fact]
    public void A_key_pages_once_a_press_and_repeats_while_held_and_the_wheel_pages_back()
    {
        UiImage nextArrow = RuntimeMenu.inventoryNextButton.uiButton!.GameObject.Get<UiImage>()!;
        Press(Key.RightArrow);
        Assert.Equal((1, 1f), (InventoryOffset, nextArrow.Color.A));
        // A positive turn of the wheel goes back a slot, from offset 1 to 0.
        Input.Mouse.Turn(new Vector2(0, 120));
        Run.Frames(2);
        Assert.Equal(0, InventoryOffset);

        // The press itself moves one slot and the repeat another. Offset 2 is the end, six items
        // less four slots, and there the arrow dims to 0.3.
        Hold(() => Input.Keyboard.Press(Key.RightArrow), () => Input.Keyboard.Release(Key.RightArrow), seconds: 0.5f);
        Assert.Equal((2, 0.3f), (InventoryOffset, nextArrow.Color.A));
    }

    [Fact]
    public void A_key_that_was_held_before_repeats_no_sooner()
    {
        // A hold of 0.3 seconds is too short to repeat, while 0.5 seconds is enough in the test
        // above. If the time held were carried over, the second round would reach 0.6 seconds and
        // page twice.
        for (int i = 0; i < 3; i++)
        {
            Hold(() => Input.Keyboard.Press(Key.RightArrow), () => Input.Keyboard.Release(Key.RightArrow), seconds: 0.3f);
            Assert.Equal(1, InventoryOffset);
            Press(Key.LeftArrow);
            Assert.Equal(0, InventoryOffset);
        }
    }

    [Fact]
    public void During_choices_the_keys_page_them_unless_control_is_held_and_the_inventory_stays()
    {
        Run.PlayStitch("Yard.ask");
        Run.Seconds(0.5f);
        Press(Key.DownArrow);
        Press(Key.RightArrow);
        Input.Keyboard.Press(Key.LeftControl);
        Press(Key.DownArrow);
        // The choices end one step on after Down, Right and Down with control. The inventory stays
        // at 0, although Right pages it outside a conversation.
        Assert.Equal((1, 0), (RuntimeMenu.conversationList.GetOffset(), InventoryOffset));
    }

    [Fact]
    public void The_time_keys_step_through_the_speeds()
    {
        Key[] keys = [Key.F6, Key.F6, Key.F6, Key.F6, Key.F5, Key.F5, Key.F5, Key.F5];
        // Each speed is read right after its own press, in order. From 1 the steps up are 2, 10
        // and 100, where a fourth press changes nothing, and the way down ends at 1 in the same
        // manner.
        Assert.Equal([2, 10, 100, 100, 10, 2, 1, 1], keys.Select(TimeScaleAfter));

        float TimeScaleAfter(Key key)
        {
            Press(key);
            return Time.Scale;
        }
    }

    [Fact]
    public void Shortcuts_do_nothing_while_a_text_field_has_the_focus()
    {
        // An item is held beforehand so that a shortcut which drops or uses it would show in
        // Selected.
        Click(Slot(KeySlot));
        MoveTo(new Vector2(200, 200));
        RuntimeGameState.IsInTextInputMode = true;
        // Messages from the setup are dropped, so that the empty log at the end speaks for the
        // keys alone.
        Run.ClearLog();
        foreach (Key key in new[] { Key.RightArrow, Key.J, Key.H, Key.Escape, Key.F2, Key.F4, Key.F6, Key.F9, Key.F10 })
            Press(key);

        // Each value would betray a different shortcut: paging, time speed, a section that ran, or
        // the item being put back.
        Assert.Equal((0, 1f, "", "Key"), (InventoryOffset, Time.Scale, Played, Selected));
        Assert.True(RuntimeMenu.InGameMenu.IsOn());
        Assert.False(RuntimeGameState.IsQuitting);
        Assert.Empty(Run.Messages);
    }

    [Fact]
    public void Skipping_a_line_keeps_the_cutscene_until_the_key_is_up()
    {
        // A minimum of five seconds keeps the line from ending by itself during the test, so only
        // the key can end it.
        KickStarter.speechManager.minimumDisplayTime = 5;
        KickStarter.speechManager.allowSpeechSkipping = true;
        Run.Start("Ann: Wait for it.");
        Run.Seconds(0.5f);
        Input.Keyboard.Press(Key.Space);
        // The line has ended here but Space is still down. Half a second later the game must still
        // be in the cutscene, or the same key press could act on gameplay.
        Run.UntilStoryRests(atMostSeconds: 0.5f);
        Run.Seconds(0.5f);
        Assert.True(KickStarter.stateHandler.IsInCutscene());

        Input.Keyboard.Release(Key.Space);
        Run.Frames(3);
        Assert.True(KickStarter.stateHandler.IsInGameplay());
    }

    [Fact]
    public void The_pause_after_a_skipped_line_is_skipped_too()
    {
        KickStarter.speechManager.minimumDisplayTime = 5;
        KickStarter.speechManager.allowSpeechSkipping = true;
        // The pause is far longer than the 0.45 seconds that Press takes, so the log message can
        // only arrive in time if the pause is cut short as well.
        Run.Start("Ann: Wait for it.", "<< 5", "$log(done)");
        Run.Seconds(0.5f);
        Press(Key.Space);
        Assert.Contains("done", Run.Messages);
    }

    [Fact]
    public void Holding_the_flash_key_shows_the_icons_of_hotspots()
    {
        // A texture made for this test alone lets the drawn picture be searched for it, with no
        // other image to confuse it with.
        Texture icon = new(1, 1);
        KickStarter.settingsManager.hotspotIconDisplay = HotspotIconDisplay.ViaScriptOnly;
        KickStarter.settingsManager.hotspotIcon = HotspotIcon.UseIcon;
        // Every verb gets the texture, so it does not matter which verb supplies the icon of a
        // hotspot.
        KickStarter.cursorManager.cursorIcons.ForEach(verb => verb.texture = icon);
        Input.Keyboard.Press(Key.Tab);
        Run.Seconds(1);
        Assert.True(IsIconDrawn());
        Input.Keyboard.Release(Key.Tab);
        // The icons fade after the key is up, so they get two seconds to disappear from the
        // picture.
        Run.Seconds(2);
        Assert.False(IsIconDrawn());

        bool IsIconDrawn() => GameRun.Current.Picture.Items.ToArray().Any(item => item.Texture == icon);
    }

    [Fact]
    public void Cursors_grow_on_a_narrower_screen()
    {
        // Read before the width changes, because the size in the cursor manager is itself
        // overwritten.
        float wide = KickStarter.cursorManager.pointerIcon.size;
        Run.Display.Width = 960;
        Run.Frames(3);
        Assert.Equal(0.03f, wide, 1e-5f);
        // The size grows by the ratio of the two screen shapes: 0.03 × 1.78 / 1.33 is about 0.040.
        // A cursor from the icon list is checked here, the pointer above.
        Assert.Equal(0.03f * 1.78f / 1.33f, KickStarter.cursorManager.GetCursorIconFromID(4)!.size, 1e-5f);
    }

    [Fact]
    public void The_current_players_button_is_the_large_one()
    {
        // Highlighting 1 before 2 shows that the earlier button returns to 80 when the next one
        // grows to 100.
        RuntimeMenu.HighlightPlayerButton(1);
        RuntimeMenu.HighlightPlayerButton(2);
        SwitchPlayerButtonLogic[] buttons = [.. RuntimeMenu.playerButtons.Select(info => info.LogicComponent!)];
        Assert.Equal([80, 100, 80], buttons.Select(logic => logic.buttonRect.Size.X));
        // The current button has its highlighted colour as its normal one, so it looks highlighted
        // without the pointer.
        Assert.Equal(
            [false, true, false],
            buttons.Select(logic => logic.button.Colors.Normal == logic.button.Colors.Highlighted)
        );
    }

    [Fact]
    public void A_missing_action_reads_as_released_and_warns_every_time()
    {
        Assert.False(KickStarter.playerInput.InputGetButton("Fly"));
        Assert.Equal(0, KickStarter.playerInput.InputGetAxis("Fly"));
        // Two reads give two warnings: the button and the axis each report the name, and a repeat
        // is not suppressed.
        Assert.Equal(2, Run.Warnings.Count(warning => warning.Contains("Input Action 'Fly' not found")));
    }

    [Fact]
    public void Mashing_every_key_never_leaves_the_game_paused_without_a_menu()
    {
        Key[] keys =
        [
            Key.Escape,
            Key.Backspace,
            Key.J,
            Key.H,
            Key.Tab,
            Key.Space,
            Key.Return,
            Key.LeftArrow,
            Key.DownArrow,
            Key.R,
        ];
        // The fixed seed gives the same key presses in each run, so a failure can be repeated.
        Random random = new(1);
        for (int round = 0; round < 150; round++)
        {
            // The three keys are drawn independently, so a round may hold the same key twice.
            Key[] pressed = random.GetItems(keys, 3);
            Array.ForEach(pressed, Input.Keyboard.Press);
            Run.Frames(2);
            Array.ForEach(pressed, Input.Keyboard.Release);
            Run.Frames(3);
            // The rule is checked in both directions: the game is paused exactly when a modal menu
            // shows. A pause without a menu would leave the player stuck.
            Assert.Equal(RuntimeMenu.IsPaused, MenuUtils.ModalMenus.Any(name => MenuUtils.IsShowing(MenuUtils.GetMenu(name))));
        }
    }

    [Fact]
    public void A_game_saved_with_a_controller_goes_on_at_the_mouses_pace_except_where_the_story_has_set_one()
    {
        InputHandlerInfo mouse = RuntimeGameState.InputHandlerInfo;
        RuntimeGameState.InputHandlerInfo = InputHandler.Resolve(InputMethod.KeyboardOrController);
        float pace = Run.Player.walkSpeedScale;
        // Puts the player into the state a controller leaves behind: the pace times the handler's
        // modifier, and below it the running lock.
        Run.Player.walkSpeedScale = pace * RuntimeGameState.InputHandlerInfo.Settings.WalkSpeedModifier;
        foreach (Player player in RuntimeGameState.ScenePlayers)
            player.runningLocked = PlayerMoveLock.AlwaysRun;
        // The story sets Bo's speed itself, so loading must keep the half and not reset it to the
        // full pace.
        Run.Play("$walkSpeed(Bo, 0.5)");
        // Cellar is not the open scene, so its speed exists only as saved text. Loading has to
        // correct that record too, or the player would move at the wrong pace on arriving there.
        string recordElsewhere = Serializer.SaveScriptData(new NPCData { walkSpeed = Run.Player.walkSpeedScale });
        KickStarter.levelStorage.allLevelData.Add(
            new() { sceneName = "Cellar", allScriptData = [new() { objectID = 1, data = recordElsewhere }] }
        );
        Run.Save(5);

        // The mouse has to be active again before loading, since the correction depends on the
        // saved and the current method being different.
        RuntimeGameState.InputHandlerInfo = mouse;
        SaveSystem.LoadGame(5);
        Run.Seconds(1);

        // The modifier is gone again: what was saved as pace times modifier is loaded as pace.
        Assert.Equal(pace, Run.Player.walkSpeedScale);
        Assert.Equal(pace / 2, Find.Component<Char>("Bo").walkSpeedScale);
        recordElsewhere = KickStarter.levelStorage.GetLevelData("Cellar")!.allScriptData[0].data;
        Assert.Equal(pace, Serializer.LoadScriptData<NPCData>(recordElsewhere)!.walkSpeed);
        // The running lock belonged to the controller, so it is lifted for the players in the
        // scene.
        Assert.All(RuntimeGameState.ScenePlayers, player => Assert.Equal(PlayerMoveLock.Free, player.runningLocked));
    }

    [Fact]
    public void A_game_saved_with_the_mouse_keeps_locks_that_a_controller_would_set()
    {
        Run.Play("$menu(Lock, Feedback)");
        // The same lock as in the test above, but set while the mouse is active. Loading must take
        // it as the story's own and leave it, along with the menu lock.
        Run.Player.runningLocked = PlayerMoveLock.AlwaysRun;
        Run.Save(5);
        SaveSystem.LoadGame(5);
        Run.Seconds(1);
        Assert.Equal((PlayerMoveLock.AlwaysRun, true), (Run.Player.runningLocked, RuntimeMenu.FeedbackMenu.isLocked));
    }

    private bool ShowsNoComboAt(Vector2 point)
    {
        MoveTo(point);
        return ShowsNoCombo;
    }

    private void MoveTo(Vector2 point)
    {
        Input.Mouse.MoveTo(point);
        // Hovering is worked out as frames run, so the cursor, the tooltip and the target of a
        // click are only up to date after a few.
        Run.Frames(3);
    }

    private void Click(Vector2 point, int button = Left)
    {
        MoveTo(point);
        Hold(() => Input.Mouse.Press(button), () => Input.Mouse.Release(button));
    }
}
