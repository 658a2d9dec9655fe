using System.Diagnostics;

namespace Ferrow.Window;

/// <summary>
/// Lets frames follow each other no faster than the display shows them. Where the driver does not wait for the display by
/// itself, the game would draw pictures that nobody sees and keep the whole machine busy.
/// </summary>
internal sealed class FramePace(nint window)
{
    /// <summary>A little less than the display's own time, so that a driver which does wait is never kept waiting by us.</summary>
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
