using TLW;

namespace Benchmarks;

/// <summary>How long does the player wait at a door?</summary>
[MemoryDiagnoser]
public class SceneChangeBenchmarks
{
    private static readonly string _content = Path.Combine(AppContext.BaseDirectory, "Content");

    private GameRun? _run;

    /// <summary>The game's quay, with the objects in it that the framework needs.</summary>
    [GlobalSetup]
    public void Write()
    {
        string quay = File.ReadAllText(Path.Combine(_content, "Pictures/Quay.scene.json"));
        const string Beginning = """{ "objects": [""";
        if (!quay.StartsWith(Beginning, StringComparison.Ordinal)) throw new InvalidOperationException("The quay does not begin with its objects.");
        File.WriteAllText(
            Path.Combine(_content, "Scenes/Quay.scene.json"),
            $$"""{{Beginning}} { "template": "GameEngine" }, { "template": "MainCamera" }, {{quay[Beginning.Length..]}}""");
    }

    [IterationSetup]
    public void Begin()
    {
        _run = FrameworkRun.Open(new PictureTakingDisplay());
        SettingsManager settings = KickStarter.settingsManager;
        (settings.referenceScenesInSave, settings.loadScenesFromAddressable) = (ChooseSceneBy.Name, true);
    }

    /// <summary>From the call to the first picture of the next scene.</summary>
    [Benchmark]
    public void GoToTheQuay()
    {
        KickStarter.sceneChanger.ChangeScene("Scenes/Quay", true);
        while (KickStarter.sceneChanger.IsLoading()) _run!.Frame(FrameworkRun.Tick);
    }

    [IterationCleanup]
    public void End() => _run!.Dispose();
}
