/*
 * Looks up the list's parameters by ID or label, turns their values into save text and back, and
 * fills the list from its asset. OnWake calls TakeFromAsset for a list with an asset source, which
 * settles useParameters and parameters before the rest reads them. With syncParamValues the list
 * then holds the asset's own runtime parameters, so a value set through one list shows in the
 * others that share them.
 */
namespace TLW;

/// <summary>The list's parameters, which its actions read and callers fill.</summary>
public partial class ActionList
{
    public const string parameterSeparator = "{PARAM_SEP}";

    public int NumParameters => useParameters ? parameters.Count : 0;

    public ActionParameter? GetParameter(int ID) => CurrentParameters is { } current ? GetParameter(ID, current) : null;

    public ActionParameter? GetParameter(string label) => CurrentParameters is { } current ? GetParameter(label, current) : null;

    public static ActionParameter? GetParameter(int ID, List<ActionParameter> parameters)
    {
        foreach (ActionParameter parameter in parameters)
            if (parameter.ID == ID)
                return parameter;
        return null;
    }

    public static ActionParameter? GetParameter(string label, List<ActionParameter> parameters)
    {
        foreach (ActionParameter parameter in parameters)
            if (parameter.label == label)
                return parameter;
        return null;
    }

    /// <summary>The values of all parameters as text for a saved game.</summary>
    public string GetParameterData() =>
        useParameters ? string.Join(parameterSeparator, parameters.Select(parameter => parameter.GetSaveData())) : "";

    /// <summary>
    /// Values are matched by position, not by ID: of three saved values for two parameters the
    /// third is dropped, and a parameter without a saved value keeps its current one.
    /// </summary>
    public void SetParameterData(string text)
    {
        if (!useParameters || text.Length == 0)
            return;
        string[] values = text.Split(parameterSeparator);
        for (int i = 0; i < values.Length && i < parameters.Count; i++)
            parameters[i].LoadData(values[i]);
    }

    /// <summary>
    /// Null if the list or its asset uses no parameters, or if the asset is null.
    /// </summary>
    internal List<ActionParameter>? CurrentParameters
    {
        get
        {
            if (!useParameters)
                return null;
            if (source == ActionListSource.InScene)
                return parameters;
            if (assetFile is not { useParameters: true })
                return null;
            return syncParamValues ? assetFile.GetParameters() : parameters;
        }
    }

    /// <summary>Loads the asset's actions and parameters into this list.</summary>
    private void TakeFromAsset()
    {
        // Cleared before the check, so a list without its asset has no actions and Interact ends
        // it at once.
        actions.Clear();
        if (!assetFile.Alive())
            return;

        // Copied, so that two lists running one asset do not share state.
        Action.CopyAll(assetFile.actions, actions);
        foreach (Action? action in actions)
            action?.isAssetFile = false;

        // Only the counts are compared: two parameters against the asset's three are rebuilt
        // below.
        bool hasOwnValues =
            !syncParamValues && useParameters && assetFile.useParameters && parameters.Count == assetFile.parameters.Count;
        if (hasOwnValues)
            return;
        if (!assetFile.useParameters)
        {
            useParameters = false;
        }
        else if (syncParamValues)
        {
            parameters = assetFile.GetParameters() ?? [];
            useParameters = true;
        }
        else
        {
            // Default values are copied only if the list used no parameters before.
            parameters =
            [
                .. assetFile.parameters.Select(parameter => new ActionParameter(parameter, alsoCopyValues: !useParameters)),
            ];
            useParameters = true;
        }
    }
}
