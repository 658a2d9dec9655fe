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

    /// <summary>Seconds since the last frame began.</summary>
    public double SinceLastFrame => _clock.Elapsed.TotalSeconds - _lastFrame;

    private double ShortestFrame =>
        App.FrameRate > 0 ? 1.0 / App.FrameRate
        : Screen.VSync == 0 ? 0
        : ShareOfDisplay / Sdl.RefreshRateOf(window);

    /// <summary>Rests until the next frame is due, and answers how many seconds after the last one that is.</summary>
    public double BeginFrame()
    {
        double shortest = ShortestFrame,
            passed = SinceLastFrame;
        while (passed < shortest)
        {
            Thread.Sleep(shortest - passed > 0.002 ? 1 : 0);
            passed = SinceLastFrame;
        }
        _lastFrame += passed;
        return passed;
    }
}
