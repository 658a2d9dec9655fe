/*
 * Turns the current value of each variable into a record, and puts records back into the variables
 * by ID. Write filters the list and ValueText picks the form by the variable's type; Apply splits
 * the text and Assign undoes that form by the same type, so the two switches have to stay in step.
 * Finding a template or asset by name can need a search through loaded objects, so Apply makes a
 * reader whose lists serve that one call and are dropped at its end. A variable that has no record
 * in the text keeps its value.
 */
namespace TLW;

/// <summary>
/// A list of variables as a save text: "ID:value" for each, joined by "|". Strings and object names are escaped, and a string
/// has the line ID of its translation as a third field.
/// </summary>
internal sealed class VariablesText
{
    /// <summary>
    /// Null until the first name has to be looked up. ReleaseLoadedAssets also takes a list that
    /// isn't null as the sign that something was loaded.
    /// </summary>
    private List<GameObject>? _templates;
    private List<FerrowObject>? _assets;

    private VariablesText() { }

    /// <summary>
    /// Without a settings manager this is false, and names are then looked up in the lists of this
    /// reader.
    /// </summary>
    private static bool LoadsByAddress => KickStarter.Optional.settingsManager?.saveAssetReferencesWithAddressables == true;

    /// <summary>
    /// Global variables are split in two by their link, and one call writes only the half that
    /// isOptionsData asks for. For other locations the flag has no effect and the whole list is
    /// written. An integer variable with ID 4 and value 1 becomes "4:1".
    /// </summary>
    public static string Write(List<GVar> variables, bool isOptionsData, VariableLocation location) =>
        string.Join(
            '|',
            variables
                .Where(variable => location != VariableLocation.Global || IsOptionsData(variable) == isOptionsData)
                .Select(variable => $"{SaveText.Of(variable.id)}:{ValueText(variable, location)}")
        );

    /// <summary>
    /// The two flags must match those the text was written with. They select the same half of the
    /// global variables again, and areGlobal also decides how a GameObject value is read.
    /// </summary>
    public static void Apply(string text, List<GVar> variables, bool areGlobal, bool fromOptions)
    {
        VariablesText reader = new();
        // A lookup gives an empty sequence for an ID that no variable has, so records of deleted
        // variables are passed over. Variables that share an ID all get the value.
        ILookup<int, GVar> variablesByID = variables
            .Where(variable => !areGlobal || IsOptionsData(variable) == fromOptions)
            .ToLookup(variable => variable.id);

        foreach (string record in text.Split('|'))
        {
            // The split knows nothing of escapes, so it has to come before the text is unescaped.
            // A raw ':' or '|' inside a value would shift the fields or cut the record in two.
            string[] fields = record.Split(':');
            foreach (GVar variable in variablesByID[SaveText.Int(fields[0])])
                reader.Assign(variable, fields, areGlobal);
        }
        reader.ReleaseLoadedAssets();
    }

    private static bool IsOptionsData(GVar variable) => variable.link == VarLink.OptionsData;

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

    /// <summary>A template is saved by its name, a scene object by its constant ID.</summary>
    private static string ObjectText(GVar variable, VariableLocation location)
    {
        if (!variable.gameObjectVal.Alive())
            return "";
        // Assign tests the same condition to tell a name from a number. If the two differed, a
        // name would be read as a constant ID.
        if (location == VariableLocation.Global || variable.SavePrefabReference)
            return NameText(variable.gameObjectVal);
        if (variable.gameObjectVal.Get<ConstantID>() is { } constantID)
            return SaveText.Of(constantID.constantID);

        TLWDebug.LogWarning(
            $"Cannot save the value of {location} GameObject variable {variable.label}, because the assigned object, '{variable.gameObjectVal.Name}', has no Constant ID value.",
            variable.gameObjectVal
        );
        // The record is still written, with nothing after its colon, so one unsaveable object
        // doesn't disturb the rest of the text.
        return "";
    }

    private static string NameText(FerrowObject? value) => TaleGame.PrepareStringForSaving(value.OrNull()?.Name);

    private void Assign(GVar variable, string[] fields, bool isGlobal)
    {
        // A record with no colon counts as one with an empty value.
        string value = fields.Length > 1 ? fields[1] : "";
        switch (variable.type)
        {
            case VariableType.String:
                // The text and its line ID are set together. "5:hello:12" gives line ID 12, while
                // a record of only two fields gives -1.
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
            // This guarded case must stand before the plain one below, which would otherwise take
            // the templates too.
            case VariableType.GameObject when isGlobal || variable.SavePrefabReference:
                AssignTemplate(variable, TaleGame.PrepareStringForLoading(value));
                break;
            case VariableType.GameObject:
                AssignSceneObject(variable, SaveText.Int(value));
                break;
            default:
                variable.IntegerValue = SaveText.Int(value);
                break;
        }
    }

    /// <summary>
    /// An empty name clears the variable, while a name that can't be found leaves the old value and
    /// gives a warning. With addressables the variable is handed to the save system together with
    /// the name, and nothing is assigned here. Otherwise the templates are loaded at the first name
    /// that needs them, and the last one of that name wins.
    /// </summary>
    private void AssignTemplate(GVar variable, string name)
    {
        if (name.Length == 0)
            variable.GameObjectValue = null;
        else if (LoadsByAddress)
            KickStarter.saveSystem.UnloadVariableDataFromAddressables(variable, name);
        else if ((_templates ??= AssetLoader.FindSaveableTemplates()).FindLast(found => found.Name == name) is { } template)
            variable.GameObjectValue = template;
        else
            TLWDebug.LogWarning(
                $"Could not find a template called {name} - cannot restore GameObject variable {variable.label}. Is it among the game's loadable assets?"
            );
    }

    private static void AssignSceneObject(GVar variable, int constantID)
    {
        // A variable that holds an object with constant ID 120 is cleared by a saved 0, but one
        // that holds an object without an ID keeps it.
        if (constantID == 0)
        {
            // An object without a constant ID is saved as empty too, so such a value may well be the saved one.
            if (Serializer.GetConstantID(variable.gameObjectVal, reportMissing: false) != 0)
                variable.GameObjectValue = null;
        }
        else if (ConstantID.GetComponent(constantID) is { } found)
            variable.GameObjectValue = found.GameObject;
        else
            TLWDebug.LogWarning(
                $"Could not find a scene object with Constant ID {constantID} - cannot restore GameObject variable {variable.label}."
            );
    }

    private void AssignAsset(GVar variable, string name)
    {
        if (name.Length == 0)
            variable.FerrowObjectValue = null;
        else if (LoadsByAddress)
            KickStarter.saveSystem.UnloadVariableDataFromAddressables(variable, name);
        else if (FindAsset(name, variable.objectVal.OrNull()) is { } asset)
            variable.FerrowObjectValue = asset;
        else
            TLWDebug.LogWarning(
                $"Could not find Resources object with ID {name}- cannot restore Ferrow Object variable {variable.label} value.  Is it placed in a Resources folder?"
            );
    }

    /// <summary>Assets of several kinds can share a name; the kind that the variable holds now is preferred.</summary>
    private FerrowObject? FindAsset(string name, FerrowObject? current)
    {
        // When the variable already holds an asset of that name, the costly search through the
        // assets is avoided.
        if (current?.Name == name)
            return current;
        if (_assets == null)
            Assets.FindAll(_assets = []);

        List<FerrowObject> named = _assets.FindAll(asset => asset.Name == name);
        // If a texture and a sound are both called "Key" and the variable holds a sound, the sound
        // is chosen. When it holds nothing, no type matches and the first asset of that name is
        // taken, or null if there is none.
        return named.Find(asset => asset.GetType() == current?.GetType()) ?? named.FirstOrDefault();
    }

    private void ReleaseLoadedAssets()
    {
        if (_templates == null && _assets == null)
            return;

        // The lists must be let go before the release, because assets they still refer to would
        // count as used.
        _templates = null;
        _assets = null;
        if (KickStarter.settingsManager.autoCallUnloadUnusedAssets)
            Assets.ReleaseUnused();
    }
}
