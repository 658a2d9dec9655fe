namespace TLW;

/// <summary>A scene of the game, open or not. It is opened by its name, or by its addressable key when the project doesn't list it.</summary>
public class SceneInfo(int buildIndex, string filename, bool addedToBuildSettings)
{
    public bool addedToBuildSettings = addedToBuildSettings;

    /// <summary>Its index in the project's list; -1 if it was requested by name.</summary>
    public int BuildIndex { get; } = buildIndex;
    public string Filename { get; } = filename;

    public bool IsCurrentActive() => Filename == SceneChanger.CurrentSceneName;

    /// <summary>Opens the scene, replacing all others or additively. False if it is already open or cannot be opened.</summary>
    public bool Open(bool forceReload = false, bool add = false)
    {
        if (!forceReload && !KickStarter.settingsManager.reloadSceneWhenLoading && IsCurrentActive())
            return false;
        try
        {
            Scenes.Load(Filename, add);
            return true;
        }
        catch (Exception exception)
        {
            Log.Error($"Error when opening scene {this}: {exception.Message}");
            return false;
        }
    }

    public bool Add() => Open(add: true);

    /// <summary>Loads the scene in the background; it does not open until it is activated.</summary>
    public SceneLoad OpenAsync() => Scenes.LoadInBackground(Filename, hold: true);

    public void Close(bool evenIfCurrent = false)
    {
        if (!evenIfCurrent && IsCurrentActive())
            return;
        foreach (Scene scene in Scenes.Open)
        {
            if (scene.Name != Filename)
                continue;
            Scenes.Unload(scene);
            return;
        }
        TLWDebug.LogWarning($"Cannot close scene '{Filename} because no recorded AsyncOperation was found.");
    }

    /// <summary>As the game's author refers to it.</summary>
    public override string ToString() => BuildIndex >= 0 ? $"{BuildIndex}" : Filename;
}
