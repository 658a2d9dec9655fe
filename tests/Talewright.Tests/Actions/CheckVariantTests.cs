/*
 * Covers the rarer modes of the checks in the parlour scene by looking at the output they take,
 * where 0 means that the condition holds or the event is won, and 1 that it does not. The table
 * holds factories for checks that must all take output 0, and some of them first create the
 * variable or running list they ask about. The other tests keep hold of their checks and read
 * LastRunOutput after the list has run.
 */
using static TLW.Tests.TestCutscenes;
using static TLW.Tests.TestItems;

namespace TLW.Tests;

/// <summary>The less common modes of the checks on variables, parameters, profiles, items and input.</summary>
public class CheckVariantTests : ParlourTest
{
    private static readonly Dictionary<string, Func<ActionCheck>> _checksThatHold = new()
    {
        ["two variables are equal"] = () =>
            new ActionVarCheck
            {
                variableID = 1,
                getVarMethod = GetVarMethod.GlobalVariable,
                compareVariableID = 2,
            },
        ["a variable is less than a component's"] = () =>
            new ActionVarCheck
            {
                variableID = 1,
                intCondition = IntCondition.LessThan,
                getVarMethod = GetVarMethod.ComponentVariable,
                compareVariables = Get<Variables>("Chest"),
            },
        ["a text differs in case"] = () =>
        {
            // The two texts differ only in the case of one letter, so NotEqualTo holds only if the
            // comparison respects case.
            AddGlobal(VariableType.String).textVal = "Key";
            return new ActionVarCheck
            {
                variableID = Added,
                stringValue = "key",
                boolCondition = BoolCondition.NotEqualTo,
            };
        },
        ["a vector is longer"] = () =>
        {
            // The length is the root of 9 + 16, which is 5 and so just above the limit of 4.9.
            AddGlobal(VariableType.Vector3).vector3Val = new(3, 4, 0);
            return new ActionVarCheck
            {
                variableID = Added,
                vectorCondition = VectorCondition.MagnitudeGreaterThan,
                floatValue = 4.9f,
            };
        },
        ["an object is found by its constant ID"] = () =>
        {
            // The variable holds the object itself while the check gives only the number 1, which
            // has to match the constant ID of "Wide".
            AddGlobal(VariableType.GameObject).GameObjectValue = Scenes.Find("Wide");
            return new ActionVarCheck { variableID = Added, intValue = 1 };
        },
        ["there is one profile"] = () => ActionSaveCheck.CreateNew_NumberOfProfiles(1),
        ["a profile has that ID"] = () => ActionSaveCheck.CreateNew_DoesProfileExist(0),
        ["a profile has that name"] = () =>
        {
            // The check takes the ID of a variable that holds the name, not the name itself.
            AddGlobal(VariableType.String).textVal = KickStarter.options.GetProfileName();
            return ActionSaveCheck.DoesProfileNameExist(Added);
        },
        ["only the checking list blocks saving"] = ActionSaveCheck.CreateNew_IsSavingPossible,
        ["all players together fill two slots"] = () =>
            new ActionInventoryCheck
            {
                invCheckType = ActionInventoryCheck.InvCheckType.NumberOfItemsCarrying,
                playerToCheck = ActionInventoryCheck.PlayerToCheck.Any,
                intValue = 2,
            },
        ["an asset is running"] = () =>
        {
            // The long pause keeps the asset running while the check looks at it.
            ActionListAsset asset = new() { actions = [ActionPause.CreateNew(9)] };
            asset.Interact();
            return ActionCheckActionList.CreateNew_CheckOther(asset);
        },
    };

    public static TheoryData<string> Checks => [.. _checksThatHold.Keys];

    [Theory]
    [MemberData(nameof(Checks))]
    public void A_check_holds(string name) => Run.AssertChecksTake(0, NewCutscene([_checksThatHold[name]()]));

    [Theory]
    [InlineData(ParameterType.Float)]
    [InlineData(ParameterType.Boolean)]
    [InlineData(ParameterType.String)]
    [InlineData(ParameterType.Vector3)]
    [InlineData(ParameterType.InventoryItem)]
    [InlineData(ParameterType.Document)]
    [InlineData(ParameterType.Objective)]
    [InlineData(ParameterType.GlobalVariable)]
    [InlineData(ParameterType.ComponentVariable)]
    [InlineData(ParameterType.FerrowObject)]
    public void A_parameter_equals_another_once_it_has_been_set_from_it(ParameterType type)
    {
        // One source serves all types: each field has a value that differs from the default, and
        // the type decides which of them is compared and copied.
        ActionParameter source = new()
        {
            parameterType = type,
            intValue = 1,
            floatValue = 0.5f,
            stringValue = "a",
            vector3Value = Vector3.One,
            variables = Get<Variables>("Chest"),
            objectValue = Item(Gem).tex,
        };
        // Two separate checks are needed, since each remembers only its latest output.
        ActionParamCheck before = new() { parameterID = 1, compareParameterID = 0 };
        ActionParamCheck after = new() { parameterID = 1, compareParameterID = 0 };
        ActionParamSet set = new()
        {
            changeOwn = true,
            parameterID = 1,
            ownParamID = 0,
        };
        // Both outcomes go on to the next action; otherwise the first check, which is meant to
        // fail, could keep the list from reaching the copy.
        before.SetOutputs(new ActionEnd(stopAfter: false), new ActionEnd(stopAfter: false));
        after.SetOutputs(new ActionEnd(stopAfter: false), new ActionEnd(stopAfter: false));

        // The order sets the IDs used above: the source is parameter 0 and the empty target
        // parameter 1.
        NewCutscene([before, set, after], source, new ActionParameter { parameterType = type }).Interact();

        Assert.Equal((1, 0), (before.LastRunOutput, after.LastRunOutput));
    }

    [Theory]
    [InlineData(QTEType.HoldKey)]
    [InlineData(QTEType.ThumbstickRotation)]
    public void A_quick_time_event_is_lost_without_input_and_won_by_a_skip(QTEType type)
    {
        // The hold time is shorter than the whole event, so winning is possible and losing comes
        // from the missing input.
        ActionQTE challenge = new()
        {
            qteType = type,
            inputName = "Horizontal",
            verticalInputName = "Vertical",
            duration = 0.5f,
            holdDuration = 0.2f,
        };
        challenge.SetOutputs(new ActionEnd(stopAfter: false), new ActionEnd(stopAfter: false));
        Run.PlayCutscene(NewCutscene([challenge]));
        // Kept now, because the second run uses the same action and overwrites its output.
        int played = challenge.LastRunOutput;
        // Skipped while the event is under way, which has to count as a win although there is
        // still no input.
        Run.PlayCutscene(NewCutscene([challenge]), Skipped.During);
        Assert.Equal((1, 0), (played, challenge.LastRunOutput));
    }
}
