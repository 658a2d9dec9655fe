namespace TLW;

/// <summary>Base of components that fill an action list's parameters with what a scene's author has chosen.</summary>
public abstract class SetParametersBase : Component
{
    public GUIData initialGUIData = new();

    /// <summary>Values for successive runs of the same list.</summary>
    public GUIData[] successiveGUIData = [];

    protected void AssignParameterValues(ActionList actionList, int runIndex = 0)
    {
        List<ActionParameter> values = GetFromParameters(runIndex);
        if (actionList.source == ActionListSource.InScene)
        {
            if (actionList.useParameters)
                BulkAssignParameterValues(actionList.parameters, values, false, false);
        }
        else if (actionList.assetFile is { NumParameters: > 0 } asset)
        {
            if (actionList.syncParamValues)
                BulkAssignParameterValues(asset.GetParameters()!, values, false, true);
            else
                BulkAssignParameterValues(actionList.parameters, values, true, false);
        }
    }

    protected void AssignParameterValues(ActionListAsset? actionListAsset, int runIndex = 0)
    {
        if (actionListAsset is { NumParameters: > 0 })
            BulkAssignParameterValues(actionListAsset.GetParameters()!, GetFromParameters(runIndex), false, true);
    }

    /// <summary>Gives each parameter the value at the same position.</summary>
    public static void BulkAssignParameterValues(
        List<ActionParameter> externalParameters,
        List<ActionParameter> fromParameters,
        bool sendingToAsset,
        bool isAssetFile
    )
    {
        int count = Math.Min(externalParameters.Count, fromParameters.Count);
        for (int i = 0; i < count; i++)
            Assign(externalParameters[i], fromParameters[i], sendingToAsset, isAssetFile);
    }

    /// <summary>Reorders the authored values to match a list's parameters, which may have changed since.</summary>
    public static GUIData SyncLists(List<ActionParameter> externalParameters, GUIData guiData)
    {
        GUIData left = new(guiData);
        GUIData synced = new();
        foreach (ActionParameter external in externalParameters)
        {
            int index = left.fromParameters.FindIndex(parameter => parameter.ID == external.ID);
            synced.fromParameters.Add(
                new ActionParameter(index >= 0 ? left.fromParameters[index] : external, alsoCopyValues: true)
            );
            bool hasSource = index >= 0 && index < left.parameterIDs.Count;
            synced.parameterIDs.Add(hasSource ? left.parameterIDs[index] : -1);
            if (index >= 0)
                left.fromParameters.RemoveAt(index);
            if (hasSource)
                left.parameterIDs.RemoveAt(index);
        }
        return synced;
    }

    private static void Assign(ActionParameter parameter, ActionParameter from, bool sendingToAsset, bool isAssetFile)
    {
        switch (parameter.parameterType)
        {
            case ParameterType.GameObject:
                AssignObject(parameter, from, sendingToAsset, isAssetFile);
                break;
            case ParameterType.String:
                parameter.SetValue(from.stringValue);
                break;
            case ParameterType.Float:
                parameter.SetValue(from.floatValue);
                break;
            case ParameterType.FerrowObject:
                parameter.SetValue(from.objectValue);
                break;
            case ParameterType.Vector3:
                parameter.SetValue(from.vector3Value);
                break;
            case ParameterType.ComponentVariable:
                Variables? component = from.variables.OrNull()
                    ?? (from.constantID == 0 ? null : ConstantID.GetComponent<Variables>(from.constantID));
                parameter.SetValue(component, from.intValue);
                break;
            default:
                parameter.SetValue(from.intValue);
                break;
        }
    }

    /// <summary>An asset may outlive the scene, so it also gets the object's constant ID to find it again.</summary>
    private static void AssignObject(ActionParameter parameter, ActionParameter from, bool sendingToAsset, bool isAssetFile)
    {
        parameter.gameObjectParameterReferences = from.gameObjectParameterReferences;
        if (!from.gameObject.Alive())
        {
            parameter.SetValue(from.intValue);
            return;
        }

        bool isTemplate = isAssetFile && from.gameObjectParameterReferences == GameObjectParameterReferences.ReferencePrefab;
        if (!sendingToAsset || isTemplate)
        {
            parameter.SetValue(from.gameObject);
            return;
        }

        ConstantID? constantID = from.gameObject.Get<ConstantID>();
        if (constantID is null)
            TLWDebug.LogWarning($"{from.gameObject.Name} requires a ConstantID script component!", from.gameObject);
        parameter.SetValue(from.gameObject, constantID?.constantID ?? 0);
    }

    private List<ActionParameter> GetFromParameters(int runIndex) =>
        runIndex <= 0 ? initialGUIData.fromParameters : successiveGUIData[runIndex - 1].fromParameters;
}
