namespace TLW;

/// <summary>Takes the game from one scene to another.</summary>
public class SceneChanger : Component
{
    public static Scene CurrentScene => Scenes.Active;
    public static int CurrentSceneIndex => CurrentScene.Index;
    public static string CurrentSceneName => CurrentScene.Name;

    public List<SubScene> SubScenes { get; } = [];
    public bool SubScenesAreOpen() => SubScenes.Count > 0;
    public bool IsLoading() => false;

    public void OnInitPersistentEngine() { }
    public void OnInitialiseScene() { }
    /// <summary>Removes an object at the end of the frame.</summary>
    public void ScheduleForDeletion(GameObject? obj) => obj?.Destroy();
    public bool ChangeScene(int nextSceneIndex, bool saveRoomData, bool forceReload = false, bool doOverlay = false) => throw new NotImplementedException();
    public bool ChangeScene(string nextSceneName, bool saveRoomData, bool forceReload = false, bool doOverlay = false) => throw new NotImplementedException();
    public PlayerData SavePlayerData(PlayerData playerData) => playerData;
    public void LoadPlayerData(PlayerData playerData, bool loadSubScenes = true) { }
}
