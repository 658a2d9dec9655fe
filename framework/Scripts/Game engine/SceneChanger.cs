namespace TLW;

/// <summary>Takes the game from one scene to another.</summary>
public class SceneChanger : Component
{
    public static Scene CurrentScene => Scenes.Active;
    public static int CurrentSceneIndex => CurrentScene.Index;
    public static string CurrentSceneName => CurrentScene.Name;

    public List<SubScene> SubScenes { get; } = [];
    public int PreviousSceneIndex { get; private set; } = -1;
    public string PreviousSceneName { get; private set; } = "";

    public bool SubScenesAreOpen() => SubScenes.Count > 0;
    public bool IsLoading() => false;
    public float GetLoadingProgress() => 0;

    public void OnInitPersistentEngine() { }
    public void OnInitialiseScene() { }
    /// <summary>Removes an object at the end of the frame.</summary>
    public void ScheduleForDeletion(GameObject? obj) => obj?.Destroy();

    public int NameToIndex(string sceneName) => throw new NotImplementedException();
    public string IndexToName(int index) => throw new NotImplementedException();
    public SceneInfo? GetSceneInfo(int index) => throw new NotImplementedException();
    public SceneInfo GetSceneInfo(string sceneName, bool requireInBuildSettings = true) => throw new NotImplementedException();

    public bool ChangeScene(int nextSceneIndex, bool saveRoomData, bool forceReload = false, bool doOverlay = false) => throw new NotImplementedException();
    public bool ChangeScene(string nextSceneName, bool saveRoomData, bool forceReload = false, bool doOverlay = false) => throw new NotImplementedException();
    public void ResetCurrentScene() => throw new NotImplementedException();
    public void PreloadScene(int nextSceneIndex) => throw new NotImplementedException();
    public void PreloadScene(string nextSceneName) => throw new NotImplementedException();

    /// <summary>The scene before this one: the game's, or the one that the current player came from.</summary>
    public int GetPreviousSceneIndex(bool forPlayer = false) => PreviousSceneIndex;
    public string GetPreviousSceneName(bool forPlayer = false) => PreviousSceneName;

    /// <summary>Remembers how the player stands to the marker; he will stand so to his start in the next scene.</summary>
    public void SetRelativePosition(Marker? marker) => throw new NotImplementedException();
    public virtual Vector3 GetStartPosition(Vector3 playerStartPosition) => playerStartPosition;

    public void SetTransitionTexture(Texture? texture) { }
    public Texture? GetAndResetTransitionTexture() => null;

    public SubScene? GetSubScene(int sceneIndex) => null;
    public SubScene? GetSubScene(string sceneName) => null;
    public bool AddSubScene(int sceneIndex) => throw new NotImplementedException();
    public bool AddSubScene(string sceneName) => throw new NotImplementedException();
    public bool RemoveScene(int sceneIndex) => throw new NotImplementedException();
    public bool RemoveScene(string sceneName) => throw new NotImplementedException();

    public MainData SaveMainData(MainData mainData) => mainData;
    public void LoadMainData(MainData mainData) { }
    public PlayerData SavePlayerData(PlayerData playerData) => playerData;
    public void LoadPlayerData(PlayerData playerData, bool loadSubScenes = true) { }
    public void DrawStatus() { }
}
