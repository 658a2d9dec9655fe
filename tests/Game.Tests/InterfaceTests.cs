/*
 * Plays the game through simulated devices and checks what its interface then shows, from journal,
 * choices and verbs to the title, credits and options. A test makes its own Play, brings it to the
 * title or into a new game, and acts through play.Hands, through Input or on the game's own
 * objects. Input takes effect while frames run, so waits stand between actions and assertions.
 * Results are read from static state such as RuntimeMenu, KickStarter and EventSystem.
 */
namespace Veskar.Tests;

public class InterfaceTests
{
    [Theory]
    [InlineData(InputMethod.MouseAndKeyboard)]
    [InlineData(InputMethod.KeyboardOrController)]
    [InlineData(InputMethod.TouchScreen)]
    public void The_book_in_the_bar_opens_the_journal(InputMethod device)
    {
        using Play play = new(device);
        play.StartNewGame();

        play.Hands.Click(
            Hands.PointOf(RuntimeMenu.InGameMenu.runtimeCanvas!.GameObject.Get<JournalButton>(Scope.Children)!.GameObject)
        );

        Assert.IsType<JournalDocument>(RuntimeGameState.CurrentDocument);
    }

    [Fact]
    public void The_journal_has_a_scrollbar_only_when_its_lines_do_not_fit()
    {
        using Play play = new(InputMethod.KeyboardOrController);
        play.StartNewGame();
        Assert.False(HasScrollbar());

        // Twenty joined lines are meant to overflow the page. They are written before the journal
        // is next opened, so that it is laid out with them.
        TLW.Objective objective = KickStarter.inventoryManager.objectives[0];
        objective.description = string.Join('\n', Enumerable.Repeat("Find the key.", 20));
        objective.descriptionLineID = -1;
        ObjectiveUtils.AddValue(objective.ID, ObjectiveStateValue.Started);
        Assert.True(HasScrollbar());

        // Finds the scrollbar by navigating to it: if a push to the right selects a UiScrollbar,
        // there is one. Expects the journal closed, since the first toggle opens it and the last
        // closes it; the selection is read in between. With nothing selected the answer is false.
        bool HasScrollbar()
        {
            RuntimeMenu.ToggleDocument("Journal");
            play.Seconds(1);
            Input.Gamepad.Set("dpad/right", 1);
            play.Frames(2);
            Input.Gamepad.Set("dpad/right", 0);
            bool isSelected = EventSystem.Current?.Selected?.Get<UiScrollbar>() is not null;
            RuntimeMenu.ToggleDocument("Journal");
            play.Seconds(1);
            return isSelected;
        }
    }

    [Theory]
    [InlineData(InputMethod.KeyboardOrController)]
    [InlineData(InputMethod.TouchScreen)]
    public void Without_a_mouse_a_game_with_an_hourglass_does_not_show_it(InputMethod device)
    {
        using Play play = new(device);
        // Gives the waiting cursor a picture, so that the null at the end means a hidden cursor
        // and not a missing texture.
        KickStarter.cursorManager.waitIcon.texture = Assets.Find<Texture>("Art/Interface/cursor-arrow");
        InputSetup.Apply(device);
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "NewGame");
        play.Until(() => !Play.IsAtTitle && KickStarter.stateHandler.IsInCutscene(), "the opening");
        play.Seconds(1);
        Assert.Null(KickStarter.playerCursor.GetCurrentCursorTexture());
    }

    [Theory]
    [InlineData(InputMethod.MouseAndKeyboard)]
    [InlineData(InputMethod.KeyboardOrController)]
    public void The_opening_can_be_paused_and_waits_for_its_answer(InputMethod device)
    {
        using Play play = new(device);
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "NewGame");
        play.Until(() => Play.IsChoosing, "the first choice");

        PressMenu();
        Assert.True(Play.IsShown(MenuName.Pause), play.Describe());
        // Compares names and order, so an additional visible element fails the test just as a
        // missing one does.
        Assert.Equal(
            ["ResumeButton", "OptionsButton", "MainMenu"],
            RuntimeMenu.PauseMenu.elements.Where(element => element.IsVisible).Select(element => element.title)
        );
        PressMenu();
        play.Until(() => Play.IsChoosing, "the choice again", atMostSeconds: 2);

        // Taps the device's own menu button, which opens the pause and also closes it. Both
        // controls are let go, whichever was pressed, and a second passes for the menu to change.
        void PressMenu()
        {
            if (device == InputMethod.KeyboardOrController)
                Input.Gamepad.Set("start", 1);
            else
                Input.Keyboard.Press(Key.Escape);
            play.Frames(2);
            Input.Gamepad.Set("start", 0);
            Input.Keyboard.Release(Key.Escape);
            play.Seconds(1);
        }
    }

    [Fact]
    public void Scrolled_answers_stay_scrolled_through_a_pause_and_begin_at_the_top_when_asked_anew()
    {
        using Play play = new();
        play.StartNewGame();
        play.Hands.Do("Exit", "ToLighthouse");
        play.Hands.Do("Talk", "Keeper");
        play.Hands.Do("Talk", "Keeper");
        play.Hands.Activate(MenuName.Conversation, "ShiftNext");
        string[] answers = ShownAnswers();

        RuntimeMenu.HandleInput(KnownInput.Menu);
        play.Hands.Activate(MenuName.Pause, "ResumeButton");
        play.Until(() => Play.IsChoosing, "the answers again");
        Assert.Equal(answers, ShownAnswers());

        // The last answer leads out of the conversation, so talking again opens the list anew, and
        // it must begin at offset 0.
        play.Hands.Choose(KickStarter.playerInput.activeConversation!.options.Count - 1);
        play.Hands.Do("Talk", "Keeper");
        Assert.Equal(0, RuntimeMenu.conversationList.GetOffset());

        static string[] ShownAnswers() =>
            [.. Enumerable.Range(0, 4).Select(slot => RuntimeMenu.conversationList.GetLabel(slot, 0))];
    }

    [Fact]
    public void A_hotspot_under_the_pointer_does_not_stay_lit_during_the_answer_to_a_choice()
    {
        using Play play = new();
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "NewGame");
        play.Until(() => Play.IsChoosing, "the first choice");
        Input.Mouse.MoveTo(Find.Component<Hotspot>("Crates").GetIconScreenPosition());
        play.Frames(4);

        // A single frame of gameplay would let the hotspots' icons flash up.
        play.AfterFrame = () => Assert.NotEqual(GameState.Normal, KickStarter.stateHandler.gameState);
        // Runs the answer directly, because Hands.Choose would press the answer's button and so
        // take the pointer off the crates.
        KickStarter.playerInput.activeConversation!.RunOption(0);
        play.Seconds(1.5f);

        Assert.Equal(GameState.Cutscene, KickStarter.stateHandler.gameState);
        Assert.Null(KickStarter.playerInteraction.GetActiveHotspot());
    }

    [Fact]
    public void A_double_click_opens_the_verbs_and_chooses_none_that_appears_under_the_pointer()
    {
        using Play play = new();
        play.StartNewGame();
        Input.Mouse.MoveTo(play.Hands.Approach("Rope").GetIconScreenPosition());
        play.Frames(4);
        Click();

        // Near the screen's edge the menu is pushed into view, which can bring a verb under the pointer.
        RectTransform menu = RuntimeMenu.InteractionMenu.rectTransform!;
        // Moves the menu by the gap between pointer and verb: with the pointer at (600, 400) and
        // the verb at (640, 370) it shifts by (-40, 30), which puts the verb under the pointer.
        menu.Position += new Vector3(Input.Mouse.Position - PointOfVerb(), 0);
        Assert.Equal(Input.Mouse.Position, PointOfVerb(), (a, b) => Vector2.Distance(a, b) < 5);
        // Follows the first click by a few frames, as the second half of a double click. The half
        // second after it makes the third click a single one.
        Click();
        play.Seconds(0.5f);
        Assert.True(Play.IsFree && Play.IsShown(MenuName.Interaction));
        // The same spot now does choose a verb, which proves that the double click had one under
        // it.
        Click();
        play.Seconds(0.5f);
        Assert.False(Play.IsFree);

        static Vector2 PointOfVerb() =>
            Hands.PointOf(RuntimeMenu.InteractionMenu.elements.First(verb => verb.IsVisible).GetObjectToSelect(0)!);

        void Click()
        {
            Input.Mouse.Press(0);
            play.Frames(2);
            Input.Mouse.Release(0);
            play.Frames(4);
        }
    }

    [Fact]
    public void An_exit_answers_a_tap_after_a_finger_came_down_on_it_during_a_line()
    {
        using Play play = new(InputMethod.TouchScreen);
        play.StartNewGame();
        play.Hands.Click(play.Hands.Approach("Crates").GetIconScreenPosition());
        play.Until(() => KickStarter.dialog.IsAnySpeechPlaying(), "the remark");
        // Approach would wait, and perhaps walk, while the remark has to be playing. The door must
        // therefore be in view from the crates already.
        Vector2 door = Find.Component<Hotspot>("ToOffice").GetIconScreenPosition();
        // The finger stays down until after the remark, so that its press and its release fall on
        // different sides of the remark's end.
        Input.Touchscreen.Press(0, door);
        play.Until(() => Play.IsFree, "the end of the remark");
        play.Seconds(0.3f);
        Input.Touchscreen.Release(0);
        play.Seconds(0.5f);

        play.Hands.Click(door + new Vector2(0, 60));

        play.Until(() => Play.Place == "Office", "the office", atMostSeconds: 20);
    }

    [Fact]
    public void A_load_shows_the_office_door_shut_without_playing_it()
    {
        using Play play = new();
        play.StartNewGame();
        play.Settle();
        SaveUtils.Save(5);
        play.Until(() => !play.IsSaving && Play.SaveFiles.Length > 0, "the save");
        Transform door = Find.Component<SpriteRenderer>("Office door").Transform;
        // The door's width tells its state: if it is 1 when shut, the door counts as open below
        // 0.5.
        float shut = door.LocalScale.X;
        Play.Player.Teleport(new Vector3(-13.45f, -2.45f, 0));
        play.Seconds(1);
        Assert.True(door.LocalScale.X < shut / 2);

        bool hasLoaded = false;
        EventManager.OnFinishLoading += _ => hasLoaded = true;
        SaveSystem.LoadGame(5);
        play.Until(() => hasLoaded, "the load");
        // Just two frames pass, so a door that was still playing its closing would be caught too
        // narrow.
        play.Frames(2);

        Assert.Equal(shut, Find.Component<SpriteRenderer>("Office door").Transform.LocalScale.X, 0.01f);
    }

    [Theory]
    [InlineData("dpad/right", "dpad/left")]
    [InlineData("dpad/down", "dpad/up")]
    public void The_title_screen_keeps_the_selection_in_its_menu(string away, string back)
    {
        using Play play = new(InputMethod.KeyboardOrController);
        var hands = (ControllerHands)play.Hands;
        play.ReachTitle();
        GameObject? first = EventSystem.Current!.Selected;

        // Six pushes outrun a short list: with four entries that don't wrap around, the selection
        // stops at the fourth and comes back to the first. Had it left the menu on the way, it
        // could end elsewhere.
        foreach (string direction in Enumerable.Repeat(away, 6).Concat(Enumerable.Repeat(back, 6)))
            hands.Push(direction);

        // Two nulls would pass as the same object, so a missing selection is ruled out first.
        Assert.NotNull(first);
        Assert.Same(first, EventSystem.Current.Selected);
    }

    [Theory]
    [InlineData("Continue")]
    [InlineData("NewGame")]
    public void The_title_after_a_game_moves_no_friend_and_the_next_game_can_be_walked_in(string command)
    {
        using Play play = new(InputMethod.KeyboardOrController);
        var hands = (ControllerHands)play.Hands;
        play.StartNewGame();
        hands.Pause();
        hands.Activate(MenuName.Pause, "MainMenu");
        play.Until(() => Play.IsAtTitle, "the title");
        play.ReachTitle();
        Vector3 place = Play.Player.Transform.Position;
        hands.Push("dpad/down");
        hands.Push("dpad/right");
        Assert.Equal(place, Play.Player.Transform.Position);

        hands.Activate(MenuName.Main, command);
        play.Until(() => !Play.IsAtTitle, "the game");
        play.Settle();
        // A game can arrive at a choice, and until that is answered nobody can be walked.
        if (Play.IsChoosing)
            hands.Choose(0);
        place = Play.Player.Transform.Position;
        hands.Walk(toTheRight: true);
        Assert.True(Play.Player.Transform.Position.X > place.X + 1, play.Describe());
    }

    [Fact]
    public void A_controller_scrolls_the_credits_which_begin_anew_when_they_are_opened_again()
    {
        using Play play = new(InputMethod.KeyboardOrController);
        var hands = (ControllerHands)play.Hands;
        play.StartNewGame();
        Document document = KickStarter.inventoryManager.documents.Single(page => page.title == "Credits");
        RuntimeMenu.NavigateToDocument(document, DocumentBlockingType.Pausing);
        play.Until(() => RuntimeGameState.CurrentDocument is CreditsDocument, "the credits");
        var credits = (CreditsDocument)RuntimeGameState.CurrentDocument!;
        float start = credits.textLabel.Transform.LocalPosition.Y;
        play.Seconds(1);

        // Twelve pushes have to reach the end: the scroll position runs from 1 at the top to 0 at
        // the bottom.
        for (int i = 0; i < 12; i++)
            hands.Push("dpad/down");
        hands.Push("dpad/left");

        Assert.Equal(0, credits.scrollRect.Position.Y, 0.01f);
        Assert.Same(credits.DefaultSelectionObject, EventSystem.Current!.Selected);

        play.Hands.CloseMenu(MenuName.Document);
        RuntimeMenu.NavigateToDocument(document, DocumentBlockingType.Pausing);
        play.Until(() => RuntimeGameState.CurrentDocument is CreditsDocument, "the credits, once more");
        // Uses the reference from the first opening, so it relies on the document object being
        // kept. The tolerance of 2 allows for movement since the opening.
        Assert.Equal(start, credits.textLabel.Transform.LocalPosition.Y, 2f);
        play.Frames(2);
        Assert.Equal(1, credits.scrollRect.Position.Y, 0.01f);
    }

    [Fact]
    public void The_first_request_to_switch_friends_only_stops_a_walk()
    {
        using Play play = new();
        MeetTovia(play);

        // Walk returns without waiting for him to arrive, so the first request finds Parlo under
        // way. SwitchTo then settles the game, and the second finds him standing.
        play.Hands.Walk(toTheRight: false);
        play.Hands.SwitchTo(Friend.Tovia);
        Assert.Equal("Parlo", Play.Player.Name);
        play.Hands.SwitchTo(Friend.Tovia);
        Assert.Equal("Tovia", Play.Player.Name);
    }

    [Fact]
    public void A_hotspots_verbs_close_when_a_key_switches_friends()
    {
        using Play play = new();
        MeetTovia(play);
        play.Hands.Click(play.Hands.Approach("Keeper").GetIconScreenPosition());
        play.Until(() => Play.IsShown(MenuName.Interaction), "the verbs");

        // The key's number is Tovia's value in Friend, 3.
        Input.Keyboard.Press(Key.Alpha3);
        play.Seconds(0.1f);
        Input.Keyboard.Release(Key.Alpha3);
        play.Settle();

        Assert.Equal(("Tovia", true), (Play.Player.Name, RuntimeMenu.InteractionMenu.IsOff()));
    }

    [Fact]
    public void Full_screen_is_set_in_the_options_survives_a_new_start_and_ends_with_F11()
    {
        using Play play = new();
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "Options");
        play.Until(() => Play.IsShown(MenuName.Options), "the options");
        play.Hands.Activate(RuntimeMenu.OptionsMenu.runtimeCanvas!.GameObject.Get<FullScreenToggle>(Scope.Children)!.GameObject);

        // Starts the game again, so that full screen has to come from what was stored.
        play.Relaunch();
        play.ReachTitle();
        Assert.True(Screen.IsFullScreen);

        Input.Keyboard.Press(Key.F11);
        play.Frames(2);
        Assert.False(Screen.IsFullScreen);
    }

    /// <summary>
    /// The first row saves with the mouse and loads with a controller: a visibility restored from
    /// the save would show the button and fail. The second row is the reverse.
    /// </summary>
    [Theory]
    [InlineData(InputMethod.MouseAndKeyboard, InputMethod.KeyboardOrController, false)]
    [InlineData(InputMethod.KeyboardOrController, InputMethod.MouseAndKeyboard, true)]
    public void The_feedback_button_follows_the_device_in_use_and_not_the_one_that_saved(
        InputMethod saving,
        InputMethod loading,
        bool isShown
    )
    {
        using Play play = new(saving);
        play.StartNewGame();
        // Relaunching in the middle of the autosave could leave Continue without a complete game.
        play.Until(() => !play.IsSaving, "the autosave");
        play.Relaunch(loading);
        play.ReachTitle();

        play.Hands.Activate(MenuName.Main, "Continue");
        play.Until(() => !Play.IsAtTitle, "the saved game");
        play.Settle();
        play.Seconds(1);

        Assert.Equal(isShown, !RuntimeMenu.FeedbackMenu.IsOff());
    }

    [Fact]
    public void A_failed_load_is_reported_in_the_chosen_language()
    {
        using Play play = new() { Tolerates = line => line.Contains("is damaged") };
        play.StartNewGame();
        TranslationUtils.SetLanguage(1);
        play.Hands.Pause();
        play.Hands.Activate(MenuName.Pause, "LoadButton");
        // The files are overwritten after the load menu has been asked for, so that its list still
        // has an entry to press.
        foreach (string file in Play.SaveFiles)
            File.WriteAllText(file, "junk");

        play.Hands.Activate(MenuName.Load, "SavesList");
        play.Until(() => Play.IsShown(MenuName.Callout), "the message");

        Assert.Equal("Der Spielstand auf Platz 1 konnte nicht geladen werden.", Play.CalloutText);
    }

    /// <summary>
    /// Brings a fresh game to where Tovia can be played, with Parlo still in play. It picks the
    /// last answer until no choice is left, reading the count anew each round because the options
    /// may differ; it relies on that answer finally leading out.
    /// </summary>
    private static void MeetTovia(Play play)
    {
        play.StartNewGame();
        play.Hands.Do("Exit", "ToLighthouse");
        play.Hands.Do("Talk", "Keeper");
        while (Play.IsChoosing)
            play.Hands.Choose(KickStarter.playerInput.activeConversation!.options.Count - 1);
    }
}
