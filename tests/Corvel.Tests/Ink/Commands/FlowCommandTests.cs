/*
 * Tests the commands and awaits that steer the story itself: malformed lines, pauses, phases,
 * logging, time scale and screen sleep. Lines are played through a StoryRun of the Lines game, and
 * the tests then look at what was logged, how many seconds passed, or which global state was set.
 * State that a test presets, such as the scene phase or automation mode, must be in place before
 * its lines are played.
 */
namespace Corvel.Tests;

public sealed class FlowCommandTests : IDisposable
{
    private readonly StoryRun _run = StoryRun.Open("Lines");

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// The first cases fail on the form of the line, before any command is looked up; keywords are
    /// matched with their case, so "Nop" is unknown although "nop" exists.
    /// </summary>
    [Theory]
    [InlineData("$", "Empty command text")]
    [InlineData("$nop", "Invalid command \"nop\" - no starting parenthesis found")]
    [InlineData("$nop)(", "Invalid command \"nop)(\" - no closing parenthesis found")]
    [InlineData("$nop() $nop()", "Invalid command \"nop() $nop()\" - each command needs a line of its own")]
    [InlineData("$Nop()", "Unrecognized command \"Nop\"")]
    [InlineData("<<", "Invalid await text \"\"")]
    [InlineData("<< Infinity", "Invalid await text \"Infinity\"")]
    [InlineData("<< -1", "Await time must not be negative")]
    [InlineData("<< phase Sunset", "Invalid await phase \"Sunset\"")]
    [InlineData("$assert(false, lamp is lit)", "Assertion failed: lamp is lit")]
    [InlineData("$break(now)", "Invalid exitPlayMode param: \"now\"")]
    [InlineData("$time(100.5)", "Time cannot exceed 100")]
    [InlineData("$list(, Knock)", "Missing scene/asset param")]
    [InlineData("$list(scene, Door)", "Action list \"Door\" not found in scene \"Yard\"")]
    [InlineData(
        "$list(scene, Teller)",
        "The list \"Teller\" is being called by an ink action yet contains ink actions of its own, consider callig it async instead"
    )]
    [InlineData("Cy: Hello.", "Speaking player \"Cy\" was not found in scene \"Yard\"")]
    public void A_faulty_line_is_logged_with_its_place_and_the_section_goes_on(string line, string message)
    {
        _run.AllowsErrors = true;
        _run.Play(line, "$log(next)");
        Assert.Equal([$"{message} (playTestLines: \"{line}\")"], _run.Errors);
        Assert.Equal(["next"], _run.Messages);
        Assert.True(KickStarter.stateHandler.IsInGameplay());
    }

    /// <summary>
    /// The game is already playable, so awaiting that phase takes no time. A called list holds the
    /// story until it ends, one second for Knock, unless it is called async.
    /// </summary>
    [Theory]
    [InlineData("<< 1", 1)]
    [InlineData("<< phase playable", 0)]
    [InlineData("$assert(true, unheard)", 0)]
    [InlineData("$list(scene, Knock)", 1)]
    [InlineData("$list(scene, Knock, async)", 0)]
    public void The_story_waits_as_long_as_the_line_takes(string line, float seconds) =>
        Assert.InRange(_run.SecondsToPlay(line), seconds, seconds + 0.2f);

    /// <summary>
    /// The mark is used up by the first line, whatever that is: "&lt;&lt; 2" then "&lt;&lt; 1"
    /// takes 1 second, while "$nop()" then "&lt;&lt; 2" takes the full 2.
    /// </summary>
    [Theory]
    [InlineData(1, "<< 2", "<< 1")]
    [InlineData(2, "$nop()", "<< 2")]
    public void Only_the_pause_right_after_a_skipped_speech_is_dropped(float seconds, params string[] lines)
    {
        RuntimeGameState.ShouldSkipNextPauseDueToSpeechSkip = true;
        Assert.InRange(_run.SecondsToPlay(lines), seconds, seconds + 0.2f);
    }

    [Fact]
    public void A_phase_that_is_still_ahead_holds_the_story()
    {
        // An open run is past this phase, so it is set back to give the await something to wait
        // for.
        RuntimeGameState.ScenePhase = ScenePhase.BeforeLoaded;
        _run.Start("<< phase Loaded", "$log(loaded)");
        _run.Seconds(1);
        Assert.Empty(_run.Messages);

        // Clearing this flag is what lets the story go on; the phase itself is left as it was.
        RuntimeGameState.IsInkAwaitingLoaded = false;
        _run.UntilStoryRests();
        Assert.Equal(["loaded"], _run.Messages);
    }

    [Fact]
    public void Log_commands_write_their_text_as_it_stands()
    {
        _run.AllowsErrors = true;
        _run.Play("$log(a, \"b\")", "$warning(careful)", "$error(broken)", "$firstGameplayStarted(ignored)");
        // "$log" writes all between its brackets, comma and quotes included, instead of separate
        // parameters. The joined list also shows that "$firstGameplayStarted" added no entry.
        Assert.Equal(["a, \"b\"", "careful", "broken"], [.. _run.Messages, .. _run.Warnings, .. _run.Errors]);
    }

    /// <summary>
    /// In an automated run "$time(2)" leaves the scale at 1, but dev mode or "override" lets it
    /// reach 2. Zero does not stop time: it gives the normal scale of 1.
    /// </summary>
    [Theory]
    [InlineData("$time(2)", false, false, 2, false)]
    [InlineData("$time(0)", false, false, 1, false)]
    [InlineData("$time(2, override)", false, false, 2, true)]
    [InlineData("$time(2)", true, false, 1, false)]
    [InlineData("$time(2)", true, true, 2, false)]
    [InlineData("$time(2, override)", true, false, 2, false)]
    public void An_automated_run_keeps_its_own_pace_unless_overridden(
        string line,
        bool isAutomated,
        bool isDevMode,
        float scale,
        bool isLogged
    )
    {
        RuntimeGameState.IsInAutomationMode = isAutomated;
        SettingsResolver.Settings.IsDevMode = isDevMode;
        _run.Play(line);
        Assert.Equal(scale, Time.Scale);
        Assert.Equal(isLogged, _run.Messages.Contains("Time override: 2x"));
    }

    /// <summary>
    /// The same "$noSleep(true)" is played for both input methods; with mouse and keyboard the
    /// system's own setting stays in force.
    /// </summary>
    [Theory]
    [InlineData(InputMethod.TouchScreen, SleepTimeout.NeverSleep)]
    [InlineData(InputMethod.MouseAndKeyboard, SleepTimeout.SystemSetting)]
    public void Only_a_touch_screen_is_kept_awake(InputMethod method, SleepTimeout expected)
    {
        KickStarter.settingsManager.inputMethod = method;
        _run.Play("$noSleep(true)");
        Assert.Equal(expected, Screen.SleepTimeout);
    }
}
