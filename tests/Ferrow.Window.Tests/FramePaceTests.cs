/*
 * Drives the frame limiter with a simulated clock that moves only by the given work and by
 * sleeping, so the results are exact and no real time is spent. Each sleep lasts 0.7 ms longer
 * than asked. FrameAfter adds the work, lets BeginFrame sleep and returns the length of the frame.
 */
namespace Ferrow.Window.Tests;

/// <summary>In the window tests' collection, because a process has one run at a time.</summary>
[Collection(nameof(GameRun))]
public sealed class FramePaceTests : IDisposable
{
    private const double Overshoot = 0.0007;

    private readonly GameRun _run = new(new RunOptions());
    private readonly FramePace _pace;
    private double _now = 100;
    private int _sleeps;
    private int _readingsInFrame;

    public FramePaceTests() => _pace = new FramePace(ReadClock, Sleep, refreshRate: () => 50);

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// After 1 ms of work, one sleep of whole milliseconds makes a frame of 4.7 or 5.7 ms, not 5,
    /// so the average is right only if the error is carried over to later frames.
    /// </summary>
    [Theory]
    [InlineData(200, 1, 0.001, 0.005, true)] // the game's own limit, although every sleep overshoots
    [InlineData(-1, 1, 0.001, 0.019, true)] // a little faster than the display
    [InlineData(-1, 1, 0.020, 0.020, false)] // the driver's vsync has waited already
    [InlineData(-1, 0, 0.001, 0.001, false)] // no limit
    public void Frames_keep_the_pace_by_sleeping(int frameRate, int vSync, double work, double expectedFrame, bool sleeps)
    {
        const int Frames = 200;
        App.FrameRate = frameRate;
        Screen.VSync = vSync;

        double total = Enumerable.Range(0, Frames).Sum(_ => FrameAfter(work));

        Assert.Equal(expectedFrame, total / Frames, tolerance: 0.00002);
        Assert.Equal(sleeps ? Frames : 0, _sleeps);
    }

    [Fact]
    public void A_slow_frame_is_not_made_up_for_by_a_burst_of_fast_ones()
    {
        App.FrameRate = 50;
        Assert.Equal(1, FrameAfter(work: 1), tolerance: 0.00002);
        // The first frame was 980 ms late, yet the second still takes its full 20 ms.
        Assert.InRange(FrameAfter(work: 0.001), 0.020, 0.022);
    }

    private double FrameAfter(double work)
    {
        _now += work;
        _readingsInFrame = 0;
        return _pace.BeginFrame();
    }

    private double ReadClock()
    {
        // The clock stands still while it is read, so a busy wait would never end without this
        // limit.
        Assert.True(++_readingsInFrame < 10, "The limiter spins on the clock instead of sleeping.");
        return _now;
    }

    private void Sleep(int milliseconds)
    {
        _now += milliseconds / 1000.0 + Overshoot;
        _sleeps++;
    }
}
