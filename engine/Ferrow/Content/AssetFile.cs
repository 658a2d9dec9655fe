using System.Text.Json;

namespace Ferrow;

/// <summary>A content file that is being imported.</summary>
internal sealed class AssetFile(string path, AssetImporter importer, AssetStore store, Asset asset)
{
    /// <summary>The asset's path: "Art/door".</summary>
    public string Path => path;

    /// <summary>The asset's name: "door".</summary>
    public string Title => ContentFolder.TitleOf(path);

    /// <summary>The file's name in error messages: "Art/door.png".</summary>
    public string Name => path + importer.Ending;

    public string ReadText() => ContentFiles.ReadText(PathOnDisk(Name));

    public JsonElement ReadJson() => ContentFiles.ReadJson(PathOnDisk(Name), Name);

    /// <summary>The result of the importer's Read function, which a worker thread may have run already.</summary>
    public T Take<T>() => (T)(store.TakeReadAhead(Name) ?? importer.Read!(PathOnDisk(Name)));

    /// <summary>Creates an object of this class, or of the one that the file names with "type", and sets its fields.</summary>
    public T Read<T>()
        where T : class
    {
        var reader = new ContentReader(Name);
        return (T)reader.Guard(() => reader.ReadObject(ReadJson(), ContentType.Of(typeof(T)), keep: it =>
                {
                    if (it is FerrowObject whole)
                        Keep(whole);
                }));
    }

    /// <summary>Reads the sidecar file with the same path and this extension; returns the defaults if there is none.</summary>
    public T ReadBeside<T>(string ending)
        where T : class, new()
    {
        string name = path + ending;
        if (!GameRun.Current.Content.Has(name))
            return new T();
        var reader = new ContentReader(name);
        return (T)reader.Guard(() => reader.ReadObject(ContentFiles.ReadJson(PathOnDisk(name), name), ContentType.Of(typeof(T))));
    }

    /// <summary>Registers the asset before it is complete, because assets may have circular references.</summary>
    public void Keep(FerrowObject whole)
    {
        whole.Name = Title;
        asset.Whole = whole;
    }

    /// <summary>
    /// Adds a named sub-asset: "Art/walk:walk_3" is a frame of a sprite sheet, "Sounds/main:Music" a mixer group.
    /// </summary>
    public void KeepPart(FerrowObject part) => asset.Parts.Add(part);

    private static string PathOnDisk(string name) => GameRun.Current.Content.FullPath(name);
}
