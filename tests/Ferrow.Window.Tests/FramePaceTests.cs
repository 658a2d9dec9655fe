using System.Diagnostics;

namespace Ferrow.Window.Tests;

/// <summary>In the window tests' collection, because a process has one run at a time.</summary>
[Collection(nameof(GameRun))]
public class FramePaceTests
{
    private const string ThreadStatistics = "/proc/thread-self/stat";

    [Fact]
    public void Waiting_for_the_next_frame_takes_next_to_no_processor_time()
    {
        Assert.SkipUnless(File.Exists(ThreadStatistics), "The thread's processor time is read from /proc.");
        using var run = new GameRun(new RunOptions());
        App.FrameRate = 200;
        var clock = Stopwatch.StartNew();
        var pace = new FramePace(window: 0);
        pace.BeginFrame();
        double before = ThreadSeconds();
        for (int frame = 0; frame < 200; frame++)
            pace.BeginFrame();
        Assert.InRange(ThreadSeconds() - before, 0, 0.15); // spinning for 1.5 ms of each frame would take 0.3
        Assert.True(clock.Elapsed.TotalSeconds >= 1);
    }

    /// <summary>User and system time: the 12th and 13th field after the thread's name, in hundredths of a second.</summary>
    private static double ThreadSeconds()
    {
        string[] fields = File.ReadAllText(ThreadStatistics).Split(") ")[^1].Split(' ');
        return (long.Parse(fields[11]) + long.Parse(fields[12])) / 100.0;
    }
}
