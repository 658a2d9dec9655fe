/*
 * Times both engines on the talk and novel stories and prints a table with the ratio between them.
 * Each story is played first in this process and then in a Node process, with the same number of
 * lines and rounds. Both sides return their best times and a letter count, and the counts have to
 * agree before anything is printed for that story.
 */
using System.Diagnostics;
using System.Text.Json;

namespace Ink.Benchmarks;

/// <summary>Reads the same stories with Ink and with inkjs, one after the other on the same machine, and prints both.</summary>
internal static class Comparison
{
    private const int Lines = 20_000;
    private const int Rounds = 15;

    public static void Run(string folder)
    {
        Console.WriteLine($"{"", -28}{"Ink", 12}{"inkjs", 12}");
        (Result ours, Result theirs) = Play(folder, "talk");
        // The ratio is their time divided by ours: 1.2 seconds against 0.1 prints as 12 times
        // faster.
        Print("talk: lines a second", (int)(Lines / ours.Read), (int)(Lines / theirs.Read), theirs.Read / ours.Read);
        (ours, theirs) = Play(folder, "novel");
        Print("novel: lines a second", (int)(Lines / ours.Read), (int)(Lines / theirs.Read), theirs.Read / ours.Read);
        Print("novel: seconds to open", ours.Open, theirs.Open, theirs.Open / ours.Open);
    }

    private static (Result Ours, Result Theirs) Play(string folder, string story)
    {
        Result ours = PlayWithInk(File.ReadAllText(Path.Combine(folder, $"{story}.json")));
        Result theirs = PlayWithInkjs(folder, story);
        return ours.Letters == theirs.Letters
            ? (ours, theirs)
            : throw new InvalidOperationException($"They read different texts: {ours} and {theirs}");
    }

    private static Result PlayWithInk(string json)
    {
        // Starts at the largest value, so that the first round replaces both times.
        Result best = new(double.MaxValue, double.MaxValue, 0);
        for (int round = 0; round < Rounds; round++)
        {
            long start = Stopwatch.GetTimestamp();
            // A new story in each round makes reading start from the beginning again, with the
            // same choices and letters.
            Story story = new(json);
            double open = Stopwatch.GetElapsedTime(start).TotalSeconds;
            start = Stopwatch.GetTimestamp();
            long letters = Reading.Read(story, Lines);
            double read = Stopwatch.GetElapsedTime(start).TotalSeconds;
            // The two minimums are taken separately, so the best opening and the best reading may
            // come from different rounds.
            best = new Result(Math.Min(open, best.Open), Math.Min(read, best.Read), letters);
        }
        return best;
    }

    private static Result PlayWithInkjs(string folder, string story)
    {
        string script = Path.Combine(AppContext.BaseDirectory, "play.mjs");
        using Process node = Process.Start(
            new ProcessStartInfo("node", [script, folder, story, $"{Lines}", $"{Rounds}"]) { RedirectStandardOutput = true }
        )!;
        // Reading to the end waits until the script has closed its output. The web options match
        // its lower-case names, such as open, to the record's properties.
        return JsonSerializer.Deserialize<Result>(node.StandardOutput.ReadToEnd(), JsonSerializerOptions.Web)!;
    }

    private static void Print(string what, double ours, double theirs, double timesFaster) =>
        Console.WriteLine($"{what, -28}{ours, 12:#,0.##}{theirs, 12:#,0.##}{timesFaster, 8:0} times faster");

    /// <summary>The best times in seconds, and how many letters were read: the same in both, or the comparison means nothing.</summary>
    private sealed record Result(double Open, double Read, long Letters);
}
