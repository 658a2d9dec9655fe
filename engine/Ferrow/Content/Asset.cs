namespace Ferrow;

/// <summary>The result of importing one file: an asset and any named sub-assets; empty for a damaged file that has no substitute.</summary>
internal sealed class Asset
{
    public FerrowObject? Whole { get; set; }
    public List<FerrowObject> Parts { get; } = [];

    /// <summary>True once all its fields are set; until then it can be referenced, but not copied.</summary>
    public bool IsFinished { get; set; }
}
