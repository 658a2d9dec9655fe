namespace Ink.Benchmarks;

/// <summary>What does it cost to read a story, line by line, choosing one option after the other?</summary>
[MemoryDiagnoser]
public class Reading
{
    private const int Lines = 1000;

    private Story _story = null!;

    [GlobalSetup]
    public void Open() => _story = new Story(Stories.Read("talk"));

    [Benchmark(OperationsPerInvoke = Lines)]
    public long ALine() => Read(_story, Lines);

    /// <summary>Reads a number of lines and returns their total length.</summary>
    public static long Read(Story story, int lines)
    {
        long letters = 0;
        for (int line = 0, turn = 0; line < lines; )
        {
            if (story.CanContinue)
            {
                letters += story.Continue().Length;
                line++;
            }
            else
                story.Choose(turn++ % story.CurrentChoices.Count);
        }
        return letters;
    }
}
