namespace Ferrow;

/// <summary>Imports the files with one extension as assets of one type.</summary>
/// <param name="Import">Makes the asset, on the main thread.</param>
/// <param name="Read">
/// For large files: reads the data from disk, on any thread; the importer gets it with <see cref="AssetFile.Take{T"/>}.
/// </param>
internal sealed record AssetImporter(
    string Ending,
    Type Kind,
    Func<AssetFile, FerrowObject?> Import,
    Func<string, object>? Read = null
)
{
    /// <summary>The kinds of its parts that a search through a folder finds beside the whole: a model's materials.</summary>
    public Type[] PartKinds { get; init; } = [];

    /// <summary>Makes what stands for a damaged file, from the asset's name; without it, the asset reads as missing.</summary>
    public Func<string, FerrowObject>? Substitute { get; init; }

    /// <summary>Whether this importer can satisfy a request for the given type.</summary>
    public bool Fits(Type kind) => Kind.IsAssignableFrom(kind) || kind.IsAssignableFrom(Kind);

    /// <summary>
    /// A mistake in hand-written JSON is reported to the author; any other bad file counts as damaged and loads as missing.
    /// </summary>
    public static bool IsHandwritten(string file) => file.EndsWith(".json", StringComparison.Ordinal);
}
