namespace Ferrow;

/// <summary>How files with one ending become assets of one kind.</summary>
internal sealed record AssetImporter(string Ending, Type Kind, Func<AssetFile, FerrowObject?> Import)
{
    /// <summary>JSON is written by authors, who are told what is wrong; other files are only damaged, and read as missing.</summary>
    public bool IsWritten => Ending.EndsWith(".json", StringComparison.Ordinal);

    /// <summary>Whether somebody who asks for this kind may be answered from here.</summary>
    public bool Fits(Type kind) => Kind.IsAssignableFrom(kind) || kind.IsAssignableFrom(Kind);
}
