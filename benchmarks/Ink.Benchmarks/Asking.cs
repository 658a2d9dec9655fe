namespace Ink.Benchmarks;

/// <summary>What does it cost to query a story every frame?</summary>
[MemoryDiagnoser]
public class Asking
{
    private static readonly object _three = 3;

    private Story _story = null!;

    [GlobalSetup]
    public void Open()
    {
        _story = new Story(Stories.Read("talk"));
        Reading.Read(_story, 100);
    }

    [Benchmark]
    public object? AVariable() => _story["mood"];

    [Benchmark]
    public object? AFunction() => _story.Call("greeting", _three);
}
