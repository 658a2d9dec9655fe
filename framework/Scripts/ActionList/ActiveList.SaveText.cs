namespace TLW;

/// <summary>
/// A record's save text: "reference:resume indices:start index:in skip queue:is running:conversation:parameters". Only runs that
/// are paused or belong to a cutscene are saved, because only those can be resumed.
/// </summary>
public partial class ActiveList
{
    private const int FieldCount = 7;

    /// <summary>Empty if there is nothing to save, or if the list is not in the scene being saved.</summary>
    public string GetSaveData(SubScene? subScene = null)
    {
        if (IsRunning())
            return "";
        string reference = actionListAsset is null
            ? GetListReference(subScene)
            : TaleGame.PrepareStringForSaving(actionListAsset.Name);
        if (reference.Length == 0)
            return "";

        string indices = string.Join(']', resumeIndices.Select(SaveText.Of));
        string conversation = NumberOf(conversationOnEnd) is not 0 and int number ? SaveText.Of(number) : "";
        string parameters = parameterData.Length > 0 ? parameterData : actionList.OrNull()?.GetParameterData() ?? "";
        return $"{reference}:{indices}:{SaveText.Of(startIndex)}:{(inSkipQueue ? 1 : 0)}:0:{conversation}:{parameters}";
    }

    /// <summary>Parses the record of a scene's list; null if the text is invalid or the list is gone.</summary>
    internal static ActiveList? ReadSceneList(string text, SubScene? subScene)
    {
        if (Read(text, subScene, out string reference) is not { } record)
            return null;
        record.actionList = Find<ActionList>(SaveText.Int(reference), subScene);
        return record.actionList is null ? null : record;
    }

    /// <summary>Parses the record of an asset's run and passes it to the callback once the asset is loaded.</summary>
    internal static void ReadAssetRun(string text, Action<ActiveList> add)
    {
        if (Read(text, null, out string reference) is not { } record)
            return;
        if (KickStarter.settingsManager.saveAssetReferencesWithAddressables)
            Assets.Load<ActionListAsset>(reference).Done += load => AddWith(load.Result);
        else
            AddWith(AssetLoader.RetrieveActionListAssets(reference));

        void AddWith(ActionListAsset? asset)
        {
            if (asset is null)
            {
                TLWDebug.LogWarning(
                    $"Could not restore data related to the ActionList asset '{reference}' - to restore it correctly, the asset must be placed in a folder named Resources."
                );
                return;
            }
            record.actionListAsset = asset;
            add(record);
        }
    }

    private static ActiveList? Read(string text, SubScene? subScene, out string reference)
    {
        string[] fields = text.Split(':');
        reference = TaleGame.PrepareStringForLoading(fields[0]);
        if (fields.Length < FieldCount)
            return null;

        List<int> indices = [];
        foreach (string piece in fields[1].Split(']'))
            if (SaveText.TryInt(piece, out int index) && index >= 0)
                indices.Add(index);
        return new ActiveList
        {
            resumeIndices = [.. indices],
            startIndex = SaveText.Int(fields[2]),
            inSkipQueue = SaveText.Int(fields[3]) == 1,
            conversationOnEnd = Find<Conversation>(SaveText.Int(fields[5]), subScene),
            parameterData = fields[6],
        };
    }

    private string GetListReference(SubScene? subScene)
    {
        Scene savedScene = subScene?.GameObject.Scene ?? Scenes.Active;
        if (!actionList.Alive() || actionList.GameObject.Scene != savedScene)
            return "";
        if (NumberOf(actionList) is not 0 and int number)
            return SaveText.Of(number);

        TLWDebug.LogWarning(
            $"Data for the ActionList '{actionList.Name}' was not saved because it has no Constant ID.",
            actionList.GameObject
        );
        return "";
    }

    private static int NumberOf(Component? component) =>
        Serializer.GetConstantID(component.OrNull()?.GameObject, reportMissing: false);

    private static T? Find<T>(int number, SubScene? subScene)
        where T : Component
    {
        if (number == 0)
            return null;
        return subScene?.GameObject.Scene is { } scene
            ? KickStarter.stateHandler.ConstantIDManager.GetComponent<T>(number, scene, sceneOnlyPrioritises: false)
            : ConstantID.GetComponent<T>(number);
    }
}
