/*
 * Checks the loop that runs a list's actions: what happens within one frame, how waits, branches
 * and loops are timed, and what ends a list. Interact runs actions at once until one has to wait,
 * and later frames carry the list on. Most tests therefore compare the notes straight after
 * Interact with those after a counted number of Frames. The rest cover lists that are killed,
 * restarted, switched off or hit by an exception, where the main rule is that the game must not
 * stay blocked.
 */
namespace TLW.Tests;

public class RunLoopTests : ActionListTest
{
    [Fact]
    public void Instant_actions_run_in_one_frame_and_waits_end_in_their_time()
    {
        Cutscene list = NewList(
            new ActionNote("a"),
            new ActionNote("b"),
            new ActionPause { timeToPause = 0.5f },
            new ActionNote("c", frames: 1),
            new ActionNote("d")
        );
        list.Interact();
        Assert.Equal("a b", TakeNotes());
        Assert.True(KickStarter.stateHandler.IsInCutscene());

        // The frames here are a sixtieth of a second, so 0.5 seconds take 30 of them: nothing may
        // happen after 29, and "c" must start on the next.
        Frames(29);
        Assert.Equal("", TakeNotes());
        Frames(1);
        Assert.Equal("c", TakeNotes());
        Frames(1);
        Assert.Equal("d", TakeNotes());

        Frames(1);
        Assert.False(Lists.IsListRunning(list));
        Assert.Equal(GameState.Normal, KickStarter.stateHandler.gameState);
    }

    [Fact]
    public void A_list_waits_at_time_scale_zero()
    {
        NewList(new ActionNote("a", frames: 5), new ActionNote("b")).Interact();
        Frames(2);
        Time.Scale = 0;
        // Had these frames counted, "a" would be over and "b" already noted. Afterwards 3 of its 5
        // frames are left, which the last 4 cover.
        Frames(10);
        Assert.Equal("a", TakeNotes());
        Time.Scale = 1;
        Frames(4);
        Assert.Equal("b", TakeNotes());
    }

    [Fact]
    public void Parallel_branches_run_side_by_side_until_the_last_has_ended()
    {
        // Both branches lead to the ActionWaitMultiple at index 5. "b" arrives after 2 frames and
        // has to wait there; "d" arrives after 4, and only then does "joined" run, once.
        Cutscene list = NewList(
            Parallel(1, 3),
            new ActionNote("a", frames: 2),
            To(new ActionNote("b"), 5),
            new ActionNote("c", frames: 4),
            new ActionNote("d"),
            new ActionWaitMultiple(),
            new ActionNote("joined")
        );
        list.Interact();
        Assert.Equal("a c", TakeNotes());
        Frames(2);
        Assert.Equal("b", TakeNotes());
        Frames(1);
        Assert.True(Lists.IsListRunning(list));
        Frames(1);
        Assert.Equal("d joined", TakeNotes());
        Frames(1);
        Assert.False(Lists.IsListRunning(list));
    }

    [Fact]
    public void Disabled_actions_are_skipped_and_an_output_beyond_the_list_ends_it()
    {
        Cutscene list = NewList(
            new ActionNote("a") { isEnabled = false },
            new ActionNote("b") { isEnabled = false },
            To(new ActionNote("c"), 99)
        );
        // No frame passes before the checks, so skipping, running "c" and ending all happen inside
        // Interact.
        list.Interact();
        Assert.Equal("c", TakeNotes());
        Assert.False(Lists.IsListRunning(list));
    }

    [Fact]
    public void A_loop_of_instant_actions_does_not_hang_the_frame()
    {
        Cutscene list = NewList(new ActionNote("a"), To(new ActionNote("b"), 0));
        list.Interact();
        Assert.Equal("a b", TakeNotes());
        // Going back to an action that has already run puts the rest off to a later frame. In
        // these 3 frames just one more round runs.
        Frames(3);
        Assert.Equal("a b", TakeNotes());

        // Parallel outputs that lead back, one that leads to itself, and a list that starts itself over
        NewList(Parallel(1, 2), To(new ActionNote("c"), 0), new ActionNote("d") { endAction = ResultAction.Stop }).Interact();
        NewList(To(new ActionNote("e"), 0)).Interact();
        Cutscene circle = NewList(new ActionNote("f"));
        // The ending starts the list's own list again, so this loop goes through a new run instead
        // of an output.
        circle.actions[0].endings = [new ActionEnd(circle)];
        circle.Interact();
        Assert.Equal("c d e f", TakeNotes());
        Frames(3);
        // The notes are sorted because the order between the four separate loops is not fixed
        // here. The first loop is still running and adds its "a" and "b".
        Assert.Equal(["a", "b", "c", "d", "e", "f"], Notes.Order());
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Lists_that_start_each_other_do_not_hang_the_frame(bool canRunMultipleInstances)
    {
        ActionListAsset one = NewAsset(new ActionNote("one"));
        ActionListAsset two = NewAsset(new ActionNote("two") { endings = [new ActionEnd(one)] });
        // Set afterwards because the two assets refer to each other.
        one.actions[0].endings = [new ActionEnd(two)];
        one.canRunMultipleInstances = two.canRunMultipleInstances = canRunMultipleInstances;

        one.Interact();
        Assert.Equal("one two", TakeNotes());
        Frames(3);
        Assert.Equal("one two", TakeNotes());
        // Each new run must replace the finished one as the running one; running records must not
        // pile up, with or without multiple instances.
        Assert.Equal(1, Assets.ActiveLists.Count(record => record.IsRunning()));
    }

    [Fact]
    public void An_action_that_fails_ends_its_branch_and_not_the_game()
    {
        Run.GoesOnAfterExceptions = true;
        // "a" at index 1 would lead on to "b" at index 2. If its branch went on after the
        // exception, "b" and "c" would be noted twice.
        Cutscene list = NewList(
            Parallel(1, 2),
            new ActionNote("a") { OnRun = () => throw new InvalidOperationException("No such door") },
            new ActionNote("b", frames: 1),
            new ActionNote("c")
        );
        list.Interact();
        Frames(2);
        Assert.Equal("a b c", TakeNotes());
        Assert.Contains(Log.Lines, line => line.Kind == LogKind.Exception && line.About == list);
        Assert.False(Lists.IsGameplayBlocked());
    }

    [Fact]
    public void A_listener_that_throws_does_not_stop_a_list()
    {
        Run.GoesOnAfterExceptions = true;
        EventManager.OnBeginActionList += (_, _, _, _) => throw new InvalidOperationException("No time");
        EventManager.OnResumeActionList += _ => throw new InvalidOperationException("No time");
        EventManager.OnEndActionList += (_, _, _) => throw new InvalidOperationException("No time");
        Cutscene list = NewList(new ActionNote("a", frames: 1), new ActionNote("b"));
        // Starting, pausing, resuming and ending the list reaches all three throwing listeners.
        // None of them may keep "b" from running or leave the game blocked.
        list.Interact();
        list.Pause();
        Frames(3);
        Lists.Resume(list, rerunPausedActions: false);
        Assert.Equal("a b", TakeNotes());
        Assert.False(Lists.IsGameplayBlocked());
    }

    [Fact]
    public void An_action_may_end_or_restart_its_own_list()
    {
        Cutscene list = NewList(new ActionNote("a"), new ActionNote("b"));
        ((ActionNote)list.actions[0]).OnRun = list.Kill;
        list.Interact();
        Frames(3);
        Assert.Equal("a", TakeNotes());

        bool isFirst = true;
        ((ActionNote)list.actions[0]).OnRun = () =>
        {
            // Without this guard "a" would restart the list every time it runs.
            if (!isFirst)
                return;
            isFirst = false;
            list.Interact();
        };
        list.Interact();
        Frames(5);
        // The second "a" and the "b" belong to the new run. The old run must stop after its "a",
        // or "b" would appear twice.
        Assert.Equal("a a b", TakeNotes());
    }

    [Fact]
    public void A_delayed_start_is_cancelled_when_all_lists_are_killed()
    {
        Cutscene list = NewList(new ActionNote("a"), new ActionNote("b"));
        list.triggerTime = 0.1f;
        // This call starts at index 1 and at once, in spite of the trigger time. The plain
        // Interact below waits 0.1 seconds, which is 6 frames.
        list.Interact(1, true);
        Assert.Equal("b", TakeNotes());
        list.Interact();
        Frames(5);
        Assert.Equal("", TakeNotes());
        Frames(1);
        Assert.Equal("a b", TakeNotes());

        list.Interact();
        // The list is still in its delay and has run nothing, yet the kill must reach it; 10
        // frames would be enough for the delay to pass.
        Lists.KillAllLists();
        Frames(10);
        Assert.Equal("", TakeNotes());
    }

    [Fact]
    public void A_list_on_an_inactive_object_neither_starts_nor_blocks_the_game()
    {
        Cutscene list = NewList(new ActionNote("a", frames: 100));
        GameObject parent = new("Parent");
        list.Transform.SetParent(parent.Transform);
        int ended = 0;
        EventManager.OnEndActionList += (_, _, _) => ended++;
        list.Interact();
        // Switching off the parent is enough to end the list, at once and with a single end event,
        // although "a" has 100 frames to run.
        parent.IsActive = false;
        Assert.False(Lists.IsGameplayBlocked());
        Assert.Equal(1, ended);

        list.Skip();
        Assert.False(Lists.IsGameplayBlocked());
        list.Interact();
        Assert.Contains(Logged(LogKind.Warning), text =>
            text.StartsWith("Cannot run ActionList 'List' because its GameObject is disabled!")
        );
        Assert.Equal("a", TakeNotes());
    }

    [Fact]
    public void Waiting_lists_allocate_nothing()
    {
        for (int i = 0; i < 50; i++)
            NewList(new ActionNote("a", frames: 1000)).Interact();
        NewList(new ActionPause { timeToPause = 100 }).Interact();
        // Lets the costs of starting pass first. In the 100 measured frames no list ends, so only
        // the waiting itself is counted.
        Frames(20);
        Assert.Equal(0, Allocated.By(() => Frames(100)));
    }
}
