using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Ferrow;

/// <summary>The asset cache, by path: each asset is loaded once and shared.</summary>
internal sealed class AssetStore
{
    private OrderedDictionary<(string File, Type Kind), Asset> _assets = []; // in load order
    private readonly Dictionary<(string Path, Type Kind), FerrowObject?> _answers = []; // null: there is none
    private readonly ConcurrentDictionary<string, object> _readAhead = new();
    private readonly List<Func<bool>> _loads = [];
    private readonly Dictionary<string, Mesh?> _builtInMeshes = [];
    private ReleasingAssets? _releasing;

    private static ContentFolder Folder => GameRun.Current.Content;

    /// <summary>Completes the loads, and the release of unused assets, that have finished since the last frame.</summary>
    public void Update()
    {
        if (_releasing is { IsDone: true })
            EndRelease();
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

    /// <summary>Like <see cref="Find"/>, and warns once when the file that lies there is of a kind that is not read.</summary>
    public FerrowObject? FindOrWarn(string path, Type kind)
    {
        if (FindKnown(path, kind, out FerrowObject? known))
            return known;
        FerrowObject? found = Find(path, kind);
        // A text is often optional, and lies beside the sound that it belongs to.
        if (found is null && kind != typeof(TextAsset) && ExplainMissing(path, kind) is { Length: > 0 } reason)
            Log.Warning($"There is no {kind.Name} \"{path}\"{reason}.");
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
                : $"there is no {wanted} \"{path}\"{ExplainMissing(path, kind)}"
        );
    }

    /// <summary>
    /// The end of an error message that says why a file is not found at this path: the path has the file's ending or another case,
    /// or the file is of a kind that is not read, such as MP3. Empty when there is no such file.
    /// </summary>
    public static string ExplainMissing(string path, Type kind)
    {
        string[] endings =
        [
            .. AssetImporters.All.Where(importer => importer.Fits(kind)).Select(static it => it.Ending).Distinct(),
        ];
        bool DiffersInCase(string file) =>
            !file.StartsWith(path, StringComparison.Ordinal)
            && endings.Any(ending => file.Equals(path + ending, StringComparison.OrdinalIgnoreCase));
        if (Folder.Files.FirstOrDefault(DiffersInCase) is { } misspelt)
            return $": the file is called \"{misspelt}\"";
        if (AssetImporters.EndingOf(path) is { } written && endings.Contains(written) && Folder.Files.Contains(path))
            return $": leave out its ending {written}";

        string? foreign = Folder
            .Files.Where(file => file == path || file.StartsWith(path + ".", StringComparison.Ordinal))
            .Where(static file => AssetImporters.EndingOf(file) is null)
            .Min(StringComparer.Ordinal);
        return foreign is null ? "" : $": \"{foreign}\" is not read, only {string.Join(" and ", endings)}";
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
    /// because the game may have changed them. It ends in a later frame: the garbage collector works in the background, since a
    /// full collection would hold up the frame for longer the larger the game is.
    /// </summary>
    public void ReleaseUnused()
    {
        EndRelease();
        _answers.Clear();
        _readAhead.Clear();
        _releasing = Loosen();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    /// <summary>Treats an asset as missing from now on, because using it showed that it is damaged.</summary>
    public void MarkDamaged(FerrowObject asset)
    {
        EndRelease();
        foreach (Asset file in _assets.Values)
            if (file.Whole == asset)
                file.Whole = null;
        _answers.Clear();
    }

    /// <summary>The large files that are already loaded.</summary>
    public IEnumerable<string> InMemory =>
        _assets
            .Keys.Concat(_releasing?.Keys ?? [])
            .Where(static key => !AssetImporter.IsHandwritten(key.File))
            .Select(static key => key.File);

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
            select (importer, whole, FindLoaded((whole + importer.Ending, importer.Kind)));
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
        if (FindLoaded((name, importer.Kind)) is { Whole: not { IsDestroyed: true } } known)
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
            asset.Whole = importer.Substitute?.Invoke(ContentFolder.TitleOf(path));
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

    /// <summary>The cached asset of a file. One that was about to be released is kept.</summary>
    private Asset? FindLoaded((string File, Type Kind) key)
    {
        if (_assets.TryGetValue(key, out Asset? known))
            return known;
        if (_releasing?.Take(key) is { } used)
            _assets.Add(key, known = used);
        return known;
    }

    private void EndRelease()
    {
        if (_releasing is null)
            return;
        foreach ((string, Type) key in _releasing.Keys.ToArray())
            FindLoaded(key);
        _releasing = null;
    }

    /// <summary>Switches to weak references for what can be read from its file again.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)] // so that no local variable keeps an asset alive
    private ReleasingAssets Loosen()
    {
        var loose = new ReleasingAssets();
        OrderedDictionary<(string, Type), Asset> kept = []; // since removing from the old one would take long
        foreach (((string File, Type Kind) key, Asset asset) in _assets)
        {
            if (asset.Whole is null || AssetImporter.IsHandwritten(key.File))
                kept.Add(key, asset);
            else
                loose.Add(key, asset);
        }
        _assets = kept;
        return loose;
    }
}
