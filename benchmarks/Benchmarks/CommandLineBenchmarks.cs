using Corvel;
using Corvel.Tests;

namespace Benchmarks;

/// <summary>What does it cost to parse, bind and queue one command line of the story?</summary>
[MemoryDiagnoser]
public class CommandLineBenchmarks
{
    private const int LinesPerFrame = 20;

    private readonly ActionCustomRunInk _inkAction = new();
    private StoryRun _run = null!;

    [Params("<< 1.5", "$list(scene, Knock, async)")]
    public string Line { get; set; } = "";

    [GlobalSetup]
    public void Open()
    {
        _run = StoryRun.Open("Lines");
        _inkAction.AssignValues(null);
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    /// <summary>The figure includes a share of the frame that clears away the started lists' scene objects.</summary>
    [Benchmark(OperationsPerInvoke = LinesPerFrame)]
    public void ParseBindAndQueue()
    {
        for (int i = 0; i < LinesPerFrame; i++)
        {
            InkCommand command = InkCommand.Parse(Line, null);
            command.Bind();
            command.Run(_inkAction);
        }
        _run.Frames();
    }
}
