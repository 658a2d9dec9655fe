/*
 * Checks what happens when a cutscene is skipped with EndCutscene, or a list is run instantly with
 * Skip. A skip sets variables back to their values at the start of the cutscene and replays its
 * lists in order, with most actions taking effect at once and noted as "(skipped)". The tests
 * mostly let a cutscene run a few frames, skip it, and compare a variable or the notes with what a
 * full run would have given. Adding to a variable, rather than setting it, makes a missed or
 * doubled replay show in the sum. Actions with runsWhenSkipped still take their normal time, so a
 * skip can last several frames.
 */
namespace TLW.Tests;

public class SkipTests : ActionListTest
{
    /// <summary>
    /// The ID 1 must match the one in Add, which finds the variable by it.
    /// </summary>
    private static GVar NewVariable(int value)
    {
        GVar variable = new()
        {
            id = 1,
            type = VariableType.Integer,
            val = value,
        };
        KickStarter.runtimeVariables.globalVars.Add(variable);
        return variable;
    }

    private static ActionVarSet Add(int value) =>
        new()
        {
            variableID = 1,
            setVarMethod = SetVarMethod.IncreaseByValue,
            intValue = value,
        };

    [Fact]
    public void A_queued_list_is_skipped_only_when_the_one_before_has_finished()
    {
        NewList(
                new ActionNote("wait", frames: 100),
                new ActionNote("slow", frames: 3) { runsWhenSkipped = true },
                new ActionNote("first")
            )
            .Interact();
        NewList(new ActionNote("wait", frames: 100), new ActionNote("second")).Interact();
        Frames(1);
        Lists.EndCutscene();
        Frames(10);
        // The first two "wait" come from the normal run. "slow" takes its 3 frames even during the
        // skip, and the second list's replay may not begin until "first" is done.
        Assert.Equal("wait wait wait (skipped) slow first (skipped) wait (skipped) second (skipped)", TakeNotes());
        Assert.Empty(Lists.ActiveLists);
    }

    [Fact]
    public void A_skipped_cutscene_leaves_the_game_as_if_it_had_played()
    {
        GVar points = NewVariable(0);
        // The skip has to go back to this 40, not to the 0 the variable was made with.
        points.IntegerValue = 40; // since the last cutscene
        ActionListAsset other = NewAsset(new ActionNote("other", frames: 100), Add(1));
        NewList(
                new ActionNote("a"),
                Add(10),
                new ActionCheckMultiple { numSockets = 1, endings = [new ActionEnd(3)] },
                ActionRunActionList.CreateNew(other),
                new ActionNote("wait", frames: 100),
                Add(100)
            )
            .Interact();
        Frames(3);
        Assert.Equal("a other wait", TakeNotes());

        Lists.EndCutscene();
        Assert.Equal("a (skipped) other (skipped) wait (skipped)", TakeNotes());
        // The start value 40 plus 10, 1 from the other asset and 100. Replaying without setting
        // back would count the 10 twice and give 161.
        Assert.Equal(151, points.val);
        Assert.Equal(GameState.Normal, KickStarter.stateHandler.gameState);
    }

    [Fact]
    public void A_chain_of_linked_lists_counts_each_change_once()
    {
        GVar points = NewVariable(0);
        Cutscene last = NewList(Add(100), new ActionNote("wait", frames: 100));
        NewList(Linked(Add(1), NewList(new ActionNote("b", frames: 2), Linked(Add(10), last)))).Interact();
        // Long enough for all three lists to have made their changes, with the last one waiting.
        // The second and third were started by the list before them, so the replay must not run
        // them both through that link and again on their own.
        Frames(8);
        Lists.EndCutscene();
        Assert.Equal(111, points.val);

        static Action Linked(Action action, Cutscene next)
        {
            action.SetOutput(new ActionEnd(next));
            return action;
        }
    }

    [Fact]
    public void A_list_that_pauses_again_at_once_keeps_its_place()
    {
        GVar points = NewVariable(0);
        Cutscene list = NewList();
        list.actions = [Add(1), new ActionNote { OnRun = list.Pause }, Add(10), new ActionNote { OnRun = list.Pause }, Add(100)];
        list.Interact();
        Lists.Resume(list, false);
        Lists.Resume(list, false);
        // The places move from 1 to 3. Each resume must go on after the pause just made, so 1, 10
        // and 100 are added once each.
        Assert.Equal(111, points.val);
    }

    [Theory]
    [InlineData(100)]
    [InlineData(1)] // it has ended by the time of the skip, while another list holds the cutscene open
    public void Skipping_a_resumed_asset_leaves_out_what_ran_before_its_pause(int frames)
    {
        GVar points = NewVariable(0);
        ActionListAsset asset = NewAsset();
        asset.actions =
        [
            Add(1),
            new ActionNote { OnRun = () => asset.GetRuntimeInstances()[0].Pause() },
            Add(10),
            new ActionNote("wait", frames),
            Add(100),
        ];
        asset.Interact();
        Frames(2);
        Assets.Resume(asset, false);
        NewList(new ActionNote("other", frames: 100)).Interact();
        Frames(5);
        Lists.EndCutscene();
        // The 1 was added before the pause and must stay, without being added again. The replay
        // starts after the pause and brings the 10 and the 100.
        Assert.Equal(111, points.val);
        Assert.Equal(GameState.Normal, KickStarter.stateHandler.gameState);
    }

    [Fact]
    public void A_list_is_skipped_after_the_cutscene_that_has_resumed_it()
    {
        ActionListAsset patrol = NewAsset(new ActionNote("watch", frames: 2), new ActionNote("leave", frames: 100));
        patrol.Interact();
        Assets.Pause(patrol);
        Frames(5);
        NewList(
                new ActionNote("greet", frames: 2),
                new ActionNote("dismiss") { OnRun = () => Assets.Resume(patrol, false) },
                new ActionNote("wait", frames: 100)
            )
            .Interact();
        Frames(5);
        TakeNotes();
        Lists.EndCutscene();
        // "leave" comes last because the patrol belongs to the cutscene only from the resume on.
        // "watch" ran before that and is not replayed.
        Assert.Equal("greet (skipped) dismiss (skipped) wait (skipped) leave (skipped)", TakeNotes());
    }

    [Fact]
    public void A_loop_of_an_action_that_ignores_skipping_ends_and_so_does_a_branch_at_an_empty_entry()
    {
        // The action runs in its normal way even here, so the skip itself has to notice the loop
        // and break it off with a warning.
        NewList(To(new ActionNote("loop") { runsWhenSkipped = true }, 0)).Skip();
        Assert.Contains(Logged(LogKind.Warning), text => text.Contains("Looping ActionList"));
        Notes.Clear();

        // The empty entry ends the branch quietly: "b" is not reached and no error is logged.
        NewList(new ActionNote("a"), null!, new ActionNote("b")).Interact();
        Assert.Equal("a", TakeNotes());
        Assert.Empty(Logged(LogKind.Error));
    }

    [Fact]
    public void A_list_that_has_lost_its_record_stops_after_the_running_action()
    {
        NewList(new ActionNote("a", frames: 2), new ActionNote("b")).Interact();
        Lists.ActiveLists.Clear(); // as when its object is carried into another scene
        Frames(5);
        Assert.Equal("a", TakeNotes());
    }

    [Fact]
    public void A_skip_keeps_the_changes_made_by_finished_lists_of_the_cutscene()
    {
        GVar points = NewVariable(0);
        NewList(new ActionNote("a", frames: 100), Add(1)).Interact();
        // This list is over long before the skip, but the skip undoes its 10 and must therefore
        // replay it. Its record has to be kept until then and leave the skip queue afterwards.
        NewList(Add(10)).Interact();
        Frames(2);
        Lists.EndCutscene();
        Assert.Equal(11, points.val);
        Assert.DoesNotContain(Lists.ActiveLists, record => record.inSkipQueue);
    }

    [Fact]
    public void A_skip_keeps_what_earlier_cutscenes_did_to_a_sub_scenes_variables()
    {
        KickStarter.sceneChanger.AddSubScene("Hall");
        Frames(3);
        GVar guests = KickStarter.sceneChanger.SubScenes[0].LocalVariables!.localVars[0];
        for (int i = 0; i < 3; i++)
        {
            ActionVarSet add = Add(1);
            add.location = VariableLocation.Local;
            Cutscene list = NewList(add, new ActionNote("wait", frames: 5));
            // The list is moved into the sub-scene so that its local variable is the one in
            // guests.
            list.GameObject.MoveTo(Scenes.Open[1]);
            list.Interact();
            // The first two cutscenes get 10 frames and finish; the third gets 2 and is still open
            // at the skip. Only its own change may be undone and replayed, which makes 3 again.
            Frames(i < 2 ? 10 : 2);
        }
        Lists.EndCutscene();
        Assert.Equal(3, guests.val);
    }

    [Fact]
    public void A_skip_takes_the_same_branches_as_the_original_run()
    {
        ActionNote turn = To(new ActionNote("turn") { sockets = 2, output = 1 }, 1, 2);
        NewList(turn, To(new ActionNote("left"), 99), new ActionNote("right", frames: 100)).Interact();
        // Run afresh, the action would now go left. The replay has to follow the way taken the
        // first time, to "right".
        turn.output = 0;
        Frames(2);
        TakeNotes();
        Lists.EndCutscene();
        Assert.Equal("turn (skipped) right (skipped)", TakeNotes());
    }

    [Fact]
    public void Only_what_belongs_to_the_cutscene_is_skipped()
    {
        Cutscene background = NewList(new ActionNote("background", frames: 100));
        background.actionListType = ActionListType.RunInBackground;
        Cutscene other = NewList(new ActionNote("other", frames: 100));
        background.Interact();
        NewList(new ActionNote("main", frames: 100)).Interact();
        other.Interact(0, addToSkipQueue: false);
        TakeNotes();

        Lists.EndCutscene();
        Assert.Equal("main (skipped)", TakeNotes());
        Assert.True(Lists.IsListRunning(background));
        // The other list was kept out of the skip queue, so it is stopped without a replay, while
        // the background list is left running.
        Assert.False(Lists.IsListRunning(other));
    }

    [Fact]
    public void A_skip_ends_the_cutscenes_sounds_and_is_dark_until_it_is_done()
    {
        KickStarter.settingsManager.blackOutWhenSkipping = true;
        GameObject bell = new("Bell");
        AudioSource source = bell.Add<AudioSource>();
        source.Clip = Ferrow.Assets.Find<AudioClip>("Audio/Long");
        bell.Add<Sound>().Play();
        NewList(new ActionNote("a", frames: 100), new ActionNote("b", frames: 3) { runsWhenSkipped = true }).Interact();
        Frames(1);

        Lists.EndCutscene();
        Frames(1);
        // One frame into the skip, "b" is still in its 3 frames: the sound has already ended and
        // the overlay is still up.
        Assert.Equal((false, true), (source.IsPlaying, KickStarter.mainCamera!.overlayFrames > 0));
        Frames(5);
        Assert.Equal(0, KickStarter.mainCamera.overlayFrames);
    }

    [Fact]
    public void A_second_skip_does_not_break_off_the_first()
    {
        Cutscene list = NewList(
            new ActionNote("a", frames: 100),
            new ActionNote("b", frames: 3) { runsWhenSkipped = true },
            new ActionNote("c")
        );
        list.Interact();
        Frames(1);
        Lists.EndCutscene();
        Frames(1);
        Lists.EndCutscene();
        Assert.True(Lists.IsListRunning(list));
        Frames(3);
        // "b" appears once, so the second call neither restarted the skip nor cut it short.
        Assert.Equal("a a (skipped) b c (skipped)", TakeNotes());
        Assert.False(Lists.IsGameplayBlocked());
    }

    [Fact]
    public void A_list_that_is_run_instantly_takes_effect_each_time()
    {
        GVar points = NewVariable(0);
        Cutscene unskippable = NewList(new ActionNote("wait", frames: 100));
        unskippable.isSkippable = false;
        // A running cutscene that cannot be skipped must not hold back lists that are run
        // instantly.
        unskippable.Interact();
        Cutscene list = NewList(Add(1));
        list.Skip();
        list.Skip();

        ActionListAsset asset = NewAsset(Add(10), new ActionNote("wait", frames: 100));
        asset.canRunMultipleInstances = true;
        asset.Interact();
        TaleGame.SkipActionListAsset(asset);
        // Two instant runs add 1 each. The asset adds 10 in its normal run and 10 more in the
        // instant one, since neither undoes what came before.
        Assert.Equal(22, points.val);
    }

    [Fact]
    public void An_asset_in_the_background_that_runs_itself_again_keeps_nothing_of_its_earlier_runs()
    {
        ActionListAsset patrol = NewAsset(new ActionNote("step", frames: 2));
        patrol.actionListType = ActionListType.RunInBackground;
        patrol.actions[0].endings = [new ActionEnd(patrol)];
        Cutscene list = NewList(ActionRunActionList.CreateNew(patrol));
        list.Interact();
        Frames(10);

        WeakReference early = PresentHistory(patrol);
        Frames(10);
        GC.Collect();
        Assert.False(early.IsAlive);

        // The history is fetched in a method of its own so that no local variable of the test
        // keeps it alive when the garbage is collected.
        static WeakReference PresentHistory(ActionListAsset asset) => new(asset.GetRuntimeInstances()[0].History);
    }

    [Fact]
    public void Endless_loops_end_when_they_are_skipped()
    {
        Cutscene list = NewList(new ActionNote("a"), new ActionNote("b"), new ActionNote("c"), To(new ActionNote("d"), 0));
        list.Skip();
        // Three full rounds of four actions and then "a" once more, where the loop is broken off.
        Assert.Equal(13, Notes.Count);
        Assert.Contains(Logged(LogKind.Warning), text => text.StartsWith("13 Looping ActionList 'List' detected while skipping"));

        ActionListAsset one = NewAsset(new ActionNote("one"));
        ActionListAsset two = NewAsset(new ActionNote("two") { endings = [new ActionEnd(one)] });
        one.actions[0].endings = [new ActionEnd(two)];
        // Here the loop runs through two assets that start each other, so no single list repeats
        // an action by its own outputs.
        TaleGame.SkipActionListAsset(one);
        Assert.False(Lists.IsGameplayBlocked());
    }
}
