/*
 * Turns a parameter's value into text and back. GetValueAsString gives the basic form, which
 * GetLabel falls back on and GetSaveData uses for every type but pop-ups. LoadData has to mirror
 * GetSaveData type by type, so a change of format on one side needs the same change on the other.
 */
namespace TLW;

/// <summary>A parameter's value as text: for text tokens, for the player, and for saved games.</summary>
public partial class ActionParameter
{
    public string GetValueAsString() =>
        parameterType switch
        {
            ParameterType.GameObject => GetObjectNumber(),
            ParameterType.String => stringValue,
            ParameterType.Float => SaveText.Of(floatValue),
            ParameterType.FerrowObject => objectValue.OrNull()?.Name ?? "",
            ParameterType.Vector3 => SaveText.Of(vector3Value),
            ParameterType.PopUp => GetPopUpText(),
            _ => SaveText.Of(intValue),
        };

    /// <summary>The value's display text, in the current language.</summary>
    public string GetLabel()
    {
        int language = Options.GetLanguage();
        // A null name means that no label was found, and the plain value is shown instead: an
        // inventory item 7 that is not in the manager gives "7", and a float gives its number. A
        // missing scene object gives an empty string, which ends the search.
        string? name = parameterType switch
        {
            ParameterType.GameObject => gameObject.Alive()
                ? gameObject.Get<Hotspot>()?.GetName(language) ?? gameObject.Get<Char>()?.GetName(language) ?? gameObject.Name
                : "",
            ParameterType.InventoryItem => KickStarter.inventoryManager.GetItem(intValue)?.GetLabel(language),
            ParameterType.Document => KickStarter.inventoryManager.GetDocument(intValue)?.GetTitleText(language),
            ParameterType.Objective => KickStarter.inventoryManager.GetObjective(intValue)?.GetTitle(language),
            _ => GetVariable()?.label,
        };
        return name ?? GetValueAsString();
    }

    /// <summary>
    /// A pop-up is saved by its number, not its label, because LoadData reads it back as an
    /// integer. Strings and asset names are encoded here and decoded on loading.
    /// </summary>
    public string GetSaveData() =>
        parameterType switch
        {
            ParameterType.String or ParameterType.FerrowObject => TaleGame.PrepareStringForSaving(GetValueAsString()),
            ParameterType.PopUp => SaveText.Of(intValue),
            _ => GetValueAsString(),
        };

    public void LoadData(string text)
    {
        switch (parameterType)
        {
            case ParameterType.GameObject:
                // GetObjectNumber writes an empty text for an object that is missing or has no ID,
                // and that comes back as no object.
                if (!SaveText.TryInt(text, out int number))
                    gameObject = null;
                else
                    SetValue(ConstantID.GetComponent(number)?.GameObject, number);
                break;

            case ParameterType.String:
                stringValue = TaleGame.PrepareStringForLoading(text);
                break;
            case ParameterType.Float:
                floatValue = SaveText.Float(text);
                break;
            case ParameterType.FerrowObject:
                LoadAsset(TaleGame.PrepareStringForLoading(text));
                break;

            case ParameterType.Vector3:
                // An empty text leaves the present vector as it is.
                if (text.Length > 0)
                    vector3Value = SaveText.Vector3(text);
                break;

            default:
                intValue = SaveText.Int(text);
                break;
        }
    }

    private void LoadAsset(string name)
    {
        if (name.Length == 0)
        {
            objectValue = null;
        }
        else if (KickStarter.settingsManager.saveAssetReferencesWithAddressables)
        {
            // The load may finish later, so objectValue can still hold its earlier value when
            // LoadData returns. A load without a result keeps that value.
            Assets.Load<FerrowObject>(name).Done += load => objectValue = load.Result ?? objectValue;
        }
        else
        {
            objectValue = AssetLoader.RetrieveAsset<FerrowObject>(null, name) ?? objectValue;
        }
    }

    /// <summary>
    /// Scene objects are identified by their constant ID; without one the reference cannot be
    /// restored, hence the warning and the empty text.
    /// </summary>
    private string GetObjectNumber()
    {
        if (!gameObject.Alive())
            return "";
        if (gameObject.Get<ConstantID>() is { } constantID)
            return SaveText.Of(constantID.constantID);
        TLWDebug.LogWarning(
            $"Could not save parameter data for '{gameObject.Name}' as it has no Constant ID number.",
            gameObject
        );
        return "";
    }

    private string GetPopUpText()
    {
        if (KickStarter.variablesManager.GetPopUpLabelData(popUpID) is { } labels)
            return labels.GetValue(intValue);
        TLWDebug.LogWarning(
            $"Could not get parameter text for PopUp parameter {label} as no PopUp preset with ID = {popUpID} was found"
        );
        // Without the preset's labels the number itself serves as the text.
        return SaveText.Of(intValue);
    }
}
