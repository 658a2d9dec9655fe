using System.Text.Json;

namespace Ferrow;

/// <summary>A content file from which an asset is being made.</summary>
/// <param name="name">Its path in the content folder, for errors: "Art/door.png".</param>
/// <param name="path">Where it is on the disk.</param>
/// <param name="keep">Takes the asset into the store.</param>
/// <param name="keepPart">Takes a part of it into the store.</param>
internal sealed class AssetFile(string name, string path, Action<FerrowObject> keep, Action<FerrowObject> keepPart)
{
    public string Name => name;
    public string FullPath => path;

    public byte[] ReadBytes() => File.ReadAllBytes(path);
    public string ReadText() => ContentFiles.ReadText(path);
    public JsonElement ReadJson() => ContentFiles.ReadJson(path, name);

    /// <summary>Lets others find the asset before it is complete: assets may refer to each other in circles.</summary>
    public void Keep(FerrowObject asset) => keep(asset);

    /// <summary>Adds a part that is found by its own name: "Art/walk:walk_3" is a frame of a sheet, "Sounds/main:Music" a mixer's group.</summary>
    public void KeepPart(FerrowObject part) => keepPart(part);

    /// <summary>Makes an asset of this kind, or of the one that the file names with "type", and sets its fields.</summary>
    public FerrowObject Read(Type kind) =>
        (FerrowObject)new ContentReader(name).ReadObject(ReadJson(), ContentType.Of(kind), keep: Keep);
}
