namespace Ferrow;

/// <summary>
/// The table of asset importers. An entry gives the file extension, the asset type, and how the asset is made from an
/// <see cref="AssetFile"/>:
/// - <c>Json&lt;Thing&gt;(".thing.json")</c> makes a Thing and sets its public fields from the file. A private field is exposed
///   with [DataMember(Name = "steps")]. Most kinds need no more.
/// - <c>new(".ttf", typeof(Font), ReadFont, static path => ...)</c> makes it by hand: the last function reads the
///   file, on any thread, and ReadFont makes the asset of what it gets from <c>file.Take&lt;T&gt;()</c>. An exception means that
///   the file is damaged, or, if it is a NotSupportedException, of the wrong kind: it is logged, and the asset reads as missing,
///   or as its importer's substitute.
///   <c>file.Read&lt;Thing&gt;()</c> reads JSON into any class.
/// The store names the asset after its file and caches it. A file may match several types; a request without a specific type (a
/// field that takes any FerrowObject) gets the first in this table.
/// </summary>
internal static class AssetImporters
{
    public static readonly AssetImporter[] All =
    [
        new(ObjectBuilder.TemplateEnding, typeof(GameObject), ObjectBuilder.ReadTemplate),
        Model(".glb"),
        Model(".gltf"),
        Json<DataAsset>(".asset.json"),
        new(".png", typeof(Sprite), SpriteSheet.Read),
        new(".jpg", typeof(Sprite), SpriteSheet.Read),
        new(".png", typeof(Texture), ReadTexture, static path => new ImageFile(path)),
        new(".jpg", typeof(Texture), ReadTexture, static path => new ImageFile(path)),
        new(".avi", typeof(VideoClip), static file => new VideoClip(file)),
        Sound(".ogg", static path => OggReader.Open(path, GameRun.Current.Content.NameOf(path))),
        Sound(".wav", static path => WavReader.Open(path, GameRun.Current.Content.NameOf(path))),
        new(".mixer.json", typeof(Mixer), ReadMixer),
        Json<Material>(".material.json"),
        Json<Clip>(".clip.json"),
        Json<AnimatorController>(".animator.json"),
        Json<SkeletonData>(".skeleton.json"),
        Json<Timeline>(".timeline.json"),
        Json<InputMap>(".input.json"),
        new(".ttf", typeof(Font), ReadFont, static path => FontFile.Read(File.ReadAllBytes(path))),
        new(".otf", typeof(Font), ReadFont, static path => FontFile.Read(File.ReadAllBytes(path))),
        Text(".txt"),
        Text(".csv"),
        Text(".xml"),
        Text(".json"),
    ];

    // Files that are read along with others and are not assets themselves.
    private static readonly string[] _otherEndings =
    [
        ObjectBuilder.SceneEnding,
        SpriteSheet.Ending,
        ModelImporter.SettingsEnding,
    ];

    /// <summary>
    /// The longest known extension of a file, so that "Managers/Menus.asset.json" is not taken for a text asset.
    /// </summary>
    public static string? EndingOf(string file) =>
        All.Select(static importer => importer.Ending)
            .Concat(_otherEndings)
            .Where(ending => file.EndsWith(ending, StringComparison.Ordinal))
            .MaxBy(static ending => ending.Length);

    private static AssetImporter Json<T>(string ending)
        where T : FerrowObject => new(ending, typeof(T), static file => file.Read<T>());

    private static AssetImporter Model(string ending) =>
        new(ending, typeof(GameObject), ModelImporter.Import, ModelImporter.Parse)
        {
            PartKinds = [typeof(Mesh), typeof(Material), typeof(Texture), typeof(Clip)],
        };

    private static AssetImporter Text(string ending) =>
        new(ending, typeof(TextAsset), static file => new TextAsset(file.ReadText()));

    private static AssetImporter Sound(string ending, Func<string, ISoundReader> open) =>
        new(ending, typeof(AudioClip), static file => new AudioClip(file.Title, file.Take<ISoundReader>()), open)
        {
            Substitute = static title => new AudioClip(title, new Silence()),
        };

    private static Texture ReadTexture(AssetFile file) => new(file.Take<ImageFile>());

    private static Font ReadFont(AssetFile file) => new(file.Take<FontFile>());

    private static Mixer ReadMixer(AssetFile file)
    {
        var mixer = new Mixer(file.Title, file.Read<MixerFile>());
        foreach (MixerGroup group in mixer.Groups)
            file.KeepPart(group);
        foreach (string snapshot in mixer.Snapshots)
            file.KeepPart(mixer.FindSnapshot(snapshot)!);
        return mixer;
    }
}
