namespace TLW;

/// <summary>A scene of the game, open or not.</summary>
public class SceneInfo(int buildIndex, string filename, bool addedToBuildSettings)
{
    /// <summary>Its place in the project's list; -1 when it was asked for by name.</summary>
    public int BuildIndex { get; } = buildIndex;
    public string Filename { get; } = filename;

    /// <summary>Whether the project lists it. Other scenes can only be opened by their addressable key.</summary>
    public bool addedToBuildSettings = addedToBuildSettings;

    public bool IsCurrentActive() => Filename == SceneChanger.CurrentSceneName;
}
