/*
 * Measures setting a text and painting it as two separate costs, on one shared block and draw
 * list. Painting draws what was set last, so Open sets a line before it paints for the first time.
 */
namespace Benchmarks;

/// <summary>What does a line of speech cost when it appears, and while it stays?</summary>
[MemoryDiagnoser]
public class TextBenchmarks
{
    private static readonly string[] _lines =
    [
        "The keeper of the old lighthouse looks at you for a long time before he says that nobody has gone up there since winter.",
        "<b>Careful!</b> The third step is loose, and below it there is nothing but the sea and forty metres of air, as you know.",
    ];
    private static readonly TextStyle _style = new(null, 24, new Color(1, 1, 1));

    private readonly TextBlock _text = new();
    private readonly DrawList _list = new();
    private GameRun _run = null!;
    private int _turn;

    [GlobalSetup]
    public void Open()
    {
        _run = new GameRun(new RunOptions());
        Appears();
        Stays();
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    /// <summary>
    /// Alternates between the two lines, so that a call does not set the text that the block
    /// already holds.
    /// </summary>
    [Benchmark]
    public void Appears() => _text.Set(_lines[_turn++ % 2], _style, new Vector2(600, 200));

    [Benchmark]
    public void Stays()
    {
        // Without this the list would keep the commands of earlier calls.
        _list.Clear();
        _text.Paint(_list, null, Matrix3x2.Identity, new Color(1, 1, 1));
    }
}
