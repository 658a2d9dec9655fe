using System.Diagnostics;
using System.Text.Json;

namespace Ink.Benchmarks;

/// <summary>Reads the same stories with Ink and with inkjs, one after the other on the same machine, and prints both.</summary>
internal static class Comparison
{
    private const int Rounds = 7;

    public static void Run(string folder)
    {
        Console.WriteLine($"{"",-22}{"Ink",12}{"inkjs",12}{"",10}");
        foreach ((string story, int lines) in (ReadOnlySpan<(string, int)>)[("talk", 20_000), ("novel", 20_000)])
        {
            Result ours = Play(File.ReadAllText(Path.Combine(folder, $"{story}.json")), lines);
            Result theirs = PlayWithInkjs(folder, story, lines);
            if (ours.Letters != theirs.Letters) throw new InvalidOperationException($"They read different texts: {ours} and {theirs}");
            Print($"{story}, lines a second", lines / ours.Read * 1000, lines / theirs.Read * 1000, ours.Read, theirs.Read);
            Print($"{story}, ms to open", ours.Open, theirs.Open, ours.Open, theirs.Open);
        }
    }

    private static Result Play(string json, int lines)
    {
        Result best = new(double.MaxValue, double.MaxValue, 0);
        for (int round = 0; round < Rounds; round++)
        {
            long start = Stopwatch.GetTimestamp();
            Story story = new(json);
            double open = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            start = Stopwatch.GetTimestamp();
            long letters = Reading.Read(story, lines);
            double read = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            best = new Result(Math.Min(open, best.Open), Math.Min(read, best.Read), letters);
        }
        return best;
    }

    private static Result PlayWithInkjs(string folder, string story, int lines)
    {
        string script = Path.Combine(AppContext.BaseDirectory, "play.mjs");
        using Process node = Process.Start(new ProcessStartInfo("node", [script, folder, story, $"{lines}", $"{Rounds}"]) { RedirectStandardOutput = true })!;
        return JsonSerializer.Deserialize<Result>(node.StandardOutput.ReadToEnd(), JsonSerializerOptions.Web)!;
    }

    private static void Print(string what, double ours, double theirs, double ourTime, double theirTime) =>
        Console.WriteLine($"{what,-22}{ours,12:N0}{theirs,12:N0}{theirTime / ourTime,9:N0}x");

    private sealed record Result(double Open, double Read, long Letters);
}
