/*
 * Drives the gamepad handler with simulated sticks, buttons and triggers and checks its two modes:
 * direct mode, where the walking stick moves the player, and cursor mode, where a stick moves a
 * simulated cursor. The base class supplies the run, the scene's hotspots and the record of played
 * stitches. Push presses and releases a control, and PointAt switches to cursor mode before it
 * places the cursor, so a Push with a position always acts in cursor mode. Tests about held
 * controls set the gamepad directly and step the run themselves.
 */
namespace Corvel.Tests;

public sealed class GamepadInputHandlerTests() : InputHandlerTest(InputMethod.KeyboardOrController)
{
    /// <summary>
    /// A value of 1 pushes these sticks to the right, so a walk shows as a growing X.
    /// </summary>
    private const string WalkStick = "leftStick/x";
    private const string CursorStick = "rightStick/x";
    private const string East = "buttonEast";
    private const string South = "buttonSouth";

    private static Vector2 CursorPosition => KickStarter.playerInput.GetMousePosition();

    [Fact]
    public void The_walking_stick_puts_cursor_and_item_away_and_the_cursor_stick_brings_them_back()
    {
        // The key has to be on the cursor first, so that there is an item to put away and bring
        // back.
        Push(East, Slot(KeySlot));
        float start = Run.Player.Transform.Position.X;
        Push(WalkStick);
        Assert.Equal(
            (false, null, PlayerMoveLock.AlwaysRun),
            (GamepadInputHandler.IsCursorMode, Selected, Run.Player.runningLocked)
        );
        Assert.True(Run.Player.Transform.Position.X > start);

        Push(CursorStick);
        Assert.Equal((true, "Key", PlayerMoveLock.Free), (GamepadInputHandler.IsCursorMode, Selected, Run.Player.runningLocked));
        // The cursor doesn't return to its old place but appears at 110 above the player's screen
        // height, within a tolerance of 1.
        Assert.Equal(Camera.Main!.WorldToScreen(Run.Player.Transform.Position).Y + 110, CursorPosition.Y, 1f);
        Assert.Empty(Run.Warnings);
    }

    [Fact]
    public void An_item_that_the_story_took_meanwhile_does_not_return_to_the_cursor()
    {
        Push(East, Slot(KeySlot));
        Push(WalkStick);
        // The key is removed while it is put away. The handler has to look again whether it is
        // still carried before selecting it, and here nothing is selected.
        Inventory.PlayerInvCollection.Delete(Inventory.GetInstance(0));
        Push(CursorStick);
        Assert.Null(Inventory.SelectedInstance);
    }

    /// <summary>
    /// The door has three verbs, so east, south and west each get one and north gets none. With
    /// "Pick" disabled the lower verbs move up, and south runs "Look" instead of going dead.
    /// </summary>
    [Theory]
    [InlineData(East, false, "Door_Talk")]
    [InlineData(South, false, "Door_Pick")]
    [InlineData("buttonWest", false, "Door_Look")]
    [InlineData("buttonNorth", false, "")]
    [InlineData(South, true, "Door_Look")]
    public void The_face_buttons_run_the_enabled_verbs_from_the_highest_icon_down(
        string button,
        bool isPickDisabled,
        string played
    )
    {
        Door.GetUseButton(1)!.isDisabled = isPickDisabled;
        Vector3 start = Run.Player.Transform.Position;
        Push(button, At(Door));
        // Comparing the position as well shows that a face button runs the verb without making the
        // player walk.
        Assert.Equal((played, start), (Played, Run.Player.Transform.Position));
    }

    [Fact]
    public void South_examines_an_item_and_east_takes_it_and_uses_it_on_a_hotspot()
    {
        Push(South, Slot(RopeSlot));
        Push(East, Slot(KeySlot));
        // With an item on the cursor this button plays nothing, neither the door's verb nor the
        // item, so only two stitches are expected.
        Push("buttonWest", At(Door));
        Push(East, At(Door));
        Assert.Equal("Examine_Rope, Door_Key", Played);
    }

    [Fact]
    public void The_cursor_shows_that_an_item_cannot_go_to_its_own_carrier_and_east_hands_it_to_another()
    {
        Push(East, Slot(KeySlot));
        PointAt(new Vector2(300, 200));
        // The key belongs to player 1, so the first portrait refuses it and the second accepts it.
        PointAt(Portrait(1));
        Assert.True(ShowsNoCombo);
        PointAt(Portrait(2));
        Assert.False(ShowsNoCombo);
        Push(East);
        Assert.Equal("_onItemTransfer 1 2 3", Played);
    }

    [Fact]
    public void Flashing_the_hotspots_leaves_the_icons_that_show_with_the_cursor()
    {
        DrawIconsInScene();
        Push("rightStickPress", At(Door));
        Run.Seconds(1);
        // After a second the flash is over. The icon of the hotspot under the cursor is hidden,
        // but the other one must still be fully visible.
        Assert.Equal((0, 1), (IconAlpha("Door"), IconAlpha("Gate")));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_icons_return_after_a_walk_only_if_they_had_been_there(bool hasCursor)
    {
        DrawIconsInScene();
        // The stick decides the mode before the walk: in cursor mode the icons are showing, in
        // direct mode they are not.
        Push(hasCursor ? CursorStick : WalkStick);
        Player bo = Find.Component<Player>("Bo");
        bo.MoveToPoint(bo.Transform.Position + new Vector3(3, 0, 0));
        Push("rightStickPress");
        Run.Seconds(0.3f);
        // In mid-walk the icons are hidden in both rows, even though a flash was just asked for.
        // The rows differ only after the walk.
        Assert.Equal((CharState.Move, 0), (bo.charState, IconAlpha("Gate")));
        Run.Until(() => bo.charState == CharState.Idle);
        Run.Seconds(1);
        Assert.Equal(hasCursor ? 1 : 0, IconAlpha("Gate"));
    }

    [Fact]
    public void The_icons_return_when_the_player_turns_to_a_hotspot_in_mid_walk()
    {
        DrawIconsInScene();
        Push(CursorStick);
        Door.GetUseButton(1)!.playerAction = PlayerAction.WalkTo;
        // The target is far enough away that the player is still walking half a second later, when
        // the door is used.
        Run.Player.MoveToPoint(Run.Player.Transform.Position - new Vector3(9, 0, 0));
        Run.Seconds(0.5f);
        // This replaces the first walk with one to the door. The first never arrives, so the
        // icons' return can't depend on reaching its target.
        KickStarter.playerInteraction.UseHotspot(Door, 1);
        Run.Until(() => Played == "Door_Pick");
        Run.Seconds(1);
        Assert.Equal(1, IconAlpha("Gate"));
    }

    [Fact]
    public void A_button_clicked_earlier_is_not_submitted_again()
    {
        Push(East, At(RuntimeMenu.inventoryNextButton.uiButton));
        // The arrow button was clicked last and may still be the selected control. An offset of 2
        // would mean that the press at the door had clicked it again.
        Push(South, At(Door));
        Assert.Equal(1, InventoryOffset);
    }

    [Fact]
    public void A_hotspot_with_too_many_verbs_is_reported_once_and_shows_no_icons()
    {
        Run.AllowsErrors = true;
        // Three verbs plus an enabled one make four, which is still allowed. The disabled one
        // takes the door over the limit, so disabled verbs count as well.
        Door.useButtons.AddRange([new() { iconID = 2 }, new() { iconID = 4, isDisabled = true }]);
        PointAt(At(Door));
        PointAt(At(Gate));
        // Leaving the door and coming back checks that the same hotspot isn't reported a second
        // time.
        PointAt(At(Door));
        Assert.EndsWith("The maximum number of supported hotspot interactions are 4", Assert.Single(Run.Errors));
        Assert.Empty(TooltipEntries);
    }

    [Fact]
    public void Choices_are_picked_by_selection_page_at_their_end_and_give_the_cursor_back_where_it_was()
    {
        Vector2 place = new(300, 200);
        PointAt(place);
        RuntimeMenu.HideInGameUI();
        Run.PlayStitch("Yard.ask");
        Run.Seconds(0.5f);
        // While choices are open they are picked by selection, so even the cursor stick must not
        // switch to cursor mode.
        Push(CursorStick);
        Assert.False(GamepadInputHandler.IsCursorMode);

        // Four steps down run past the end of the visible page and must bring up the later
        // choices, ending on "Five".
        for (int i = 0; i < 4; i++)
            Push("dpad/down");
        Push(South);
        Run.UntilStoryRests();
        Assert.Equal(("Five", true, place), (Run.Notes[0], GamepadInputHandler.IsCursorMode, CursorPosition));
    }

    [Fact]
    public void The_pause_menu_is_navigated_by_selection_and_the_options_start_on_the_cursor_speed()
    {
        Vector2 place = new(300, 200);
        PointAt(place);
        Push("start");
        // The loop stops at the options button wherever it is in the menu. The limit of six makes
        // a lost selection fail the next assert instead of looping forever.
        for (int i = 0; i < 6 && EventSystem.Current!.Selected?.Name != "OptionsButton"; i++)
            Push("dpad/down");
        Push(East);
        Assert.Equal("CursorSpeed", EventSystem.Current!.Selected?.Name);

        // West leaves the options and start closes the pause menu. After that the cursor is back
        // in the place it had before the pause.
        Push("buttonWest");
        Push("start");
        Assert.Equal((false, true, place), (RuntimeMenu.IsPaused, GamepadInputHandler.IsCursorMode, CursorPosition));
    }

    /// <summary>
    /// With null the selection is simply cleared. The other rows move it to a control of another
    /// menu that is on screen, and the pause menu has to take it back from there too.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData(MenuName.Inventory)]
    [InlineData(MenuName.Callout)]
    public void An_open_menu_gets_its_selection_back_when_another_menu_has_taken_it(MenuName? taker)
    {
        Push("start");
        Push("dpad/down");
        GameObject selected = EventSystem.Current!.Selected!;

        // Navigation reaches whatever is on screen.
        UiControl? widget = null;
        if (taker is { } name)
        {
            Menu menu = RuntimeMenu.GetMenu(name);
            menu.TurnOn(false);
            widget = menu.runtimeCanvas!.GameObject.Get<UiControl>(Scope.Children);
            Assert.NotNull(widget);
        }
        EventSystem.Current.Selected = widget?.GameObject;
        Run.Frames(5);
        Assert.Equal(selected.Name, EventSystem.Current.Selected?.Name);
    }

    [Fact]
    public void A_pause_while_the_choices_fade_out_has_no_cursor_until_it_ends()
    {
        Menu choices = RuntimeMenu.ConversationMenu;
        choices.uiTransitionType = UITransition.CanvasGroupFade;
        // The slow fade keeps the choices on screen long enough to pause in the middle of it.
        choices.fadeSpeed = 1;
        PointAt(new Vector2(300, 200));
        Run.PlayStitch("Yard.ask");
        Run.Seconds(2);
        KickStarter.playerInput.activeConversation!.RunOption(0);
        // From here the choice is made but its menu is still visible, so two menus overlap when
        // the pause begins. Cursor mode must come back only when the pause ends.
        Run.Until(choices.IsFadingOut);

        Push("start");
        Assert.Equal((true, false), (RuntimeMenu.IsPaused, GamepadInputHandler.IsCursorMode));
        Push("buttonWest");
        Assert.Equal((false, true), (RuntimeMenu.IsPaused, GamepadInputHandler.IsCursorMode));
        Assert.Empty(Run.Warnings);
    }

    /// <summary>
    /// The two triggers change the speed by different amounts, up by 0.62 and down by 0.4.
    /// </summary>
    [Theory]
    [InlineData("rightTrigger", 0.62f)]
    [InlineData("leftTrigger", -0.4f)]
    public void A_trigger_changes_the_cursor_speed_while_it_is_held(string trigger, float change)
    {
        Push(CursorStick);
        SettingsManager settings = KickStarter.settingsManager;
        float speed = settings.simulatedCursorMoveSpeed;
        Input.Gamepad.Set(trigger, 1);
        Run.Frames(2);
        Assert.Equal(speed + change, settings.simulatedCursorMoveSpeed);
        Input.Gamepad.Set(trigger, 0);
        Run.Frames(2);
        // The comparison is exact. Subtracting the change again could leave a rounding difference,
        // so the first speed itself has to come back.
        Assert.Equal(speed, settings.simulatedCursorMoveSpeed);
    }

    [Fact]
    public void A_shoulder_button_pages_the_inventory_but_an_arrow_key_only_walks()
    {
        // Arrow keys and gamepad belong to the same input method, so the handler must tell them
        // apart: the key leaves the inventory page alone.
        Press(Key.RightArrow);
        Assert.Equal(0, InventoryOffset);
        Push("rightShoulder");
        Assert.Equal(1, InventoryOffset);
    }

    [Fact]
    public void Direct_mode_survives_an_automated_playthrough_and_a_player_switch()
    {
        // No stick has been touched, so the handler is still in direct mode. Automation and the
        // player switch each must leave it that way, and the new player needs the running lock as
        // well.
        RunAutomationCommand.SetAutomationMode(true);
        RunAutomationCommand.SetAutomationMode(false);
        Run.Play("$nextPlayer(_Bo, false)");
        Assert.Equal(("Bo", PlayerMoveLock.AlwaysRun), (Run.Player.Name, Run.Player.runningLocked));
        Assert.Equal(AppearType.Manual, RuntimeMenu.HotspotMenu.appearType);
    }

    [Fact]
    public void The_stick_still_walks_after_loading_a_game_that_was_saved_in_cursor_mode()
    {
        Push(CursorStick);
        Run.Save(5);
        // Walking puts the handler into direct mode before a state saved in cursor mode is loaded,
        // so the two disagree after loading unless they are brought back in line.
        Push(WalkStick);
        SaveSystem.LoadGame(5);
        Run.Seconds(2);

        // Loading restores the player's position, so the start is measured only now.
        float start = Run.Player.Transform.Position.X;
        Push(WalkStick);
        Assert.True(Run.Player.Transform.Position.X > start);
    }

    [Fact]
    public void Unplugging_stops_the_walk_and_lets_the_keyboard_bring_the_cursor_back()
    {
        // The stick is held and never released, so only the unplugging can end the walk.
        Input.Gamepad.Set(WalkStick, 1);
        Run.Seconds(0.2f);
        Assert.Equal(CharState.Move, Run.Player.charState);

        Unplug();
        Assert.Equal(CharState.Idle, Run.Player.charState);
        Press(Key.D);
        Assert.True(GamepadInputHandler.IsCursorMode);
    }

    [Fact]
    public void Unplugging_ends_a_held_buttons_repeat_and_the_button_works_again_when_it_is_back()
    {
        Input.Gamepad.Set("rightShoulder", 1);
        Run.Seconds(0.1f);
        Unplug();
        // Unplug plays a whole second, in which a button that still counted as held would have
        // turned more pages.
        Assert.Equal(1, InventoryOffset);

        // The same button must count as newly pressed, which needs its held state to have been
        // cleared by the unplugging.
        Push("rightShoulder");
        Assert.Equal(2, InventoryOffset);
    }

    [Fact]
    public void Unplugging_releases_the_speed_trigger_and_the_skip_button()
    {
        Push(CursorStick);
        float speed = KickStarter.settingsManager.simulatedCursorMoveSpeed;
        Input.Gamepad.Set("rightTrigger", 1);
        // Both controls are down before the line starts, so the gamepad vanishes in mid-cutscene.
        // Within the second that Unplug plays, the game must be back in gameplay and the cursor
        // speed restored.
        Input.Gamepad.Set(South, 1);
        Run.Start("Ann: Hold on.");
        Run.Until(() => KickStarter.stateHandler.EnforceCutsceneMode);

        Unplug();
        Assert.True(KickStarter.stateHandler.IsInGameplay());
        Assert.Equal(speed, KickStarter.settingsManager.simulatedCursorMoveSpeed);
    }

    private void Unplug()
    {
        // The controls keep the values the test gave them. The following second gives the handler
        // time to notice the loss.
        Input.Gamepad.Disconnect();
        Run.Seconds(1);
    }

    private void PointAt(Vector2 point)
    {
        // The stick is pushed before the position is set, because pushing it places and moves the
        // cursor. The frames afterwards let the game pick up what is under the new position.
        if (!GamepadInputHandler.IsCursorMode)
            Push(CursorStick);
        KickStarter.playerInput.SetSimulatedCursorPosition(point);
        Run.Frames(5);
    }

    private void Push(string control, Vector2? at = null)
    {
        if (at is not null)
            PointAt(at.Value);
        // Press and release go to Hold as two actions, with game time in between, so that the
        // handler sees the control down and then up. Pointing comes first, so the press already
        // acts on the target.
        Hold(() => Input.Gamepad.Set(control, 1), () => Input.Gamepad.Set(control, 0));
    }
}
