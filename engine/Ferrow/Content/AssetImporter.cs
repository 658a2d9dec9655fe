namespace Ferrow;

/// <summary>How files with one ending become assets of one kind.</summary>
/// <param name="Import">Makes the asset, on the main thread.</param>
/// <param name="Read">For large files: takes in what is on the disk, on any thread; the importer gets it with <see cref="AssetFile.Take{T}"/>.</param>
internal sealed record AssetImporter(
    string Ending,
    Type Kind,
    Func<AssetFile, FerrowObject?> Import,
    Func<string, object>? Read = null
)
{
    /// <summary>The kinds of its parts that a search through a folder finds beside the whole: a model's materials.</summary>
    public Type[] PartKinds { get; init; } = [];

    /// <summary>Whether somebody who asks for this kind may be answered from here.</summary>
    public bool Fits(Type kind) => Kind.IsAssignableFrom(kind) || kind.IsAssignableFrom(Kind);

    /// <summary>JSON is written by authors, who are told what is wrong; other files are only damaged, and read as missing.</summary>
    public static bool IsHandwritten(string file) => file.EndsWith(".json", StringComparison.Ordinal);
}
