/*
 * Plays sections of the "Lines" story and checks the order in which sections and follow-ups run,
 * and that the story recovers when a section, a choice or the list that runs it ends early.
 * RuntimeInk.RunStitch only queues and starts a section, so tests that use it step frames
 * themselves, while the PlayStitch helper also plays the story on until it rests or shows choices.
 * What the story logs, speaks and reports is read back from the StoryRun. Queues and settings are
 * static, so each test opens a StoryRun of its own and disposes of it afterwards.
 */
namespace Corvel.Tests;

public sealed class StoryActionTests : IDisposable
{
    private readonly StoryRun _run = StoryRun.Open("Lines");

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Sections_play_in_order_and_follow_ups_come_last_even_when_they_run_a_section()
    {
        // Queued before any section, yet expected after "second": follow-ups wait until the
        // section queue has run dry, not just until the current section ends.
        RuntimeInk.PostInkActions.Enqueue(() =>
        {
            Log.Message("follow-up");
            // This one is added while a follow-up is running. It has to wait for the section
            // started on the next line, hence "follow-up", "first", "later follow-up".
            RuntimeInk.PostInkActions.Enqueue(() => Log.Message("later follow-up"));
            RuntimeInk.RunStitch("Yard.first");
        });
        RuntimeInk.RunStitch("Yard.first");
        // No frame has passed since RunStitch, so the switch to cutscene must happen inside the
        // call itself. Otherwise the player could act before the first line.
        Assert.Equal(GameState.Cutscene, KickStarter.stateHandler.gameState);
        _run.PlayStitch("Yard.second");
        Assert.Equal(["first", "second", "follow-up", "first", "later follow-up"], _run.Messages);
        Assert.True(KickStarter.stateHandler.IsInGameplay());
    }

    [Fact]
    public void A_section_that_the_metadata_lacks_is_refused()
    {
        Assert.Equal(
            "Stitch path \"Attic.first\" not found",
            Assert.Throws<InkException>(() => RuntimeInk.RunStitch("Attic.first")).Message
        );
        // Without story metadata even "Yard.first", which other tests play, is refused, and so is
        // a path with no dot in it.
        SettingsResolver.GameMetadata.Story = null;
        Assert.Throws<InkException>(() => RuntimeInk.RunStitch("Yard.first"));
        Assert.Throws<InkException>(() => RuntimeInk.RunStitch("withoutKnot"));
        // A refused path must be rejected before it is queued, or it would come up again when the
        // next section runs.
        Assert.Empty(RuntimeGameState.InkQueue);
    }

    /// <summary>
    /// Each row ends "Yard.second"'s predecessor differently: normally, by skipping what follows,
    /// or by an error in a function, a choice or the flow. The second section tells whether the
    /// queue went on. Only the skipping row expects no messages, because there "second" is the
    /// section that gets skipped.
    /// </summary>
    [Theory]
    [InlineData("Yard.blankLine", "before after second", null)]
    [InlineData("Yard.skipping", "", null)]
    [InlineData("Yard.failingFunction", "before second", "Unknown inventory item \"_Nothing\" (Yard.failingFunction)")]
    [InlineData("Yard.badChoice", "second", "Unrecognized tag \"lang\" (Yard.badChoice")]
    [InlineData("Yard.dividing", "second", "Ink integration: ")]
    public void The_queue_goes_on_however_a_section_ends(string path, string messages, string? error)
    {
        _run.AllowsErrors = error is not null;
        RuntimeInk.RunStitch(path);
        _run.PlayStitch("Yard.second");
        // Log entries about the skip variable itself are left out, so the rows list only what the
        // sections say.
        Assert.Equal(messages, string.Join(' ', _run.Messages.Where(message => !message.StartsWith("_skipNextStitch"))));
        // Matching by prefix lets a row stop before the part that varies, as "Ink integration: "
        // does.
        if (error is not null)
            Assert.StartsWith(error, _run.Errors[0]);
        // The skip flag must be used up by now. Left at true, it would swallow a later section as
        // well.
        Assert.False(RuntimeInk.GetVar<bool>(KnownInkVar._skipNextStitch));
        Assert.True(KickStarter.stateHandler.IsInGameplay());
    }

    [Fact]
    public void Errors_that_are_no_story_errors_do_not_lock_the_game_either()
    {
        _run.AllowsErrors = true;
        // The phase line fails with an error that doesn't come from the story, and "next" must
        // still be logged after it.
        _run.Start("<< phase Leaving", "$log(next)");
        // Nothing is queued behind the skipping section this time, so the skip finds no target and
        // becomes the second error.
        _run.PlayStitch("Yard.skipping");
        Assert.Equal(["Unexpected scene phase", "Tried to skip next stitch but none were found in queue"], _run.Errors);
        Assert.Contains("next", _run.Messages);
        Assert.True(KickStarter.stateHandler.IsInGameplay());
    }

    [Fact]
    public void The_settings_can_make_a_faulty_line_stop_the_story()
    {
        _run.AllowsErrors = true;
        // With this setting the faulty first line ends the run. "next" is therefore never logged,
        // whereas the default is to report the error and carry on.
        SettingsResolver.Settings.ThrowOnInkError = true;
        _run.Start("$nothing()", "$log(next)");
        _run.Seconds(1);
        Assert.Contains("Unrecognized command \"nothing\" (playTestLines: \"$nothing()\")", Assert.Single(_run.Errors));
        Assert.Empty(_run.Messages);
    }

    /// <summary>
    /// These strings select the case in the switch below. A value without a case of its own falls
    /// to the default branch, which is how the nameof entry gets there.
    /// </summary>
    public static TheoryData<string> Stops => [nameof(ActionListUtils.ResetAllExceptCurrent), "restart", "skip", "scene change"];

    [Theory]
    [MemberData(nameof(Stops))]
    public void The_story_goes_on_after_its_list_was_stopped(string stop)
    {
        ActionListAsset runner = SettingsResolver.GetActionList(KnownActionList._RunInkStitch);
        // Each row leaves just one door open: the list can be skipped only in the "skip" row, and
        // dies with its scene only in the "scene change" row.
        runner.isSkippable = stop == "skip";
        runner.canSurviveSceneChanges = stop != "scene change";
        // The one-second pause is still running five frames later, so the stop hits a list in
        // mid-wait while "Yard.second" is queued behind it.
        _run.Start("<< 1");
        RuntimeInk.RunStitch("Yard.second");
        _run.Frames(5);
        switch (stop)
        {
            case "restart":
                KickStarter.RestartGame(rebuildMenus: false, "Cellar", killActionLists: true);
                break;
            case "skip":
                KickStarter.actionListManager.EndCutscene();
                break;
            case "scene change":
                KickStarter.sceneChanger.ChangeScene("Cellar", saveRoomData: false);
                break;
            default:
                // A newly made action is passed as the current one, so the story's own list is not
                // the one that is spared.
                ActionListUtils.ResetAllExceptCurrent(new ActionPause());
                break;
        }
        _run.Frames(10);
        _run.UntilStoryRests();
        Assert.Contains("second", _run.Messages);
        // "second" shows that the waiting section outlived the stop. Playing one more shows that a
        // fresh start works too and that no running state is left over.
        _run.PlayStitch("Yard.first");
        Assert.Contains("first", _run.Messages);
        Assert.True(KickStarter.stateHandler.IsInGameplay());
    }

    /// <summary>
    /// The "timer" row has no branch of its own further down: its choices run out after 0.5
    /// seconds, within the second that is played for every row.
    /// </summary>
    [Theory]
    [InlineData("input")]
    [InlineData("timer")]
    [InlineData("scene change")]
    [InlineData("listener")]
    public void Choices_that_end_without_an_answer_end_their_section(string end)
    {
        Conversation conversation = SettingsResolver.AssetReferences.conversation!;
        (conversation.isTimed, conversation.timer, conversation.defaultOption) = (end == "timer", 0.5f, -1);
        // The listener stops all lists from inside the click, so an option is chosen but its
        // answer never reaches the story.
        if (end == "listener")
            EventManager.OnClickConversation += (_, _) => ActionListUtils.ResetAllExceptCurrent(new ActionPause());
        _run.PlayStitch("Yard.ask");
        // PlayStitch has returned with the choices still open, so this section queues up behind
        // the unanswered one and can run only once that has ended.
        RuntimeInk.RunStitch("Yard.second");
        if (end == "listener")
            conversation.RunOption(0);
        else if (end == "input")
            KickStarter.playerInput.EndConversation();
        else if (end == "scene change")
            KickStarter.sceneChanger.ChangeScene("Cellar", saveRoomData: false);
        _run.Seconds(1);
        _run.UntilStoryRests();
        // Intersect drops all other messages. A "yes" here would mean that an answer was taken
        // after all.
        Assert.Equal(["second"], _run.Messages.Intersect(["yes", "second"]));
        Assert.False(RuntimeGameState.IsRunningInk);
        Assert.True(KickStarter.stateHandler.IsInGameplay());
    }

    [Fact]
    public void A_command_may_end_the_run_and_start_the_next_from_inside_its_own_step()
    {
        // The command kills the list that is executing it and queues "Yard.second". The old run
        // must not continue with "$log(never)" when the command returns.
        _run.Service.Commands["restart"] = () => new RestartCommand();
        _run.Play("$restart()", "$log(never)");
        Assert.Equal(["second"], _run.Messages);
    }

    [Fact]
    public void The_story_outlives_a_scene_change()
    {
        // The scene changes during the one-second pause, so the spoken line has to come from a run
        // carried over into "Cellar", and only once.
        _run.Start("<< 1", "Cy: Welcome.");
        _run.Frames(5);
        KickStarter.sceneChanger.ChangeScene("Cellar", saveRoomData: false);
        _run.UntilStoryRests();
        Assert.Equal(["Cy: Welcome."], _run.Spoken);
    }

    [Fact]
    public void A_hard_coded_action_leaves_the_queue_alone()
    {
        // Put straight into the queue, without RunStitch, so nothing starts it. The cutscene on
        // "Teller" plays its own section and must not take this one along.
        RuntimeGameState.InkQueue.Enqueue(new InkPath("Yard.second"));
        Find.Component<Cutscene>("Teller").Interact();
        _run.Seconds(0.5f);
        Assert.Equal(["first"], _run.Messages);
        Assert.Single(RuntimeGameState.InkQueue);
    }

    [Fact]
    public void The_automation_story_pauses_between_its_commands()
    {
        RuntimeGameState.InkQueueAutomation.Enqueue(new InkPath("Automation.playthrough"));
        ActionListUtils.Run(SettingsResolver.GetActionList(KnownActionList._RunInkStitchAutomation));
        // Only "one" may be there after 0.75 seconds, and "two" must follow within another 0.2.
        // That pins the pause from both sides.
        _run.Seconds(0.75f);
        Assert.Equal(["one"], _run.Messages);
        _run.Until(() => _run.Messages.Contains("two"), atMostSeconds: 0.2f);
    }

    /// <summary>Does to the story what loading a game does.</summary>
    private sealed class RestartCommand : InkCommand
    {
        protected override float RunInk(ActionCustomRunInk inkAction)
        {
            SettingsResolver.ResetGame(ResetGameReason.LoadGame);
            KickStarter.actionListManager.KillAllLists();
            RuntimeInk.RunStitch("Yard.second");
            // This value goes back to a run whose list has just been killed, so the pause must not
            // bring it back to life.
            return defaultPauseTime;
        }
    }
}
