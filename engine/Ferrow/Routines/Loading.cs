namespace Ferrow;

/// <summary>Something that ends in a later frame; a routine can yield it to wait for that.</summary>
public abstract class Loading
{
    public bool IsDone { get; private protected set; }
    public bool IsFailed { get; private protected set; }

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; private protected set; }
}
