using System.Text.Json;

namespace Ferrow;

/// <summary>
/// Reads files and their dependencies on a worker thread, so that the main thread only has to create the assets and objects.
/// Errors in a file are reported at that later step. Of a picture only the header is read: a scene refers to many
/// that it does not show, so the display decodes each when it is first drawn.
/// </summary>
internal sealed class Preloader
{
    private readonly ContentFolder _folder = GameRun.Current.Content;
    private readonly AssetStore _assets = GameRun.Current.Assets;
    private readonly HashSet<string> _known;
    private readonly Queue<string> _waiting = new();
    private readonly Task _work;
    private volatile float _progress;

    /// <summary>Starts reading these files.</summary>
    public Preloader(params IEnumerable<string> files)
    {
        _known = [.. _assets.InMemory];
        foreach (string file in files)
            Expect(file);
        _work = Task.Run(ReadAll);

        // Headless frames take no real time, so the game time that passes during a load would depend on the machine's load.
        if (GameRun.Current.Display is PlainDisplay)
            _work.Wait();
    }

    /// <summary>From 0 to 1.</summary>
    public float Progress => _progress;
    public bool IsDone => _work.IsCompleted;

    private void ReadAll()
    {
        int read = 0;
        while (_waiting.TryDequeue(out string? file))
        {
            try
            {
                Read(file);
            }
            catch (Exception exception) when (exception is not OutOfMemoryException)
            {
                // The importer reads the file again and reports the error there.
            }
            read++;
            _progress = Math.Max(_progress, (float)read / (read + _waiting.Count));
        }
    }

    private void Read(string file)
    {
        if (AssetImporter.IsHandwritten(file))
        {
            // A text names no assets. Parsing a large one, such as a compiled story, would take far longer than loading it.
            if (AssetImporters.EndingOf(file) == ".json")
                return;
            Follow(ContentFiles.ReadJson(_folder.FullPath(file), file));
            return;
        }
        if (
            Array.Find(AssetImporters.All, importer =>
                importer.Read is not null && file.EndsWith(importer.Ending, StringComparison.Ordinal)
            )
            is not { } found
        )
            return;
        _assets.KeepReadAhead(file, found.Read!(_folder.FullPath(file)));
    }

    /// <summary>Any string in a file may be an asset path; if such an asset exists, it is preloaded too.</summary>
    private void Follow(JsonElement json)
    {
        switch (json.ValueKind)
        {
            case JsonValueKind.Object:
                foreach (JsonProperty property in json.EnumerateObject())
                    Follow(property.Value);
                break;
            case JsonValueKind.Array:
                foreach (JsonElement item in json.EnumerateArray())
                    Follow(item);
                break;
            case JsonValueKind.String:
                string path = json.GetString()!.Split(':')[0];
                foreach (AssetImporter importer in AssetImporters.All)
                    Expect(path + importer.Ending);
                break;
        }
    }

    private void Expect(string file)
    {
        if (_folder.Has(file) && _known.Add(file))
            _waiting.Enqueue(file);
    }
}
