namespace Ferrow;

/// <summary>What a coroutine waits for. <see cref="Other"/> is a load or another coroutine.</summary>
internal enum WaitKind
{
    Frame,
    Seconds,
    RealSeconds,
    Step,
    FrameEnd,
    Other,
}
