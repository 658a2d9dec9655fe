namespace Ferrow;

/// <summary>The current frame's time; every value is constant until the next frame.</summary>
public static class Time
{
    /// <summary>Seconds of game time since the run began; it stops at time scale 0.</summary>
    public static float Now => (float)Clock.Now;

    /// <summary>The delta time: seconds of game time since the last frame, or the fixed timestep during a physics step.</summary>
    public static float Delta => Clock.IsInStep ? Clock.Step : (float)Clock.Delta;

    /// <summary>Seconds since the run began, whatever the time scale.</summary>
    public static float RealNow => (float)Clock.RealNow;

    /// <summary>Seconds since the last frame, whatever the time scale.</summary>
    public static float RealDelta => (float)Clock.RealDelta;

    /// <summary>The number of this frame; the first is 1.</summary>
    public static long Frame => Clock.Frame;

    /// <summary>How fast game time runs, from the next frame on. NaN and infinity are ignored.</summary>
    public static float Scale
    {
        get => Clock.Scale;
        set => Clock.Scale = float.IsFinite(value) ? Math.Max(0, value) : Clock.Scale;
    }

    /// <summary>The fixed timestep of physics, in seconds.</summary>
    public static float Step
    {
        get => Clock.Step;
        set => Clock.Step = float.IsFinite(value) ? Math.Max(0.001f, value) : Clock.Step;
    }

    private static Clock Clock => GameRun.Current.Clock;
}
