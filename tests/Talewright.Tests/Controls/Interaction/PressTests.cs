/*
 * Checks that a press, hold and release count as one act, whether they land on a hotspot, a menu,
 * a line of speech or the ground. Each test sets the input and interaction settings, often puts a
 * menu over the door or opens one from it, and then sends raw mouse or touch input. The result is
 * read from two sides: the notes tell which of the door's buttons ran, and the state of the menu
 * or the player's position tells what else the press did. Short and long holds are both tried,
 * because press and release may then be handled in different frames.
 */
namespace TLW.Tests;

/// <summary>One press acts once: not again on its release, and not both on a menu and on the scene behind it.</summary>
public class PressTests : InteractionTest
{
    /// <summary>
    /// The same tap gives "key" with the item selected and "use" without it, so the expected note
    /// also shows which of the door's buttons was chosen.
    /// </summary>
    [Theory]
    [InlineData(true, 0.05f, "key")]
    [InlineData(true, 0.3f, "key")]
    [InlineData(false, 0.05f, "use")]
    [InlineData(false, 0.3f, "use")]
    public void A_tap_that_counts_on_release_runs_one_interaction(bool holdsKey, float seconds, string ran)
    {
        Settings.inputMethod = InputMethod.TouchScreen;
        Settings.touchScreenHotspotInput = TouchScreenHotspotInput.TouchUp;
        if (holdsKey)
            SelectKey();

        Tap(Door.GetIconScreenPosition(), seconds);

        // A second run would leave a second note, so equality with a single one proves that the
        // release did not repeat the press.
        Assert.Equal(ran, TakeNotes());
    }

    [Theory]
    [InlineData(MenuSource.Talewright, TouchScreenHotspotInput.TouchUp, 0.05f)]
    [InlineData(MenuSource.Talewright, TouchScreenHotspotInput.TouchUp, 0.3f)]
    [InlineData(MenuSource.FerrowUiPrefab, TouchScreenHotspotInput.TouchUp, 0.05f)]
    [InlineData(MenuSource.FerrowUiPrefab, TouchScreenHotspotInput.TouchUp, 0.3f)]
    [InlineData(MenuSource.Talewright, TouchScreenHotspotInput.TouchDown, 0.3f)]
    public void A_tap_that_closes_a_menu_does_not_use_the_hotspot_behind_it(
        MenuSource source,
        TouchScreenHotspotInput input,
        float seconds
    )
    {
        Settings.inputMethod = InputMethod.TouchScreen;
        Settings.touchScreenHotspotInput = input;
        Menu menu = ShowCloseButton(source);
        // Moves the door behind the close button, so that one tap hits both and only the menu may
        // react.
        Door.Transform.Position = InScene(menu);

        Tap(MenuSpace.GuiToScreen(menu.GetSlotCentre(menu.elements[0], 0)), seconds);

        // The menu must be off, which shows that the tap arrived, and the notes must be empty,
        // which shows that it went no further.
        Assert.Equal((false, ""), (menu.IsOn(), TakeNotes()));
    }

    [Fact]
    public void A_click_that_skips_a_line_does_not_use_the_hotspot_behind_it()
    {
        KickStarter.speechManager.allowSpeechSkipping = true;
        KickStarter.speechManager.allowGameplaySpeechSkipping = true;
        KickStarter.dialog.StartDialog(null, "The door is open.");
        Run.Seconds(0.5f);

        Click(AtDoor);
        // The first click is spent on skipping the line. The same click is then repeated with no
        // speech playing and must give "use", which proves that the door could have reacted the
        // first time.
        Assert.Equal((false, ""), (KickStarter.dialog.IsAnySpeechPlaying(), TakeNotes()));
        Run.Seconds(0.5f);
        Click(AtDoor);
        Assert.Equal("use", TakeNotes());
    }

    [Theory]
    [InlineData(MenuSource.Talewright)]
    [InlineData(MenuSource.FerrowUiPrefab)]
    public void Where_verbs_run_on_release_a_press_on_one_runs_it_once(MenuSource source)
    {
        Settings.interactionMethod = TLW_InteractionMethod.ChooseHotspotThenInteraction;
        Settings.clickUpInteractions = true;
        // Keeps the menu from closing with the choice, since a closed menu would hide a second run
        // on the release.
        Settings.alwaysCloseInteractionMenus = false;
        Menu menu = AddVerbMenu(source);
        // Opens the verb menu and releases the button again, so the press further down is a new
        // one.
        Click(AtDoor);
        Run.PointAtSlot(menu.elements[0]);

        Input.Mouse.Press(0);
        Run.Seconds(0.2f);
        Input.Mouse.Release(0);
        Run.Seconds(0.2f);

        Assert.Equal("talk", TakeNotes());
    }

    [Theory]
    [InlineData(MenuSource.Talewright)]
    [InlineData(MenuSource.FerrowUiPrefab)]
    public void Where_verbs_run_on_release_the_press_that_opened_the_menu_can_choose_one(MenuSource source)
    {
        Settings.interactionMethod = TLW_InteractionMethod.ChooseHotspotThenInteraction;
        Settings.clickUpInteractions = true;
        Menu menu = AddVerbMenu(source);
        Hover(AtDoor);

        Input.Mouse.Press(0);
        Run.Seconds(0.2f);
        // The button is still down from the press on the door; the pointer moves to the verb
        // before the release, and that release has to choose it.
        Run.PointAtSlot(menu.elements[0]);
        Input.Mouse.Release(0);
        Run.Seconds(0.2f);

        Assert.Equal("talk", TakeNotes());
    }

    [Theory]
    [InlineData(false, true, 0.05f)]
    [InlineData(false, false, 0.5f)]
    [InlineData(true, false, 0.5f)]
    [InlineData(true, true, 0.5f)]
    public void A_press_on_a_menu_does_not_send_the_player_to_the_cursor(bool onButton, bool takesTaps, float seconds)
    {
        Settings.movementMethod = MovementMethod.StraightToCursor;
        Settings.singleTapStraight = takesTaps;
        Menu menu = ShowCloseButton(MenuSource.Talewright);
        // With false the press still lands on the menu but not on a working button, so the menu
        // stays open; with true it closes. That is why the menu's expected state is the opposite
        // of onButton.
        menu.elements[0].isClickable = onButton;
        Run.PointAtSlot(menu.elements[0]);
        // The check at the end wants an X of exactly 4, so even a short walk in either direction
        // fails.
        Run.Player.Transform.Position = new Vector3(4, 0, 0);

        Input.Mouse.Press(0);
        Run.Seconds(seconds);
        Input.Mouse.Release(0);
        Run.Seconds(0.5f);

        Assert.Equal((!onButton, 4), (menu.IsOn(), Run.Player.Transform.Position.X));
    }

    [Theory]
    [InlineData(MovementMethod.StraightToCursor, InputMethod.MouseAndKeyboard)]
    [InlineData(MovementMethod.PointAndClick, InputMethod.MouseAndKeyboard)]
    [InlineData(MovementMethod.PointAndClick, InputMethod.TouchScreen)]
    public void The_press_that_closes_a_verb_menu_from_outside_does_not_move_the_player(
        MovementMethod movement,
        InputMethod input
    )
    {
        Settings.movementMethod = movement;
        Settings.inputMethod = input;
        Settings.interactionMethod = TLW_InteractionMethod.ChooseHotspotThenInteraction;
        Settings.cancelInteractions = CancelInteractions.ClickOffMenu;
        Menu menu = AddVerbMenu(MenuSource.Talewright);
        // Opens the menu directly instead of by a click, so the only press in the test is the one
        // outside the menu.
        KickStarter.playerMenus.EnableInteractionMenus(Door);
        Run.Seconds(0.3f);
        Assert.True(menu.IsOn());

        if (input == InputMethod.TouchScreen)
        {
            Tap(KickStarter.CameraMain!.WorldToScreen(new Vector3(-4, -1, 0)).AsVector2(), 0.5f);
        }
        else
        {
            Hover(new Vector2(-4, -1));
            // The button stays down until the check, because walking straight to the cursor goes
            // on for as long as it is held. The touch case uses a complete tap.
            Input.Mouse.Press(0);
            Run.Seconds(0.5f);
        }

        Assert.Equal((false, 0), (menu.IsEnabled(), Run.Player.Transform.Position.X));
    }

    [Theory]
    [InlineData(InputMethod.MouseAndKeyboard, false)]
    [InlineData(InputMethod.TouchScreen, false)]
    [InlineData(InputMethod.TouchScreen, true)]
    public void The_press_that_opens_a_menu_of_items_leaves_it_open(InputMethod method, bool menusClickOnRelease)
    {
        Settings.inputMethod = method;
        Settings.touchUpWhenPaused = menusClickOnRelease;
        Settings.touchScreenHotspotInput = TouchScreenHotspotInput.TouchDown;
        Settings.interactionMethod = TLW_InteractionMethod.ChooseHotspotThenInteraction;
        Menu definition = TestMenus.Define(
            MenuSource.Talewright,
            MenuInventoryBoxTests.NewBox(TLW_InventoryBoxType.HotspotBased)
        );
        definition.appearType = AppearType.OnInteraction;
        // Makes the box appear at the press itself, so the release of that same press falls on one
        // of its items.
        definition.positionType = TLW_PositionType.AppearAtCursorAndFreeze;
        definition.manualPosition = new Vector2(50, 50);
        Menu menu = TestMenus.Add(definition);

        Vector2 point = Door.GetIconScreenPosition();
        if (method == InputMethod.TouchScreen)
        {
            Tap(point, 0.2f);
        }
        else
        {
            Input.Mouse.MoveTo(point);
            Input.Mouse.Press(0);
            Run.Seconds(0.2f);
            Input.Mouse.Release(0);
            Run.Seconds(0.2f);
        }

        // A precondition for the next check: had the box opened elsewhere, the release would miss
        // it and the menu would stay open for the wrong reason.
        Assert.True(menu.IsPointerOverSlot(menu.elements[0], 0, MenuSpace.ScreenToGui(point)));
        Assert.Equal((true, ""), (menu.IsOn(), TakeNotes()));
    }

    [Theory]
    [InlineData(0.05f)]
    [InlineData(0.15f)]
    public void A_tap_with_a_dragged_cursor_switches_a_toggle_once(float seconds)
    {
        Settings.inputMethod = InputMethod.TouchScreen;
        Settings.offsetTouchCursor = Settings.touchUpWhenPaused = true;
        MenuToggle toggle = (MenuToggle)Run.ShowMenu(MenuSource.Talewright, new MenuToggle()).elements[0];
        // Puts the simulated cursor on the toggle, because the finger touches at (1, 1) and the
        // tap has to act where the cursor is instead.
        KickStarter.playerInput.SetSimulatedCursorPosition(MenuSpace.GuiToScreen(toggle.ParentMenu!.GetSlotCentre(toggle, 0)));

        Tap(Vector2.One, seconds);

        // A second switch, one on the press and one on the release, would have turned it off
        // again.
        Assert.True(toggle.isOn);
    }

    [Fact]
    public void After_a_tap_on_a_hotspot_the_next_tap_on_the_ground_walks_there()
    {
        Settings.inputMethod = InputMethod.TouchScreen;
        Tap(Door.GetIconScreenPosition(), 0.1f);

        Tap(KickStarter.CameraMain!.WorldToScreen(new Vector3(-3, -1, 0)).AsVector2(), 0.1f);

        // The walk to -3 need not be finished in the time that Tap waits. An X of -0.2 or less is
        // enough to show that it began, and in the right direction.
        Assert.InRange(Run.Player.Transform.Position.X, -3, -0.2f);
    }

    /// <summary>
    /// The given time is how long the finger stays down. The half second after the release lets
    /// menus, interactions and walks respond before the caller checks them.
    /// </summary>
    private void Tap(Vector2 screenPoint, float seconds)
    {
        Input.Touchscreen.Press(0, screenPoint);
        Run.Seconds(seconds);
        Input.Touchscreen.Release(0);
        Run.Seconds(0.5f);
    }

    /// <summary>
    /// Takes the centre of the menu's first slot from GUI to screen to world space, and sets Z to 0
    /// because the door lies in that plane and not at the camera's depth.
    /// </summary>
    private static Vector3 InScene(Menu menu) =>
        KickStarter.CameraMain!.ScreenToWorld(new Vector3(MenuSpace.GuiToScreen(menu.GetSlotCentre(menu.elements[0], 0)), 0)) with
        {
            Z = 0,
        };

    /// <summary>
    /// The button's only effect is to turn its menu off, so whether the menu is on tells whether
    /// the button was pressed.
    /// </summary>
    private Menu ShowCloseButton(MenuSource source) =>
        Run.ShowMenu(source, new MenuButton { buttonClickType = TLW_ButtonClickType.TurnOffMenu });

    /// <summary>
    /// Offers only the talk verb. A plain click on the door notes "use", so "talk" can only have
    /// come through this menu. Its appear type keeps it hidden until a hotspot is chosen.
    /// </summary>
    private static Menu AddVerbMenu(MenuSource source)
    {
        Menu definition = TestMenus.Define(source, new MenuInteraction { iconID = Talk, displayType = TLW_DisplayType.TextOnly });
        definition.appearType = AppearType.OnInteraction;
        return TestMenus.Add(definition);
    }
}
