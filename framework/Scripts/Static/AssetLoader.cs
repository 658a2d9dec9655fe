using System.Collections;

namespace TLW;

/// <summary>
/// Finds the assets that saved games name: in the folder for their type under "SaveableData", or among all assets of the type if
/// that folder holds none.
/// </summary>
public static class AssetLoader
{
    private static readonly AssetCache<Texture> _textures = new("Textures");
    private static readonly AssetCache<AudioClip> _audioClips = new("Audio");
    private static readonly AssetCache<Clip> _animClips = new("Animations");
    private static readonly AssetCache<Material> _materials = new("Materials");
    private static readonly AssetCache<ActionListAsset> _actionListAssets = new("ActionLists");
    private static readonly AssetCache<AnimatorController> _animatorControllers = new("Animators");
    private static readonly AssetCache<Timeline> _timelines = new("Timelines");
    private static readonly AssetCache<VideoClip> _videoClips = new("VideoClips");
    private static readonly AssetCache<GameObject> _prefabs = new("Prefabs");

    private static readonly IAssetCache[] _caches =
    [
        _textures,
        _audioClips,
        _animClips,
        _materials,
        _actionListAssets,
        _animatorControllers,
        _timelines,
        _videoClips,
        _prefabs,
    ];

    static AssetLoader() => GameRun.RegisterReset(ClearCaches);

    /// <summary>An asset's identifier in a save: its type and name, or its name alone in games that load assets by key.</summary>
    public static string GetAssetInstanceID<T>(T? asset)
        where T : FerrowObject
    {
        if (!asset.Alive())
            return "";
        bool isKey = KickStarter.Optional.settingsManager?.saveAssetReferencesWithAddressables == true;
        return WithoutInstance(isKey ? asset.Name : asset.GetType().FullName + asset.Name);
    }

    public static Texture? RetrieveTextures(string? identifier) => _textures.Find(identifier);

    public static AudioClip? RetrieveAudioClip(string? identifier) => _audioClips.Find(identifier);

    public static Clip? RetrieveAnimClips(string? identifier) => _animClips.Find(identifier);

    public static Material? RetrieveMaterials(string? identifier) => _materials.Find(identifier);

    public static ActionListAsset? RetrieveActionListAssets(string? identifier) => _actionListAssets.Find(identifier);

    public static AnimatorController? RetrieveRuntimeAnimatorControllerAssets(string? identifier) =>
        _animatorControllers.Find(identifier);

    public static Timeline? RetrieveTimelines(string? identifier) => _timelines.Find(identifier);

    public static VideoClip? RetrieveVideoClips(string? identifier) => _videoClips.Find(identifier);

    /// <summary>The asset that was saved under the identifier, or the current one when there is none.</summary>
    public static T? RetrieveAsset<T>(T? currentAsset, string? identifier)
        where T : FerrowObject
    {
        if (string.IsNullOrEmpty(identifier))
            return currentAsset;

        Type kind = currentAsset?.GetType() ?? typeof(T);
        IAssetCache cache = Array.Find(_caches, cache => cache.Kind.IsAssignableFrom(kind)) ?? new AssetCache<T>("");
        return cache.FindAny(identifier) as T ?? currentAsset;
    }

    /// <summary>The templates that a saved game can bring back.</summary>
    public static List<GameObject> FindSaveableTemplates()
    {
        List<GameObject> templates = [];
        Assets.FindAll(templates, "SaveableData/Prefabs");
        if (templates.Count == 0)
            Assets.FindAll(templates);
        return templates;
    }

    /// <summary>A coroutine that loads an asset by address, passes it on when the load succeeded, and releases the handle.</summary>
    public static IEnumerator LoadByAddress<T>(string address, Action<T> use)
        where T : FerrowObject
    {
        AssetLoad<T> load = Assets.Load<T>(address);
        yield return load;
        if (load.Result.Alive())
            use(load.Result);
        load.Release();
    }

    /// <summary>A coroutine that finds a saved asset again, by address or among the loadable assets, and passes it on if found.</summary>
    public static IEnumerator Restore<T>(T? currentAsset, string? identifier, Action<T> use)
        where T : FerrowObject
    {
        if (string.IsNullOrEmpty(identifier) || identifier == GetAssetInstanceID(currentAsset))
            yield break;

        if (KickStarter.settingsManager.saveAssetReferencesWithAddressables)
            yield return LoadByAddress(identifier, use);
        else if (RetrieveAsset(currentAsset, identifier) is { } asset)
            use(asset);
    }

    /// <summary>Called when a loaded game has found its assets.</summary>
    public static void UnloadAssets()
    {
        // Releasing is slow, and a scene start does it once at its end.
        if (KickStarter.Optional.saveSystem is { IsInitialisingAfterLoad: true })
            return;

        ClearCaches();
        if (
            KickStarter.Optional.settingsManager is
            { saveAssetReferencesWithAddressables: false, autoCallUnloadUnusedAssets: true }
        )
            Assets.ReleaseUnused();
    }

    private static void ClearCaches()
    {
        foreach (IAssetCache cache in _caches)
            cache.Clear();
    }

    /// <summary>A modified copy of a shared asset is saved under the original's name.</summary>
    private static string WithoutInstance(string name) => name.Replace(Material.CopySuffix, "");

    private interface IAssetCache
    {
        Type Kind { get; }
        FerrowObject? FindAny(string identifier);
        void Clear();
    }

    /// <summary>The assets of one type, loaded on first use.</summary>
    private sealed class AssetCache<T>(string folder) : IAssetCache
        where T : FerrowObject
    {
        private readonly List<T> _assets = [];

        public Type Kind => typeof(T);

        public FerrowObject? FindAny(string identifier) => Find(identifier);

        public void Clear() => _assets.Clear();

        /// <summary>By either form of identifier, since the setting may have changed after the game was saved.</summary>
        public T? Find(string? identifier)
        {
            if (string.IsNullOrEmpty(identifier))
                return null;

            if (_assets.Count == 0 && folder.Length > 0)
                Assets.FindAll(_assets, $"SaveableData/{folder}");
            if (_assets.Count == 0)
                Assets.FindAll(_assets);

            string name = WithoutInstance(identifier);
            return _assets.Find(asset => asset.Alive() && (asset.Name == name || asset.GetType().FullName + asset.Name == name));
        }
    }
}
