namespace Ferrow;

/// <summary>The present frame's time; every value stays the same until the next frame.</summary>
public static class Time
{
    /// <summary>Seconds of game time since the run began; they stand still at scale 0.</summary>
    public static float Now => (float)Clock.Now;

    /// <summary>Seconds of game time since the last frame; in a physics step, the step.</summary>
    public static float Delta => Clock.IsInStep ? Clock.Step : (float)Clock.Delta;

    public static float RealNow => (float)Clock.RealNow;
    public static float RealDelta => (float)Clock.RealDelta;

    /// <summary>The number of this frame; the first is 1.</summary>
    public static long Frame => Clock.Frame;

    /// <summary>How fast game time runs, from the next frame on. NaN and infinity are ignored.</summary>
    public static float Scale
    {
        get => Clock.Scale;
        set => Clock.Scale = float.IsFinite(value) ? Math.Max(0, value) : Clock.Scale;
    }

    /// <summary>The length of a physics step in seconds.</summary>
    public static float Step
    {
        get => Clock.Step;
        set => Clock.Step = float.IsFinite(value) ? Math.Max(0.001f, value) : Clock.Step;
    }

    private static Clock Clock => GameRun.Current.Clock;
}
