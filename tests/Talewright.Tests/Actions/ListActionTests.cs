/*
 * Checks the actions by which one action list controls another or itself: running, pausing,
 * resuming and stopping lists, setting parameters, and what happens once a cutscene ends. The
 * lists are built in code, with ActionNote leaving a word when it is reached, so the order of the
 * words shows the order of execution. TakeNotes also empties the record, so each call returns what
 * was noted since the last one. Frames moves the game on between the checks.
 */
namespace TLW.Tests;

public class ListActionTests : ActionListTest
{
    [Fact]
    public void A_list_can_run_another_with_values_and_wait_for_it()
    {
        Cutscene other = NewList(
            "Other",
            [new ActionNote("other", frames: 2), new ActionComment { commentText = "value [param:4]" }]
        );
        // The trigger delay keeps the other list from starting at once. If the caller did not
        // wait, "after" would be noted before "other".
        other.useParameters = true;
        other.triggerTime = 0.05f;
        other.parameters = [new ActionParameter(4) { parameterType = ParameterType.Integer }];
        NewList(
                new ActionRunActionList
                {
                    actionList = other,
                    willWait = true,
                    runMode = RunMode.SetParametersAndRun,
                    runInParallel = true,
                    localParameters = [new ActionParameter(4) { intValue = 5 }],
                },
                new ActionNote("after")
            )
            .Interact();

        Frames(2);
        Assert.Equal("", TakeNotes());
        Frames(10);
        Assert.Equal("other after", TakeNotes());
        // Actions are counted from 0 in the log, so #1 is the comment, the second action of the
        // list.
        Assert.Contains(Logged(LogKind.Info), text => text.StartsWith("value 5\n(From Action #1 in ActionList 'Other')"));
    }

    [Fact]
    public void A_list_can_neither_run_nor_pause_itself()
    {
        ActionListAsset asset = NewAsset();
        // Allowing several instances does not lift the ban: the asset is still refused as its own
        // target. Both actions log a warning and let the list go on to "after".
        asset.canRunMultipleInstances = true;
        asset.actions =
        [
            ActionRunActionList.CreateNew(asset),
            new ActionPauseActionList { listSource = ListSource.AssetFile, actionListAsset = asset },
            new ActionNote("after"),
        ];
        asset.Interact();
        Assert.Equal("after", TakeNotes());
        Assert.Contains(Logged(LogKind.Warning), text => text.StartsWith("Could not find ActionList asset to run"));
        Assert.Contains(Logged(LogKind.Warning), text => text.StartsWith("An ActionList Asset cannot Pause itself"));
    }

    [Fact]
    public void A_list_can_pause_resume_and_kill_another()
    {
        // The second note would hold the list for 100 frames, far longer than the test runs, so
        // gameplay can be free again at the end just because the list was stopped.
        Cutscene other = NewList("Other", [new ActionNote("a", frames: 3), new ActionNote("b", frames: 100)]);
        other.Interact();
        NewList(
                new ActionPauseActionList { actionList = other, willWait = true },
                new ActionNote("paused"),
                new ActionPauseActionList { actionList = other, pauseResume = PauseResume.Resume },
                new ActionPause { timeToPause = 0.1f },
                new ActionStopActionList { actionList = other }
            )
            .Interact();
        Frames(5);
        Assert.Equal("a paused b", TakeNotes());
        Frames(10);
        Assert.False(Lists.IsGameplayBlocked());
    }

    [Fact]
    public void A_changed_variable_runs_the_scenes_list_for_it_when_the_cutscene_is_over()
    {
        KickStarter.runtimeVariables.globalVars.Add(new GVar { id = 1, type = VariableType.Boolean });
        KickStarter.sceneSettings.cutsceneOnVarChange = NewList("Change", [new ActionNote("changed")]);
        NewList(new ActionVarSet { variableID = 1, boolValue = BoolValue.True }, new ActionNote("a", frames: 3)).Interact();
        // The variable has been set by now, but the cutscene is still held by its note, so the
        // scene's list must not have run yet.
        Frames(2);
        Assert.Equal("a", TakeNotes());
        Frames(5);
        Assert.Equal("changed", TakeNotes());
    }

    [Fact]
    public void An_autosave_waits_until_the_player_may_act_again()
    {
        // This list ends at once, while the other one blocks gameplay for five frames. No save may
        // exist after two frames, and exactly one after ten.
        Cutscene list = NewList(new ActionNote("a"));
        list.autosaveAfter = true;
        NewList(new ActionNote("other", frames: 5)).Interact();
        list.Interact();
        Frames(2);
        Assert.Equal(0, Autosaves());
        Frames(8);
        Assert.Equal(1, Autosaves());

        static int Autosaves() => SaveSystem.GetNumSlots();
    }

    /// <summary>
    /// The three sources hold different numbers, so the result shows which one was read. The float
    /// 7.9 becomes 7, which means it is cut off and not rounded.
    /// </summary>
    [Theory]
    [InlineData(SetParamMethod.EnteredHere, 5)]
    [InlineData(SetParamMethod.CopiedFromGlobalVariable, 7)]
    [InlineData(SetParamMethod.CopiedFromParameter, 9)]
    public void A_list_can_set_its_own_parameters(SetParamMethod method, int expected)
    {
        KickStarter.runtimeVariables.globalVars.Add(
            new GVar
            {
                id = 1,
                type = VariableType.Float,
                floatVal = 7.9f,
            }
        );
        Cutscene list = NewList(
            new ActionParamSet
            {
                changeOwn = true,
                parameterID = 0,
                setParamMethod = method,
                intValue = 5,
                globalVariableID = 1,
                parameterToCopyID = 1,
            }
        );
        list.useParameters = true;
        list.parameters =
        [
            new ActionParameter(0) { parameterType = ParameterType.Integer },
            new ActionParameter(1) { parameterType = ParameterType.Integer, intValue = 9 },
        ];
        list.Interact();
        Assert.Equal(expected, list.parameters[0].intValue);
    }
}
