using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Ferrow;

/// <summary>The asset cache, by path: each asset is loaded once and shared.</summary>
internal sealed class AssetStore
{
    private readonly OrderedDictionary<(string File, Type Kind), Asset> _assets = []; // in load order
    private readonly Dictionary<(string Path, Type Kind), FerrowObject?> _answers = []; // null: there is none
    private readonly ConcurrentDictionary<string, object> _readAhead = new();
    private readonly List<Func<bool>> _loads = [];
    private readonly Dictionary<string, Mesh?> _builtInMeshes = [];

    private static ContentFolder Folder => GameRun.Current.Content;

    /// <summary>Completes the loads that have finished since the last frame.</summary>
    public void Update()
    {
        if (_loads.Count == 0)
            return;
        foreach (Func<bool> hasEnded in _loads.ToArray())
            if (hasEnded())
                _loads.Remove(hasEnded);
    }

    /// <summary>Polls a load every frame until it has ended.</summary>
    public void Follow(Func<bool> hasEnded) => _loads.Add(hasEnded);

    /// <summary>
    /// The asset at this path; null if there is none of this type. A component type is looked up on a template.
    /// </summary>
    public FerrowObject? Find(string path, Type kind)
    {
        if (FindKnown(path, kind, out FerrowObject? known))
            return known;
        FerrowObject? found = typeof(Component).IsAssignableFrom(kind)
            ? (Find(path, typeof(GameObject)) as GameObject)?.Components.FirstOrDefault(kind.IsInstanceOfType)
            : Search(path, kind);
        _answers[(path, kind)] = found;
        return found;
    }

    /// <summary>True when the result for this path is cached, so no file has to be read.</summary>
    public bool FindKnown(string path, Type kind, out FerrowObject? known) =>
        _answers.TryGetValue((path, kind), out known) && known is not { IsDestroyed: true };

    /// <summary>
    /// The asset that a content file refers to. A missing one is an error; a damaged one, already reported, gives null.
    /// </summary>
    public FerrowObject? Need(string path, Type kind, ContentReader reader)
    {
        if (Find(path, kind) is { } found)
            return found;
        if (FilesOf(path, kind).Any(static file => file.Asset is { Whole: null }))
            return null;
        string wanted = kind == typeof(GameObject) ? "template" : kind.Name;
        throw reader.Fail(
            Find(path, typeof(FerrowObject)) is { } other
                ? $"\"{path}\" is a {other.GetType().Name}, not a {wanted}"
                : $"there is no {wanted} \"{path}\""
        );
    }

    /// <summary>The template that an object of a content file is a copy of; null for a damaged model.</summary>
    public GameObject? NeedTemplate(string path, ContentReader reader)
    {
        var template = (GameObject?)Need(path, typeof(GameObject), reader);
        bool isBeingRead =
            _assets.GetValueOrDefault((path + ObjectBuilder.TemplateEnding, typeof(GameObject))) is { IsFinished: false };
        return isBeingRead ? throw reader.Fail($"\"{path}\" would contain itself") : template;
    }

    /// <summary>Replaces the list's content with all assets of this kind in a folder and those below it, in path order.</summary>
    public void FindAll<T>(List<T> into, string folder)
        where T : FerrowObject
    {
        into.Clear();
        string start = folder is "" or "/" ? "" : folder.TrimEnd('/') + "/";
        foreach (
            string file in Folder
                .Files.Where(file => file.StartsWith(start, StringComparison.Ordinal))
                .Order(StringComparer.Ordinal)
        )
        {
            string? ending = AssetImporters.EndingOf(file);
            foreach (AssetImporter importer in AssetImporters.All)
            {
                if (importer.Ending != ending || !(importer.Fits(typeof(T)) || importer.PartKinds.Contains(typeof(T))))
                    continue;
                Asset asset = Import(importer, file[..^ending.Length]);
                if (asset.Whole is T fitting && (asset.Parts.Count == 0 || importer.PartKinds.Length > 0))
                    into.Add(fitting);
                into.AddRange(asset.Parts.OfType<T>());
            }
        }
    }

    /// <summary>
    /// Unloads the textures, sounds and texts that are no longer referenced; they are reloaded on demand. JSON assets stay,
    /// because the game may have changed them.
    /// </summary>
    public void ReleaseUnused()
    {
        _answers.Clear();
        _readAhead.Clear();
        var owners = new ConditionalWeakTable<FerrowObject, Asset>();
        List<((string, Type) Key, WeakReference<Asset> Asset)> loose = Loosen(owners);
        GC.Collect();
        foreach (((string, Type) key, WeakReference<Asset> held) in loose)
            if (held.TryGetTarget(out Asset? asset))
                _assets.Add(key, asset);
        GC.KeepAlive(owners);
    }

    /// <summary>Treats an asset as missing from now on, because using it showed that it is damaged.</summary>
    public void MarkDamaged(FerrowObject asset)
    {
        foreach (Asset file in _assets.Values)
            if (file.Whole == asset)
                file.Whole = null;
        _answers.Clear();
    }

    /// <summary>The large files that are already loaded.</summary>
    public IEnumerable<string> InMemory =>
        _assets.Keys.Where(static key => !AssetImporter.IsHandwritten(key.File)).Select(static key => key.File);

    /// <summary>Starts a worker thread that reads the files for this asset.</summary>
    public Preloader ReadAhead(string path, Type kind) =>
        new(FilesOf(path, kind).Select(static file => file.Path + file.Importer.Ending));

    public void KeepReadAhead(string file, object data) => _readAhead[file] = data;

    public object? TakeReadAhead(string file) => _readAhead.TryRemove(file, out object? data) ? data : null;

    /// <summary>The files that may hold an asset of this path and type, each with its cached asset, if any.</summary>
    private IEnumerable<(AssetImporter Importer, string Path, Asset? Asset)> FilesOf(string path, Type kind)
    {
        int colon = path.IndexOf(':');
        string whole = colon < 0 ? path : path[..colon];
        return from importer in AssetImporters.All
            where (colon >= 0 || importer.Fits(kind)) && Folder.Has(whole + importer.Ending)
            select (importer, whole, _assets.GetValueOrDefault((whole + importer.Ending, importer.Kind)));
    }

    private FerrowObject? Search(string path, Type kind)
    {
        if (path.StartsWith(BuiltInMeshes.Prefix, StringComparison.Ordinal) && kind.IsAssignableFrom(typeof(Mesh)))
            return FindBuiltInMesh(path[BuiltInMeshes.Prefix.Length..]);
        foreach ((AssetImporter importer, string whole, _) in FilesOf(path, kind))
        {
            Asset asset = Import(importer, whole);
            FerrowObject? found =
                path == whole
                    ? asset.Whole
                    : asset.Parts.Find(part =>
                        kind.IsInstanceOfType(part) && path.AsSpan(whole.Length + 1).SequenceEqual(part.Name)
                    );
            if (kind.IsInstanceOfType(found))
                return found;
        }
        return null;
    }

    private Mesh? FindBuiltInMesh(string name) =>
        _builtInMeshes[name] = _builtInMeshes.GetValueOrDefault(name).OrNull() ?? BuiltInMeshes.Create(name);

    private Asset Import(AssetImporter importer, string path)
    {
        string name = path + importer.Ending;
        if (_assets.TryGetValue((name, importer.Kind), out Asset? known) && known.Whole is not { IsDestroyed: true })
            return known;
        _assets.Remove((name, importer.Kind));
        int alreadyThere = _assets.Count;
        var asset = new Asset();
        _assets.Add((name, importer.Kind), asset);
        try
        {
            var file = new AssetFile(path, importer, this, asset);
            if (importer.Import(file) is { } whole && !asset.Parts.Contains(whole))
                file.Keep(whole);
            else
                asset.Whole = asset.Parts.FirstOrDefault();
            asset.IsFinished = true;
        }
        catch (Exception exception) when (!AssetImporter.IsHandwritten(name) && exception is not ContentException)
        {
            string damage = exception is NotSupportedException ? "" : "the file is damaged: ";
            Log.Error($"{name}: {damage}{exception.Message}");
        }
        catch (Exception exception)
        {
            // Assets loaded for this file may refer to the unfinished one, so they are dropped too.
            while (_assets.Count > alreadyThere)
                _assets.RemoveAt(_assets.Count - 1);
            _answers.Clear();
            if (exception is ContentException)
                throw;
            throw new ContentException($"{name}: {exception.Message}");
        }
        return asset;
    }

    /// <summary>
    /// Switches to weak references: an asset survives only if it, or one of its parts, is referenced elsewhere.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private List<((string, Type), WeakReference<Asset>)> Loosen(ConditionalWeakTable<FerrowObject, Asset> owners)
    {
        List<((string File, Type Kind) Key, WeakReference<Asset>)> loose = [];
        foreach (((string File, Type Kind) key, Asset asset) in _assets)
        {
            if (asset.Whole is null || AssetImporter.IsHandwritten(key.File))
                continue;
            foreach (FerrowObject part in asset.Parts.Append(asset.Whole))
                owners.AddOrUpdate(part, asset);
            loose.Add((key, new WeakReference<Asset>(asset)));
        }
        foreach (((string File, Type Kind) key, _) in loose)
            _assets.Remove(key);
        return loose;
    }
}
