/*
 * Fills the global variables with 200 integers whose value equals their id, then measures reading
 * one directly and replacing two tokens in a text.
 */
using TLW;

namespace Benchmarks;

/// <summary>What does it cost to ask for the value of a variable?</summary>
[MemoryDiagnoser]
public class VariableBenchmarks
{
    private GameRun _run = null!;

    [GlobalSetup]
    public void Open()
    {
        _run = FrameworkRun.Open();
        for (int id = 0; id < 200; id++)
            KickStarter.runtimeVariables.globalVars.Add(
                new GVar
                {
                    id = id,
                    type = VariableType.Integer,
                    val = id,
                }
            );
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    /// <summary>
    /// This id was added last, so a search from the front would pass 199 others first.
    /// </summary>
    [Benchmark(Description = "the last of 200 global variables")]
    public int ReadVariable() => GlobalVariables.GetIntegerValue(199);

    /// <summary>
    /// Both ids lie in the range 0 to 199 that Open adds.
    /// </summary>
    [Benchmark(Description = "a text that shows two variables")]
    public string ShowVariables() => TaleGame.ConvertTokens("Lamp oil: [var:12] of [var:50] measures");
}
