/*
 * Checks how runs of an action list asset start, multiply, take parameters, end and survive a
 * change of scene. Interact returns the run as a RuntimeActionList, which the tests examine
 * directly or through the notes its actions leave. Actions that last several frames keep a run
 * alive long enough to be looked at.
 */
namespace TLW.Tests;

public class AssetTests : ActionListTest
{
    private static ActionListAsset NewWithParameters(params List<ActionParameter> parameters)
    {
        ActionListAsset asset = NewAsset(new ActionNote("a", frames: 10));
        asset.useParameters = true;
        asset.parameters = parameters;
        return asset;
    }

    [Fact]
    public void A_second_run_replaces_the_first_unless_several_are_allowed()
    {
        ActionListAsset asset = NewAsset(new ActionNote("a", frames: 10));
        asset.Interact();
        asset.Interact();
        Assert.Equal(1, Assets.GetNumInstances(asset));

        asset.canRunMultipleInstances = true;
        asset.Interact();
        Assert.Equal("Asset 2", asset.Interact()!.Name);
        Assert.Equal(3, Assets.GetNumInstances(asset));
        // Without forceEndAll one of the three runs ends, and the forced call then ends the
        // remaining two.
        Assert.Equal(1, Assets.EndAssetList(asset));
        Assert.Equal(2, Assets.EndAssetList(asset, null, forceEndAll: true));
        Frames(1);
        Assert.Null(Scenes.Find<RuntimeActionList>());
    }

    [Fact]
    public void Nothing_is_left_of_a_run_that_cannot_start()
    {
        // Three ways to fail: an asset without actions, and a start or a skip at index 5 where the
        // one action has index 0. None may leave a runtime object behind.
        Assert.Null(NewAsset().Interact());
        NewAsset(new ActionNote("a")).RunFromIndex(5);
        TaleGame.SkipActionListAsset(NewAsset(new ActionNote("a")), 5);
        Frames(1);
        Assert.Null(Scenes.Find<RuntimeActionList>());
    }

    [Fact]
    public void Parameters_keep_their_places_whichever_is_set_first()
    {
        // IDs differ from positions here: ID 2 stands second. Setting it first must change the
        // second value and leave "first" in front.
        ActionListAsset asset = NewWithParameters(
            new ActionParameter(0) { parameterType = ParameterType.String, stringValue = "first" },
            new ActionParameter(2) { parameterType = ParameterType.Integer, intValue = 1 }
        );
        RuntimeActionList run = asset.Interact(2, 5)!;
        Assert.Equal("first{PARAM_SEP}5", run.GetParameterData());

        // Parameter 0 holds a string, so giving it an integer yields a warning.
        asset.Interact(0, 5);
        Assert.Contains(Logged(LogKind.Warning), text =>
            text.StartsWith("Cannot update Asset's parameter 'Parameter 1' because it's value is not integer-based.")
        );
    }

    [Fact]
    public void Values_can_be_meant_for_one_run_only()
    {
        ActionListAsset asset = NewWithParameters(new ActionParameter(0) { parameterType = ParameterType.Integer, intValue = 1 });
        asset.revertToDefaultParametersAfterRunning = true;
        // The 5 reaches the next run, and the run after that is back at 1.
        asset.GetParameter(0)!.SetValue(5);
        Assert.Equal("5", asset.Interact()!.GetParameterData());
        Assert.Equal("1", asset.Interact()!.GetParameterData());

        // Defaults given explicitly replace the parameters whole, type included, so the value is
        // now the float 0.5.
        asset.DefaultParameters = [new ActionParameter(1) { parameterType = ParameterType.Float, floatValue = 0.5f }];
        Assert.Equal("0.5", asset.Interact()!.GetParameterData());
    }

    /// <summary>
    /// Survival takes both a background list and the permission: the first case lacks one, the last
    /// the other.
    /// </summary>
    [Theory]
    [InlineData(ActionListType.PauseGameplay, true, false)]
    [InlineData(ActionListType.RunInBackground, true, true)]
    [InlineData(ActionListType.RunInBackground, false, false)]
    public void Only_runs_that_may_outlive_their_scene_wait_for_the_next(ActionListType type, bool canSurvive, bool survives)
    {
        ActionListAsset asset = NewAsset(new ActionNote("a", frames: 2), new ActionNote("b"));
        asset.actionListType = type;
        asset.canSurviveSceneChanges = canSurvive;
        RuntimeActionList run = asset.Interact()!;
        Assert.Equal(survives, run.GameObject.Scene == Scenes.Kept);

        EventManager.Call_OnBeforeChangeScene("Next");
        // Action a lasts two frames, so b would be due within these five. That it is absent shows
        // that even a surviving run waits until the change is over.
        Frames(5);
        Assert.Equal("a", TakeNotes());
        EventManager.Call_OnAfterChangeScene(LoadingGame.No);
        Frames(5);
        Assert.Equal(survives ? "b" : "", TakeNotes());
    }

    [Fact]
    public void Scene_lists_that_run_one_asset_do_not_disturb_each_other()
    {
        ActionListAsset asset = NewAsset(new ActionNote("a", frames: 3), new ActionNote("b"));
        Cutscene one = NewFrom(asset),
            two = NewFrom(asset);
        one.Interact();
        Frames(2);
        two.Interact();
        // The first list is now through its three frames and goes on to b, while the second has
        // spent one on a. Two more frames bring the second to its own b.
        Frames(1);
        Assert.Equal("a a b", TakeNotes());
        Frames(2);
        Assert.Equal("b", TakeNotes());

        static Cutscene NewFrom(ActionListAsset asset)
        {
            // Inactive while it is set up, so that the list already has its source and asset when
            // it becomes active.
            GameObject holder = new("List") { IsActive = false };
            Cutscene list = holder.Add<Cutscene>();
            list.source = ActionListSource.AssetFile;
            list.assetFile = asset;
            holder.IsActive = true;
            return list;
        }
    }
}
