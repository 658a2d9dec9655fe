/*
 * Follows menus from being turned on to being gone, including fades, pauses, locks, cross-fades,
 * late canvases and scene changes. Most tests add a menu, change its state, run part of a fade and
 * check it midway and again at the end. Fades mostly last one second, so the seconds run can be
 * read as a share of the fade. Where something must happen once, an event handler counts it or the
 * log is searched.
 */
namespace TLW.Tests;

public class MenuLifecycleTests
{
    /// <summary>
    /// Adds a menu that fades over one second, whether it is drawn directly or on a canvas, since
    /// each kind reads its own transition setting. The callback runs after these defaults and
    /// before the menu is added, so it can override them.
    /// </summary>
    private static Menu AddFading(MenuSource source, Action<Menu>? set = null)
    {
        Menu definition = TestMenus.Define(source, new MenuButton());
        definition.fadeSpeed = 1;
        definition.transitionType = MenuTransition.Fade;
        definition.uiTransitionType = UITransition.CanvasGroupFade;
        set?.Invoke(definition);
        return TestMenus.Add(definition);
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void A_pause_menu_fades_in_real_time_reverses_midway_and_pauses_until_it_is_gone(MenuSource source)
    {
        using var run = TestRun.Open("Yard");
        Menu menu = AddFading(source, menu => menu.pauseWhenEnabled = true);

        menu.TurnOn();
        run.Seconds(0.75f);
        // The game is already stopped during the fade-in, so the fade can only move on if it runs
        // on real time.
        Assert.Equal(0, Time.Scale);
        menu.TurnOff();
        run.Seconds(0.25f);

        // Turning off at 0.75 goes back from there and does not restart from 1: 0.75 - 0.25 = 0.5.
        // Canvas menus show this in the alpha of their group, the others in OnAmount.
        Assert.Equal(0.5f, menu.canvasGroup?.Alpha ?? menu.OnAmount, 0.04f);
        Assert.True(KickStarter.stateHandler.IsPaused());
        // Half a second of fade is left, so this runs past its end; only then may time flow again.
        run.Seconds(0.6f);
        Assert.False(menu.IsEnabled());
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void A_fade_out_is_announced_once_however_often_it_is_asked_for()
    {
        using var run = TestRun.Open("Yard");
        Menu menu = AddFading(MenuSource.Talewright, menu => menu.appearType = AppearType.ExceptWhenPaused);
        run.Until(menu.IsOn, 2);
        int announced = 0;
        // The handler asks for the same menu to turn off while that is being announced, which must
        // neither announce it again nor loop.
        EventManager.OnMenuTurnOff += (turnedOff, _) =>
        {
            announced++;
            turnedOff.TurnOff();
        };

        // The pause makes the menu's own rule take it off, so the request here comes from the
        // update and not from a direct call.
        KickStarter.stateHandler.EnforcePauseMode = true;
        run.Until(menu.IsOff, 2);

        Assert.Equal(1, announced);
    }

    [Fact]
    public void A_lock_stops_turning_on_and_off_but_not_forcing_off()
    {
        using var run = TestRun.Open("Yard");
        Menu menu = run.ShowMenu(MenuSource.Talewright, new MenuButton());
        menu.isLocked = true;

        Assert.False(menu.TurnOff());
        // Forcing goes past the lock and succeeds. TurnOn then returns true, yet the locked menu
        // stays off, so its result alone does not tell whether a menu is on.
        Assert.True(menu.ForceOff());
        Assert.True(menu.TurnOn());
        Assert.False(menu.IsEnabled());
    }

    [Fact]
    public void A_key_menu_opened_during_a_pause_waits_for_the_open_menu_to_fade_out()
    {
        using var run = TestRun.Open("Yard");
        AddFading(MenuSource.Talewright, menu => menu.pauseWhenEnabled = true);
        Menu second = AddFading(MenuSource.Talewright, menu =>
        {
            menu.appearType = AppearType.OnInputKey;
            menu.toggleKey = "Run";
        });
        Menu first = PlayerMenus.GetMenus()[0];
        // Skips the fade-in, so the menu has a full second of fade-out ahead when the key is
        // pressed.
        first.TurnOn(false);

        // Left Shift is the key behind "Run", the toggle key of the second menu. After 0.5 s the
        // first menu is still fading and holds the second back; at 1.1 s it is gone and the second
        // has begun to fade in.
        run.Press(Key.LeftShift);
        run.Seconds(0.5f);
        Assert.True(first.IsFadingOut());
        Assert.False(second.IsEnabled());
        run.Seconds(0.6f);
        Assert.True(second.IsFadingIn());
    }

    [Fact]
    public void A_cross_fade_does_not_wait_for_a_bar_that_its_rule_brings_back()
    {
        using var run = TestRun.Open("Yard");
        // The rule of this bar turns it on again during gameplay, so a cross-fade that waited for
        // it to be off might not end.
        AddFading(MenuSource.Talewright, menu => menu.appearType = AppearType.DuringGameplay);
        Menu target = AddFading(MenuSource.Talewright);
        run.Until(PlayerMenus.GetMenus()[0].IsOn, 2);

        KickStarter.playerMenus.CrossFade(target);
        // Long enough for the one second fade of the target, provided it did not wait for the bar.
        run.Seconds(1.5f);

        Assert.True(target.IsOn());
    }

    [Fact]
    public void A_menu_that_comes_back_during_its_cross_fade_keeps_the_other_one_away()
    {
        using var run = TestRun.Open("Yard");
        AddFading(MenuSource.Talewright);
        Menu target = AddFading(MenuSource.Talewright);
        Menu menu = PlayerMenus.GetMenus()[0];
        menu.TurnOn(false);

        KickStarter.playerMenus.CrossFade(target);
        run.Seconds(0.5f);
        // Halfway through its fade-out the menu is turned on again, which has to drop the
        // cross-fade, not just delay it.
        menu.TurnOn();
        run.Seconds(1);
        // This is an ordinary turn-off. If the cross-fade were still pending, the target would
        // come on once the menu had gone, well within the 1.5 seconds.
        menu.TurnOff();
        run.Seconds(1.5f);

        Assert.False(target.IsEnabled());
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_canvas_loaded_by_key_turns_on_once_when_it_arrives(bool isCancelled, int turnOns)
    {
        using var run = TestRun.Open("Yard");
        // Makes the canvas load by its key in the background, so TurnOn can only note the wish and
        // the menu is not enabled yet.
        KickStarter.menuManager.useAddressables = true;
        Menu menu = TestMenus.Add(new Menu { menuSource = MenuSource.FerrowUiPrefab, canvasAssetKey = "Menus/Empty" });
        int count = 0;
        EventManager.OnMenuTurnOn += (_, _) => count++;

        menu.TurnOn();
        Assert.False(menu.IsEnabled());
        if (isCancelled)
            menu.TurnOff();
        // The canvas arrives in both rows. When TurnOff came first, it must stay inactive and no
        // turn-on may be announced.
        run.Await(() => menu.runtimeCanvas is not null);

        Assert.Equal(turnOns, count);
        Assert.Equal(!isCancelled, menu.runtimeCanvas!.GameObject.IsActive);
    }

    [Fact]
    public void A_menu_without_its_canvas_is_reported_once()
    {
        using var run = TestRun.Open("Yard");
        // The menu has no canvas, its rule tries to show it during gameplay, and it has three
        // elements. Over five frames there are many chances to repeat the warning, but just one
        // may be logged.
        TestMenus.Add(
            new Menu
            {
                title = "Bar",
                menuSource = MenuSource.FerrowUiPrefab,
                appearType = AppearType.DuringGameplay,
                elements = [new MenuButton(), new MenuLabel(), new MenuTimer()],
            }
        );
        run.Frames(5);

        Assert.Single(run.Logged(LogKind.Warning), line =>
            line.StartsWith("The Menu 'Bar' has its Source set to FerrowUiPrefab")
        );
    }

    [Theory]
    [InlineData(MenuSource.FerrowUiPrefab)]
    [InlineData(MenuSource.FerrowUiInScene)]
    public void A_canvas_still_clicks_once_after_the_scene_is_set_up_again(MenuSource source)
    {
        using var run = TestRun.Open("Yard");
        Menu menu = TestMenus.Add(TestMenus.Define(source, new MenuButton()));
        // The canvas is linked on each set-up, here and again below. If the second one added a
        // click handler beside the first, a single click would be counted twice.
        KickStarter.playerMenus.OnInitialiseScene();
        menu.TurnOn();
        // Only the prefab row moves to another scene in between; the other sets up the same scene
        // twice.
        if (source == MenuSource.FerrowUiPrefab)
        {
            Scenes.Load("Scenes/Hall");
            run.Frames(5);
        }
        KickStarter.playerMenus.OnInitialiseScene();
        menu.TurnOn();
        int clicks = 0;
        EventManager.OnMenuElementClick += (_, _, _, _) => clicks++;

        run.ClickSlot(menu.elements[0]);

        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_custom_menu_is_registered_once_with_a_negative_ID_and_can_delete_itself()
    {
        using var run = TestRun.Open("Yard");
        Menu menu = new();
        menu.CreateDuplicate(TestMenus.Define(MenuSource.FerrowUiPrefab, new MenuLabel()));
        // Registering the same menu a second time must not list it again, which Assert.Single
        // checks before it hands over the one entry for the test of its ID.
        KickStarter.playerMenus.RegisterCustomMenu(menu, deleteUIWhenTurnOff: true);
        KickStarter.playerMenus.RegisterCustomMenu(menu, deleteUIWhenTurnOff: true);
        Assert.Equal(-100, Assert.Single(KickStarter.playerMenus.GetRegisteredCustomMenus()).ID);

        menu.TurnOn();
        menu.TurnOff();
        // Gives the menu a few frames to go off, after which it has to be out of the list and its
        // canvas deleted.
        run.Frames(3);

        Assert.Empty(KickStarter.playerMenus.GetRegisteredCustomMenus());
        Assert.Null(menu.runtimeCanvas);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_loading_screen_gives_back_only_the_canvases_of_menus_that_are_still_on(bool turnsOff)
    {
        using var run = TestRun.Open("Yard");
        Menu menu = run.ShowMenu(MenuSource.FerrowUiPrefab, new MenuLabel());
        // Adding the component hides the canvas at once, although the menu itself still counts as
        // on.
        LoadingMenuDisabler disabler = new GameObject("Loading").Add<LoadingMenuDisabler>();
        Assert.False(menu.runtimeCanvas!.GameObject.IsActive);

        if (turnsOff)
            menu.TurnOff();
        // Disabling the component ends the loading screen. A menu turned off in the meantime must
        // not get its canvas back.
        disabler.Enabled = false;

        Assert.Equal(!turnsOff, menu.runtimeCanvas.GameObject.IsActive);
    }

    [Fact]
    public void A_hidden_element_keeps_its_text_when_its_canvas_is_linked_again()
    {
        using var run = TestRun.Open("Yard");
        Menu menu = run.ShowMenu(
            MenuSource.FerrowUiInScene,
            new MenuToggle { isVisible = false },
            new MenuCycle { isVisible = false, optionsArray = ["One"] }
        );

        KickStarter.playerMenus.OnInitialiseScene();
        // The labels change while the elements are hidden and their canvas has just been linked
        // again. Once shown, they must have the new label followed by their state: "Off" for the
        // toggle and the first option for the cycle.
        menu.elements[0].OverrideLabel("Music");
        menu.elements[1].OverrideLabel("Speed");
        menu.elements.ForEach(element => element.IsVisible = true);
        menu.TurnOn();
        run.Frames(2);

        Assert.Equal(["Music : Off", "Speed : One"], TestMenus.ShownTexts());
    }

    /// <summary>
    /// At rest the menu of 200 by 50 is centred at (540, 335). Halfway through the pan it is still
    /// 320 pixels to the left, at 220. Halfway through the zoom it has half its size around the
    /// same centre, so x = 640 - 50 = 590 and y = 360 - 12.5 = 347.5.
    /// </summary>
    [Theory]
    [InlineData(MenuTransition.Pan, 220, 335, 200, 50)]
    [InlineData(MenuTransition.Zoom, 590, 347.5f, 100, 25)]
    public void Halfway_in_a_menu_is_drawn_where_its_transition_has_it(
        MenuTransition transition,
        float x,
        float y,
        float width,
        float height
    )
    {
        using var run = TestRun.Open("Yard");
        Menu definition = TestMenus.Define(MenuSource.Talewright);
        definition.sizeType = TLW_SizeType.AbsolutePixels;
        definition.manualSize = new Vector2(200, 50);
        // A texture of its own lets the test find this menu among the things drawn; Single also
        // fails if it is drawn twice.
        definition.backgroundTexture = new Texture(4, 4);
        definition.transitionType = transition;
        definition.panDirection = PanDirection.Left;
        definition.fadeSpeed = 0.5f;
        Menu menu = TestMenus.Add(definition);

        menu.TurnOn();
        // Fifteen frames are a quarter of a second, half of the fade time.
        run.Frames(15);

        Rect drawn = LastFrame.Items.Single(item => item.Texture == menu.backgroundTexture).Area;
        // Packing the four numbers into one vector limits their combined error to one pixel.
        Assert.InRange(Vector4.Distance(new(x, y, width, height), new(drawn.X, drawn.Y, drawn.Width, drawn.Height)), 0, 1);
    }

    [Fact]
    public void An_animated_transition_plays_although_its_menu_pauses_the_game()
    {
        using var run = TestRun.Open("Yard");
        Menu definition = TestMenus.Define(MenuSource.FerrowUiPrefab, new MenuButton());
        definition.canvas!.GameObject.Add<Animator>().Controller = Assets.Find<AnimatorController>("Menus/Transition");
        definition.uiTransitionType = UITransition.CustomAnimationStates;
        definition.fadeSpeed = 0.5f;
        definition.pauseWhenEnabled = true;
        Menu menu = TestMenus.Add(definition);

        menu.TurnOn();
        run.Frames(15);

        AnimatorState state = menu.runtimeCanvas!.GameObject.Get<Animator>()!.Current();
        Assert.Equal("On", state.Name);
        // About halfway after 15 frames. An animator that ran on the stopped game time would still
        // be at 0.
        Assert.InRange(state.Time, 0.4f, 0.6f);
    }
}
