using System.Text.Json;

namespace Ferrow;

/// <summary>A content file from which an asset is being made.</summary>
internal sealed class AssetFile(string path, AssetImporter importer, AssetStore store, Asset asset)
{
    /// <summary>The asset's path: "Art/door".</summary>
    public string Path => path;

    /// <summary>The asset's name: "door".</summary>
    public string Title => ContentFolder.TitleOf(path);

    /// <summary>The file as errors call it: "Art/door.png".</summary>
    public string Name => path + importer.Ending;

    public string ReadText() => ContentFiles.ReadText(PathOnDisk(Name));

    public JsonElement ReadJson() => ContentFiles.ReadJson(PathOnDisk(Name), Name);

    /// <summary>What the importer's Read makes of the file; a worker may have done it already.</summary>
    public T Take<T>() => (T)(store.TakeReadAhead(Name) ?? importer.Read!(PathOnDisk(Name)));

    /// <summary>Makes an object of this class, or of the one that the file names with "type", and sets its fields.</summary>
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

    /// <summary>What a file of the same path and another ending says; without one, the defaults.</summary>
    public T ReadBeside<T>(string ending)
        where T : class, new()
    {
        string name = path + ending;
        if (!GameRun.Current.Content.Has(name))
            return new T();
        var reader = new ContentReader(name);
        return (T)reader.Guard(() => reader.ReadObject(ContentFiles.ReadJson(PathOnDisk(name), name), ContentType.Of(typeof(T))));
    }

    /// <summary>Lets others find the asset before it is complete: assets may refer to each other in circles.</summary>
    public void Keep(FerrowObject whole)
    {
        whole.Name = Title;
        asset.Whole = whole;
    }

    /// <summary>Adds a part that is found by its own name: "Art/walk:walk_3" is a frame of a sheet, "Sounds/main:Music" a mixer's group.</summary>
    public void KeepPart(FerrowObject part) => asset.Parts.Add(part);

    private static string PathOnDisk(string name) => GameRun.Current.Content.FullPath(name);
}
