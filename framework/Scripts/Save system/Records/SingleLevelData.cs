namespace TLW;

/// <summary>The snapshot of one scene. Its objects are referred to by constant ID, 0 standing for none.</summary>
public class SingleLevelData
{
    public List<ScriptData> allScriptData = [];
    public List<TransformData> allTransformData = [];

    /// <summary>Null leaves the scene's items as they are; an empty list removes them all.</summary>
    public List<SceneItemSpawnData>? allSceneItemSpawnData;

    public int sceneNumber;
    public string sceneName = "";

    public int navMesh;
    public int playerStart;
    public int sortingMap;
    public int tintMap;
    public int onLoadCutscene;
    public int onStartCutscene;

    public string activeLists = "";
    public string localVariablesData = "";

    public bool DataMatchesScene(SingleLevelData other) => DataMatchesScene(other.sceneNumber, other.sceneName);

    public bool DataMatchesScene(int number, string name) =>
        KickStarter.settingsManager.referenceScenesInSave == ChooseSceneBy.Name ? sceneName == name : sceneNumber == number;

    internal SingleLevelData Copy()
    {
        var copy = (SingleLevelData)MemberwiseClone();
        copy.allScriptData = [.. allScriptData];
        copy.allTransformData = [.. allTransformData];
        copy.allSceneItemSpawnData = allSceneItemSpawnData?.ToList();
        return copy;
    }
}
