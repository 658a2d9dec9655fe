namespace TLW.Tests;

public class VariableActionTests : ActionListTest
{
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
        GVar other = new()
        {
            id = 2,
            type = VariableType.Integer,
            val = 2,
        };
        KickStarter.runtimeVariables.globalVars.Add(other);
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
    [InlineData(VariableType.Float, 5, IntCondition.MoreThan, false)]
    [InlineData(VariableType.Float, 6, IntCondition.NotEqualTo, true)]
    public void A_list_branches_on_a_variable(VariableType type, int value, IntCondition condition, bool holds)
    {
        New(type, 5);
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

    [Fact]
    public void A_question_without_its_variable_ends_the_branch()
    {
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
