namespace Ferrow;

/// <summary>The assets of a run by their paths: each is made once, and everybody gets the same one.</summary>
internal sealed class AssetStore
{
    private readonly Dictionary<(string File, Type Kind), FerrowObject?> _assets = [];         // null: the file is damaged
    private readonly Dictionary<(string File, Type Kind), List<FerrowObject>> _parts = [];     // frames of a sheet, groups of a mixer
    private readonly List<(string File, Type Kind)> _order = [];                               // as they were read
    private readonly Dictionary<(string Path, Type Kind), FerrowObject?> _answers = [];

    /// <summary>Ends the loads that have finished since the last frame.</summary>
    public void Update() { }

    /// <summary>The asset at this path; null when there is none of this kind. A component's kind finds it on a template.</summary>
    public FerrowObject? Find(string path, Type kind)
    {
        if (_answers.TryGetValue((path, kind), out FerrowObject? known) && known is not { IsDestroyed: true }) return known;
        FerrowObject? found = typeof(Component).IsAssignableFrom(kind)
            ? (Find(path, typeof(GameObject)) as GameObject)?.Components.FirstOrDefault(kind.IsInstanceOfType)
            : Search(path, kind);
        _answers[(path, kind)] = found;
        return found;
    }

    /// <summary>The asset that a content file refers to. Only a damaged file reads as missing, for that has been reported.</summary>
    public FerrowObject? Need(string path, Type kind, ContentReader reader)
    {
        if (Find(path, kind) is { } found) return found;
        string file = path.Split(':')[0];
        if (AssetImporters.All.Any(importer => importer.Fits(kind) && _assets.TryGetValue((file + importer.Ending, importer.Kind), out FerrowObject? asset) && asset is null)) return null;
        throw reader.Fail(Find(path, typeof(FerrowObject)) is { } other
            ? $"\"{path}\" is a {other.GetType().Name}, not a {kind.Name}"
            : $"there is no {kind.Name} \"{path}\"");
    }

    /// <summary>Replaces the list's content with all assets of this kind in a folder and those below it, in path order.</summary>
    public void FindAll<T>(List<T> into, string folder) where T : FerrowObject
    {
        into.Clear();
        string start = folder is "" or "/" ? "" : folder.TrimEnd('/') + "/";
        foreach (string file in Folder.Files.Where(file => file.StartsWith(start, StringComparison.Ordinal)).Order(StringComparer.Ordinal))
        {
            string? ending = AssetImporters.EndingOf(file);
            foreach (AssetImporter importer in AssetImporters.All)
            {
                if (importer.Ending != ending || !importer.Fits(typeof(T))) continue;
                FerrowObject? asset = Import(importer, file[..^importer.Ending.Length]);
                if (_parts.TryGetValue((file, importer.Kind), out List<FerrowObject>? parts)) into.AddRange(parts.OfType<T>());
                else if (asset is T fitting) into.Add(fitting);
            }
        }
    }

    private static ContentFolder Folder => GameRun.Current.Content;

    private FerrowObject? Search(string path, Type kind)
    {
        int colon = path.IndexOf(':');
        string file = colon < 0 ? path : path[..colon];
        foreach (AssetImporter importer in AssetImporters.All)
        {
            if (colon < 0 && !importer.Fits(kind)) continue;
            if (!Folder.Has(file + importer.Ending)) continue;
            FerrowObject? asset = Import(importer, file);
            if (colon >= 0) asset = _parts.GetValueOrDefault((file + importer.Ending, importer.Kind))?.Find(part => path.AsSpan(colon + 1).SequenceEqual(part.Name));
            if (kind.IsInstanceOfType(asset)) return asset;
        }
        return null;
    }

    private FerrowObject? Import(AssetImporter importer, string path)
    {
        string name = path + importer.Ending;
        var key = (name, importer.Kind);
        if (_assets.TryGetValue(key, out FerrowObject? known) && known is not { IsDestroyed: true }) return known;
        int alreadyThere = _order.Count;
        List<FerrowObject> parts = [];
        var file = new AssetFile(path, importer.Ending, Keep, parts.Add);
        try
        {
            FerrowObject? asset = importer.Import(file);
            Keep(asset);
            return asset;
        }
        catch (Exception exception) when (!importer.IsWritten && exception is not ContentException)
        {
            Log.Error($"{name}: the file is damaged: {exception.Message}");
            Keep(null);
            return null;
        }
        catch (Exception exception)
        {
            Forget(alreadyThere);
            if (exception is ContentException) throw;
            throw new ContentException($"{name}: {exception.Message}");
        }

        void Keep(FerrowObject? asset)
        {
            if (asset is not null && !parts.Contains(asset)) asset.Name = ContentFolder.TitleOf(path);
            if (!_assets.ContainsKey(key)) _order.Add(key);
            _assets[key] = asset;
            if (parts.Count > 0) _parts[key] = parts;
        }
    }

    /// <summary>Takes back what a failed file brought in, for it may refer to what was never finished.</summary>
    private void Forget(int from)
    {
        foreach ((string File, Type Kind) key in _order.Skip(from))
        {
            _assets.Remove(key);
            _parts.Remove(key);
        }
        _order.RemoveRange(from, _order.Count - from);
        _answers.Clear();
    }
}
