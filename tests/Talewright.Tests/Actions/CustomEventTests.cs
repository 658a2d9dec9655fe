/*
 * Checks events that are built in code: that unregistering undoes registering, and that conditions
 * and values reach the asset. Listen ties an event to an asset whose one action notes "ran"; a
 * test then raises an EventManager call or changes a variable, and reads the notes and the asset's
 * parameters. The list of kinds comes from EventContentTests, so an event class found there is
 * tested here as well.
 */
namespace TLW.Tests;

public class CustomEventTests : ActionListTest
{
    /// <summary>Registers the event with an asset that has one parameter for each value supplied.</summary>
    private static ActionListAsset Listen(EventBase reaction)
    {
        ActionListAsset asset = NewAsset(new ActionNote("ran"));
        asset.useParameters = true;
        asset.parameters =
        [
            .. reaction.GetParameterReferences().Select((value, id) => new ActionParameter(id) { parameterType = value.Type }),
        ];
        reaction.actionListAsset = asset;
        // Value i goes to parameter i, since the parameters were numbered by position above. An
        // event with two values gets the IDs 0 and 1.
        reaction.parameterIDs = [.. Enumerable.Range(0, asset.parameters.Count)];
        reaction.Register();
        return asset;
    }

    [Theory]
    [MemberData(nameof(EventContentTests.Kinds), MemberType = typeof(EventContentTests))]
    public void Every_kind_can_be_named_in_content_and_leaves_no_subscription_behind(string kind)
    {
        EventBase reaction = Assert.IsAssignableFrom<EventBase>(Types.Create(kind));
        int before = CountSubscriptions();
        reaction.Register();
        Assert.True(CountSubscriptions() > before);
        reaction.Unregister();
        Assert.Equal(before, CountSubscriptions());

        // Adds up the handlers held in EventManager's static delegate fields, private ones
        // included; a null field counts as 0. The test compares two such sums, so handlers that
        // were there beforehand do no harm.
        static int CountSubscriptions() =>
            typeof(EventManager)
                .GetFields(
                    System.Reflection.BindingFlags.Static
                        | System.Reflection.BindingFlags.Public
                        | System.Reflection.BindingFlags.NonPublic
                )
                .Sum(field => (field.GetValue(null) as Delegate)?.GetInvocationList().Length ?? 0);
    }

    [Fact]
    public void Vectors_and_flags_reach_the_asset_when_the_condition_holds()
    {
        ActionListAsset asset = Listen(new EventPointClick());
        // A path of one point must not run the asset. The path of two points below does, and its
        // last point becomes the value.
        EventManager.OnPointAndClick!([Vector3.Zero], true);
        Assert.Equal("", TakeNotes());

        EventManager.OnPointAndClick([Vector3.Zero, Vector3.One], true);
        Assert.Equal("ran", TakeNotes());
        Assert.Equal(Vector3.One, asset.GetParameter(0)!.vector3Value);
        Assert.Equal(1, asset.GetParameter(1)!.intValue);
    }

    [Fact]
    public void A_component_variable_is_handed_over_with_its_holder()
    {
        Variables holder = new GameObject("Holder").Add<Variables>();
        holder.vars = [new GVar { id = 3, type = VariableType.Integer }, new GVar { id = 4, type = VariableType.Integer }];
        ActionListAsset asset = Listen(new EventVariableChange { variableLocation = VariableLocation.Component, varID = 4 });
        // Both changes below are to component variables, so this listener has to stay silent, and
        // the first one may react to ID 4 but not to ID 3. That leaves a single "ran".
        Listen(new EventVariableChange { variableLocation = VariableLocation.Global });
        holder.vars[0].IntegerValue = 1;
        holder.vars[1].IntegerValue = 1;
        Assert.Equal("ran", TakeNotes());
        Assert.Same(holder.vars[1], asset.GetParameter(0)!.GetVariable());
    }

    [Theory]
    [InlineData(true, LoadingGame.InNewScene, "ran")]
    [InlineData(true, LoadingGame.JustSwitchingPlayer, "")]
    [InlineData(false, LoadingGame.InNewScene, "")]
    [InlineData(false, LoadingGame.No, "ran")]
    public void A_scene_change_is_told_from_the_loading_of_a_save(bool dueToLoadingSave, LoadingGame cause, string expected)
    {
        Listen(new EventSceneSwitch { beforeAfter = EventSceneSwitch.BeforeAfter.After, dueToLoadingSave = dueToLoadingSave });
        EventManager.Call_OnAfterChangeScene(cause);
        Assert.Equal(expected, TakeNotes());
    }
}
