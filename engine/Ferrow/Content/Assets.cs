namespace Ferrow;

/// <summary>
/// Loads and caches assets by their path in the content folder, without extension: "Art/door", or "Art/walk:walk_3" for a
/// sub-asset. All callers share one instance.
/// </summary>
public static class Assets
{
    /// <summary>The asset at this path, or null; a <see cref="GameObject"/> is a template (prefab).</summary>
    public static T? Find<T>(string path)
        where T : FerrowObject => (T?)GameRun.Current.Assets.FindOrWarn(path, typeof(T));

    /// <summary>Replaces the list's content with all assets of this kind in a folder and those below it, in path order.</summary>
    public static void FindAll<T>(List<T> into, string folder = "")
        where T : FerrowObject => GameRun.Current.Assets.FindAll(into, folder);

    /// <summary>Loads an asset asynchronously, by path or by a name in the project's table of keys.</summary>
    public static AssetLoad<T> Load<T>(string key)
        where T : FerrowObject => new AssetLoad<T>(key).Begin();

    /// <summary>Unloads unreferenced textures, sounds and texts. It is slow, so it is best called between scenes.</summary>
    public static void ReleaseUnused() => GameRun.Current.Assets.ReleaseUnused();
}
