namespace Ferrow;

/// <summary>
/// A folder of assets, "bundles/name" in the content, that is opened as a whole and searched by asset name. Its files are read
/// when they are first asked for.
/// </summary>
public sealed class AssetBundle
{
    private readonly ILookup<string, string> _pathsByName;
    private bool _isUnloaded;

    internal AssetBundle(string name, IEnumerable<string> assetPaths)
    {
        Name = name;
        _pathsByName = assetPaths.Order(StringComparer.Ordinal).ToLookup(ContentFolder.TitleOf);
    }

    /// <summary>The name of its folder.</summary>
    public string Name { get; }

    /// <summary>Opens a bundle in the next frame. The load fails when the folder holds no assets.</summary>
    public static AssetBundleLoad Load(string name) => new(name);

    /// <summary>The asset of this name and kind, in whichever sub-folder; null when there is none.</summary>
    public T? Find<T>(string assetName)
        where T : FerrowObject =>
        _isUnloaded ? null : _pathsByName[assetName].Select(Assets.Find<T>).FirstOrDefault(asset => asset is not null);

    /// <summary>Closes the bundle. Assets taken from it stay valid while they are referenced.</summary>
    public void Unload() => _isUnloaded = true;
}
