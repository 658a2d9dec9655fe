/*
 * Lets an action's stored fields be overridden by parameters when its list runs. Callers pass the
 * parameter list, the ID of the parameter to use and the field as fallback; GetParameterWithID
 * finds the entry, and the Assign methods then test its type before reading the value that belongs
 * to it. The methods are static and change neither the parameter nor the action, so the caller
 * must store the result. For variables, components and objects, a matching parameter can also
 * yield null in place of the field.
 */
namespace TLW;

/// <summary>
/// Resolves fields from the running list's parameters. Each method returns the parameter's value if there is one of a matching
/// type, and otherwise the field unchanged.
/// </summary>
public partial class Action
{
    /// <summary>
    /// A negative ID means that no parameter is linked, so the caller's fallback applies without a
    /// search.
    /// </summary>
    protected static ActionParameter? GetParameterWithID(List<ActionParameter>? parameters, int id) =>
        parameters is null || id < 0 ? null : ActionList.GetParameter(id, parameters);

    /// <summary>
    /// Treats a parameter of another type like a missing one, which is why callers need only a null
    /// check before falling back to their field.
    /// </summary>
    protected static ActionParameter? GetParameterOfType(List<ActionParameter>? parameters, int id, ParameterType type) =>
        GetParameterWithID(parameters, id) is { } parameter && parameter.parameterType == type ? parameter : null;

    /// <summary>The parameters of another list, or of an asset.</summary>
    protected static List<ActionParameter>? FindParameters(ActionListSource source, ActionList? list, ActionListAsset? asset) =>
        source == ActionListSource.AssetFile ? asset.OrNull()?.GetParameters() : list.OrNull()?.CurrentParameters;

    /// <summary>
    /// A pop-up parameter also keeps its number in intValue, so it can drive an integer field.
    /// AssignPlayer relies on this method for its player ID too.
    /// </summary>
    protected static int AssignInteger(List<ActionParameter>? parameters, int parameterID, int field) =>
        GetParameterWithID(parameters, parameterID) is { parameterType: ParameterType.Integer or ParameterType.PopUp } parameter
            ? parameter.intValue
            : field;

    /// <summary>
    /// The parameter's boolean is held in intValue, and only 1 counts as true: 0, 2 and -1 all give
    /// False.
    /// </summary>
    protected static BoolValue AssignBoolean(List<ActionParameter>? parameters, int parameterID, BoolValue field)
    {
        if (GetParameterOfType(parameters, parameterID, ParameterType.Boolean) is not { } parameter)
            return field;
        return parameter.intValue == 1 ? BoolValue.True : BoolValue.False;
    }

    /// <summary>The value for an animator parameter of that type, kept as a float. A trigger has none.</summary>
    protected static float AssignAnimatorValue(
        List<ActionParameter>? parameters,
        int parameterID,
        MotivoParameterType type,
        float field
    ) =>
        type switch
        {
            MotivoParameterType.Float => AssignFloat(parameters, parameterID, field),
            MotivoParameterType.Int => AssignInteger(parameters, parameterID, Maths.Whole(field)),
            MotivoParameterType.Bool => (int)AssignBoolean(parameters, parameterID, field > 0 ? BoolValue.True : BoolValue.False),
            _ => field,
        };

    /// <summary>
    /// The fallback depends on the parameter being absent or of another type, not on its value: a
    /// Float parameter of 0 returns 0 even if the field is 5. An Integer parameter is not
    /// converted, so the field is returned.
    /// </summary>
    protected static float AssignFloat(List<ActionParameter>? parameters, int parameterID, float field) =>
        GetParameterOfType(parameters, parameterID, ParameterType.Float)?.floatValue ?? field;

    /// <summary>
    /// As with floats, a Vector3 parameter holding the zero vector still replaces the field.
    /// </summary>
    protected static Vector3 AssignVector3(List<ActionParameter>? parameters, int parameterID, Vector3 field) =>
        GetParameterOfType(parameters, parameterID, ParameterType.Vector3)?.vector3Value ?? field;

    /// <summary>
    /// Needs an InventoryItem parameter; a plain Integer parameter holding the same number is
    /// ignored and the field is kept.
    /// </summary>
    protected static int AssignInvItemID(List<ActionParameter>? parameters, int parameterID, int field) =>
        AssignID(parameters, parameterID, ParameterType.InventoryItem, field);

    protected static int AssignDocumentID(List<ActionParameter>? parameters, int parameterID, int field) =>
        AssignID(parameters, parameterID, ParameterType.Document, field);

    protected static int AssignObjectiveID(List<ActionParameter>? parameters, int parameterID, int field) =>
        AssignID(parameters, parameterID, ParameterType.Objective, field);

    /// <summary>
    /// Accepts all three variable types without telling the caller which one matched. The ID has
    /// meaning only together with a location, which the caller must know: the overload of
    /// AssignVariable with a location looks the ID up among global or local variables accordingly.
    /// </summary>
    protected static int AssignVariableID(List<ActionParameter>? parameters, int parameterID, int field) =>
        GetParameterWithID(parameters, parameterID)
            is {
                parameterType: ParameterType.GlobalVariable or ParameterType.LocalVariable or ParameterType.ComponentVariable
            } parameter
            ? parameter.intValue
            : field;

    /// <summary>
    /// Does not test the parameter's type: once a parameter is found, the result of its GetVariable
    /// is returned, even if null. The overload that takes a location therefore handles GameObject
    /// parameters separately, through the component.
    /// </summary>
    protected static GVar? AssignVariable(List<ActionParameter>? parameters, int parameterID, GVar? field) =>
        GetParameterWithID(parameters, parameterID) is { } parameter ? parameter.GetVariable() : field;

    /// <summary>
    /// A ComponentVariable parameter replaces the field even when its own reference is null. A
    /// GameObject parameter does so only while its object is alive; otherwise the field is kept.
    /// </summary>
    protected static Variables? AssignVariablesComponent(List<ActionParameter>? parameters, int parameterID, Variables? field) =>
        GetParameterWithID(parameters, parameterID) switch
        {
            { parameterType: ParameterType.ComponentVariable } parameter => parameter.variables,
            { parameterType: ParameterType.GameObject } parameter when parameter.gameObject.Alive() =>
                parameter.gameObject.Get<Variables>(),
            _ => field,
        };

    /// <summary>An item, document or objective gives its label or title in the current language.</summary>
    protected static string AssignString(List<ActionParameter>? parameters, int parameterID, string field) =>
        GetParameterWithID(parameters, parameterID) switch
        {
            { parameterType: ParameterType.String } parameter => parameter.stringValue,
            { parameterType: ParameterType.PopUp } parameter => parameter.GetValueAsString(),
            { parameterType: ParameterType.InventoryItem } parameter => KickStarter
                .inventoryManager.GetItem(parameter.intValue)
                ?.GetLabel(Options.GetLanguage())
                ?? field,
            { parameterType: ParameterType.Document } parameter => KickStarter
                .inventoryManager.GetDocument(parameter.intValue)
                ?.GetTitleText(Options.GetLanguage())
                ?? field,
            { parameterType: ParameterType.Objective } parameter => KickStarter
                .inventoryManager.GetObjective(parameter.intValue)
                ?.GetTitle(Options.GetLanguage())
                ?? field,
            _ => field,
        };

    /// <summary>
    /// Falls back to the field only when there is no FerrowObject parameter. An empty parameter or
    /// one of the wrong type gives null, so the field does not silently stand in for it.
    /// </summary>
    protected static T? AssignObject<T>(List<ActionParameter>? parameters, int parameterID, T? field)
        where T : FerrowObject
    {
        if (GetParameterWithID(parameters, parameterID) is not { parameterType: ParameterType.FerrowObject } parameter)
            return field;
        if (parameter.objectValue is not { } value)
            return null;
        // T is the type the caller's field needs, so one parameter type can serve different kinds
        // of asset, such as the ActionListAsset that AssignList asks for.
        if (value is T fitting)
            return fitting;
        TLWDebug.LogWarning($"Cannot convert {value.Name} to type '{typeof(T).FullName}'");
        return null;
    }

    /// <summary>
    /// Shared by the item, document and objective lookups, so that an ID of one kind is not used as
    /// another: a Document parameter with ID 4 leaves an item field of 2 at 2.
    /// </summary>
    private static int AssignID(List<ActionParameter>? parameters, int parameterID, ParameterType type, int field) =>
        GetParameterOfType(parameters, parameterID, type)?.intValue ?? field;
}
