/*
 * Runs short action lists that set, copy, check and step through variables and parameters, and
 * reads the outcome. New registers the global variable with ID 1 that most tests act on. Branches
 * are made visible by ActionNote: each branch leaves its own text, and TakeNotes returns the texts
 * in the order they were left. An output of 99 points past the end of these short lists, so the
 * branch ends there instead of running into the next note.
 */
namespace TLW.Tests;

public class VariableActionTests : ActionListTest
{
    /// <summary>
    /// The ID is fixed at 1, which the actions below rely on, so a test calls this once. The value
    /// goes into both number fields, so that integers, pop-ups and floats all start from it. A
    /// pop-up's value is an index into the three labels, 0 to 2.
    /// </summary>
    private static GVar New(VariableType type, int value = 0)
    {
        GVar variable = new()
        {
            id = 1,
            label = "Points",
            type = type,
            val = value,
            floatVal = value,
            popUps = ["a", "b", "c"],
        };
        KickStarter.runtimeVariables.globalVars.Add(variable);
        return variable;
    }

    /// <summary>
    /// The variable starts at 2. Increasing by 4 gives 6, and the formula gives 2 * 3 + 1 = 7.
    /// Pop-ups wrap when increased: 2 + 2 = 4 becomes 1, and 2 - 4 = -2 becomes 1 as well, both
    /// "b". Setting a pop-up to 9 stops at the last label, "c", while wrapping would give "a".
    /// </summary>
    [Theory]
    [InlineData(VariableType.Integer, SetVarMethod.SetValue, 4, "4")]
    [InlineData(VariableType.Integer, SetVarMethod.IncreaseByValue, 4, "6")]
    [InlineData(VariableType.Integer, SetVarMethod.Formula, 0, "7")]
    [InlineData(VariableType.Float, SetVarMethod.Formula, 0, "7")]
    [InlineData(VariableType.PopUp, SetVarMethod.IncreaseByValue, 2, "b")]
    [InlineData(VariableType.PopUp, SetVarMethod.IncreaseByValue, -4, "b")]
    [InlineData(VariableType.PopUp, SetVarMethod.SetValue, 9, "c")]
    [InlineData(VariableType.String, SetVarMethod.SetValue, 0, "room 2")]
    public void Variables_are_set_by_their_type(VariableType type, SetVarMethod method, int value, string expected)
    {
        GVar variable = New(type, 2);
        // The source for the [var:2] tokens in both the formula and the text.
        GVar other = new()
        {
            id = 2,
            type = VariableType.Integer,
            val = 2,
        };
        KickStarter.runtimeVariables.globalVars.Add(other);
        // All value fields are filled in every case, so the variable's type and the method alone
        // decide which of them counts.
        NewList(
                new ActionVarSet
                {
                    variableID = 1,
                    setVarMethod = method,
                    intValue = value,
                    floatValue = value,
                    formula = "[var:2] * 3 + 1",
                    stringValue = "room [var:2]",
                    doLoop = true,
                }
            )
            .Interact();
        Assert.Equal(expected, variable.GetValue());
    }

    [Theory]
    [InlineData(VariableType.Integer, 5, IntCondition.EqualTo, true)]
    [InlineData(VariableType.Integer, 6, IntCondition.LessThan, true)]
    [InlineData(VariableType.Integer, 5, IntCondition.LessThan, false)]
    [InlineData(VariableType.Float, 5, IntCondition.MoreThan, false)]
    [InlineData(VariableType.Float, 6, IntCondition.NotEqualTo, true)]
    public void A_list_branches_on_a_variable(VariableType type, int value, IntCondition condition, bool holds)
    {
        New(type, 5);
        // A check that holds goes on to the next action, "yes", which then leaves the list. One
        // that fails skips to index 2, "no".
        NewList(
                new ActionVarCheck
                {
                    variableID = 1,
                    intCondition = condition,
                    intValue = value,
                    floatValue = value,
                    resultActionFail = ResultAction.Skip,
                    skipActionFail = 2,
                },
                To(new ActionNote("yes"), 99),
                new ActionNote("no")
            )
            .Interact();
        Assert.Equal(holds ? "yes" : "no", TakeNotes());
    }

    /// <summary>
    /// Five runs over three outputs: without looping the sequence stays on the last one (0 1 2 2
    /// 2), with looping it starts over (0 1 2 0 1).
    /// </summary>
    [Theory]
    [InlineData(false, false, "a b c c c")]
    [InlineData(false, true, "a b c a b")]
    [InlineData(true, false, "a b c c c")]
    [InlineData(true, true, "a b c a b")]
    public void A_sequence_in_an_asset_takes_its_outputs_in_turn(bool inVariable, bool loops, string expected)
    {
        New(VariableType.Integer);
        // The three outputs lead to the actions at 1, 2 and 3, the notes "a", "b" and "c".
        ActionVarSequence sequence = To(ActionVarSequence.CreateNew(3, loops), 1, 2, 3);
        sequence.saveToVariable = inVariable;
        sequence.variableID = 1;
        ActionListAsset asset = NewAsset(sequence, To(new ActionNote("a"), 99), To(new ActionNote("b"), 99), new ActionNote("c"));
        asset.canRunMultipleInstances = true;
        // Each call is a run of its own, so the sequence has to keep its place between runs,
        // either by itself or in variable 1.
        for (int i = 0; i < 5; i++)
            asset.Interact();
        Assert.Equal(expected, TakeNotes());
    }

    [Fact]
    public void A_number_copied_into_a_pop_up_chooses_the_branch()
    {
        New(VariableType.PopUp);
        Variables holder = new GameObject("Holder").Add<Variables>();
        holder.vars.Add(new GVar { id = 4, type = VariableType.Integer });
        // The component variable gets 2, which is copied into the global pop-up as the index of
        // "c". The pop-up check sends 0 and 1 to action 3 and 2 to action 4.
        NewList(
                ActionVarSet.CreateNew_Component(holder, 4, 2),
                ActionVarCopy.CreateNew(VariableLocation.Component, holder, 4, VariableLocation.Global, null, 1),
                To(new ActionVarPopup { variableID = 1, numSockets = 3 }, 3, 3, 4),
                To(new ActionNote("a or b"), 99),
                new ActionNote("c")
            )
            .Interact();
        Assert.Equal("c", TakeNotes());
    }

    /// <summary>
    /// Both settings build on the current value, so applying one twice would show: 2 instead of 1,
    /// or "lala" instead of "la".
    /// </summary>
    [Theory]
    [InlineData(VariableType.Integer, "1")]
    [InlineData(VariableType.String, "la")]
    public void A_value_built_on_the_variables_own_counts_once_when_skipped(VariableType type, string expected)
    {
        GVar variable = New(type);
        ActionVarSet set = ActionVarSet.CreateNew_Global(1, "la");
        set.setVarMethodString = SetVarMethodString.CombinedWithOtherString;
        set.setVarMethod = SetVarMethod.Formula;
        set.formula = "[var:1]+1";
        // The long note keeps the list running, so there is still something to skip once the
        // variable has been set.
        NewList(set, new ActionNote("wait", frames: 100)).Interact();
        Frames(2);
        Lists.EndCutscene();
        Assert.Equal(expected, variable.GetValue());
    }

    [Fact]
    public void Parameters_of_an_asset_are_set_and_checked_from_another_list()
    {
        GameObject door = new("Door");
        ActionListAsset asset = NewAsset();
        asset.useParameters = true;
        asset.parameters =
        [
            new(0) { parameterType = ParameterType.Integer },
            new(1) { parameterType = ParameterType.String },
            new(2) { parameterType = ParameterType.GameObject },
        ];
        // This list is separate from the asset and only writes into the asset's parameters.
        NewList(
                ActionParamSet.CreateNew(asset, 0, 5),
                ActionParamSet.CreateNew(asset, 1, "Key"),
                ActionParamSet.CreateNew(asset, 2, door)
            )
            .Interact();

        (ActionParamCheck Check, int Output)[] cases =
        [
            (ActionParamCheck.CreateNew(asset, 0, 4, IntCondition.MoreThan), 0),
            (ActionParamCheck.CreateNew(asset, 0, 5, IntCondition.LessThan), 1),
            (ActionParamCheck.CreateNew(asset, 1, "Key"), 0),
            (ActionParamCheck.CreateNew(asset, 1, "key"), 1),
            (ActionParamCheck.CreateNew(asset, 2, door), 0),
            (ActionParamCheck.CreateNew(asset, 2, new GameObject("Window")), 1),
            (ActionParamCheck.CreateNew(asset, 9, true), -1),
        ];
        // The checks are asked directly, without a list to run them, so their values have to be
        // resolved before the output is read.
        foreach ((ActionParamCheck check, _) in cases)
            check.AssignValues(null);
        // Output 0 means that the check holds and 1 that it fails. Text is compared with regard to
        // case, and -1 answers for ID 9, which the asset does not have.
        Assert.Equal(cases.Select(row => row.Output), cases.Select(row => row.Check.GetNextOutputIndex()));
    }

    [Fact]
    public void A_check_with_a_missing_variable_ends_the_branch()
    {
        // Continue on failure would lead to the note if a missing variable merely counted as a
        // failed check. No note shows that the list stops instead.
        NewList(new ActionVarCheck { variableID = 8, resultActionFail = ResultAction.Continue }, new ActionNote("after"))
            .Interact();
        Assert.Equal("", TakeNotes());
        Assert.Contains(Logged(LogKind.Warning), text =>
            text.StartsWith(
                "The 'Variable: Check' Action halted the ActionList because it cannot find the Global Variable with an ID of 8"
            )
        );
    }
}
