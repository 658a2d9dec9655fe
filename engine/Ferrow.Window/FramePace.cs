namespace Ferrow.Window;

/// <summary>
/// A frame limiter: caps the frame rate at the display's refresh rate. Where the driver has no vsync, the game would otherwise
/// render frames that are never shown and use all the CPU.
/// </summary>
/// <param name="clock">Seconds since any fixed moment.</param>
/// <param name="sleep">Blocks for at least this many milliseconds.</param>
/// <param name="refreshRate">Of the display that shows the window, in frames a second.</param>
internal sealed class FramePace(Func<double> clock, Action<int> sleep, Func<double> refreshRate)
{
    /// <summary>Slightly less than the refresh interval, so that the limiter adds no delay where vsync does work.</summary>
    private const double ShareOfDisplay = 0.95;

    private double _lastFrame = clock();
    private double _due = clock();

    /// <summary>Seconds since the last frame began.</summary>
    public double SinceLastFrame => clock() - _lastFrame;

    private double ShortestFrame =>
        App.FrameRate > 0 ? 1.0 / App.FrameRate
        : Screen.VSync == 0 ? 0
        : ShareOfDisplay / refreshRate();

    /// <summary>Sleeps until the next frame is due, and returns the seconds since the last one began.</summary>
    public double BeginFrame()
    {
        // Sleep overshoots by up to a millisecond. Counting from the last due time evens that out without a busy wait.
        double now = clock();
        _due = Math.Max(_due + ShortestFrame, now);
        if (_due > now)
            sleep((int)Math.Ceiling((_due - now) * 1000));
        double passed = SinceLastFrame;
        _lastFrame += passed;
        return passed;
    }
}
