/*
 * Builds checks in code that compare a variable with a constant. A public factory passes its value
 * to the With overload of the same type, which creates the action and fills the matching value
 * field. For then writes the location, component and ID into that same instance and returns it.
 * The conditions and getVarMethod keep their defaults, so the comparison is with the entered
 * value. The variable itself is looked up later, in AssignValues.
 */
namespace TLW;

/// <summary>One factory for each location and type of value.</summary>
public partial class ActionVarCheck
{
    /// <summary>
    /// An int also suits a pop-up variable, whose index is compared as a whole number.
    /// </summary>
    public static ActionVarCheck CreateNew_Global(int variableID, int checkValue) =>
        With(checkValue).For(VariableLocation.Global, null, variableID);

    public static ActionVarCheck CreateNew_Global(int variableID, float checkValue) =>
        With(checkValue).For(VariableLocation.Global, null, variableID);

    public static ActionVarCheck CreateNew_Global(int variableID, bool checkValue) =>
        With(checkValue).For(VariableLocation.Global, null, variableID);

    public static ActionVarCheck CreateNew_Global(int variableID, Vector3 checkValue) =>
        With(checkValue).For(VariableLocation.Global, null, variableID);

    public static ActionVarCheck CreateNew_Global(int variableID, string checkValue) =>
        With(checkValue).For(VariableLocation.Global, null, variableID);

    public static ActionVarCheck CreateNew_Local(int variableID, int checkValue) =>
        With(checkValue).For(VariableLocation.Local, null, variableID);

    public static ActionVarCheck CreateNew_Local(int variableID, float checkValue) =>
        With(checkValue).For(VariableLocation.Local, null, variableID);

    public static ActionVarCheck CreateNew_Local(int variableID, bool checkValue) =>
        With(checkValue).For(VariableLocation.Local, null, variableID);

    public static ActionVarCheck CreateNew_Local(int variableID, Vector3 checkValue) =>
        With(checkValue).For(VariableLocation.Local, null, variableID);

    public static ActionVarCheck CreateNew_Local(int variableID, string checkValue) =>
        With(checkValue).For(VariableLocation.Local, null, variableID);

    public static ActionVarCheck CreateNew_Component(Variables variables, int variableID, int checkValue) =>
        With(checkValue).For(VariableLocation.Component, variables, variableID);

    public static ActionVarCheck CreateNew_Component(Variables variables, int variableID, float checkValue) =>
        With(checkValue).For(VariableLocation.Component, variables, variableID);

    public static ActionVarCheck CreateNew_Component(Variables variables, int variableID, bool checkValue) =>
        With(checkValue).For(VariableLocation.Component, variables, variableID);

    public static ActionVarCheck CreateNew_Component(Variables variables, int variableID, Vector3 checkValue) =>
        With(checkValue).For(VariableLocation.Component, variables, variableID);

    public static ActionVarCheck CreateNew_Component(Variables variables, int variableID, string checkValue) =>
        With(checkValue).For(VariableLocation.Component, variables, variableID);

    private static ActionVarCheck With(int value) => new() { intValue = value };

    /// <summary>
    /// The variable's type decides later which field is read. Against an Integer variable, a check
    /// built here would compare with intValue, which is still 0.
    /// </summary>
    private static ActionVarCheck With(float value) => new() { floatValue = value };

    /// <summary>
    /// A Boolean variable is compared with boolValue. It is set for false as well, because
    /// ValueCheck starts it as True. The 1 or 0 in intValue serves a whole-number variable.
    /// </summary>
    private static ActionVarCheck With(bool value) =>
        new() { intValue = value ? 1 : 0, boolValue = value ? BoolValue.True : BoolValue.False };

    /// <summary>
    /// floatValue stays 0, and Compare hands it to the vector condition as the length operand.
    /// </summary>
    private static ActionVarCheck With(Vector3 value) => new() { vector3Value = value };

    /// <summary>
    /// Case counts in the comparison, since the constructor turns checkCase on.
    /// </summary>
    private static ActionVarCheck With(string value) => new() { stringValue = value };

    /// <summary>
    /// Changes and returns this instance rather than a copy. The component is null for global and
    /// local variables.
    /// </summary>
    private ActionVarCheck For(VariableLocation place, Variables? component, int id)
    {
        location = place;
        variables = component;
        variableID = id;
        return this;
    }
}
