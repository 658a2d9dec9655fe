namespace Ferrow;

/// <summary>
/// The game's assets by their path in the content folder, without extension: "Art/door", or "Art/walk:walk_3" for a part.
/// Everybody gets the same object.
/// </summary>
public static class Assets
{
    /// <summary>The asset at this path, or null; a <see cref="GameObject"/> is a template.</summary>
    public static T? Find<T>(string path) where T : FerrowObject => (T?)GameRun.Current.Assets.Find(path, typeof(T));

    /// <summary>Replaces the list's content with all assets of this kind in a folder and those below it, in path order.</summary>
    public static void FindAll<T>(List<T> into, string folder = "") where T : FerrowObject => GameRun.Current.Assets.FindAll(into, folder);

    public static AssetLoad<T> Load<T>(string key) where T : FerrowObject => throw null!;
    public static void ReleaseUnused() => throw null!;
}
