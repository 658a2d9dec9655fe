/*
 * Checks pausing and resuming of action lists, in the scene and as assets, and the saved text of
 * paused lists. Pausing does not cut off an action: the running one finishes, its branch stops
 * there, and the list counts as running until its last branch has stopped. A record in ActiveLists
 * then keeps the places to resume from, and saving and loading work on these records. Resuming
 * either goes on after the paused actions or runs them again first, as the rerun flag says.
 */
namespace TLW.Tests;

public class PauseTests : ActionListTest
{
    /// <summary>
    /// Two branches of unequal length: "a" takes 2 frames and leads to "b", "c" takes 4 and leads
    /// to "d". Output 99 lies beyond the list and ends the branch, which keeps "b" from running on
    /// into "c".
    /// </summary>
    private static Cutscene NewPair() =>
        NewList(
            Parallel(1, 3),
            new ActionNote("a", frames: 2),
            To(new ActionNote("b"), 99),
            new ActionNote("c", frames: 4),
            To(new ActionNote("d"), 99)
        );

    [Theory]
    [InlineData(false, "b d")]
    [InlineData(true, "a c b d")]
    [InlineData(false, "b d", true)]
    public void A_paused_list_resumes_in_all_its_branches(bool rerun, string expected, bool isPausedTwice = false)
    {
        Cutscene list = NewPair();
        list.Interact();
        list.Pause();
        // After 3 frames "a" has finished and "c" has not, so one branch is already stopped while
        // the other still runs. A second pause at this point must not lose the place of the first
        // branch.
        Frames(3);
        if (isPausedTwice)
            list.Pause();
        Assert.True(Lists.IsListRunning(list));
        Frames(3);
        Assert.False(Lists.IsListRunning(list));
        Assert.Equal("a c", TakeNotes());

        Lists.Resume(list, rerun);
        // With a rerun, "a" and "c" need their 2 and 4 frames again before "b" and "d" follow; 6
        // frames cover both cases.
        Frames(6);
        Assert.Equal(expected, TakeNotes());
        Assert.False(Lists.IsListRunning(list));
        Assert.Empty(Lists.ActiveLists);
    }

    [Theory]
    [InlineData(0, ListSource.InScene)] // before the running action has finished
    [InlineData(4, ListSource.InScene)] // in the frame after that
    [InlineData(8, ListSource.InScene)]
    [InlineData(0, ListSource.AssetFile)]
    [InlineData(0, ListSource.AssetFile, true)]
    [InlineData(8, ListSource.AssetFile, true)]
    public void A_paused_list_goes_on_whenever_it_is_resumed(int frames, ListSource source, bool canRunMultipleInstances = false)
    {
        Cutscene list = NewList(new ActionNote("a", frames: 4), new ActionNote("b", frames: 2), new ActionNote("c"));
        ActionListAsset asset = NewAsset([.. list.actions]);
        asset.canRunMultipleInstances = canRunMultipleInstances;
        if (source == ListSource.InScene)
            list.Interact();
        else
            asset.Interact();

        Order(PauseResume.Pause);
        Frames(frames);
        Order(PauseResume.Resume);
        Frames(20);
        // However early or late the resume comes, no action may be lost or run twice. At 0 frames
        // the resume arrives while "a" is still running and merely withdraws the pause.
        Assert.Equal("a b c", TakeNotes());
        Assert.False(Lists.IsGameplayBlocked());

        // Gives the order through an action in a list of its own, as a game would, rather than by
        // calling Pause or Resume directly.
        void Order(PauseResume order) =>
            NewList(
                    new ActionPauseActionList
                    {
                        pauseResume = order,
                        listSource = source,
                        actionList = list,
                        actionListAsset = asset,
                    }
                )
                .Interact();
    }

    [Fact]
    public void A_cutscene_does_not_wait_for_a_pause_that_another_list_withdraws()
    {
        Cutscene patrol = NewList(new ActionNote("a", frames: 4), To(new ActionNote("b", frames: 4), 0));
        patrol.actionListType = ActionListType.RunInBackground;
        patrol.Interact();
        // This list waits for the patrol to come to its pause. The resume below withdraws that
        // pause before "a" has ended, so the wait must end as well, or the game would stay blocked
        // for good.
        NewList(ActionPauseActionList.CreateNew_Pause(patrol, waitUntilFinish: true)).Interact();
        NewList(ActionPauseActionList.CreateNew_Resume(patrol)).Interact();
        Frames(12);
        Assert.False(Lists.IsGameplayBlocked());
        Assert.StartsWith("a b a", TakeNotes());
    }

    [Fact]
    public void A_resumed_list_can_be_paused_again_at_once()
    {
        Cutscene list = NewList();
        // The actions are set after the list is made because "e" needs the list itself for its
        // OnRun.
        list.actions =
        [
            Parallel(1, 4),
            new ActionNote("a", frames: 1),
            new ActionNote("b", frames: 2),
            To(new ActionNote("c"), 99),
            new ActionNote("d", frames: 1),
            new ActionNote("e") { OnRun = list.Pause },
            new ActionNote("f"),
        ];
        list.Interact();
        list.Pause();
        // The first round ends at the pause made from outside. In the second, "e" pauses the list
        // while "b" is still running. "e" stops first and "b" 2 frames later, which is why "f"
        // comes before "c" in the third.
        foreach (string notes in (string[])["a d", "b e", "f c"])
        {
            Frames(5);
            Assert.Equal(notes, TakeNotes());
            NewList(ActionPauseActionList.CreateNew_Resume(list)).Interact();
        }
    }

    [Fact]
    public void A_paused_list_waits_until_its_object_is_activated()
    {
        Cutscene list = NewPair();
        list.Interact();
        list.Pause();
        Frames(6);
        list.GameObject.IsActive = false;
        // A resume on an inactive object must neither block the game nor use up the stored places,
        // since the second resume below still needs them.
        Lists.Resume(list, rerunPausedActions: false);
        Assert.False(Lists.IsGameplayBlocked());

        list.GameObject.IsActive = true;
        Lists.Resume(list, rerunPausedActions: false);
        Assert.Equal("a c b d", TakeNotes());
    }

    [Fact]
    public void A_paused_list_survives_a_save_in_any_culture()
    {
        using CultureScope scope = new("de-DE");
        Cutscene list = NewPair();
        list.GameObject.Add<ConstantID>().constantID = 1234;
        list.useParameters = true;
        list.parameters =
        [
            new ActionParameter(0) { parameterType = ParameterType.Float, floatValue = 0.5f },
            new ActionParameter(1) { parameterType = ParameterType.String, stringValue = "a:b|c" },
        ];
        list.conversation = new GameObject("Talk").Add<Conversation>();
        list.conversation.GameObject.Add<ConstantID>().constantID = 77;
        // This running list has no ConstantID. It leaves an empty record, seen as the leading "|"
        // in the saved text.
        NewList(new ActionNote("running", frames: 100)).Interact();
        Frames(1);

        list.Interact();
        list.Pause();
        Frames(6);
        string text = Lists.GetSaveData();
        // The places are 1 and 3, the paused actions themselves, and a resume without rerun goes
        // on after them. 77 is the conversation's ID. The float keeps its point although German
        // writes a comma, and ":" and "|" inside the string are escaped because they separate
        // fields and records.
        Assert.Equal("|1234:1]3:0:1:0:77:0.5{PARAM_SEP}a*COLON*b*PIPE*c", text);

        Lists.KillAllLists();
        // Both values are changed so that the check at the end can only pass if loading brings
        // them back.
        list.parameters[0].floatValue = 9;
        list.parameters[1].stringValue = "";
        TakeNotes();
        Lists.LoadData(text);
        Assert.False(Lists.IsGameplayBlocked());
        Assert.Equal(text[1..], Lists.GetSaveData());
        Lists.Resume(list, rerunPausedActions: false);
        Assert.Equal("b d", TakeNotes());
        Assert.Equal((0.5f, "a:b|c"), (list.parameters[0].floatValue, list.parameters[1].stringValue));
    }

    /// <summary>
    /// Bad places such as "x" and -1 are dropped and the good ones kept. A record with one field
    /// too few, an ID that no object has, and empty records give no list at all, shown as null.
    /// </summary>
    [Theory]
    [InlineData("1234:2]x]-1]5:3:1:0:0:", "2 5")]
    [InlineData("1234:2:0:0:0:0", null)]
    [InlineData("99:2:0:0:0::", null)]
    [InlineData("|||", null)]
    public void Damaged_records_are_read_as_far_as_possible(string text, string? resumeIndices)
    {
        NewList().GameObject.Add<ConstantID>().constantID = 1234;
        Lists.LoadData(text);
        Assert.Equal(resumeIndices, Lists.ActiveLists.Count == 0 ? null : string.Join(' ', Lists.ActiveLists[0].resumeIndices));
    }

    [Fact]
    public void Paused_runs_of_an_asset_each_resume_with_their_own_values()
    {
        ActionListAsset asset = NewAsset(new ActionNote("a", frames: 2), new ActionComment { commentText = "value [param:0]" });
        asset.Name = "Act: 1";
        asset.canRunMultipleInstances = true;
        asset.useParameters = true;
        asset.parameters = [new ActionParameter(0) { parameterType = ParameterType.Integer }];
        asset.Interact(0, 5);
        asset.Interact(0, 7);
        Assert.Equal(2, Assets.Pause(asset).Length);
        Frames(4);
        Assert.False(Assets.IsListRunning(asset));
        // The colon in the asset's name is escaped like one in a value. The runs differ only in
        // the last field, their own parameter value.
        Assert.Equal("Act*COLON* 1:0:0:0:0::5|Act*COLON* 1:0:0:0:0::7", Assets.GetSaveData());

        Assets.Resume(asset, rerunPausedActions: false);
        Assert.Equal(
            ["value 5", "value 7"],
            Logged(LogKind.Info).Where(text => text.StartsWith("value")).Select(text => text[..7])
        );
        Frames(2);
        Assert.Empty(Assets.ActiveLists);
    }
}
