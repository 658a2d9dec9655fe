namespace Ferrow;

/// <summary>What a routine waits for. <see cref="Other"/> is a load or another routine.</summary>
internal enum WaitKind
{
    Frame,
    Seconds,
    RealSeconds,
    Step,
    FrameEnd,
    Other,
}
