/*
 * Runs timers of the variables manager on simulated time and checks their values, events, action
 * lists and saved form. A timer has to be in the manager's list when the run opens, which Open
 * sees to, and counts only after Start. The tests then pass whole seconds or fractions as the
 * length of a frame, so the moment of a step is exact. With the default settings a timer counts
 * from 0 to 10 by one a second.
 */
namespace TLW.Tests;

public class TimerTests
{
    /// <summary>The values that a timer shows second by second, from its start on.</summary>
    private static IEnumerable<float> Values(TestRun run, Timer timer, int seconds)
    {
        // The loop is lazy: the game moves on by a second when the caller asks for the next value,
        // so enumerating the result twice would run the timer twice as far.
        for (int i = 0; i < seconds; i++)
        {
            run.Frames(1, seconds: 1);
            yield return timer.Value;
        }
    }

    private static TestRun Open(params Timer[] timers) =>
        TestRun.Open("Yard", _ => KickStarter.variablesManager.timers.AddRange(timers));

    /// <summary>
    /// Steps of 4 would go 4, 8, 12. Without looping the 12 is held at 10; with looping it becomes
    /// 0, and the surplus of 2 is dropped. A limit that is hit exactly, as with steps of 5, is
    /// shown for one step before the wrap. A negative amount starts from 10 and counts down to 0.
    /// </summary>
    [Theory]
    [InlineData(4, false, "4 8 10 10 10")]
    [InlineData(5, true, "5 10 0 5 10")]
    [InlineData(4, true, "4 8 0 4 8")]
    [InlineData(-5, false, "5 0 0 0 0")]
    public void A_timer_counts_to_its_limit_and_stays_or_wraps_there(float amount, bool loops, string expected)
    {
        Timer timer = new() { updateIncreaseAmount = amount, loops = loops };
        using TestRun run = Open(timer);
        timer.Start();
        Assert.Equal(expected, string.Join(' ', Values(run, timer, 5)));
        Assert.Equal(loops, timer.IsRunning);
    }

    [Fact]
    public void Each_step_and_the_end_are_announced_once()
    {
        Timer timer = new() { maxValue = 3 };
        using TestRun run = Open(timer);
        List<string> heard = [];
        EventManager.OnTimerStart += it => heard.Add($"start {it.Value}");
        EventManager.OnTimerUpdate += it => heard.Add($"update {it.Value}");
        EventManager.OnTimerComplete += it => heard.Add($"complete {it.Value}");
        timer.Start();
        run.Frames(5, seconds: 1);
        timer.Start();
        // The third step reaches the limit and is announced as complete only, not as an update
        // too. The two seconds after it and the second Start add nothing.
        Assert.Equal(["start 0", "update 1", "update 2", "complete 3"], heard);
    }

    [Fact]
    public void A_gameplay_timer_waits_for_a_cutscene_and_then_runs_its_lists()
    {
        Timer timer = new()
        {
            maxValue = 2,
            onlyRunDuringGameplay = true,
            actionListAssetOnUpdate = new ActionListAsset { actions = [new ActionNote("tick")] },
            actionListAssetOnComplete = new ActionListAsset { actions = [new ActionNote("over")] },
        };
        using TestRun run = Open(timer);
        // The notes are static and may still hold those of another test.
        ActionNote.Notes.Clear();
        timer.Start();
        run.Frames(1, seconds: 1);
        // One second holds a single step, so the other tick comes from Start.
        Assert.Equal("tick tick", ActionNote.TakeNotes());

        KickStarter.stateHandler.EnforceCutsceneMode = true;
        run.Frames(3, seconds: 1);
        Assert.Equal("", ActionNote.TakeNotes());
        KickStarter.stateHandler.EnforceCutsceneMode = false;
        run.Frames(3, seconds: 1);
        // One step was left after the cutscene. It ends the timer and so runs the second list in
        // place of the first.
        Assert.Equal("over", ActionNote.TakeNotes());
    }

    [Fact]
    public void A_loaded_game_goes_on_in_the_middle_of_an_interval()
    {
        Timer running = new() { id = 4 },
            stopped = new() { id = 5 };
        using TestRun run = Open(running, stopped);
        running.Start();
        stopped.Start();
        // A frame of 1.25 seconds makes one step, and the extra 0.25 is not carried over, so a
        // full second is left each time.
        run.Frames(2, seconds: 1.25f);
        stopped.Stop();
        string text = Timer.CreateSaveData(KickStarter.variablesManager.timers);
        // The fields are the ID, whether it runs, the value and the time left until the next step.
        Assert.Equal("4:1:2:1|5:0:2:1", text);

        run.Frames(4, seconds: 1);
        // Both timers get the value 7 with 0.25 seconds to go, so a quarter of a second is enough
        // for the running one to reach 8.
        Timer.LoadSaveData(text.Replace(":2:1", ":7:0.25"));
        Assert.Equal((7, 7, true, false), (running.Value, stopped.Value, running.IsRunning, stopped.IsRunning));
        run.Frames(1, seconds: 0.25f);
        Assert.Equal((8, 7), (running.Value, stopped.Value));
    }

    [Fact]
    public void A_timer_may_count_in_a_global_variable()
    {
        Timer timer = new() { linkToVariable = true, variableID = 3 };
        using TestRun run = TestRun.Open("Yard", _ =>
        {
            KickStarter.variablesManager.timers.Add(timer);
            KickStarter.variablesManager.vars.Add(new GVar { id = 3, type = VariableType.Integer });
        });
        timer.Start();
        run.Frames(3, seconds: 1);
        Assert.Equal((3, 0.3f), (GlobalVariables.GetIntegerValue(3), timer.Progress));

        KickStarter.ResetData();
        run.Frames(1, seconds: 1);
        // The count lives in the variable, which the reset puts back to 0. The timer goes on
        // without another Start, so the next second gives 1 and not 4.
        Assert.Equal(1, GlobalVariables.GetIntegerValue(3));
    }

    [Fact]
    public void A_listener_that_throws_at_a_step_does_not_block_the_frame()
    {
        Timer first = new(),
            second = new();
        using TestRun run = Open(first, second);
        // Lets the run carry on past the listener's exception, so that the values can be checked
        // after it.
        run.GoesOnAfterExceptions = true;
        EventManager.OnTimerUpdate += timer =>
        {
            if (timer == first)
                throw new InvalidOperationException("No time");
        };
        first.Start();
        second.Start();
        run.Frames(2, seconds: 1);
        // The first timer keeps its own steps although its listener threw at both of them, and the
        // second is still reached in the same frames.
        Assert.Equal((2, 2), (first.Value, second.Value));
    }
}
