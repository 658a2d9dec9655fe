/*
 * Builds ActionParamSet instances from code, for three kinds of target and eight kinds of value.
 * Each CreateNew puts the value into the field that SetEntered reads for the matching parameter
 * type, then passes the new instance to InOwnList or In, which records the target and returns that
 * same instance. The setParamMethod field keeps its default, EnteredHere, so the stored value is
 * the one applied. The overload has to suit the parameter's type, because nothing here compares
 * the two.
 */
namespace TLW;

/// <summary>One factory for each type of value, for the running list, a list of the scene, and an asset.</summary>
public partial class ActionParamSet
{
    /// <summary>
    /// Boolean parameters hold their value as a number, so true becomes 1 and false becomes 0.
    /// </summary>
    public static ActionParamSet CreateNew(int parameterID, bool value) =>
        new ActionParamSet { intValue = value ? 1 : 0 }.InOwnList(parameterID);

    /// <summary>
    /// Also fits parameters that hold an ID or a pop-up index, since SetEntered writes intValue for
    /// those as well.
    /// </summary>
    public static ActionParamSet CreateNew(int parameterID, int value) =>
        new ActionParamSet { intValue = value }.InOwnList(parameterID);

    /// <summary>
    /// Meant for Float parameters only: an Integer parameter is set from intValue, which stays 0
    /// here.
    /// </summary>
    public static ActionParamSet CreateNew(int parameterID, float value) =>
        new ActionParamSet { floatValue = value }.InOwnList(parameterID);

    public static ActionParamSet CreateNew(int parameterID, string value) =>
        new ActionParamSet { stringValue = value }.InOwnList(parameterID);

    public static ActionParamSet CreateNew(int parameterID, Vector3 value) =>
        new ActionParamSet { vector3Value = value }.InOwnList(parameterID);

    /// <summary>
    /// The variable's ID travels in intValue, and SetEntered later hands it over together with the
    /// component.
    /// </summary>
    public static ActionParamSet CreateNew(int parameterID, Variables variables, int variableID) =>
        new ActionParamSet { variables = variables, intValue = variableID }.InOwnList(parameterID);

    /// <summary>
    /// The constant ID stays 0 here. AssignValues looks it up if this action turns out to belong to
    /// an asset file.
    /// </summary>
    public static ActionParamSet CreateNew(int parameterID, GameObject value) =>
        new ActionParamSet { gameobjectValue = value }.InOwnList(parameterID);

    public static ActionParamSet CreateNew(int parameterID, FerrowObject value) =>
        new ActionParamSet { ferrowObjectValue = value }.InOwnList(parameterID);

    /// <summary>
    /// From here on the target is the given scene list, even if the action runs in a different one.
    /// </summary>
    public static ActionParamSet CreateNew(ActionList actionList, int parameterID, bool value) =>
        new ActionParamSet { intValue = value ? 1 : 0 }.In(actionList, parameterID);

    public static ActionParamSet CreateNew(ActionList actionList, int parameterID, int value) =>
        new ActionParamSet { intValue = value }.In(actionList, parameterID);

    public static ActionParamSet CreateNew(ActionList actionList, int parameterID, float value) =>
        new ActionParamSet { floatValue = value }.In(actionList, parameterID);

    public static ActionParamSet CreateNew(ActionList actionList, int parameterID, string value) =>
        new ActionParamSet { stringValue = value }.In(actionList, parameterID);

    public static ActionParamSet CreateNew(ActionList actionList, int parameterID, Vector3 value) =>
        new ActionParamSet { vector3Value = value }.In(actionList, parameterID);

    /// <summary>
    /// The component and the ID describe the value to store; the list and parameterID say where it
    /// goes.
    /// </summary>
    public static ActionParamSet CreateNew(ActionList actionList, int parameterID, Variables variables, int variableID) =>
        new ActionParamSet { variables = variables, intValue = variableID }.In(actionList, parameterID);

    public static ActionParamSet CreateNew(ActionList actionList, int parameterID, GameObject value) =>
        new ActionParamSet { gameobjectValue = value }.In(actionList, parameterID);

    public static ActionParamSet CreateNew(ActionList actionList, int parameterID, FerrowObject value) =>
        new ActionParamSet { ferrowObjectValue = value }.In(actionList, parameterID);

    /// <summary>
    /// From here on the target is a parameter of the asset itself.
    /// </summary>
    public static ActionParamSet CreateNew(ActionListAsset actionListAsset, int parameterID, bool value) =>
        new ActionParamSet { intValue = value ? 1 : 0 }.In(actionListAsset, parameterID);

    public static ActionParamSet CreateNew(ActionListAsset actionListAsset, int parameterID, int value) =>
        new ActionParamSet { intValue = value }.In(actionListAsset, parameterID);

    public static ActionParamSet CreateNew(ActionListAsset actionListAsset, int parameterID, float value) =>
        new ActionParamSet { floatValue = value }.In(actionListAsset, parameterID);

    public static ActionParamSet CreateNew(ActionListAsset actionListAsset, int parameterID, string value) =>
        new ActionParamSet { stringValue = value }.In(actionListAsset, parameterID);

    public static ActionParamSet CreateNew(ActionListAsset actionListAsset, int parameterID, Vector3 value) =>
        new ActionParamSet { vector3Value = value }.In(actionListAsset, parameterID);

    public static ActionParamSet CreateNew(
        ActionListAsset actionListAsset,
        int parameterID,
        Variables variables,
        int variableID
    ) => new ActionParamSet { variables = variables, intValue = variableID }.In(actionListAsset, parameterID);

    /// <summary>
    /// An action in a scene list records the object's constant ID when its values are assigned,
    /// because the asset cannot rely on the reference alone.
    /// </summary>
    public static ActionParamSet CreateNew(ActionListAsset actionListAsset, int parameterID, GameObject value) =>
        new ActionParamSet { gameobjectValue = value }.In(actionListAsset, parameterID);

    public static ActionParamSet CreateNew(ActionListAsset actionListAsset, int parameterID, FerrowObject value) =>
        new ActionParamSet { ferrowObjectValue = value }.In(actionListAsset, parameterID);

    /// <summary>
    /// The flag must be set explicitly, because changeOwn is false on a new instance and
    /// AssignValues would then search for another list.
    /// </summary>
    private ActionParamSet InOwnList(int id)
    {
        changeOwn = true;
        parameterID = id;
        return this;
    }

    /// <summary>
    /// Leaves actionListSource at its default value, in contrast to the asset version below.
    /// </summary>
    private ActionParamSet In(ActionList list, int id)
    {
        changeOwn = false;
        actionList = list;
        parameterID = id;
        return this;
    }

    private ActionParamSet In(ActionListAsset asset, int id)
    {
        changeOwn = false;
        // Without this source, RecordConstantID would not treat the target as an asset's parameter
        // and would skip the object's ID.
        actionListSource = ActionListSource.AssetFile;
        actionListAsset = asset;
        parameterID = id;
        return this;
    }
}
