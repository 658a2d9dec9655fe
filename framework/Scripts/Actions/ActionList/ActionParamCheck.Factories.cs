namespace TLW;

/// <summary>One factory for each type of value, for the running list, a list of the scene, and an asset.</summary>
public partial class ActionParamCheck
{
    public static ActionParamCheck CreateNew(int parameterID, bool value) =>
        new ActionParamCheck { boolValue = value ? BoolValue.True : BoolValue.False }.InOwnList(parameterID);

    public static ActionParamCheck CreateNew(int parameterID, int value, IntCondition condition) =>
        new ActionParamCheck { intValue = value, intCondition = condition }.InOwnList(parameterID);

    public static ActionParamCheck CreateNew(int parameterID, float value, IntCondition condition) =>
        new ActionParamCheck { floatValue = value, intCondition = condition }.InOwnList(parameterID);

    public static ActionParamCheck CreateNew(int parameterID, string value) =>
        new ActionParamCheck { stringValue = value }.InOwnList(parameterID);

    public static ActionParamCheck CreateNew(int parameterID, Vector3 value) =>
        new ActionParamCheck { vector3Value = value, floatValue = value.Length() }.InOwnList(parameterID);

    public static ActionParamCheck CreateNew(int parameterID, Variables variables, int variableID) =>
        new ActionParamCheck { compareVariables = variables, compareVariableID = variableID }.InOwnList(parameterID);

    public static ActionParamCheck CreateNew(int parameterID, GameObject value) =>
        new ActionParamCheck { compareObject = value }.InOwnList(parameterID);

    public static ActionParamCheck CreateNew(int parameterID, FerrowObject value) =>
        new ActionParamCheck { compareFerrowObject = value }.InOwnList(parameterID);

    public static ActionParamCheck CreateNew(ActionList actionList, int parameterID, bool value) =>
        new ActionParamCheck { boolValue = value ? BoolValue.True : BoolValue.False }.In(actionList, parameterID);

    public static ActionParamCheck CreateNew(ActionList actionList, int parameterID, int value, IntCondition condition) =>
        new ActionParamCheck { intValue = value, intCondition = condition }.In(actionList, parameterID);

    public static ActionParamCheck CreateNew(ActionList actionList, int parameterID, float value, IntCondition condition) =>
        new ActionParamCheck { floatValue = value, intCondition = condition }.In(actionList, parameterID);

    public static ActionParamCheck CreateNew(ActionList actionList, int parameterID, string value) =>
        new ActionParamCheck { stringValue = value }.In(actionList, parameterID);

    public static ActionParamCheck CreateNew(ActionList actionList, int parameterID, Vector3 value) =>
        new ActionParamCheck { vector3Value = value, floatValue = value.Length() }.In(actionList, parameterID);

    public static ActionParamCheck CreateNew(ActionList actionList, int parameterID, Variables variables, int variableID) =>
        new ActionParamCheck { compareVariables = variables, compareVariableID = variableID }.In(actionList, parameterID);

    public static ActionParamCheck CreateNew(ActionList actionList, int parameterID, GameObject value) =>
        new ActionParamCheck { compareObject = value }.In(actionList, parameterID);

    public static ActionParamCheck CreateNew(ActionList actionList, int parameterID, FerrowObject value) =>
        new ActionParamCheck { compareFerrowObject = value }.In(actionList, parameterID);

    public static ActionParamCheck CreateNew(ActionListAsset actionListAsset, int parameterID, bool value) =>
        new ActionParamCheck { boolValue = value ? BoolValue.True : BoolValue.False }.In(actionListAsset, parameterID);

    public static ActionParamCheck CreateNew(
        ActionListAsset actionListAsset,
        int parameterID,
        int value,
        IntCondition condition
    ) => new ActionParamCheck { intValue = value, intCondition = condition }.In(actionListAsset, parameterID);

    public static ActionParamCheck CreateNew(
        ActionListAsset actionListAsset,
        int parameterID,
        float value,
        IntCondition condition
    ) => new ActionParamCheck { floatValue = value, intCondition = condition }.In(actionListAsset, parameterID);

    public static ActionParamCheck CreateNew(ActionListAsset actionListAsset, int parameterID, string value) =>
        new ActionParamCheck { stringValue = value }.In(actionListAsset, parameterID);

    public static ActionParamCheck CreateNew(ActionListAsset actionListAsset, int parameterID, Vector3 value) =>
        new ActionParamCheck { vector3Value = value, floatValue = value.Length() }.In(actionListAsset, parameterID);

    public static ActionParamCheck CreateNew(
        ActionListAsset actionListAsset,
        int parameterID,
        Variables variables,
        int variableID
    ) => new ActionParamCheck { compareVariables = variables, compareVariableID = variableID }.In(actionListAsset, parameterID);

    public static ActionParamCheck CreateNew(ActionListAsset actionListAsset, int parameterID, GameObject value) =>
        new ActionParamCheck { compareObject = value }.In(actionListAsset, parameterID);

    public static ActionParamCheck CreateNew(ActionListAsset actionListAsset, int parameterID, FerrowObject value) =>
        new ActionParamCheck { compareFerrowObject = value }.In(actionListAsset, parameterID);

    private ActionParamCheck InOwnList(int id)
    {
        checkOwn = true;
        parameterID = id;
        return this;
    }

    private ActionParamCheck In(ActionList list, int id)
    {
        checkOwn = false;
        actionList = list;
        parameterID = id;
        return this;
    }

    private ActionParamCheck In(ActionListAsset asset, int id)
    {
        checkOwn = false;
        actionListSource = ActionListSource.AssetFile;
        actionListAsset = asset;
        parameterID = id;
        return this;
    }
}
