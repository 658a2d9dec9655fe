/*
 * Runs when a variable's value changes, if its ID matches varID and it lives in the chosen place.
 * IDs are tested first, then IsInWantedPlace tells global, local and component variables apart.
 */
namespace TLW;

/// <summary>A variable changes its value.</summary>
public class EventVariableChange : EventBase
{
    public VariableLocation variableLocation;
    public int varID = -1;

    /// <summary>The component that holds the variable.</summary>
    public Variables? variables;

    public override string EventName => "OnVariableChange";

    public override ParameterReference[] GetParameterReferences() =>
        variableLocation switch
        {
            VariableLocation.Global => [new(ParameterType.GlobalVariable, "Global variable")],
            VariableLocation.Local => [new(ParameterType.LocalVariable, "Local variable")],
            _ => [new(ParameterType.ComponentVariable, "Component variable")],
        };

    public override void Register() => EventManager.OnVariableChange += OnVariableChange;

    public override void Unregister() => EventManager.OnVariableChange -= OnVariableChange;

    private void OnVariableChange(GVar variable)
    {
        // A component variable is passed as the object itself, the other two kinds by ID, in step
        // with the parameter types declared above.
        if (Matches(varID, variable.id) && IsInWantedPlace(variable))
            Run(variableLocation == VariableLocation.Component ? variable : variable.id);
    }

    private bool IsInWantedPlace(GVar variable)
    {
        if (variable.IsGlobalVariable())
            return variableLocation == VariableLocation.Global;
        // If there is no list of local variables, the variable counts as not local and the last
        // test decides.
        if (LocalVariables.GetAllVars()?.Contains(variable) ?? false)
            return variableLocation == VariableLocation.Local;
        // What is neither global nor local is taken for a component's. With variables left null,
        // any component will do.
        return variableLocation == VariableLocation.Component && (variables is null || variables.vars.Contains(variable));
    }
}
