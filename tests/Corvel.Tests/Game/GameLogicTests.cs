/*
 * Checks the game's own rules for typography, documents, footsteps, box mode, automated
 * playthroughs, the com device and the title logo. Simple rules are tested by calling the method
 * and comparing its result. The others set story variables and runtime state first, since the code
 * under test reads them, and then step the run. Tests of automation wait for IsRunningAutomation
 * to fall, so a playthrough that hangs ends in a timeout.
 */
using Veskar;

namespace Corvel.Tests;

public sealed class GameLogicTests : GameLayerTest
{
    [Theory]
    [InlineData(0, "\"Yes\", \"no\" and \"", "“Yes”, “no” and “")]
    [InlineData(1, "\"Ja\", geht's ?", "„Ja“, geht’s ?")]
    [InlineData(2, "Œuvre : cœur ! Quoi ?", "OEuvre: coeur! Quoi?")]
    [InlineData(0, "well-known a--b x -y z-", "well\u2011known a--b x -y z-")]
    public void Texts_follow_the_typography_of_their_language(int language, string text, string shown) =>
        Assert.Equal(shown, new CustomGameRuntimeService().OnFormatTextForDisplay(text, language));

    [Fact]
    public void A_document_is_split_at_any_line_break()
    {
        CustomGameRuntimeService service = new();
        // The carriage return and line feed count as one break and the next line feed as another,
        // which leaves one empty entry between the words. The document is found although the case
        // of its name differs.
        CustomGameLogic.Instance.Credits = new TextAsset("One\r\n\nTwo");
        Assert.Equal(["One", "", "Two"], service.GetCustomStrings("CREDITS"));
        Assert.Throws<InvalidOperationException>(() => service.GetCustomStrings("Menu"));
    }

    /// <summary>
    /// Of these rows only Grumm in the apron on stone is changed to Barefoot. Stone remains for the
    /// hipster outfit and for Ann, and Grass remains for Grumm.
    /// </summary>
    [Theory]
    [InlineData("Grumm", "apron", "Stone", "Barefoot")]
    [InlineData("Grumm", "nude", "Grass", "Grass")]
    [InlineData("Grumm", "hipster", "Stone", "Stone")]
    [InlineData("Ann", "nude", "Stone", "Stone")]
    [InlineData("Nothing", "nude", "Stone", "Stone")]
    public void Only_Grumm_walks_barefoot(string name, string outfit, string ground, string heard)
    {
        RuntimeInk.SetVar("outfit", outfit);
        Assert.Equal(heard, RuntimeSceneLogic.OnFootstepMaterialChanging(ground, Find.GameObject(name).Get<Char>()));
    }

    [Fact]
    public void Box_mode_is_entered_by_its_key_in_gameplay_only_and_can_be_replayed_from_the_action_log()
    {
        // The key is tried twice when it must do nothing: during a pause and while the story is
        // busy with a line. The full second afterwards leaves time for a delayed reaction to show
        // up in the notes.
        RuntimeMenu.IsPaused = true;
        Press(Key.B);
        RuntimeMenu.IsPaused = false;
        Run.Frames(3);
        Start("<< 0.5");
        Run.Frames(3);
        Press(Key.B);
        Run.Seconds(1);
        Assert.Empty(Run.Notes);

        // The story now rests and nothing is paused, so the same key works and leaves a command in
        // the action log.
        Press(Key.B);
        Run.UntilStoryRests();
        Assert.Equal(["box"], Run.Notes);
        Assert.Contains("$_boxMode()", RuntimeAutomation.GetActionLog());

        RunAutomationCommand.Run("box");
        // Until tests its condition before stepping a frame, so this relies on the flag being set
        // by the time Run returns.
        Run.Until(() => !RuntimeGameState.IsRunningAutomation);
        Assert.Equal(["box", "box"], Run.Notes);
    }

    [Fact]
    public void A_playthrough_goes_on_when_box_mode_is_refused()
    {
        // Enforced cutscene mode makes the game refuse box mode. The script must still finish, or
        // the wait below times out.
        KickStarter.stateHandler.EnforceCutsceneMode = true;
        RunAutomationCommand.Run("box");
        Run.Until(() => !RuntimeGameState.IsRunningAutomation);
        Assert.Empty(Run.Notes);
    }

    [Fact]
    public void A_queued_playthrough_starts_with_the_next_choices_and_only_its_own_end_event_stops_it()
    {
        RuntimeGameState.IsWatched = true;
        // The event only queues the playthrough; it begins when the endOfAct section offers its
        // choices.
        Play("$automationEvent(EndOfAct1_Start)");
        Assert.False(RuntimeGameState.IsRunningAutomation);

        RuntimeInk.RunStitch("endOfAct");
        Run.Until(() => RuntimeGameState.IsRunningAutomation);
        Run.Until(() => !RuntimeGameState.IsRunningAutomation);

        // Exactly one stop message may appear, and it must name the end event that belongs to the
        // queued start.
        Assert.Equal(
            ["Stopping automation event: \"EndOfAct1_End\""],
            Run.Messages.Where(text => text.StartsWith("Stopping", StringComparison.Ordinal))
        );
        Assert.DoesNotContain("not cancelled", Run.Messages);
        Assert.False(RuntimeGameState.CancelAutomation);
    }

    [Fact]
    public void A_watched_game_that_opens_without_choices_is_played_when_its_opening_is_over()
    {
        Run.AllowsErrors = true; // The script begins with an answer.
        List<string> started = [];
        RunAutomationCommand.AutomationStarted += started.Add;
        RuntimeGameState.IsInTitleSceneScene = true;
        RuntimeInk.SetVar(KnownInkVar._isTitleScreenInteractive, true);
        RuntimeMenu.HandleMainMenuCommand(RuntimeMenu.mainMenuPlaythroughButton);
        Run.UntilStoryRests();
        // The button alone must not start the playthrough while the title scene is still the
        // current one. It begins once a new game has started and the opening has come to rest.
        Assert.Empty(started);

        RuntimeGameState.IsInTitleSceneScene = false;
        RuntimeInk.InvokeNewGameStarted();
        Run.UntilStoryRests();
        Assert.Equal(["playthrough"], started);
    }

    [Fact]
    public void The_com_device_gives_each_player_back_their_own_colour_and_position()
    {
        Player ann = Run.Player;
        // The players get different colours, so that one receiving the other's would be noticed.
        Color red = new(1, 0, 0);
        Color blue = new(0, 0, 1);
        ann.speechColor = red;
        Grumm.speechColor = blue;
        Play("$state(ComDevice, on)");
        Assert.Equal(
            (new Color(161 / 255f, 216 / 255f, 52 / 255f), "ComDeviceSpeakPosition"),
            (ann.speechColor, ann.speechMenuPlacement!.Name)
        );

        // Switching the device on for Grumm must give Ann back red and the usual position, while
        // Grumm's colour is now replaced.
        Play("$nextPlayer(_Grumm, false)");
        Play("$state(ComDevice, on)");
        Assert.Equal((red, "ParloSpeechPos"), (ann.speechColor, ann.speechMenuPlacement.Name));
        Assert.NotEqual(blue, Grumm.speechColor);

        // Raising the event is enough to restore Grumm, without loading the scene. Checking the
        // parent shows that the position is Grumm's own and not Ann's, which a name alone would
        // not tell.
        EventManager.Call_OnBeforeChangeScene("Cellar");
        Assert.Equal(blue, Grumm.speechColor);
        Assert.Same(Grumm.Transform, Grumm.speechMenuPlacement!.Parent);
    }

    /// <summary>
    /// In the first scene of the app the last completed act decides: 1 keeps the fur and 2 removes
    /// it, whatever the story's act. Later the story's act decides, so act 2 has no fur although
    /// the completed act is 1.
    /// </summary>
    [Theory]
    [InlineData(true, 1, 2, true)]
    [InlineData(true, 2, 1, false)]
    [InlineData(false, 1, 2, false)]
    public void The_title_logo_loses_its_fur_after_the_first_act(bool isFirstScene, int completedAct, int storyAct, bool hasFur)
    {
        CustomTitleScreenUILogic title = new GameObject().Add<CustomTitleScreenUILogic>();
        title.CatLogoWithFur = Find.Component<SpriteRenderer>("Coin");
        title.CatLogoNoFur = Find.Component<SpriteRenderer>("Lamp");
        RuntimeGameState.IsFirstAppScene = isFirstScene;
        RuntimeGameState.ExtendedOptionsState.LastCompletedAct = completedAct;
        RuntimeInk.SetVar(KnownInkVar._act, storyAct);
        // Called by hand after the acts and both renderers are set, because it reads them to
        // enable one logo and disable the other.
        title.OnStart();
        Assert.Equal((hasFur, !hasFur), (title.CatLogoWithFur.Enabled, title.CatLogoNoFur.Enabled));
    }
}
