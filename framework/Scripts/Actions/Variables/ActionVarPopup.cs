/*
 * Branches an action list by the value of a pop-up variable, with one output for each label. The
 * factories size the action from the variable's definition through GetVariable. At run time
 * AssignValues looks up the live variable, and GetNextOutputIndex returns its integer value as the
 * index of the output.
 */
namespace TLW;

/// <summary>Follows the output whose index a pop-up variable holds.</summary>
public class ActionVarPopup : ActionCheckMultiple
{
    public VariableLocation location;
    public int variableID;
    public int parameterID = -1;
    public Variables? variables;
    public int variablesConstantID;

    private GVar? _variable;

    public override ActionCategory Category => ActionCategory.Variable;
    public override string Title => "Pop Up switch";
    public override string Description => "Follows one output for each value of a pop-up variable.";

    public static ActionVarPopup CreateNew_Global(int variableID) => CreateNew(VariableLocation.Global, null, variableID);

    public static ActionVarPopup CreateNew_Local(int variableID) => CreateNew(VariableLocation.Local, null, variableID);

    public static ActionVarPopup CreateNew_Component(Variables variables, int variableID) =>
        CreateNew(VariableLocation.Component, variables, variableID);

    /// <summary>The pop-up as its author has defined it; null when the variable is missing or of another type.</summary>
    public GVar? GetVariable()
    {
        // A global variable is read from the Variables Manager, not from the runtime variables
        // that AssignValues uses. An action in an asset file gets null for a local variable.
        GVar? variable = location switch
        {
            VariableLocation.Global => KickStarter.Optional.variablesManager?.GetVariable(variableID),
            VariableLocation.Local => isAssetFile ? null : LocalVariables.GetVariable(variableID, SceneVariables),
            _ => AssignFile(variablesConstantID, variables).OrNull()?.GetVariable(variableID),
        };
        // Other types are filtered out, so a caller can ask for the number of labels without
        // checking the type.
        return variable is { type: VariableType.PopUp } ? variable : null;
    }

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        Variables? component = AssignFile(variablesConstantID, variables);
        _variable = AssignVariable(parameters, parameterID, location, variableID, ref component);
    }

    public override int GetNextOutputIndex()
    {
        // A missing variable or a wrong type is logged and ends the branch with -1. Having no
        // outputs gives -1 too, without a warning. Otherwise the value is the index, counted from
        // 0: a value of 2 follows the third output.
        if (_variable is null)
            LogWarning("Variable: Pop Up switch Action is referencing a Variable that does not exist!");
        else if (_variable.type != VariableType.PopUp)
            LogWarning("Variable: Pop Up switch Action is referencing a Variable that is not a PopUp!");
        else if (numSockets > 0)
            return _variable.IntegerValue;
        return -1;
    }

    private static ActionVarPopup CreateNew(VariableLocation location, Variables? variables, int variableID)
    {
        ActionVarPopup action = new()
        {
            location = location,
            variables = variables,
            variableID = variableID,
        };
        // Must follow the initialiser, because GetVariable reads the location, component and ID
        // set there. A pop-up with four labels gives four outputs; if no pop-up is found, the
        // number the constructor set is kept.
        action.numSockets = action.GetVariable()?.GetNumPopUpValues() ?? action.numSockets;
        return action;
    }
}
