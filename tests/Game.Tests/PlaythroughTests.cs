/*
 * Runs the whole game through its menus and checks that it can be completed, by its own automated
 * playthrough and by a scripted walkthrough on each device. Other tests leave a playthrough or a
 * new game part-way and check that stored saves, menus and later games are unharmed. Every test
 * owns a Play, whose folder starts empty and is deleted at the end. Most go through the title
 * first, since the menu commands are given there, and BeginAndLeave brings them back to it.
 */
namespace Veskar.Tests;

public class PlaythroughTests
{
    /// <summary>
    /// Each row pairs the index of a language button with text that some spoken line must contain,
    /// which shows that the choice at the title has reached the speech.
    /// </summary>
    [Theory]
    [InlineData(0, "Nothing to report")]
    [InlineData(1, "„")]
    [InlineData(2, "coeur")]
    public void The_automated_playthrough_completes_the_game_in_each_language(int language, string expectedWords)
    {
        using Play play = new();
        play.ReachTitle(language);
        play.Hands.Activate(MenuName.Main, "Playthrough");
        // The whole story runs inside this one wait, so it gets 1800 seconds of game time, or
        // 54,000 frames, in place of the usual 240 seconds.
        play.Until(() => Play.IsCompleted, "the ending", atMostSeconds: 1800);
        Assert.Contains(play.Spoken, line => line.Contains(expectedWords));
    }

    [Fact]
    public void Leaving_a_playthrough_ends_it_and_the_players_own_game_is_as_it_was()
    {
        using Play play = new();
        play.StartNewGame();
        play.Hands.Pause();
        play.Hands.Activate(MenuName.Pause, "MainMenu");
        // A save still being written would make the texts read below incomplete, so the title
        // alone is not enough.
        play.Until(() => Play.IsAtTitle && !play.IsSaving, "the title");
        play.ReachTitle();
        string[] saves = [.. Play.SaveFiles.Order().Select(File.ReadAllText)];

        play.Hands.Activate(MenuName.Main, "Playthrough");
        play.Until(() => Play.Place == "Lighthouse", "the second scene");
        play.Until(() => SaveUtils.CanSave, "a moment between two commands");
        RuntimeMenu.HandleInput(KnownInput.Menu);
        play.Hands.Activate(MenuName.Pause, "MainMenu");
        play.Until(() => Play.IsAtTitle && !play.IsSaving, "the title");
        play.ReachTitle();
        // A playthrough that had not really ended would have these 20 seconds to go on and touch
        // the saves before they are compared.
        play.Seconds(20);

        // Contents are compared in the order of their paths, so a changed save fails the test and
        // so does an added or a missing one.
        Assert.Equal(saves, Play.SaveFiles.Order().Select(File.ReadAllText));
        play.StartNewGame();
        Assert.True(Play.IsFree && !RuntimeGameState.IsAutomated, play.Describe());
    }

    [Fact]
    public void A_playthrough_can_be_left_at_any_moment_and_a_new_game_plays()
    {
        using Play play = new();
        play.ReachTitle();
        // Spoken is not cleared between the rounds, so the moment that counts four lines has to
        // come first; later the total would already be higher.
        Func<bool>[] moments = [() => play.Spoken.Count == 4, () => Play.IsChoosing, () => Walkthrough.Act == 2];
        foreach (Func<bool> moment in moments)
        {
            BeginAndLeave(play, "Playthrough", moment);
            Assert.True(RuntimeMenu.BackdropMenu.IsOff() && KickStarter.speechManager.allowSpeechSkipping);
        }
        play.StartNewGame();
        Assert.True(Play.IsFree && !RuntimeGameState.IsAutomated, play.Describe());
    }

    [Fact]
    public void The_opening_of_a_game_begun_by_mistake_can_be_left_for_the_old_game()
    {
        using Play play = new();
        play.StartNewGame();
        // The old game is moved to the Office so that the last assertion can tell it from the new
        // games, which are left during their opening.
        play.Hands.Do("Exit", "ToOffice");
        play.Hands.Pause();
        play.Hands.Activate(MenuName.Pause, "MainMenu");
        play.Until(() => Play.IsAtTitle && !play.IsSaving, "the title");
        play.ReachTitle();
        string[] saves = [.. Play.SaveFiles.Order().Select(File.ReadAllText)];

        BeginAndLeave(play, "NewGame", () => !Play.IsAtTitle);
        // The lines of the earlier games would otherwise count too, and the total might never
        // equal four.
        play.Spoken.Clear();
        BeginAndLeave(play, "NewGame", () => play.Spoken.Count == 4);
        BeginAndLeave(play, "NewGame", () => Play.IsChoosing);

        // Three abandoned openings, left on leaving the title, at the fourth line and at the first
        // choice, must not have written to the old game's saves.
        Assert.Equal(saves, Play.SaveFiles.Order().Select(File.ReadAllText));
        play.Hands.Activate(MenuName.Main, "Continue");
        play.Until(() => !Play.IsAtTitle, "the old game");
        play.Settle();
        Assert.Equal("Office", Play.Place);
    }

    [Fact]
    public void The_menu_button_answers_a_tap_during_a_line_only_in_a_playthrough()
    {
        using Play play = new(InputMethod.TouchScreen);
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "Playthrough");
        TapDuringLine("Lighthouse");
        // This needs the pause menu, so it also proves that the tap before it was answered.
        play.Hands.Activate(MenuName.Pause, "MainMenu");
        play.Until(() => Play.IsAtTitle, "the title", atMostSeconds: 5);

        play.StartNewGame();
        // In the player's own game a click on the crates provides the line during which the button
        // is tapped.
        play.Hands.Click(play.Hands.Approach("Crates").GetIconScreenPosition());
        TapDuringLine("Quay");
        Assert.False(RuntimeMenu.IsPaused);

        void TapDuringLine(string place)
        {
            // All three conditions must hold in the same frame, so that the tap lands while the
            // button is shown and a line is playing.
            play.Until(
                () => Play.Place == place && Play.IsShown(MenuName.InGame) && KickStarter.dialog.IsAnySpeechPlaying(),
                "a line"
            );
            play.Hands.Pause();
        }
    }

    [Theory]
    [InlineData(Key.J, 1)]
    [InlineData(Key.KeypadMinus, 0)]
    public void A_playthrough_waits_for_a_viewer_who_opens_something_between_two_commands(Key key, int framesLater)
    {
        using Play play = new();
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "Playthrough");
        play.Until(() => Play.Place == "Lighthouse", "the second scene");
        // Each round interrupts one gap between commands, until the playthrough has reached the
        // second act by itself.
        while (Walkthrough.Act == 1)
        {
            // The act can change while this waits for a gap, and without the second condition the
            // wait could run on after the last round was due.
            play.Until(() => SaveUtils.CanSave || Walkthrough.Act == 2, "a moment between two commands");
            play.Frames(framesLater);
            Press();
            play.Seconds(4);
            // If the key has paused the game, a second press has to close what it opened, or the
            // next command would not come.
            if (RuntimeMenu.IsPaused)
                Press();
            // Waiting for the gap to close keeps the next round from using the same one again.
            play.Until(() => !SaveUtils.CanSave, "the next command");
        }

        void Press()
        {
            Input.Keyboard.Press(key);
            play.Frames();
            Input.Keyboard.Release(key);
            play.Frames();
        }
    }

    [Theory]
    [InlineData(InputMethod.MouseAndKeyboard)]
    [InlineData(InputMethod.KeyboardOrController)]
    [InlineData(InputMethod.TouchScreen)]
    public void Each_device_plays_to_the_credits_with_a_save_and_a_new_start_between_the_acts(InputMethod device)
    {
        using Play play = new(device);
        Walkthrough walkthrough = new(play);
        play.StartNewGame();
        walkthrough.PlayAct1();

        // Saves are dated to the second, and the next one has to be the newest.
        play.Until(() => !play.IsSaving, "the autosave");
        // Moving the files back a minute lets a save made within the same second still count as
        // newer: one dated 10:00:30 becomes 09:59:30.
        foreach (string file in Play.SaveFiles)
            File.SetLastWriteTime(file, File.GetLastWriteTime(file).AddMinutes(-1));
        play.Hands.Pause();
        play.Hands.Activate(MenuName.Pause, "MainMenu");
        play.Until(() => Play.IsAtTitle, "the title");
        // The storage folder outlives the run, so Continue has to rebuild the game from the files
        // alone.
        play.Relaunch();
        play.ReachTitle();
        play.Hands.Activate(MenuName.Main, "Continue");
        play.Until(() => !Play.IsAtTitle, "the saved game");
        play.Settle();
        Assert.True(Walkthrough.Act == 2, play.Describe());
        // The cursor's state is read by letting the state handler fill an empty record, the way it
        // reports its state for a save.
        MainData systems = new();
        KickStarter.stateHandler.SaveMainData(systems);
        Assert.False(systems.cursorIsOff, "The continued game shows neither hotspot marks nor the held item.");

        walkthrough.PlayAct2();
        Assert.True(Play.IsCompleted, play.Describe());
        play.Until(() => KickStarter.mainCamera!.GetFadeAlpha() == 0, "the title to fade in", atMostSeconds: 2);
    }

    /// <summary>
    /// Expects the title's main menu to be showing and ends there again, so calls can follow one
    /// another directly.
    /// </summary>
    private static void BeginAndLeave(Play play, string command, Func<bool> moment)
    {
        play.Hands.Activate(MenuName.Main, command);
        play.Until(moment, "the moment");
        // Until calls this condition before each frame, so the menu input is repeated for up to
        // five seconds, in case the game does not take it at once.
        play.Until(OpensPauseMenu, "the pause menu", atMostSeconds: 5);
        play.Hands.Activate(MenuName.Pause, "MainMenu");
        play.Until(() => Play.IsAtTitle && Play.IsShown(MenuName.Main), "the title", atMostSeconds: 5);

        static bool OpensPauseMenu()
        {
            // Once the game is paused no more input is sent, as another one could close the menu;
            // what remains is to wait until it has faded in.
            if (!RuntimeMenu.IsPaused)
                RuntimeMenu.HandleInput(KnownInput.Menu);
            return Play.IsShown(MenuName.Pause);
        }
    }
}
