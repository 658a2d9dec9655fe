namespace Ink.Benchmarks;

/// <summary>How long does the player wait for a compiled story of 5 MB?</summary>
[MemoryDiagnoser]
public class Opening
{
    private string _novel = null!;

    [GlobalSetup]
    public void Read() => _novel = Stories.Read("novel");

    [Benchmark]
    public Story ANovel() => new(_novel);
}
