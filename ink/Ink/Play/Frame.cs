namespace Ink;

/// <summary>What a tunnel or a function call needs to know of itself to come back.</summary>
internal struct Frame
{
    public FrameKind Kind;

    /// <summary>Where the frame below goes on when this one ends.</summary>
    public int ReturnAddress;

    /// <summary>Where its temporary variables begin among those of the thread.</summary>
    public int FirstVariable;

    /// <summary>What had been printed when a function was called: line ends around its text are left out.</summary>
    public OutputMark Output;
}
