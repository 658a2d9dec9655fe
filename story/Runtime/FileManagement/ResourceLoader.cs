/*
 * Finds assets by name or folder, and reads the settings and metadata JSON. Single lookups hand a
 * miss to Find.Miss along with throwOnFail, while an empty folder throws regardless. Blank
 * settings text is an error, but blank metadata gives an empty GameMetadata.
 */
namespace Corvel;

/// <summary>Loads assets and the two configuration files, with errors that name what is missing.</summary>
public static class ResourceLoader
{
    private const string Remedy = "make sure it is placed inside a Resources folder";

    public static T? Load<T>(string resourceName, bool throwOnFail = true)
        where T : FerrowObject =>
        Assets.Find<T>(resourceName)
        ?? Find.Miss<T>(throwOnFail, $"No {typeof(T).Name} resource \"{resourceName}\" found - {Remedy}");

    public static List<T> LoadAllInFolder<T>(string folderPath)
        where T : FerrowObject
    {
        List<T> found = [];
        Assets.FindAll(found, folderPath);
        return found.Count > 0 ? found : throw new InvalidOperationException($"Resource '{folderPath}' not found - {Remedy}");
    }

    public static ActionListAsset? LoadActionList(string name, bool throwOnFail = true) =>
        Assets.Find<ActionListAsset>(name)
        ?? Find.Miss<ActionListAsset>(throwOnFail, $"No \"{name}\" resource of type ActionListAsset found");

    public static GameSettings LoadGameSettings(string? json) =>
        string.IsNullOrWhiteSpace(json)
            ? throw new ArgumentException("Game settings content is empty")
            : JsonUtils.Deserialize<GameSettings>(json, JsonUtils.Usage.GameSettings);

    public static GameMetadata LoadGameMetadata()
    {
        // The editor reads the file from the content folder, where a missing file throws.
        // Elsewhere the text comes from the referenced asset, and an absent asset gives null,
        // which leads to the empty metadata below.
        string? json = App.IsEditor
            ? File.ReadAllText(Path.Combine(App.Content, LibraryConstants.Ink_GameMetadataFileName))
            : SettingsResolver.AssetReferences.gameMetadata?.Text;
        return string.IsNullOrWhiteSpace(json) ? new() : JsonUtils.Deserialize<GameMetadata>(json, JsonUtils.Usage.GameMetadata);
    }
}
