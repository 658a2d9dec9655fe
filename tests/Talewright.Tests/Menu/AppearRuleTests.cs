/*
 * Checks when menus appear and go away: by game state, loading, key, speech, hotspot or
 * interaction. Define makes a definition with an appear rule, and TestMenus.Add or run.ShowMenu
 * turns it into the live menu that a test watches. The tests then move the pointer, press keys or
 * change the state, let frames pass so that the menus can react, and look at the menu's state or
 * at the texts drawn. Many repeat for several menu sources, which must all behave alike.
 */
namespace TLW.Tests;

public class AppearRuleTests
{
    private static Menu Define(MenuSource source, AppearType appearType, params MenuElement[] elements)
    {
        Menu definition = TestMenus.Define(source, elements);
        definition.appearType = appearType;
        return definition;
    }

    /// <summary>
    /// Makes a hotspot one unit wide around x, with a use interaction so that it can be clicked.
    /// The label takes the object's name, which lets tests compare shown texts with hotspot.Name.
    /// </summary>
    private static Hotspot AddHotspot(string name, float x)
    {
        GameObject it = new(name);
        it.Transform.Position = new Vector3(x, 0, 0);
        it.Add<BoxCollider2D>().Size = Vector2.One;
        Hotspot hotspot = it.Add<Hotspot>();
        hotspot.hotspotName = name;
        hotspot.provideUseInteraction = true;
        hotspot.useButtons.Add(new Button());
        return hotspot;
    }

    /// <summary>
    /// The three results belong to gameplay, a cutscene and a pause, in the order in which the test
    /// reaches them. None of these rules shows a menu during a pause.
    /// </summary>
    [Theory]
    [InlineData(AppearType.DuringGameplay, true, false, false)]
    [InlineData(AppearType.DuringGameplayAndConversations, true, false, false)]
    [InlineData(AppearType.DuringCutscene, false, true, false)]
    [InlineData(AppearType.ExceptWhenPaused, true, true, false)]
    [InlineData(AppearType.MouseOver, true, false, false)]
    [InlineData(AppearType.DuringConversation, false, false, false)]
    public void A_menu_follows_the_game_state(AppearType appearType, bool inGameplay, bool inCutscene, bool inPause)
    {
        using var run = TestRun.Open("Yard");
        Menu menu = TestMenus.Add(Define(MenuSource.FerrowUiPrefab, appearType, new MenuButton()));
        // Rests the pointer where the menu appears. MouseOver depends on this, and so does the
        // IsMouseOverMenu check, which holds only while the menu is on.
        Input.Mouse.MoveTo(new Vector2(640, 360));
        run.Frames(2);
        Assert.Equal(inGameplay, menu.IsOn());
        Assert.Equal(inGameplay, KickStarter.playerMenus.IsMouseOverMenu());

        Assets.Find<ActionListAsset>("Lists/Cutscene")!.Interact();
        run.Frames(2);
        Assert.Equal(inCutscene, menu.IsOn());

        // The pause is laid on top of the cutscene, and it hides even the ExceptWhenPaused menu
        // that was showing.
        KickStarter.stateHandler.EnforcePauseMode = true;
        run.Frames(2);
        Assert.Equal(inPause, menu.IsOn());
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void A_loading_menu_shows_in_the_loading_scene_only(MenuSource source)
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.useLoadingScreen = true;
            settings.loadingSceneIs = ChooseSceneBy.Name;
            settings.loadingSceneName = "Loading";
            settings.useAsyncLoading = true;
            settings.loadingDelay = 0.5f;
        });
        MenuTimer bar = new() { timerType = TLW_TimerType.LoadingProgress };
        Menu menu = TestMenus.Add(Define(source, AppearType.WhileLoading, new MenuLabel { label = "Loading" }, bar));

        KickStarter.sceneChanger.ChangeScene("Hall", true);
        run.Await(() => SceneChanger.CurrentSceneName == "Loading");
        run.Frames(5);
        // The timer beside the label draws no text, so the label's is the only one.
        Assert.Equal(["Loading"], TestMenus.ShownTexts());

        run.Await(() => SceneChanger.CurrentSceneName == "Hall");
        run.Frames(10);
        // The menu has to go by itself once the real scene has replaced the loading one.
        Assert.False(menu.IsEnabled());
    }

    [Theory]
    [InlineData(AppearType.OnInputKey)]
    [InlineData(AppearType.Manual)]
    public void The_key_that_opens_a_menu_may_also_be_that_of_its_close_button(AppearType appearType)
    {
        using var run = TestRun.Open("Yard");
        // The button listens to the same input as the key that opens the menu, so one press could
        // do both.
        MenuButton close = new() { buttonClickType = TLW_ButtonClickType.TurnOffMenu, alternativeInputButton = "Run" };
        Menu definition = Define(MenuSource.Talewright, appearType, close);
        definition.toggleKey = "Run";
        Menu menu = TestMenus.Add(definition);
        // A Manual menu is not opened by its toggle key, so an active input has to run a list that
        // opens it.
        if (appearType == AppearType.Manual)
            AddKeyThatOpens(menu);

        List<bool> isOn = [];
        for (int press = 0; press < 3; press++)
        {
            run.Press(Key.LeftShift);
            run.Frames(2);
            isOn.Add(menu.IsOn());
        }

        // Each press does one thing: open, close, open. Had the opening press reached the close
        // button as well, the menu would be off after the first press.
        Assert.Equal([true, false, true], isOn);

        static void AddKeyThatOpens(Menu menu)
        {
            ActionListAsset list = new() { actions = [ActionMenuState.CreateNew_TurnOnMenu(menu.title, unlockMenu: false)] };
            ActiveInput input = new(1) { inputName = "Run", actionListAsset = list };
            // Brings the input into its starting state before the settings hold it.
            input.SetDefaultState();
            KickStarter.settingsManager.activeInputs.Add(input);
        }
    }

    [Fact]
    public void A_menu_that_is_locked_while_its_rule_shows_it_goes_away()
    {
        using var run = TestRun.Open("Yard");
        Menu menu = run.ShowMenu(Define(MenuSource.Talewright, AppearType.DuringGameplay, new MenuLabel()));

        // DuringGameplay still applies, so the menu can vanish only because the lock outranks the
        // rule.
        menu.isLocked = true;
        run.Frames();

        Assert.Empty(TestMenus.ShownTexts());
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void Each_line_gets_its_own_subtitle_and_the_template_is_never_drawn(MenuSource source)
    {
        using var run = TestRun.Open("Yard");
        // Without scrolling the whole line is there at once, so two frames are enough to find
        // "Hello".
        KickStarter.speechManager.scrollNarration = false;
        Menu definition = Define(source, AppearType.WhenSpeechPlays, new MenuLabel { labelType = TLW_LabelType.DialogueLine });
        definition.oneMenuPerSpeech = true;
        definition.forceSubtitles = true;
        TestMenus.Add(definition);

        Speech speech = KickStarter.dialog.StartDialog(null, "Hello", isBackground: true)!;
        run.Frames(2);
        // Exactly one drawn item: if the template were drawn next to its copy, the text would
        // appear twice.
        Assert.Single(LastFrame.Items, item => item.Text == "Hello");
        Assert.True(Assert.Single(KickStarter.playerMenus.GetMenusAssignedToSpeech(speech)).isDuplicate);

        run.Until(() => !speech.isAlive, 10);
        run.Frames(2);
        // The copy is removed along with its speech. The template stays in the list but shows
        // nothing.
        Assert.Single(PlayerMenus.GetMenus(true));
        Assert.Empty(TestMenus.ShownTexts());
    }

    [Theory]
    [InlineData(MenuSource.Talewright, false)]
    [InlineData(MenuSource.Talewright, true)]
    [InlineData(MenuSource.FerrowUiPrefab, false)]
    [InlineData(MenuSource.FerrowUiPrefab, true)]
    public void The_hotspot_label_follows_in_the_frame_after_the_pointer_moved(MenuSource source, bool isDuplicated)
    {
        using var run = TestRun.Open("Yard");
        Menu definition = Define(source, AppearType.OnHotspot, new MenuLabel { labelType = TLW_LabelType.Hotspot });
        definition.oneMenuPerSpeech = isDuplicated;
        definition.ignoreMouseClicks = true;
        definition.positionType = TLW_PositionType.OnHotspot;
        definition.uiPositionType = UIPositionType.OnHotspot;
        definition.manualPosition = new Vector2(50);
        TestMenus.Add(definition);

        foreach (Hotspot hotspot in new[] { AddHotspot("Door", -2), AddHotspot("Well", 2) })
        {
            // The second hotspot has another name and place, so a label that kept its old text or
            // position would fail here.
            TestRun.PointAt(hotspot.Transform.Position.AsVector2());
            run.Frames(2);
            Assert.Equal([hotspot.Name], TestMenus.ShownTexts());
            // A copy stands behind its template in the list, so the last menu is the one on screen
            // with or without copies.
            Menu shown = PlayerMenus.GetMenus(true)[^1];
            Assert.Equal(hotspot.GetIconScreenPosition().X, shown.GetSlotCentre(shown.elements[0], 0).X, 1f);
        }
        // The hotspots reach from -2.5 to -1.5 and from 1.5 to 2.5, so the origin lies on neither.
        TestRun.PointAt(Vector2.Zero);
        run.Frames(3);
        Assert.Empty(TestMenus.ShownTexts());
    }

    [Fact]
    public void A_button_supplies_the_label_of_a_hotspot_menu_that_stands_before_its_own()
    {
        using var run = TestRun.Open("Yard");
        // Added first, this menu comes before the one with the button, yet it must still pick up
        // that button's label.
        TestMenus.Add(Define(MenuSource.Talewright, AppearType.OnHotspot, new MenuLabel { labelType = TLW_LabelType.Hotspot }));
        Menu menu = run.ShowMenu(MenuSource.Talewright, new MenuButton { hotspotLabel = "Open the map" });

        run.PointAtSlot(menu.elements[0]);

        // Contains, not Equal, because the menu with the button is on screen too.
        Assert.Contains("Open the map", TestMenus.ShownTexts());
    }

    [Theory]
    [InlineData(CancelInteractions.ClickOffMenu, true)]
    [InlineData(CancelInteractions.CursorLeavesMenuOrHotspot, false)]
    [InlineData(CancelInteractions.CursorLeavesMenu, false)]
    public void An_interaction_menu_closes_as_the_settings_say(CancelInteractions rule, bool survivesLeaving)
    {
        using var run = TestRun.Open("Yard", settings =>
        {
            settings.interactionMethod = TLW_InteractionMethod.ChooseHotspotThenInteraction;
            settings.cancelInteractions = rule;
        });
        Hotspot door = AddHotspot("Door", -2);
        Menu definition = Define(MenuSource.Talewright, AppearType.OnInteraction, new MenuLabel());
        // The menu stays where it opened instead of following the cursor, so the pointer is able
        // to leave it.
        definition.positionType = TLW_PositionType.AppearAtCursorAndFreeze;
        definition.manualPosition = new Vector2(50);
        Menu menu = TestMenus.Add(definition);

        TestRun.PointAt(new Vector2(-2, 0));
        run.Seconds(0.5f);
        run.Click(new Vector2(-2, 0));
        run.Seconds(1.2f);
        Assert.True(menu.IsOn());
        Assert.Same(door, menu.TargetHotspot);

        // This point is off both the door and the menu. Leaving closes the menu at once under the
        // two CursorLeaves rules, while ClickOffMenu keeps it open.
        TestRun.PointAt(new Vector2(3, 2));
        run.Frames(3);
        Assert.Equal(survivesLeaving, menu.IsOn());
        run.Click(new Vector2(3, 2));
        // The click outside closes the menu that survived, and must not reopen one that is already
        // closed.
        Assert.False(menu.IsOn());
    }

    [Theory]
    [MemberData(nameof(TestMenus.Sources), MemberType = typeof(TestMenus))]
    public void A_press_on_a_menu_never_reaches_the_hotspot_under_it(MenuSource source)
    {
        using var run = TestRun.Open("Yard");
        AddHotspot("Door", 0);
        // The menu covers the door at the origin, so the click below hits both.
        Menu menu = run.ShowMenu(source, new MenuLabel());
        int interactions = 0;
        EventManager.OnHotspotInteract += (_, _) => interactions++;
        run.Seconds(0.5f);

        run.Click(Vector2.Zero);
        Assert.Equal(0, interactions);

        menu.TurnOff();
        run.Seconds(1.2f);
        run.Click(Vector2.Zero);
        // The same click now counts once, which shows that the door could be clicked and only the
        // menu had kept the press from it.
        Assert.Equal(1, interactions);
    }
}
