namespace Corvel;

/// <summary>Builds asset paths from the folders that the settings name.</summary>
public static class PathUtils
{
    private const string SceneExtension = ".scene.json";

    private static FolderSettings Folders => SettingsResolver.Settings.FolderSettings;

    public static string GetGameAssetPath(string folderName) => Path.Combine(Folders.BaseFolder, folderName);

    public static string GetGameAssetPath(string folderName, string fileName) =>
        Path.Combine(GetGameAssetPath(folderName), fileName);

    /// <summary>The loader is whichever scene the project lists first.</summary>
    public static string GetSceneAssetPath(string sceneName)
    {
        string name = sceneName == LibraryConstants.LoaderSceneName ? Scenes.NameAt(0) ?? sceneName : sceneName;
        return GetGameAssetPath(Folders.Scenes, name + SceneExtension);
    }
}
