using System.Diagnostics;

namespace Ferrow.Window;

/// <summary>
/// A frame limiter: caps the frame rate at the display's refresh rate. Where the driver has no vsync, the game would otherwise
/// render frames that are never shown and use all the CPU.
/// </summary>
internal sealed class FramePace(nint window)
{
    /// <summary>Slightly less than the refresh interval, so that the limiter adds no delay where vsync does work.</summary>
    private const double ShareOfDisplay = 0.95;

    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private double _lastFrame;
    private double _due;

    /// <summary>Seconds since the last frame began.</summary>
    public double SinceLastFrame => _clock.Elapsed.TotalSeconds - _lastFrame;

    private double ShortestFrame =>
        App.FrameRate > 0 ? 1.0 / App.FrameRate
        : Screen.VSync == 0 ? 0
        : ShareOfDisplay / Sdl.RefreshRateOf(window);

    /// <summary>Sleeps until the next frame is due, and returns the seconds since the last one began.</summary>
    public double BeginFrame()
    {
        // Sleep overshoots by up to a millisecond. Counting from the last due time evens that out without a busy wait.
        double now = _clock.Elapsed.TotalSeconds;
        _due = Math.Max(_due + ShortestFrame, now);
        if (_due > now)
            Thread.Sleep((int)Math.Ceiling((_due - now) * 1000));
        double passed = SinceLastFrame;
        _lastFrame += passed;
        return passed;
    }
}
