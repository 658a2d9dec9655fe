namespace TLW;

/// <summary>The timer of a fade or a volume change, in seconds.</summary>
internal readonly record struct Countdown(float Total, float Remaining)
{
    public Countdown(float total)
        : this(total, total) { }

    public bool IsRunning => Remaining > 0;

    /// <summary>From 0 at the start to 1 at the end.</summary>
    public float Progress => IsRunning && Total > 0 ? 1 - Remaining / Total : 1;

    public Countdown After(float seconds) => this with { Remaining = MathF.Max(0, Remaining - seconds) };
}
