/*
 * Turns lists of variables into text and reads that text back into variables. CreateVariablesData
 * makes one record per variable through ValueText; UnloadVariablesData splits the text again,
 * matches records to variables by ID and hands them to Assign, which has to read each type in the
 * form ValueText wrote. AssignVariables does this for the running game's global variables. Objects
 * and assets are stored only as a name or an ID, so reading them takes a lookup, and with
 * LoadsByKey a callback sets the value.
 */
namespace TLW;

/// <summary>
/// Variables as a save text: "ID:value" for each, joined by "|". The texts of strings and the names of objects are escaped,
/// and a string has the ID of its translated line as a third field.
/// </summary>
public partial class SaveSystem
{
    /// <summary>Applies a text to the running game's global variables.</summary>
    public static void AssignVariables(string? runtimeVariablesData, bool fromOptions = false)
    {
        // Null changes nothing at all. An empty text passes this check: no value changes, but the
        // speech log is still cleared and the variables are uploaded.
        if (runtimeVariablesData is null || KickStarter.Optional.runtimeVariables is not { } variables)
            return;

        variables.ClearSpeechLog();
        UnloadVariablesData(runtimeVariablesData, updateExistingVars: true, variables.globalVars, fromOptions);
        // Comes after the values have been read, so that it works on the new ones. An object set
        // by a load callback may arrive later than this.
        GlobalVariables.UploadAll();
    }

    /// <summary>
    /// Of the global variables, those that are linked to the options are written into the options, and the others into saved games.
    /// </summary>
    public static string CreateVariablesData(List<GVar> vars, bool isOptionsData, VariableLocation location) =>
        string.Join(
            '|',
            vars.Where(variable => location != VariableLocation.Global || IsOptionsData(variable) == isOptionsData)
                .Select(variable => $"{SaveText.Of(variable.id)}:{ValueText(variable, location)}")
        );

    /// <summary>Applies a text to the given variables, or to copies of them.</summary>
    public static List<GVar> UnloadVariablesData(
        string? data,
        bool updateExistingVars,
        List<GVar> existingVars,
        bool fromOptions = false
    )
    {
        // Compared by reference and before any copying, so copies made from the global list still
        // count as global. A list the caller has copied does not: the options filter is then off,
        // and object values are read as scene IDs unless the variable saves a prefab reference.
        bool isGlobal = existingVars == GlobalVariables.GetAllVars();
        List<GVar> variables = updateExistingVars ? existingVars : existingVars.ConvertAll(CopyOf);
        if (string.IsNullOrEmpty(data))
            return variables;

        foreach (string record in data.Split('|'))
        {
            // For example, "7:Hello:12" gives ID 7, value "Hello" and line ID 12. This works only
            // while no value contains a bare ':' or '|', which is why texts and names are escaped.
            string[] fields = record.Split(':');
            int id = SaveText.Int(fields[0]);
            // Variables without a record keep their value, and a record whose ID matches no
            // variable is dropped silently.
            foreach (GVar variable in variables)
                if (variable.id == id && (!isGlobal || IsOptionsData(variable) == fromOptions))
                    Assign(variable, fields, isGlobal);
        }
        return variables;
    }

    private static bool IsOptionsData(GVar variable) => variable.link == VarLink.OptionsData;

    private static GVar CopyOf(GVar original)
    {
        GVar copy = new(original);
        copy.CreateRuntimeTranslations();
        return copy;
    }

    /// <summary>
    /// Each case has its counterpart in Assign, and types not named here are stored as their
    /// integer in both. A change to one form must be made in both methods.
    /// </summary>
    private static string ValueText(GVar variable, VariableLocation location) =>
        variable.type switch
        {
            VariableType.String => $"{TaleGame.PrepareStringForSaving(variable.textVal)}:{SaveText.Of(variable.textValLineID)}",
            VariableType.Float => SaveText.Of(variable.floatVal),
            VariableType.Vector3 => SaveText.Of(variable.vector3Val),
            VariableType.GameObject => ObjectText(variable, location),
            VariableType.FerrowObject => NameText(variable.objectVal),
            _ => SaveText.Of(variable.val),
        };

    /// <summary>A template is found again by its name, an object that stands in a scene by its constant ID.</summary>
    private static string ObjectText(GVar variable, VariableLocation location)
    {
        if (!variable.gameObjectVal.Alive())
            return "";
        // Assign repeats this choice to tell a name from an ID, so both conditions must stay in
        // step.
        if (location == VariableLocation.Global || variable.SavePrefabReference)
            return NameText(variable.gameObjectVal);
        if (variable.gameObjectVal.Get<ConstantID>() is { } constantID)
            return SaveText.Of(constantID.constantID);

        TLWDebug.LogWarning(
            $"Cannot save the value of {location} GameObject variable {variable.label}, because the assigned object, '{variable.gameObjectVal.Name}', has no Constant ID value.",
            variable.gameObjectVal
        );
        return "";
    }

    /// <summary>
    /// OrNull turns a destroyed object into null, so its name is not read.
    /// </summary>
    private static string NameText(FerrowObject? value) => TaleGame.PrepareStringForSaving(value.OrNull()?.Name);

    private static void Assign(GVar variable, string[] fields, bool isGlobal)
    {
        // Short records are accepted: "7" alone gives an empty value, and a string without a third
        // field gets line ID -1.
        string value = fields.Length > 1 ? fields[1] : "";
        switch (variable.type)
        {
            case VariableType.String:
                variable.SetStringValue(
                    TaleGame.PrepareStringForLoading(value),
                    fields.Length > 2 ? SaveText.Int(fields[2]) : -1
                );
                break;

            case VariableType.Float:
                variable.FloatValue = SaveText.Float(value);
                break;
            case VariableType.Vector3:
                variable.Vector3Value = SaveText.Vector3(value);
                break;
            case VariableType.FerrowObject:
                AssignAsset(variable, TaleGame.PrepareStringForLoading(value));
                break;

            case VariableType.GameObject:
                if (isGlobal || variable.SavePrefabReference)
                    AssignTemplate(variable, TaleGame.PrepareStringForLoading(value));
                else
                    AssignSceneObject(variable, SaveText.Int(value));
                break;

            default:
                variable.IntegerValue = SaveText.Int(value);
                break;
        }
    }

    /// <summary>
    /// An empty name, a failed search or a load without a result leaves the variable as it was.
    /// Only the direct search logs a warning.
    /// </summary>
    private static void AssignTemplate(GVar variable, string name)
    {
        if (name.Length == 0)
            return;
        if (LoadsByKey)
            Assets.Load<GameObject>(name).Done += load => variable.GameObjectValue = load.Result ?? variable.GameObjectValue;
        else if (AssetLoader.RetrievePrefabs(name) is { } template)
            variable.GameObjectValue = template;
        else
            TLWDebug.LogWarning(
                $"Could not find a template called {name} - cannot restore GameObject variable {variable.label}. Is it among the game's loadable assets?"
            );
    }

    /// <summary>
    /// Zero counts as no ID and keeps the present object, as does an ID that is not found, though
    /// that one is logged.
    /// </summary>
    private static void AssignSceneObject(GVar variable, int constantID)
    {
        if (constantID == 0)
            return;
        if (ConstantID.GetComponent(constantID) is { } found)
            variable.GameObjectValue = found.GameObject;
        else
            TLWDebug.LogWarning(
                $"Could not find a scene object with Constant ID {constantID} - cannot restore GameObject variable {variable.label}."
            );
    }

    private static void AssignAsset(GVar variable, string name)
    {
        if (name.Length == 0)
            return;
        // The present value is handed to the search, and a result with a different name counts as
        // not found, so a wrong asset is not assigned.
        if (LoadsByKey)
            Assets.Load<FerrowObject>(name).Done += load =>
                variable.FerrowObjectValue = load.Result ?? variable.FerrowObjectValue;
        else if (AssetLoader.RetrieveAsset(variable.objectVal, name) is { } asset && asset.Name == name)
            variable.FerrowObjectValue = asset;
        else
            TLWDebug.LogWarning(
                $"Could not find Resources object with ID {name}- cannot restore Ferrow Object variable {variable.label} value.  Is it placed in a Resources folder?"
            );
    }

    /// <summary>
    /// False when there is no settings manager, so the direct search through AssetLoader is the
    /// fallback.
    /// </summary>
    private static bool LoadsByKey => KickStarter.Optional.settingsManager?.saveAssetReferencesWithAddressables == true;
}
