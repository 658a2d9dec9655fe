namespace TLW;

/// <summary>Resolves the variable that an action works on.</summary>
public partial class Action
{
    /// <summary>The variables of the scene in which the list runs.</summary>
    protected LocalVariables? SceneVariables =>
        FerrowVersionHandler.GetLocalVariablesOfGameObject(ParentList.OrNull()?.GameObject)
        ?? KickStarter.Optional.localVariables;

    /// <summary>Replaces text tokens in the current language, with the list's local variables and parameters.</summary>
    protected string ConvertTokens(string text, List<ActionParameter>? parameters) =>
        TaleGame.ConvertTokens(text, Options.GetLanguage(), SceneVariables, parameters);

    /// <summary>
    /// The variable with this ID and location, or the one that a parameter names. A parameter's component overrides the given
    /// one.
    /// </summary>
    protected GVar? AssignVariable(
        List<ActionParameter>? parameters,
        int parameterID,
        VariableLocation location,
        int variableID,
        ref Variables? component
    )
    {
        switch (location)
        {
            case VariableLocation.Global:
                return GlobalVariables.GetVariable(AssignVariableID(parameters, parameterID, variableID), synchronise: true);

            case VariableLocation.Local:
                // An asset has no scene of its own to take the variables from.
                return isAssetFile
                    ? null
                    : LocalVariables.GetVariable(AssignVariableID(parameters, parameterID, variableID), SceneVariables);

            default:
                GVar? variable = AssignVariable(parameters, parameterID, component.OrNull()?.GetVariable(variableID));
                component = AssignVariablesComponent(parameters, parameterID, component);
                bool isObject = GetParameterWithID(parameters, parameterID) is { parameterType: ParameterType.GameObject };
                return isObject ? component.OrNull()?.GetVariable(variableID) : variable;
        }
    }
}
