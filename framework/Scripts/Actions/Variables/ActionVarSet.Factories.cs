/*
 * Builds actions in code that set a variable to a constant. A public factory passes its value to
 * the With overload of the same type, which creates the action and fills the matching value field.
 * For then completes that same instance with the location, component and ID. The set methods keep
 * their defaults, so the value replaces the old one instead of being added or combined. The
 * variable is looked up later, in AssignValues.
 */
namespace TLW;

/// <summary>One factory for each location and type of value.</summary>
public partial class ActionVarSet
{
    /// <summary>
    /// An int also suits a pop-up variable, where it is the index of the label.
    /// </summary>
    public static ActionVarSet CreateNew_Global(int variableID, int newValue) =>
        With(newValue).For(VariableLocation.Global, null, variableID);

    public static ActionVarSet CreateNew_Global(int variableID, float newValue) =>
        With(newValue).For(VariableLocation.Global, null, variableID);

    public static ActionVarSet CreateNew_Global(int variableID, bool newValue) =>
        With(newValue).For(VariableLocation.Global, null, variableID);

    public static ActionVarSet CreateNew_Global(int variableID, Vector3 newValue) =>
        With(newValue).For(VariableLocation.Global, null, variableID);

    public static ActionVarSet CreateNew_Global(int variableID, string newValue) =>
        With(newValue).For(VariableLocation.Global, null, variableID);

    public static ActionVarSet CreateNew_Local(int variableID, int newValue) =>
        With(newValue).For(VariableLocation.Local, null, variableID);

    public static ActionVarSet CreateNew_Local(int variableID, float newValue) =>
        With(newValue).For(VariableLocation.Local, null, variableID);

    public static ActionVarSet CreateNew_Local(int variableID, bool newValue) =>
        With(newValue).For(VariableLocation.Local, null, variableID);

    public static ActionVarSet CreateNew_Local(int variableID, Vector3 newValue) =>
        With(newValue).For(VariableLocation.Local, null, variableID);

    public static ActionVarSet CreateNew_Local(int variableID, string newValue) =>
        With(newValue).For(VariableLocation.Local, null, variableID);

    public static ActionVarSet CreateNew_Component(Variables variables, int variableID, int newValue) =>
        With(newValue).For(VariableLocation.Component, variables, variableID);

    public static ActionVarSet CreateNew_Component(Variables variables, int variableID, float newValue) =>
        With(newValue).For(VariableLocation.Component, variables, variableID);

    public static ActionVarSet CreateNew_Component(Variables variables, int variableID, bool newValue) =>
        With(newValue).For(VariableLocation.Component, variables, variableID);

    public static ActionVarSet CreateNew_Component(Variables variables, int variableID, Vector3 newValue) =>
        With(newValue).For(VariableLocation.Component, variables, variableID);

    public static ActionVarSet CreateNew_Component(Variables variables, int variableID, string newValue) =>
        With(newValue).For(VariableLocation.Component, variables, variableID);

    private static ActionVarSet With(int value) => new() { intValue = value };

    /// <summary>
    /// Run picks the field by the variable's type, not by the factory used. An Integer variable
    /// would receive intValue, which is still 0 here.
    /// </summary>
    private static ActionVarSet With(float value) => new() { floatValue = value };

    /// <summary>
    /// A Boolean variable takes its value from boolValue. intValue holds the same flag as 1 or 0
    /// for a whole-number variable, so true sets an Integer to 1.
    /// </summary>
    private static ActionVarSet With(bool value) =>
        new() { intValue = value ? 1 : 0, boolValue = value ? BoolValue.True : BoolValue.False };

    /// <summary>
    /// The vector replaces the old one, as setVarMethodVector stays at SetValue.
    /// </summary>
    private static ActionVarSet With(Vector3 value) => new() { vector3Value = value };

    /// <summary>
    /// preProcessTokens is on by default, so tokens in the text are converted when the action's
    /// values are assigned. lineID stays -1.
    /// </summary>
    private static ActionVarSet With(string value) => new() { stringValue = value };

    /// <summary>
    /// Changes and returns this instance rather than a copy. The component is null for global and
    /// local variables.
    /// </summary>
    private ActionVarSet For(VariableLocation place, Variables? component, int id)
    {
        location = place;
        variables = component;
        variableID = id;
        return this;
    }
}
