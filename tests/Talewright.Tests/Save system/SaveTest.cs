/*
 * Gives save tests a temporary storage folder, a run to play in and a log of save and load events.
 * Start replaces the current run but keeps the folder, so a later run finds what an earlier one
 * saved. Save and Load make a request, step the run until the log shows an outcome, and then
 * assert success; a test that expects a failure calls SaveSystem itself and reads Events.
 */
namespace TLW.Tests;

/// <summary>Plays in the study, with a storage folder that outlives a run, and records the save and load events.</summary>
public abstract class SaveTest : IDisposable
{
    protected const int Coins = 1;
    protected const int Motto = 2;
    protected const int Brightness = 3;

    private TestRun? _run;

    protected string Folder { get; } = Directory.CreateTempSubdirectory("talewright-saves").FullName;

    protected List<string> Events { get; } = [];

    /// <summary>
    /// Null until Start or StartRoom3D has been called, so a test must begin with one of them.
    /// </summary>
    protected TestRun Run => _run!;

    protected static SaveSystem Saves => KickStarter.saveSystem;

    protected static IEnumerable<int> SlotIDs => Saves.foundSaveFiles.Select(file => file.saveID);

    protected static RememberNote Diary => Get<RememberNote>("Diary");

    /// <summary>
    /// The run ends first, as it may still have saves to write into the folder that is deleted
    /// next.
    /// </summary>
    public void Dispose()
    {
        _run?.Dispose();
        if (Directory.Exists(Folder))
            Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Any name other than "Json" and "XML" selects the binary format.
    /// </summary>
    protected static iFileFormatHandler Format(string name) =>
        name switch
        {
            "Json" => new FileFormatHandler_Json(),
            "XML" => new FileFormatHandler_Xml(),
            _ => new FileFormatHandler_Binary(),
        };

    /// <summary>Ends the run that is under way, if any, and starts a fresh one on the same storage.</summary>
    protected void Start(Action<SettingsManager>? set = null, string scene = "Study", string format = "Binary")
    {
        _run?.Dispose();
        // Cleared so that Dispose does not end the old run a second time if opening the new one
        // throws.
        _run = null;
        _run = TestRun.Open(
            scene,
            settings =>
            {
                settings.saveFileName = "Test game";
                settings.saveTimeDisplay = SaveTimeDisplay.None;
                settings.maxSaves = 50;
                settings.movingTurning = MovingTurning.Ferrow2D;
                settings.SetDefaultPlayer(Assets.Find<GameObject>("Characters/Ann")!.Get<Player>());
                SaveSystem.FileFormatHandler = Format(format);
                // Coins must stay first in this list, because SlotTests reads it from a save by
                // index 0.
                KickStarter.variablesManager.vars =
                [
                    new GVar { id = Coins, type = VariableType.Integer },
                    new GVar { id = Motto, type = VariableType.String },
                    new GVar
                    {
                        id = Brightness,
                        type = VariableType.Float,
                        link = VarLink.OptionsData,
                    },
                ];
                // Runs last, so a test can override the settings above.
                set?.Invoke(settings);
            },
            Folder
        );
        RecordEvents();
    }

    /// <summary>As <see cref="Start"/>, in the 3D test room.</summary>
    protected void StartRoom3D(Action<SettingsManager>? set = null)
    {
        _run?.Dispose();
        _run = null;
        _run = TestRun.OpenRoom3D(set, storage: Folder);
        RecordEvents();
    }

    /// <summary>
    /// Save and Load tell a request from its outcome by how these entries begin, so the wording
    /// must change in both places.
    /// </summary>
    private void RecordEvents()
    {
        Events.Clear();
        EventManager.OnBeforeSaving += saveID => Events.Add($"saving {saveID}");
        EventManager.OnFinishSaving += file => Events.Add($"saved {file!.saveID}");
        EventManager.OnFailSaving += _ => Events.Add("save failed");
        EventManager.OnBeforeLoading += file => Events.Add($"loading {file!.saveID}");
        EventManager.OnFinishLoading += _ => Events.Add("loaded");
        EventManager.OnFailLoading += _ => Events.Add("load failed");
    }

    /// <summary>
    /// Waits for the first entry that is not "saving ...", so a failure ends the wait too and is
    /// caught by the assertion. The ID -1 asks for a new slot.
    /// </summary>
    protected void Save(int saveID = 1, string label = "")
    {
        Events.Clear();
        SaveSystem.SaveGame(saveID, true, label);
        Run.Await(() => Events.Exists(entry => !entry.StartsWith("saving", StringComparison.Ordinal)));
        Assert.StartsWith("saved", Events[^1]);
    }

    protected void Load(int saveID = 1)
    {
        Events.Clear();
        Assert.True(SaveSystem.LoadGame(saveID));
        Run.Await(() => Events.Exists(entry => !entry.StartsWith("loading", StringComparison.Ordinal)));
        Assert.Equal("loaded", Events[^1]);
    }

    protected void AssertWarned(string start) =>
        Assert.Contains(Run.Logged(LogKind.Warning), text => text.StartsWith(start, StringComparison.Ordinal));
}
