/*
 * Checks single actions in the workshop scene: how long they hold a list up, which warnings they
 * give when they refuse, and what a second or skipped run does. Two tables hold the cases as
 * factories; the theories receive only the keys, and the test itself calls the factory, when the
 * scene it draws on is there. Tests start a list with Start, let game time pass through Run, and
 * then read the scene, the managers or the logged warnings.
 */
namespace TLW.Tests;

/// <summary>Waits, refusals and repeated runs of single actions.</summary>
public class ActionRuleTests : WorkshopTest
{
    /// <summary>
    /// Seconds is the game time that should pass until the list is over, and 0 marks an action that
    /// does not hold the list up. The last row has a transitionTime of 1 but expects 2, because
    /// scaleDuration makes the length depend on the target.
    /// </summary>
    private static readonly Dictionary<string, (float Seconds, Func<Action> Create)> _waits = new()
    {
        ["camera transition"] = (1, () => ActionCamera.CreateNew(Get<_Camera>("Close"), 1)),
        ["camera cut"] = (0, () => ActionCamera.CreateNew(Get<_Camera>("Close"))),
        ["fade"] = (1, () => ActionFade.CreateNew(FadeType.fadeOut)),
        ["fade without waiting"] = (0, () => ActionFade.CreateNew(FadeType.fadeOut, 1, waitUntilFinish: false)),
        ["shake"] = (0.5f, () => ActionCameraShake.CreateNew(1, 0.5f)),
        ["sprite fade"] = (0.5f, () => ActionSpriteFade.CreateNew(Get<SpriteFader>("Crate"), FadeType.fadeOut, 0.5f, true)),
        ["walk to where one stands"] = (0, () => ActionCharPathFind.CreateNew(KickStarter.player!, Get<Marker>("Entrance"))),
        ["marker that only turns and scales"] = (1, () =>
            ActionTransform.CreateNew(Get<Moveable>("Crate"), Get<Marker>("Bench"), waitUntilFinish: true)
        ),
        ["duration scaled by the target"] = (2, () => new ActionTransform
            {
                linkedProp = Get<Moveable>("Crate"),
                toBy = ToBy.By,
                newVector = new(6, 0, 0),
                transitionTime = 1,
                scaleDuration = true,
                willWait = true,
            }),
    };

    /// <summary>
    /// The key is both the name of the case and the text looked for among the warnings, so
    /// rewording a warning means changing its key here.
    /// </summary>
    private static readonly Dictionary<string, Func<Action>> _refusals = new()
    {
        ["Cannot set timescale to zero!"] = () => ActionTimescale.CreateNew(-1),
        ["Can't follow a Path attached to a Character!"] = () =>
            ActionCharMove.CreateNew_NewPath(KickStarter.player!, Get<Paths>("Ben")),
        ["The character Ben cannot follow themselves!"] = () => ActionCharFollow.CreateNew_Start(Ben, Ben, 1, 5),
        ["The active Player cannot follow another character."] = () =>
            ActionCharFollow.CreateNew_Start(KickStarter.player!, Ben, 1, 5),
        ["Cannot load previous scene as there is no data stored"] = () => ActionSceneSwitchPrevious.CreateNew(false),
        ["The Player can only be locked to a Path when"] = () => ActionPlayerLockPath.CreateNew(Get<Paths>("Round")),
        ["No Timers found!"] = () => ActionTimerSet.CreateNew(1, TimerMethod.Start),
        ["Cannot find the scene attribute with an ID of 9"] = () => ActionSceneCheckAttribute.CreateNew(9, true),
    };

    /// <summary>
    /// Strings can be serialised by xunit, so each key becomes a test case of its own; the
    /// delegates could not be passed that way.
    /// </summary>
    public static TheoryData<string> Waits => [.. _waits.Keys];
    public static TheoryData<string> Refusals => [.. _refusals.Keys];

    [Theory]
    [MemberData(nameof(Waits))]
    public void A_list_waits_as_long_as_the_effect_takes(string name)
    {
        // Read before Start, so that time spent while starting counts as well.
        float start = Time.Now;
        Cutscene list = Start(_waits[name].Create());
        // The limit has to stay above the longest wait in the table, which is 2 seconds.
        Run.Until(() => !list.AreActionsRunning(), atMostSeconds: 3);
        // Time moves in frames, so the end is seen a little late: a wait of 0.5 passes with
        // anything from 0.43 to 0.57.
        Assert.Equal(_waits[name].Seconds, Time.Now - start, tolerance: 0.07f);
    }

    [Theory]
    [MemberData(nameof(Refusals))]
    public void What_cannot_be_done_is_reported_and_blocks_nothing(string warning)
    {
        // No time is run in between, so the refused action must let its list end before Start
        // returns.
        Assert.False(Start(_refusals[warning]()).AreActionsRunning());
        Assert.True(WasWarned(warning));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_relative_move_in_an_asset_is_applied_once_for_each_run(bool canRunMultipleInstances)
    {
        // The pause ahead of the move leaves a moment in which the run can be skipped before
        // anything has moved. Each run should add exactly 1 to X.
        ActionListAsset asset = new()
        {
            canRunMultipleInstances = canRunMultipleInstances,
            actions =
            [
                ActionPause.CreateNew(0.1f),
                ActionTransform.CreateNew_TranslateBy(Get<Moveable>("Crate"), Vector3.UnitX, 0),
            ],
        };

        // Skipped after the asset's run has ended, which takes a new copy of it.
        asset.Interact();
        // Gives EndCutscene something to skip once the asset's own list is over.
        Start(ActionPause.CreateNew(5));
        // Outlasts the pause of 0.1, so the move has been made by normal play before the skip.
        Run.Seconds(0.5f);
        KickStarter.actionListManager.EndCutscene();
        Run.Frames(3);
        // A skip that applied the finished asset's move again would read 6 here.
        Assert.Equal(5, Crate.Position.X);

        // Skipped before the move: the target of the earlier run no longer counts.
        asset.Interact();
        // No time has passed since Interact, so the pause is still running and the move has to
        // come from the skip.
        KickStarter.actionListManager.EndCutscene();
        Run.Frames(3);
        Assert.Equal(6, Crate.Position.X);
    }

    [Fact]
    public void A_random_check_without_repeats_alternates_and_leaves_variable_0_alone()
    {
        GVar bystander = new() { type = VariableType.Integer, val = 7 };
        KickStarter.runtimeVariables.globalVars.Insert(0, bystander);
        ActionRandomCheck check = ActionRandomCheck.CreateNew(2, disallowSuccessive: true);
        // The check runs outside a list here, so its values are assigned by hand before an output
        // is asked for.
        check.AssignValues(null);
        int[] outputs = [.. Enumerable.Range(0, 20).Select(_ => check.GetNextOutputIndex())];
        // With outputs 0 and 1, neighbours add up to 1 only when they differ: 0 and 0 give 0, 1
        // and 1 give 2.
        Assert.All(outputs.Zip(outputs.Skip(1)), pair => Assert.Equal(1, pair.First + pair.Second));
        Assert.Equal(7, bystander.val);
    }

    [Fact]
    public void A_list_ends_at_a_run_action_that_is_not_parallel()
    {
        Start(new ActionRunActionList { actionList = Get<Cutscene>("rename a character") }, ActionTimescale.CreateNew(2));
        // The new name proves that the other list ran; the time scale still at 1 proves that the
        // action after it was not reached.
        Assert.Equal(("Uncle", 1f), (Ben.GetName(), Time.Scale));
    }

    [Fact]
    public void An_object_that_is_remembered_is_not_added_twice()
    {
        GameObject spark = Assets.Find<GameObject>("Actions/Spark")!;
        Start(ActionInstantiate.CreateNew_Add(spark), ActionInstantiate.CreateNew_Add(spark));
        Assert.Single(All<RememberTransform>());
        Assert.True(WasWarned("Cannot instantiate Spark"));
    }

    [Fact]
    public void An_object_detached_from_a_persistent_parent_returns_to_the_scene()
    {
        // Kept before the list runs, since parenting to the persistent object takes the crate out
        // of this scene.
        Scene workshop = Crate.GameObject.Scene!;
        Start(
            ActionParent.CreateNew_SetParent(Crate.GameObject, KickStarter.stateHandler.Transform),
            ActionParent.CreateNew_ClearParent(Crate.GameObject)
        );
        Assert.Same(workshop, Crate.GameObject.Scene);
    }

    [Fact]
    public void An_object_is_not_parented_to_its_own_child()
    {
        Transform lid = new GameObject("Loose lid", Crate).Transform;
        Start(ActionParent.CreateNew_SetParent(Crate.GameObject, lid));
        // The refusal must also leave the existing link between lid and crate as it was.
        Assert.Same(Crate, lid.Parent);
        Assert.True(WasWarned("Cannot parent Crate to Loose lid"));
    }

    [Fact]
    public void A_sub_scene_runs_its_start_cutscene_only_for_the_action_that_asks()
    {
        Start(ActionSceneAdd.CreateNew_Add("Hall", runCutsceneOnStart: true)).Skip(); // during the load
        Run.Await(KickStarter.sceneChanger.SubScenesAreOpen);
        Play(ActionSceneAdd.CreateNew_Add("Hall", runCutsceneOnStart: true)); // already open
        Play(ActionSceneAdd.CreateNew_Remove("Hall"));
        // Makes sure that the next add opens the scene afresh instead of finding it open.
        Assert.Empty(KickStarter.sceneChanger.SubScenes);
        Play(ActionSceneAdd.CreateNew_Add("Hall", runCutsceneOnStart: false));
        Assert.Single(KickStarter.sceneChanger.SubScenes);
        // Counts over all three adds: the first logs the line although it was skipped, the second
        // finds the scene open, and the third does not ask for the cutscene.
        Assert.Single(Run.Logged(LogKind.Info), line => line.StartsWith("Welcome to the hall"));
    }

    [Theory]
    [InlineData(ChooseSceneBy.Name)]
    [InlineData(ChooseSceneBy.Number)]
    public void Scenes_are_switched_and_checked_in_either_form(ChooseSceneBy savedBy)
    {
        KickStarter.settingsManager.referenceScenesInSave = savedBy;
        SwitchTo("Cellar", ActionScene.CreateNew_Switch(1, false, false));
        SwitchTo("Yard", ActionScene.CreateNew_Switch("Yard", false, false));
        SwitchTo("Cellar", ActionSceneSwitchPrevious.CreateNew(false));
        ActionSceneCheck[] checks =
        [
            ActionSceneCheck.CreateNew("Yard", SceneToCheck.Previous),
            ActionSceneCheck.CreateNew(1),
            ActionSceneCheck.CreateNew(0),
        ];
        Start([.. checks]);
        // Output 0 means that the condition holds. The route was Cellar, Yard, Cellar, so the
        // previous scene is Yard and the current one has number 1, while the check for number 0
        // takes output 1.
        Assert.Equal([0, 0, 1], checks.Select(check => check.LastRunOutput));

        void SwitchTo(string scene, Action action)
        {
            Start(action);
            Run.Await(() => SceneChanger.CurrentSceneName == scene);
            Run.Frames(3);
        }
    }

    [Fact]
    public void A_new_hole_reroutes_a_walk_under_way()
    {
        Start(ActionCharPathFind.CreateNew(Ben, Get<Marker>("Bench")));
        Assert.Equal(2, Ben.GetPath()!.nodes.Count);
        Start(ActionNavMesh.CreateNew_AddNavMeshHole(Get<PolygonCollider2D>("Pit")));
        // No time runs between the two counts, so the path itself was replaced, with two more
        // nodes to lead round the hole.
        Assert.Equal(4, Ben.GetPath()!.nodes.Count);
    }

    [Theory]
    [InlineData(LockType.NoChange, true)]
    [InlineData(LockType.Disabled, false)]
    public void Only_a_movement_lock_ends_the_players_walk(LockType movement, bool walksOn)
    {
        Run.Player.MoveToPoint(new Vector3(5, -2, 0));
        Start(ActionPlayerLock.CreateNew(movement, movementSpeedLock: PlayerMoveLock.AlwaysRun));
        // Both values follow walksOn: AlwaysRun shows only while the walk lasts, so ending the
        // walk also ends the running.
        Assert.Equal((walksOn, walksOn), (Run.Player.IsMovingAlongPath(), Run.Player.isRunning));
    }

    /// <summary>
    /// Unlike Start alone, returns only when the list is over, which adding or removing a scene
    /// needs.
    /// </summary>
    private void Play(Action action)
    {
        Cutscene list = Start(action);
        Run.Await(() => !list.AreActionsRunning());
    }
}
