/*
 * Decides which way an action list goes by testing one variable. AssignValues must run first: it
 * looks up the variable and, unless the value is entered by hand, the second variable to compare
 * with. GetNextOutputIndex then ends the branch if either is missing, and otherwise leaves the
 * choice to the base class. CheckCondition guards against missing or mismatched variables and
 * passes the pair to ValueCheck.Compare, which applies the condition for the variable's type.
 */
namespace TLW;

/// <summary>Compares a variable with an entered value or with another variable.</summary>
public partial class ActionVarCheck : ValueCheck
{
    public VariableLocation location;
    public int variableID;
    public int parameterID = -1;
    public Variables? variables;
    public int variablesConstantID;

    public GetVarMethod getVarMethod;
    public int compareVariableID;
    public Variables? compareVariables;
    public int compareVariablesConstantID;

    private GVar? _variable;
    private GVar? _compareVariable;

    /// <summary>
    /// ValueCheck leaves checkCase off, so this makes a new check compare text by exact case.
    /// </summary>
    public ActionVarCheck() => checkCase = true;

    public override ActionCategory Category => ActionCategory.Variable;
    public override string Title => "Check";
    public override string Description => "Queries the value of a global, local or component variable.";

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        base.AssignValues(parameters);
        Variables? component = AssignFile(variablesConstantID, variables);
        _variable = AssignVariable(parameters, parameterID, location, variableID, ref component);

        // checkParameterID has two uses. The base call has read it as a source for the entered
        // value, and here it can supply the ID of the variable to compare with.
        int compareID = AssignVariableID(parameters, checkParameterID, compareVariableID);
        _compareVariable = getVarMethod switch
        {
            GetVarMethod.GlobalVariable => GlobalVariables.GetVariable(compareID, synchronise: true),
            GetVarMethod.LocalVariable => LocalVariables.GetVariable(compareID, SceneVariables),
            GetVarMethod.ComponentVariable => AssignVariable(
                parameters,
                checkParameterID,
                AssignFile(compareVariablesConstantID, compareVariables).OrNull()?.GetVariable(compareVariableID)
            ),
            _ => null,
        };
    }

    /// <summary>If a variable is missing, the branch ends.</summary>
    public override int GetNextOutputIndex()
    {
        // With an entered value, a null _compareVariable is normal and Compare falls back to the
        // value fields. With the other methods it means that the lookup failed.
        if (getVarMethod != GetVarMethod.EnteredValue && _compareVariable is null)
        {
            LogWarning(
                $"The 'Variable: Check' Action halted the ActionList because it cannot find the {getVarMethod} to compare with."
            );
            return -1;
        }
        if (_variable is null)
        {
            LogWarning(
                $"The 'Variable: Check' Action halted the ActionList because it cannot find the {location} Variable with an ID of {variableID}"
            );
            return -1;
        }
        return base.GetNextOutputIndex();
    }

    public override bool CheckCondition()
    {
        if (_variable is not { } variable)
        {
            LogWarning("Cannot check state of variable since it cannot be found!");
            return false;
        }
        // Compare reads the same typed field from both variables, so their types must match. A
        // String variable is exempt because the other side is turned into text through GetValue.
        if (_compareVariable is { } other && other.type != variable.type && variable.type != VariableType.String)
        {
            LogWarning($"Cannot compare {variable.label} and {other.label} as they are not the same type!");
            return false;
        }
        return Compare(variable, _compareVariable);
    }
}

/// <summary>What a variable is compared with.</summary>
public enum GetVarMethod
{
    EnteredValue,
    GlobalVariable,
    LocalVariable,
    ComponentVariable,
}
