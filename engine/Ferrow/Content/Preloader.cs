using System.Text.Json;

namespace Ferrow;

/// <summary>
/// Reads a content file and all files that it leads to on a worker, so that building what they describe takes the main thread
/// only a moment.
/// </summary>
internal sealed class Preloader
{
    private readonly ContentFolder _folder;
    private readonly HashSet<string> _known = [];
    private readonly Queue<string> _waiting = new();
    private readonly Task _work;
    private volatile float _progress;

    public Preloader(ContentFolder folder, string file)
    {
        _folder = folder;
        Expect(file);
        _work = Task.Run(ReadAll);
    }

    /// <summary>From 0 to 1.</summary>
    public float Progress => _progress;

    /// <summary>Everything has been read, or could not be: the builder will say what is wrong.</summary>
    public bool IsDone => _work.IsCompleted;

    private void ReadAll()
    {
        while (_waiting.TryDequeue(out string? file))
        {
            if (file.EndsWith(".json", StringComparison.Ordinal)) Follow(ContentFiles.ReadJson(_folder.FullPath(file), file));
            _progress = Math.Max(_progress, 1 - (float)_waiting.Count / _known.Count);
        }
    }

    /// <summary>Any text in a file may be the path of an asset; if there is one, it is wanted soon.</summary>
    private void Follow(JsonElement json)
    {
        switch (json.ValueKind)
        {
            case JsonValueKind.Object:
                foreach (JsonProperty property in json.EnumerateObject()) Follow(property.Value);
                break;
            case JsonValueKind.Array:
                foreach (JsonElement item in json.EnumerateArray()) Follow(item);
                break;
            case JsonValueKind.String:
                string path = json.GetString()!.Split(':')[0];
                foreach (AssetImporter importer in AssetImporters.All) Expect(path + importer.Ending);
                break;
        }
    }

    private void Expect(string file)
    {
        if (_folder.Has(file) && _known.Add(file)) _waiting.Enqueue(file);
    }
}
