namespace Ferrow;

/// <summary>What a coroutine yields to wait. It is immutable, so one instance can serve many coroutines.</summary>
public sealed class Wait
{
    private Wait(WaitKind kind) => Kind = kind;

    /// <summary>Waits for a number of seconds of game time, or of real time.</summary>
    public Wait(float seconds, bool realTime = false)
        : this(realTime ? WaitKind.RealSeconds : WaitKind.Seconds) => Seconds = seconds;

    /// <summary>Waits until after the next physics step.</summary>
    public static Wait Step { get; } = new(WaitKind.Step);

    /// <summary>Waits until the frame has been drawn.</summary>
    public static Wait FrameEnd { get; } = new(WaitKind.FrameEnd);

    internal WaitKind Kind { get; }
    internal float Seconds { get; }
}
