using TLW;

namespace Benchmarks;

/// <summary>How long does a save hold up play, and how long does a load take, in a game with many remembered objects?</summary>
[MemoryDiagnoser]
public class SaveBenchmarks
{
    private GameRun _run = null!;
    private bool _isSaving;

    /// <summary>In each scene; every object remembers its transform and its visibility.</summary>
    [Params(1000, 4000)]
    public int Objects { get; set; }

    [Params(1, 10)]
    public int VisitedScenes { get; set; }

    [GlobalSetup]
    public void Begin()
    {
        _run = FrameworkRun.Open();
        KickStarter.settingsManager.saveWithThreading = true;
        KickStarter.settingsManager.showDebugLogs = ShowDebugLogs.OnlyWarningsOrErrors;
        EventManager.OnFinishSaving += _ => _isSaving = false;
        EventManager.OnFailSaving += _ => _isSaving = false;
        for (int id = 1; id <= Objects; id++)
        {
            GameObject crate = new("Crate");
            crate.Add<SpriteRenderer>();
            crate.Add<RememberTransform>().constantID = id;
            crate.Add<RememberVisibility>().constantID = id;
        }

        LevelStorage storage = KickStarter.levelStorage;
        for (int scene = 1; scene < VisitedScenes; scene++)
        {
            storage.StoreCurrentLevelData();
            storage.GetLevelData()!.sceneNumber = 100 + scene;
        }
        Save();
        FinishSaving();
    }

    /// <summary>The main thread's share; the encoding and the write follow on the save thread.</summary>
    [Benchmark]
    public void Save()
    {
        _isSaving = true;
        SaveSystem.SaveGame(1);
    }

    /// <summary>Into the open scene, so without the scene's own load.</summary>
    [Benchmark]
    public bool Load() => SaveSystem.LoadGame(1);

    [IterationCleanup]
    public void FinishSaving()
    {
        while (_isSaving)
            _run.Frame(FrameworkRun.Tick);
    }

    [GlobalCleanup]
    public void End() => _run.Dispose();
}
