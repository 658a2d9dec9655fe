/*
 * Gathers the measurements of one place and turns them into a row of a Markdown table. Frames go
 * into running totals, while each door keeps its own time, since the row lists them one by one.
 */
namespace Benchmarks;

/// <summary>What was measured in one scene, over all visits.</summary>
internal sealed class PlaceFigures
{
    private const double SlowFrame = 1.0 / 30;

    private readonly List<double> _doors = [];
    private long _peakKilobytes;
    private int _frames;
    private int _slowFrames;
    private double _seconds;
    private double _processorSeconds;
    private double _longestFrame;

    public static string Heading =>
        "| Place | Peak memory | Frames a second | Processor time a frame | Frames over 33 ms | Longest frame | Each door into it, ms |\n|---|---|---|---|---|---|---|";

    public void AddDoor(double seconds) => _doors.Add(seconds);

    /// <summary>
    /// A place can report several peaks, and the highest one stays.
    /// </summary>
    public void AddPeak(long kilobytes) => _peakKilobytes = Math.Max(_peakKilobytes, kilobytes);

    public void AddFrame(double seconds, double processorSeconds)
    {
        _frames++;
        _seconds += seconds;
        _processorSeconds += processorSeconds;
        _longestFrame = Math.Max(_longestFrame, seconds);
        // A frame of exactly 1/30 of a second does not count as slow.
        if (seconds > SlowFrame)
            _slowFrames++;
    }

    public string ToRow(string place)
    {
        // The cast cuts off fractions: 0.2509 seconds becomes 250.
        string doors = string.Join(", ", _doors.Select(static seconds => (int)(seconds * 1000)));
        // The cells follow the order of Heading. Without any frames, the two averages divide zero
        // by zero as doubles and print NaN instead of throwing.
        return FormattableString.Invariant(
            $"| {place} | {_peakKilobytes / 1024} MB | {_frames / _seconds:F1} | {_processorSeconds / _frames * 1000:F0} ms | {_slowFrames} of {_frames} | {_longestFrame * 1000:F0} ms | {doors} |"
        );
    }
}
