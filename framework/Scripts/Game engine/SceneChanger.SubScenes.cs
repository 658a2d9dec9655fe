namespace TLW;

/// <summary>Sub-scenes: scenes that are open in addition to the main one.</summary>
public partial class SceneChanger
{
    /// <summary>Added in this frame, and open from the next one on.</summary>
    private readonly HashSet<string> _addedScenes = [];

    /// <summary>The main scene's manager while that scene is being removed. It keeps the records of all scenes' lists.</summary>
    private ActionListManager? _closingManager;

    public List<SubScene> SubScenes { get; } = [];

    public bool SubScenesAreOpen() => SubScenes.Count > 0;

    public SubScene? GetSubScene(int sceneIndex) =>
        sceneIndex < 0 ? null : SubScenes.Find(subScene => subScene.SceneIndex == sceneIndex);

    public SubScene? GetSubScene(string sceneName) =>
        sceneName.Length == 0 ? null : SubScenes.Find(subScene => subScene.SceneName == sceneName);

    /// <summary>Opens a scene beside the main one. False when it is open already, or can't be opened.</summary>
    public bool AddSubScene(int sceneIndex) => AddSubScene(GetSceneInfo(sceneIndex));

    public bool AddSubScene(string sceneName) => AddSubScene(FindToOpen(sceneName));

    /// <summary>Stores a scene's state and closes it. If it was the main scene, the next open one takes its place.</summary>
    public bool RemoveScene(int sceneIndex) => GetSceneInfo(sceneIndex) is { } scene && RemoveScene(scene);

    public bool RemoveScene(string sceneName) => RemoveScene(GetSceneInfo(sceneName));

    public void RegisterSubScene(SubScene? subScene)
    {
        if (!subScene.Alive() || GetSubScene(subScene.SceneName) != null)
            return;
        SubScenes.Add(subScene);
        KickStarter.stateHandler.ConstantIDManager.WarnAboutDuplicates(subScene.GameObject.Scene!);
        KickStarter.saveSystem.SaveNonPlayerData(stopFollowCommands: false);
        KickStarter.levelStorage.ReturnSubSceneData(subScene);
        KickStarter.stateHandler.IgnoreNavMeshCollisions();
        EventManager.Call_OnAddSubScene(subScene);
    }

    public void UnregisterSubScene(SubScene subScene) => SubScenes.Remove(subScene);

    /// <summary>Writes the open sub-scenes into a player's record.</summary>
    public PlayerData SavePlayerData(PlayerData playerData)
    {
        playerData.openSubScenes = string.Join('|', SubScenes.Select(subScene => SaveText.Of(subScene.SceneIndex)));
        playerData.openSubSceneNames = string.Join('|', SubScenes.Select(subScene => subScene.SceneName));
        return playerData;
    }

    /// <summary>Closes the open sub-scenes and, unless told otherwise, opens those of the player's record.</summary>
    public void LoadPlayerData(PlayerData playerData, bool loadSubScenes = true)
    {
        foreach (SubScene subScene in SubScenes)
            GetSceneInfo(subScene.SceneName).Close();
        SubScenes.Clear();
        if (!loadSubScenes)
            return;

        bool isByName = Settings.referenceScenesInSave == ChooseSceneBy.Name;
        foreach (string entry in (isByName ? playerData.openSubSceneNames : playerData.openSubScenes).Split('|'))
        {
            string scene = entry[(entry.LastIndexOf(':') + 1)..];
            if (isByName)
                AddSubScene(scene);
            else if (SaveText.TryInt(scene, out int index))
                AddSubScene(index);
        }
    }

    private bool AddSubScene(SceneInfo? scene)
    {
        if (scene == null || scene.IsCurrentActive() || GetSubScene(scene.Filename) != null)
            return false;
        if (_addedScenes.Contains(scene.Filename) || !scene.Add())
            return false;
        return _addedScenes.Add(scene.Filename);
    }

    private bool RemoveScene(SceneInfo scene)
    {
        KickStarter.actionListManager.KillAllFromScene(scene.Filename);
        if (scene.IsCurrentActive())
        {
            if (!SubScenesAreOpen())
            {
                TLWDebug.LogWarning($"Cannot remove scene {scene}, as it is the only one open!");
                return false;
            }
            KickStarter.levelStorage.StoreCurrentLevelData();
            KickStarter.levelStorage.ForgetWhatPlayerHolds();
            KickStarter.playerInput.FinishTimeCurve();
            _closingManager = KickStarter.actionListManager;
        }
        else
        {
            if (GetSubScene(scene.Filename) is not { } subScene)
                return false;
            KickStarter.levelStorage.StoreSubSceneData(subScene);
            SubScenes.Remove(subScene);
        }
        // The scene's inactive players are spawned again from their records.
        KickStarter.saveSystem.SaveNonPlayerData(stopFollowCommands: false);
        scene.Close(evenIfCurrent: true);
        return true;
    }

    /// <summary>Turns a scene that is no longer active into a sub-scene; null when it has been closed.</summary>
    private static SubScene? MakeSubScene(Scene? scene)
    {
        if (scene == null || MultiSceneChecker.GetSceneInstance(scene) is not { } checker)
            return null;
        SubScene subScene = new GameObject().Add<SubScene>();
        subScene.Initialise(checker);
        return subScene;
    }

    /// <summary>An added scene is registered here, when all its objects have woken and subscribed to their events.</summary>
    private void OnSceneLoaded(Scene scene)
    {
        _addedScenes.Clear();
        if (scene != CurrentScene && !Settings.IsLoadingScene(scene) && scene.Find<SubScene>() is { SceneName: not "" } subScene)
            RegisterSubScene(subScene);
    }
}
