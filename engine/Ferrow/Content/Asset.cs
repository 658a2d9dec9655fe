namespace Ferrow;

/// <summary>What became of one file: an asset, perhaps with parts that have names of their own; nothing of a damaged one.</summary>
internal sealed class Asset
{
    public FerrowObject? Whole { get; set; }
    public List<FerrowObject> Parts { get; } = [];

    /// <summary>All its fields are set; before that it can be referred to, but not copied.</summary>
    public bool IsFinished { get; set; }
}
