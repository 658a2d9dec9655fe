namespace Ink;

/// <summary>What a tunnel or a function call needs to know of itself to come back.</summary>
internal struct Frame
{
    /// <summary>A function's output counts from here on for the trimming of its line ends; before it printed on a line of its own.</summary>
    public const int NoOutput = -1;

    public FrameKind Kind;

    /// <summary>Where the frame below goes on when this one ends.</summary>
    public int ReturnAddress;

    /// <summary>Where its temporary variables begin among those of the thread.</summary>
    public int FirstVariable;

    /// <summary>How much had been printed when a function was called.</summary>
    public int OutputStart;
}

internal enum FrameKind : byte
{
    Flow,
    Tunnel,
    Function,
    /// <summary>A function called by the host: when it returns, nothing goes on.</summary>
    HostFunction,
}
