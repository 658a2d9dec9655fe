namespace Ink;

/// <summary>A call stack frame of a tunnel or function.</summary>
internal struct Frame
{
    public FrameKind Kind;

    /// <summary>Where the caller continues when this frame returns.</summary>
    public int ReturnAddress;

    /// <summary>Where its temporary variables begin among those of the thread.</summary>
    public int FirstVariable;

    /// <summary>The output position when a function was called, for trimming the line ends around its text.</summary>
    public OutputMark Output;
}
