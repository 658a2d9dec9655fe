/*
 * Plays the game from a script of recorded commands and checks that it ends as it would by hand,
 * that mistakes are reported without stopping the script, and that input, speed and menus return
 * to normal. Begin queues the script lines and starts the playthrough through the story; the story
 * then asks for one line at a time. UntilCompleted waits for the end, and Automate does both.
 * Tests that step in midway call Begin alone, act while the script is waiting, and finish with
 * UntilCompleted or by loading a game.
 */
namespace Corvel.Tests;

public sealed class AutomationTests : PlayTest
{
    /// <summary>
    /// Raised by the handler that Begin adds at each call, so a test that began twice would count
    /// each failure twice. It starts at zero because xUnit creates a new instance for every test
    /// case.
    /// </summary>
    private int _failures;

    [Fact]
    public void Recorded_play_replays_to_the_same_end()
    {
        // The steps are first played by hand, which fills the command log. That log is both
        // checked against the list below and used as the script for the second round.
        Array.ForEach(Steps, play => play());
        string[] recorded = RecordedCommands();
        string[] outcome = Outcome();
        // Copied, because this is the expectation for the replay and has to outlast the restart.
        string[] spoken = [.. Run.Spoken];
        Assert.Equal(
            [
                "$_hotspot(Yard.Well, Pick)",
                "$_examine(_Key)",
                "$_combine(_Rope, _Key)",
                "$_hotspot(Yard.Keeper, Talk)",
                "$_choice(\"Who are you?\", 1)",
                "$_hotspot(Yard.Keeper, _Rope)",
                "$_trigger(Yard.Tripwire, Ann)",
                "$_hotspot(Yard.Gate, Exit)",
                "$_hotspot(Cellar.Stairs, Exit)",
                "$_switchPlayer(Bo)",
                "$_transferItem(Ann, Bo, _Rope)",
                "$_hotspot(Yard.Keeper, Talk)",
                "$_choice(\"She said \", 1)",
                "$_hotspot(Yard.Door, _Key)",
            ],
            recorded
        );

        StartAgain();
        // The new game command comes first so that the replay starts with seed 42, which the first
        // note confirms. A replay logs its own commands too, so the log must end up equal to the
        // script, this line included.
        Automate(["$_newGame(42, 0)", .. recorded]);

        Assert.Equal("_onSeedRandom 42", Run.Notes[0]);
        Assert.Equal(outcome, Outcome());
        Assert.Equal(spoken, Run.Spoken);
        Assert.Equal(["$_newGame(42, 0)", .. recorded], RecordedCommands());
        Assert.Equal(0, _failures);
    }

    [Fact]
    public void A_playthrough_runs_fast_without_input_and_gives_both_back()
    {
        // The wait keeps the playthrough alive while its mode is read; with a short script the
        // normal values might be back already.
        Begin("$_wait(10)");
        Assert.Equal((4, false, 0.1f, AppearType.Manual), Mode());
        float start = Time.Now;
        UntilCompleted();
        // Time.Now moves by the ten seconds the script asked for, even though the time scale was
        // 4.
        Assert.Equal(10, Time.Now - start, tolerance: 0.7f);
        Assert.Equal((1, true, 0.2f, AppearType.OnHotspot), Mode());

        static (float, bool, float, AppearType) Mode() =>
            (
                Time.Scale,
                InteractionUtils.InteractionEnabled,
                KickStarter.speechManager.minimumDisplayTime,
                RuntimeMenu.HotspotMenu.appearType
            );
    }

    [Fact]
    public void A_playthrough_that_begins_with_a_restart_stays_without_input()
    {
        // Turns on the mode alone, with no script running, so that only the restart could give the
        // input back.
        RunAutomationCommand.SetAutomationMode(true);
        KickStarter.RestartGame(rebuildMenus: false, "Cellar");
        Run.Frames(10);
        Assert.False(InteractionUtils.InteractionEnabled);
    }

    /// <summary>
    /// "Good" matches the start of "Goodbye", so that option is taken although its number is now 3
    /// and not 1. "Farewell" matches nothing, so the number 2 decides and leads to "Gossip". Both
    /// are reported, but neither counts as a failure.
    /// </summary>
    [Theory]
    [InlineData("$_choice(\"Good\", 1)", "Goodbye", "has a new option id (old: 1 new: 3)")]
    [InlineData("$_choice(\"Farewell\", 2)", "Gossip", "No choice text starting with \"Farewell\" found")]
    public void An_answer_is_found_by_its_text_and_else_by_its_number(string line, string chosen, string report)
    {
        Automate("$_hotspot(Yard.Keeper, Talk)", line);
        Assert.Contains(chosen, Run.Notes);
        // The report may be a message or a warning depending on the case, so both are searched.
        Assert.Contains(Run.Messages.Concat(Run.Warnings), message => message.Contains(report));
        Assert.Equal(0, _failures);
    }

    [Theory]
    [InlineData("$_hotspot(Yard.Door, Talk)", "Interaction \"Talk to not found on hotspot \"Door\"")]
    [InlineData("$_hotspot(Yard.AnnHotspot, Talk)", "Hotspot \"AnnHotspot\" is not enabled")]
    [InlineData("$_hotspot(Yard.Door, Kick)", "Neither cursor icon nor inventory item found")]
    [InlineData("$_hotspot(Yard.Door, _Key)", "Player Ann isn't carrying item \"Key\"")]
    [InlineData("$_hotspot(Yard.Well, _Rope)", "Item \"Rope\" cannot be used on Hotspot Well")]
    [InlineData("$_hotspot(Yard.BoHotspot, _Rope)", "Item \"Rope\" cannot be given to player Bo")]
    [InlineData("$_combine(_Rope, _Key)", "Player \"Ann\" isn't carrying item \"Key\"")]
    [InlineData("$_switchPlayer(Ann)", "Automation tried to switch to the already active player \"Ann\"")]
    [InlineData("$_transferItem(Bo, Ann, _Rope)", "Transferring player \"Bo\" is not the current player")]
    [InlineData("$_transferItem(Ann, Bo, _Rope)", "Reciever \"Bo\" isn't configured to own item \"Rope\"")]
    [InlineData("$_choice(\"Who\", 1)", "No conversation active for automating answer")]
    [InlineData("$runAutomation(script, async)", "An automation stitch is already running, cannot also run")]
    public void What_the_player_could_not_do_fails_and_the_script_goes_on(string line, string error)
    {
        // Ann holds the rope but not the key, so the rope cases get past the check for carrying
        // and fail on a later one. The owner list set next leaves Bo out, which makes the transfer
        // to him fail.
        Run.Play("$item(_Rope, add)");
        SettingsResolver.GameMetadata.ItemOwners[Item("Rope").id] = [1];
        Run.AllowsErrors = true;
        // The bench line follows the bad one in each case; its note shows that the script went on,
        // and the absence of other notes that the bad line reached no story section.
        Automate(line, "$_hotspot(Yard.Bench, Use)");
        Assert.StartsWith($"(Automation.ink:0): Yard: {error}", Assert.Single(Run.Errors));
        Assert.Equal(1, _failures);
        Assert.Equal(["_onPreHotspotIcon 2", "Bench_Use"], Run.Notes);
    }

    [Fact]
    public void A_verb_that_has_no_section_for_the_player_does_not_hold_the_script()
    {
        // The gate keeps its exit verb but loses the section that would answer it, so nothing in
        // the story can tell the script that the interaction is over.
        InkUtils.GetKnotFromMetadata("Yard")!.Stitches.Remove("Gate_Exit");
        Run.AllowsErrors = true;
        Automate("$_hotspot(Yard.Gate, Exit)", "$_hotspot(Yard.Bench, Use)");
        Assert.Contains("Unexpected hotspot interaction", Assert.Single(Run.Errors));
        Assert.Equal("Bench_Use", Run.Notes[^1]);
    }

    [Fact]
    public void A_playthrough_whose_list_was_stopped_gives_the_input_back()
    {
        Begin("$_wait(20)");
        // The pause passed in is new and belongs to no running list, so it spares none, and the
        // list that drives the playthrough is stopped as well.
        ActionListUtils.ResetAllExceptCurrent(new ActionPause());
        Run.Frames(2);
        Assert.False(RuntimeGameState.IsAutomated);
        Assert.True(InteractionUtils.InteractionEnabled);
    }

    [Fact]
    public void A_walk_that_a_trigger_without_a_section_cuts_short_does_not_hold_the_script()
    {
        SettingsResolver.Settings.AutomationSpeed = 1;
        EntranceTrigger porch = Find.Component<EntranceTrigger>("Porch");
        porch.cancelInteractions = true;
        Begin("$_hotspot(Yard.Door, Use)", "$log(next)");
        // The script has to be waiting for the walk to the door before it is cut short; earlier
        // there would be nothing to release.
        Run.Until(() => RuntimeGameState.IsAutomationWaiting);
        // These two calls do by hand what walking into the porch would do: stop the walk, then
        // announce the trigger.
        KickStarter.playerInteraction.StopMovingToHotspot();
        EventManager.Call_OnRunTrigger(porch, Run.Player.GameObject);
        UntilCompleted();
        Assert.Contains("next", Run.Messages);
    }

    [Fact]
    public void A_second_playthrough_does_not_start_inside_the_first()
    {
        int starts = 0;
        // The handler must be in place before Automate, so that the outer start is counted. The
        // inner command then has to leave the count at 1.
        RunAutomationCommand.AutomationStarted += _ => starts++;
        Run.AllowsErrors = true;
        Automate("$runAutomation(script, async)");
        Assert.Equal(1, starts);
    }

    [Fact]
    public void A_trigger_without_a_section_does_not_hold_the_script()
    {
        Find.Component<EntranceTrigger>("Porch").cancelInteractions = true;
        // If the trigger held the script, this line would not be reached and UntilCompleted would
        // run into its limit.
        Automate("$_trigger(Yard.Porch, Ann)", "$_wait(1)");
        Assert.Equal(7, Find.GameObject("Leaf").Transform.Position.X);
    }

    [Fact]
    public void The_story_can_hold_a_playthrough_and_release_it()
    {
        // The script's wait of 1 second is over long before the story's 5, so "script" would be
        // logged before "story" if the hold did not work.
        Begin("$_wait(1)", "$log(script)");
        Run.Play(
            "$pauseAutomation(fireworks, on)",
            "<< 5",
            "$log(story)",
            "$pauseAutomation(fireworks, off)",
            "<< 5",
            "$log(end)"
        );
        string[] logged = ["story", "script", "end"];
        // Intersect keeps the order of the messages and drops all others, so this compares the
        // order in which the three were logged.
        Assert.Equal(logged, Run.Messages.Intersect(logged));
    }

    [Theory]
    [InlineData("$runAutomation(script)", "Automation must be ran async not to block the ink story")]
    [InlineData("$pauseAutomation(rain, off)", "Automation was awaiting \"snow\" but reached stop await command for \"rain\"")]
    [InlineData("$automationEvent(Nowhere)", "String \"Nowhere\" not found in range")]
    public void The_storys_automation_commands_report_mistakes(string line, string error)
    {
        Run.AllowsErrors = true;
        // The hold on "snow" comes first so that the release of "rain" has something to clash
        // with; the other two cases fail without it.
        Run.Play("$pauseAutomation(snow, on)", line);
        Assert.StartsWith(error, Assert.Single(Run.Errors));
        Assert.False(RuntimeGameState.IsRunningAutomation);
    }

    [Fact]
    public void A_game_saved_by_a_playthrough_can_be_played_by_hand()
    {
        Begin("$_wait(20)");
        Run.Save(5);
        // The playthrough ends before the load, so input and speed are normal by then; the load
        // must not bring back the mode that was on while saving.
        UntilCompleted();
        LoadFrom(5);
        Assert.True(InteractionUtils.InteractionEnabled);
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void Loading_a_game_ends_a_playthrough_and_its_mode()
    {
        Run.Save(5);
        Begin("$_wait(5)", "$log(too far)");
        LoadFrom(5);
        // Longer than the script's wait of 5 seconds, so a script that had outlived the load would
        // have logged "too far" by now.
        Run.Seconds(7);
        Assert.False(RuntimeGameState.IsAutomated);
        Assert.Equal(0.2f, KickStarter.speechManager.minimumDisplayTime);
        Assert.DoesNotContain("too far", Run.Messages);
    }

    [Fact]
    public void The_log_keeps_comments_on_one_line_and_follows_the_saved_game()
    {
        List<string> events = [];
        AutomationEventCommand.OnEvent += events.Add;
        RuntimeAutomation.ResetActionLog();
        Assert.Equal("[No commands logged]", RuntimeAutomation.GetActionLog());

        Run.Play("$actionLog(kept)", "$automationEvent(Reached)");
        RuntimeAutomation.LogComment("two\nlines");
        Run.Save(5);
        // Written after the save, so loading has to take it out again; the log returns to its
        // state at the save and then gains the line about the load.
        Run.Play("$actionLog(undone)");
        LoadFrom(5);

        // Line breaks become bars, so the check does not depend on the platform's line ending and
        // shows that the two-line comment was joined with a space.
        string log = RuntimeAutomation.GetActionLog().ReplaceLineEndings("|");
        Assert.StartsWith(
            "// --- kept|// --- Automation event: Reached|// --- two lines|// --- Manually saving (saveId 5) on \"1.0\" (",
            log
        );
        Assert.Contains("|// --- Loaded game \"", log);
        Assert.DoesNotContain("undone", log);
        Assert.Equal(["Reached"], events);

        SettingsResolver.Settings.IsActionLoggingEnabled = false;
        Assert.Equal("[Action logging not enabled]", RuntimeAutomation.GetActionLog());
    }

    private void Automate(params string[] lines)
    {
        Begin(lines);
        UntilCompleted();
    }

    private void Begin(params string[] lines)
    {
        // One entry more than the given lines is queued. Dequeue throws on an empty queue, so the
        // story must stop asking after that last entry.
        Queue<string> script = new([.. lines, ""]);
        SettingsResolver.InkStoryAutomation.Bind("nextScriptLine", _ => script.Dequeue());
        RunAutomationCommand.AutomationFailed += () => _failures++;
        // The playthrough is started async because the story refuses to run one that would block
        // it.
        Run.Play("$inGameMenu(show)", "$runAutomation(script, async)");
    }

    /// <summary>
    /// The limit makes a script that hangs fail the test instead of running on without end.
    /// </summary>
    private void UntilCompleted() => Run.Until(() => !RuntimeGameState.IsRunningAutomation, atMostSeconds: 30);
}
