/*
 * Times action lists started through Interact: a cutscene of 1,000 actions, and two assets of 20
 * actions each that differ only in canRunMultipleInstances. Open builds all three once, so
 * creating the actions stays out of the figures. Both asset benchmarks go through RunOften, so the
 * gap between them comes from that one setting.
 */
using TLW;
using Action = TLW.Action;

namespace Benchmarks;

/// <summary>What does it cost to run action lists from beginning to end?</summary>
[MemoryDiagnoser]
public class ActionListBenchmarks
{
    private GameRun _run = null!;
    private Cutscene _thousand = null!;
    private ActionListAsset _asset = null!;
    private ActionListAsset _copiedAsset = null!;

    [GlobalSetup]
    public void Open()
    {
        _run = FrameworkRun.Open();
        _thousand = new GameObject("Thousand").Add<Cutscene>();
        _thousand.actions = NewActions(1000);
        _asset = new ActionListAsset { actions = NewActions(20) };
        _copiedAsset = new ActionListAsset { actions = NewActions(20), canRunMultipleInstances = true };
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    [Benchmark(Description = "a list of 1,000 instant actions")]
    public void RunThousand() => _thousand.Interact();

    [Benchmark(Description = "100 runs of an asset with 20 actions")]
    public void RunAsset() => RunOften(_asset);

    [Benchmark(Description = "100 runs when the asset may run several times at once")]
    public void RunCopiedAsset() => RunOften(_copiedAsset);

    /// <summary>
    /// One frame closes each batch of 100 runs, so its cost is part of the figure.
    /// </summary>
    private void RunOften(ActionListAsset asset)
    {
        for (int i = 0; i < 100; i++)
            asset.Interact();
        _run.Frame(FrameworkRun.Tick); // removes their scene objects
    }

    private static List<Action> NewActions(int count) => [.. Enumerable.Range(0, count).Select(_ => new Action())];
}
