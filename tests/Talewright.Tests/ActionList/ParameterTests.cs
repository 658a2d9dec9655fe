/*
 * Checks how an ActionParameter gets its ID, replaces its value and turns it into saved text and
 * back, and how values travel between parameter lists and into actions and runs. The first tests
 * work on a single parameter. The later ones send values through SetParametersBase, an action or
 * an ActionListStarter and look at what arrives. Where lists run, Frames moves the game on and
 * TakeNotes returns the notes written since it was last called, so the order of these calls
 * matters.
 */
namespace TLW.Tests;

public class ParameterTests : ActionListTest
{
    [Fact]
    public void A_new_parameter_takes_the_lowest_free_ID()
    {
        // The label counts from one, so ID 3 reads "Parameter 4". The next two cases show that the
        // order of the taken IDs does not matter and that a gap at 0 is filled first.
        Assert.Equal("ID 3; Parameter 4; GameObject Parameter", new ActionParameter([0, 1, 2]).ToString());
        Assert.Equal(2, new ActionParameter([1, 0]).ID);
        Assert.Equal(0, new ActionParameter([1, 2]).ID);
    }

    [Fact]
    public void Setting_a_value_forgets_the_old_one_and_converts_tokens_at_once()
    {
        KickStarter.runtimeVariables.globalVars.Add(
            new GVar
            {
                id = 1,
                type = VariableType.Integer,
                val = 7,
            }
        );
        ActionParameter parameter = new(0);
        parameter.SetValue(new GameObject("Lamp"), 12);
        parameter.SetValue(5.5f);
        // Setting the float must clear both the object and its 12, or an action could still pick
        // up the lamp.
        Assert.Equal((null, -1, 5.5f), (parameter.gameObject, parameter.intValue, parameter.floatValue));

        parameter.SetValue("room [var:1]");
        // The token was replaced by 7 when the value was set, so this later change to 8 must not
        // show in the text.
        KickStarter.runtimeVariables.globalVars[0].val = 8;
        Assert.Equal("room 7", parameter.stringValue);
    }

    /// <summary>
    /// Unreadable numbers become 0, also within a vector, but a vector with too few parts becomes
    /// 0,0,0 as a whole. Empty text leaves the preset 9,9,9 alone. Floats of this size are 2 apart,
    /// so 16777217.5 rounds to 16777218, and it must be written out without an exponent.
    /// </summary>
    [Theory]
    [InlineData(ParameterType.Integer, "3", "3")]
    [InlineData(ParameterType.Integer, "x", "0")]
    [InlineData(ParameterType.Float, "0.1", "0.1")]
    [InlineData(ParameterType.Float, "16777217.5", "16777218")]
    [InlineData(ParameterType.String, "a*COLON*b", "a*COLON*b")]
    [InlineData(ParameterType.Vector3, "1.5,0,-2", "1.5,0,-2")]
    [InlineData(ParameterType.Vector3, "1,x,3", "1,0,3")]
    [InlineData(ParameterType.Vector3, "1,2", "0,0,0")]
    [InlineData(ParameterType.Vector3, "", "9,9,9")]
    [InlineData(ParameterType.GameObject, "12", "12")]
    [InlineData(ParameterType.GameObject, "", "")]
    public void Values_are_saved_and_read_by_their_type(ParameterType type, string text, string savedAgain)
    {
        new GameObject("Lamp").Add<ConstantID>().constantID = 12;
        ActionParameter parameter = new(0) { parameterType = type, vector3Value = new(9) };
        parameter.LoadData(text);
        Assert.Equal(savedAgain, parameter.GetSaveData());
    }

    [Fact]
    public void A_loaded_object_is_the_one_that_actions_get()
    {
        GameObject designed = new("Designed"),
            saved = new("Saved");
        designed.Add<ConstantID>().constantID = 1;
        saved.Add<ConstantID>().constantID = 2;
        ActionParameter parameter = new(0);
        parameter.SetValue(designed, 1);
        parameter.LoadData("2");

        ActionFind action = new();
        // The loaded "2" has to replace both the object and the ID set before it; if either stayed
        // behind, the action could get "Designed".
        action.AssignValues([parameter]);
        Assert.Equal(saved, action.Found);
    }

    [Fact]
    public void Values_are_sent_by_position_and_only_as_far_as_both_lists_go()
    {
        List<ActionParameter> target = [Number(0, 1), Number(1, 1), Number(2, 1)];
        // The sources have IDs 9 and 8, which the target lacks, so 5 and 6 can only arrive by
        // position. The third target has no partner and keeps its 1.
        SetParametersBase.BulkAssignParameterValues(target, [Number(9, 5), Number(8, 6)], false, false);
        Assert.Equal([5, 6, 1], target.Select(parameter => parameter.intValue));

        // SyncLists matches by ID instead. ID 0 gets 10 and ID 2 gets 20, while ID 1 is not in the
        // data and keeps 6. The 7 stood beside ID 2 and moves with it to the last place; places
        // without a partner get -1.
        GUIData synced = SetParametersBase.SyncLists(target, new GUIData([Number(2, 20), Number(0, 10)], [7]));
        Assert.Equal([10, 6, 20], synced.fromParameters.Select(parameter => parameter.intValue));
        Assert.Equal([-1, -1, 7], synced.parameterIDs);

        static ActionParameter Number(int id, int value) => new(id) { parameterType = ParameterType.Integer, intValue = value };
    }

    [Fact]
    public void A_starter_runs_its_asset_once_for_each_set_of_values()
    {
        ActionListAsset asset = NewAsset(new ActionComment { commentText = "value [param:0]" });
        asset.canRunMultipleInstances = asset.useParameters = true;
        asset.parameters = [new ActionParameter(0) { parameterType = ParameterType.Integer }];
        ActionListStarter starter = new GameObject("Starter").Add<ActionListStarter>();
        starter.actionListSource = ActionListSource.AssetFile;
        starter.actionListAsset = asset;
        starter.setParameters = starter.runMultipleTimes = starter.runOnStart = true;
        // The initial values give the first run and the successive ones a further run each, in
        // this order.
        starter.initialGUIData = Values(1);
        starter.successiveGUIData = [Values(2), Values(3)];

        EventManager.Call_OnStartScene();
        Assert.Equal(
            ["value 1", "value 2", "value 3"],
            Logged(LogKind.Info).Where(text => text.StartsWith("value")).Select(text => text[..7])
        );

        static GUIData Values(int value) => new([new ActionParameter(0) { intValue = value }], []);
    }

    [Fact]
    public void A_destroyed_starter_no_longer_hears_of_scenes()
    {
        ActionListStarter starter = new GameObject("Starter").Add<ActionListStarter>();
        starter.actionList = NewList(new ActionNote("started"));
        starter.runOnStart = starter.runOnLoad = true;
        SubScene subScene = new GameObject("Sub-scene").Add<SubScene>();
        System.Action[] events =
        [
            EventManager.Call_OnStartScene,
            () => EventManager.Call_OnAfterChangeScene(LoadingGame.InNewScene),
            () => EventManager.Call_OnAddSubScene(subScene),
        ];

        // Select is lazy, so the events are raised one by one while Assert.Equal reads the
        // results, and each must start the list exactly once.
        Assert.Equal(["started", "started", "started"], events.Select(Raise));
        starter.GameObject.DestroyNow();
        Assert.Equal(["", "", ""], events.Select(Raise));

        string Raise(System.Action raise)
        {
            raise();
            Frames(2);
            return TakeNotes();
        }
    }

    private sealed class ActionFind : Action
    {
        public GameObject? Found { get; private set; }

        /// <summary>
        /// The fallback is null, so a found object can only have come from the parameter.
        /// </summary>
        public override void AssignValues(List<ActionParameter>? parameters) =>
            Found = AssignFile(parameters, 0, 0, (GameObject?)null);
    }
}
