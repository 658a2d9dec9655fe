namespace Ferrow;

/// <summary>What a routine yields to go on later. It carries no state of its own: one can serve many routines at once.</summary>
public sealed class Wait
{
    private Wait(WaitKind kind) => Kind = kind;

    /// <summary>Waits so many seconds of game time, or of real time.</summary>
    public Wait(float seconds, bool realTime = false)
        : this(realTime ? WaitKind.RealSeconds : WaitKind.Seconds) => Seconds = seconds;

    /// <summary>Until the next physics step has been made.</summary>
    public static Wait Step { get; } = new(WaitKind.Step);

    /// <summary>Until the frame's picture has been shown.</summary>
    public static Wait FrameEnd { get; } = new(WaitKind.FrameEnd);

    internal WaitKind Kind { get; }
    internal float Seconds { get; }
}
