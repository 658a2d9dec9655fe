using System.Collections;

namespace TLW;

/// <summary>
/// Keeps what each scene was like when it was left, for as long as the game runs, and restores it when the scene is entered
/// again. A scene that was never left has nothing here, and stays as its author made it.
/// </summary>
public partial class LevelStorage : Component
{
    /// <summary>In the order in which the scenes were first left.</summary>
    public List<SingleLevelData> allLevelData = [];

    public void OnInitPersistentEngine() => ClearAllLevelData();

    public void ClearAllLevelData() => allLevelData = [];

    public void ClearCurrentLevelData()
    {
        if (GetLevelData() is { } data)
            allLevelData.Remove(data);
    }

    /// <summary>The record of the scene that the game is in.</summary>
    public SingleLevelData? GetLevelData() => Find(SceneChanger.CurrentSceneIndex, SceneChanger.CurrentSceneName);

    public void StoreCurrentLevelData() => Store(null);

    public void StoreSubSceneData(SubScene subScene) => Store(subScene);

    public void StoreAllOpenLevelData()
    {
        StoreCurrentLevelData();
        foreach (SubScene subScene in KickStarter.sceneChanger.SubScenes)
            StoreSubSceneData(subScene);
    }

    public IEnumerator ReturnCurrentLevelData()
    {
        if (GetLevelData() is { } data)
            yield return Restore(data, null);
    }

    public void ReturnSubSceneData(SubScene subScene)
    {
        if (Find(subScene.SceneIndex, subScene.SceneName) is { } data)
            StartRoutine(Restore(data, subScene));
    }

    internal bool UsesID(int constantID) =>
        allLevelData.Exists(scene =>
            scene.allScriptData.Exists(record => record.objectID == constantID)
            || scene.allTransformData.Exists(record => record.objectID == constantID)
        );

    private void Store(SubScene? subScene)
    {
        SingleLevelData data = Describe(subScene);
        int place = allLevelData.FindIndex(known => known.DataMatchesScene(data.sceneNumber, data.sceneName));
        if (place < 0)
            allLevelData.Add(data);
        else
            allLevelData[place] = data;
    }

    private SingleLevelData? Find(int sceneNumber, string sceneName) =>
        allLevelData.Find(data => data.DataMatchesScene(sceneNumber, sceneName));
}
