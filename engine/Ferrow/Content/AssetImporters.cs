namespace Ferrow;

/// <summary>
/// The table of asset kinds. A line names the file's ending, the kind of asset, and how it is made from an
/// <see cref="AssetFile"/>:
/// - <c>Json&lt;Thing&gt;(".thing.json")</c> makes a Thing and sets its public fields from the file. What a class keeps to
///   itself is opened with [DataMember(Name = "steps")] on the hidden field. Most kinds need no more.
/// - <c>new(".ogg", typeof(AudioClip), static file => ...)</c> makes it by hand, from <c>file.ReadBytes()</c>, ReadText() or
///   ReadJson(). An exception there means that the file is damaged: it is logged, and the asset reads as missing.
/// The store names the asset after its file, keeps it, and gives everybody the same one. A file may serve several kinds; who
/// asks without saying which (a field that takes any FerrowObject) gets the first in this table.
/// </summary>
internal static class AssetImporters
{
    public static readonly AssetImporter[] All =
    [
        new(ObjectBuilder.TemplateEnding, typeof(GameObject), ObjectBuilder.ReadTemplate),
        new(".asset.json", typeof(DataAsset), static file => file.Read(typeof(DataAsset))),
        Json<Clip>(".clip.json"),
        Json<AnimatorController>(".animator.json"),
        Json<SkeletonData>(".skeleton.json"),
        Json<Timeline>(".timeline.json"),
        Json<Mixer>(".mixer.json"),
        Json<InputMap>(".input.json"),
        .. Text(".txt", ".json", ".csv", ".xml"),
    ];

    /// <summary>The longest ending that a file has: "Managers/Menus.asset.json" is no text.</summary>
    public static string? EndingOf(string file) =>
        All.Select(static importer => importer.Ending).Append(ObjectBuilder.SceneEnding)
            .Where(ending => file.EndsWith(ending, StringComparison.Ordinal)).MaxBy(static ending => ending.Length);

    private static AssetImporter Json<T>(string ending) where T : FerrowObject => new(ending, typeof(T), static file => file.Read(typeof(T)));

    private static IEnumerable<AssetImporter> Text(params string[] endings) =>
        endings.Select(static ending => new AssetImporter(ending, typeof(TextAsset), static file => new TextAsset(file.ReadText())));
}
