using System.Collections;

namespace TLW;

/// <summary>
/// Keeps a snapshot of every visited scene, taken when the scene is left or the game is saved and applied when it is entered
/// again. It also saves the <see cref="Remember"/> components of the players and of persistent objects.
/// </summary>
public class LevelStorage : Component
{
    /// <summary>In the order in which the scenes were first stored.</summary>
    public List<SingleLevelData> allLevelData = [];

    private static HashSet<Remember> PersistentComponents =>
        KickStarter.stateHandler.ConstantIDManager.GetPersistentButNotPlayerComponents<Remember>();

    public void OnInitPersistentEngine() => ClearAllLevelData();

    public void ClearAllLevelData() => allLevelData = [];

    public void ClearCurrentLevelData() => Remove(GetLevelData());

    public void ClearLevelData(int sceneIndex) => Remove(GetLevelData(sceneIndex));

    public void ClearLevelData(string sceneName) => Remove(GetLevelData(sceneName));

    /// <summary>Forgets what the current scene's snapshot holds about one object.</summary>
    public void RemoveDataFromCurrentLevelData(int constantID)
    {
        SingleLevelData? data = GetLevelData();
        data?.allScriptData.RemoveAll(record => record.objectID == constantID);
        data?.allTransformData.RemoveAll(record => record.objectID == constantID);
    }

    /// <summary>The current scene's snapshot; null on a first visit.</summary>
    public SingleLevelData? GetLevelData() => Find(SceneChanger.CurrentSceneIndex, SceneChanger.CurrentSceneName);

    public SingleLevelData? GetLevelData(int sceneNumber) => allLevelData.Find(data => data.sceneNumber == sceneNumber);

    public SingleLevelData? GetLevelData(string sceneName) => allLevelData.Find(data => data.sceneName == sceneName);

    public void StoreCurrentLevelData() => Store(new SceneSnapshot(null).Take());

    public void StoreSubSceneData(SubScene subScene) => Store(new SceneSnapshot(subScene).Take());

    public void StoreAllOpenLevelData()
    {
        StoreCurrentLevelData();
        foreach (SubScene subScene in KickStarter.sceneChanger.SubScenes)
            StoreSubSceneData(subScene);
    }

    /// <summary>
    /// Called when the player leaves the stored scene and takes along what is in the hands. What only this scene can bring back
    /// would be lost for good once it is put down elsewhere, so that is still expected here.
    /// </summary>
    internal void ForgetWhatPlayerHolds()
    {
        foreach (RememberTransform held in TransformRecords.HeldByPlayer(SceneChanger.CurrentScene))
            if (TransformRecords.CanSpawnAgain(held))
                RemoveDataFromCurrentLevelData(held.constantID);
    }

    public IEnumerator ReturnCurrentLevelData()
    {
        if (GetLevelData() is { } data)
            yield return new SceneSnapshot(null).Restore(data);
    }

    public void ReturnSubSceneData(SubScene subScene)
    {
        if (Find(subScene.SceneIndex, subScene.SceneName) is { } data)
            StartRoutine(new SceneSnapshot(subScene).Restore(data));
    }

    public PlayerData SavePlayerData(Player player, PlayerData playerData)
    {
        playerData.playerScriptData = ScriptRecords.Collect(ComponentsOf(player), arePersistent: true);
        return playerData;
    }

    public IEnumerator LoadPlayerData(Player player, PlayerData playerData)
    {
        if (playerData.playerScriptData.Count == 0)
            yield break;

        yield return ScriptRecords.Restore(playerData.playerScriptData, ComponentsOf(player));

        // Without this, a restored animation would show the old frame once more.
        player.OrNull()?.GameObject.Get<Animator>(Scope.Children)?.Advance(0);
    }

    public MainData SavePersistentData(MainData mainData)
    {
        mainData.persistentScriptData = ScriptRecords.Collect(PersistentComponents, arePersistent: true);
        return mainData;
    }

    public IEnumerator LoadPersistentData(MainData mainData)
    {
        // A lasting sound without a record has begun after the game was saved.
        foreach (RememberSound sound in PersistentComponents.OfType<RememberSound>().Where(sound => sound.IsLasting))
            if (!mainData.persistentScriptData.Exists(record => record.objectID == sound.constantID))
                sound.Stop();
        return ScriptRecords.Restore(mainData.persistentScriptData, PersistentComponents);
    }

    internal bool UsesID(int constantID) =>
        allLevelData.Exists(scene =>
            scene.allScriptData.Exists(record => record.objectID == constantID)
            || scene.allTransformData.Exists(record => record.objectID == constantID)
        );

    private static List<Remember> ComponentsOf(Player player)
    {
        List<Remember> components = [];
        player.GameObject.GetAll(components, Scope.Children);
        return components;
    }

    private void Store(SingleLevelData data)
    {
        int index = allLevelData.FindIndex(data.DataMatchesScene);
        if (index < 0)
            allLevelData.Add(data);
        else
            allLevelData[index] = data;
    }

    private void Remove(SingleLevelData? data) => allLevelData.RemoveAll(known => known == data);

    private SingleLevelData? Find(int sceneNumber, string sceneName) =>
        allLevelData.Find(data => data.DataMatchesScene(sceneNumber, sceneName));
}
