namespace TLW;

/// <summary>Looks up the project's scenes by build index or by name.</summary>
public partial class SceneChanger
{
    protected readonly List<SceneInfo> buildScenes = [];

    /// <summary>Whether scenes that the project doesn't list can be opened, by their addressable keys.</summary>
    private static bool OpensScenesByKey =>
        Settings is { referenceScenesInSave: ChooseSceneBy.Name, loadScenesFromAddressable: true };

    public virtual void PopulateBuildSceneData()
    {
        buildScenes.Clear();
        for (int index = 0; index < Scenes.Count; index++)
            buildScenes.Add(new SceneInfo(index, Scenes.NameAt(index)!, true));
    }

    public SceneInfo? GetSceneInfo(int index)
    {
        SceneInfo? scene = buildScenes.Find(scene => scene.BuildIndex == index);
        if (scene == null)
            TLWDebug.LogWarning($"The scene with build index {index} was not found in the Build settings.");
        return scene;
    }

    /// <summary>Also returns a scene that the project doesn't list; the caller says whether it is required to.</summary>
    public SceneInfo GetSceneInfo(string sceneName, bool requireInBuildSettings = true) =>
        new(-1, sceneName, requireInBuildSettings || buildScenes.Exists(scene => scene.Filename == sceneName));

    /// <summary>-1 for a scene that the project doesn't list.</summary>
    public int NameToIndex(string sceneName)
    {
        sceneName = TaleGame.ConvertTokens(sceneName);
        SceneInfo? scene = buildScenes.Find(scene => scene.Filename == sceneName);
        if (scene == null && !OpensScenesByKey)
            WarnUnknown(sceneName);
        return scene?.BuildIndex ?? -1;
    }

    /// <summary>Whether a change to that scene could be started. Logs nothing.</summary>
    public bool HasScene(int index) => buildScenes.Exists(scene => scene.BuildIndex == index);

    public bool HasScene(string sceneName) => OpensScenesByKey || buildScenes.Exists(scene => scene.Filename == sceneName);

    public string IndexToName(int index) => GetSceneInfo(index)?.Filename ?? "";

    private SceneInfo? FindToOpen(string sceneName)
    {
        if (sceneName.Length == 0)
            return null;
        SceneInfo scene = GetSceneInfo(sceneName, requireInBuildSettings: false);
        if (scene.addedToBuildSettings || OpensScenesByKey)
            return scene;
        WarnUnknown(sceneName);
        return null;
    }

    /// <summary>False if the configured loading scene doesn't exist.</summary>
    private bool FindLoadingScene(out SceneInfo? loadingScene)
    {
        loadingScene = null;
        if (!Settings.useLoadingScreen)
            return true;
        loadingScene = GetSceneInfo(
            Settings.loadingSceneIs == ChooseSceneBy.Name ? NameToIndex(Settings.loadingSceneName) : Settings.loadingScene
        );
        return loadingScene != null;
    }

    private static void WarnUnknown(string sceneName) =>
        TLWDebug.LogWarning($"The scene named '{sceneName}' was not found in the Build settings.");
}
