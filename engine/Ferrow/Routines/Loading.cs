namespace Ferrow;

/// <summary>An asynchronous operation; a coroutine can yield it to wait for its end.</summary>
public abstract class Loading
{
    /// <summary>True once it has ended, with or without success.</summary>
    public bool IsDone { get; private protected set; }

    /// <summary>True when it has ended without a result.</summary>
    public bool IsFailed { get; private protected set; }

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; private protected set; }
}
