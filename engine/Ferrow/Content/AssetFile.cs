using System.Text.Json;

namespace Ferrow;

/// <summary>A content file from which an asset is being made.</summary>
/// <param name="path">The asset's path: "Art/door".</param>
/// <param name="ending">What the file adds to it: ".png".</param>
/// <param name="keep">Takes the asset into the store.</param>
/// <param name="keepPart">Takes a part of it into the store.</param>
internal sealed class AssetFile(string path, string ending, Action<FerrowObject> keep, Action<FerrowObject> keepPart)
{
    public string Path => path;
    /// <summary>The asset's name.</summary>
    public string Title => ContentFolder.TitleOf(path);
    /// <summary>The file as errors call it.</summary>
    public string Name => path + ending;
    public string PathOnDisk => GameRun.Current.Content.FullPath(Name);

    public byte[] ReadBytes() => File.ReadAllBytes(PathOnDisk);
    public string ReadText() => ContentFiles.ReadText(PathOnDisk);
    public JsonElement ReadJson() => ContentFiles.ReadJson(PathOnDisk, Name);

    /// <summary>Makes an object of this class, or of the one that the file names with "type", and sets its fields.</summary>
    public T Read<T>() where T : class => Read<T>(Name);

    /// <summary>What a file of the same path and another ending says; without one, the defaults.</summary>
    public T ReadBeside<T>(string otherEnding) where T : class, new() =>
        GameRun.Current.Content.Has(path + otherEnding) ? Read<T>(path + otherEnding) : new T();

    /// <summary>Lets others find the asset before it is complete: assets may refer to each other in circles.</summary>
    public void Keep(FerrowObject asset) => keep(asset);

    /// <summary>Adds a part that is found by its own name: "Art/walk:walk_3" is a frame of a sheet, "Sounds/main:Music" a mixer's group.</summary>
    public void KeepPart(FerrowObject part) => keepPart(part);

    private T Read<T>(string name) where T : class
    {
        JsonElement json = ContentFiles.ReadJson(GameRun.Current.Content.FullPath(name), name);
        return (T)new ContentReader(name).ReadObject(json, ContentType.Of(typeof(T)), keep: it =>
        {
            if (it is FerrowObject asset) Keep(asset);
        });
    }
}
