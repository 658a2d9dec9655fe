using TLW;

namespace Corvel.Tests;

/// <summary>
/// A story game played frame by frame without a window. <c>Content/Games/README.md</c> describes the content.
/// An exception in the game fails the test, and so does a logged error unless <see cref="AllowsErrors"/> is set.
/// </summary>
public sealed class StoryRun : IDisposable
{
    private const float FrameTime = 1 / 60f;

    private readonly GameRun _run;
    private readonly string _storage = Directory.CreateTempSubdirectory("corvel").FullName;
    private readonly List<LogLine> _log = [];
    private int _checkedLogLines;

    private StoryRun(string folder)
    {
        _run = new GameRun(
            new RunOptions
            {
                Content = folder,
                Storage = _storage,
                Display = Display,
                Seed = 1,
            }
        );
        Ferrow.Log.Written += _log.Add;
        EventManager.OnStartSpeech += (speaker, text, _) => Spoken.Add(speaker is null ? text : $"{speaker.Name}: {text}");
    }

    /// <summary>Set by tests that expect errors or exceptions in the log.</summary>
    public bool AllowsErrors { get; set; }

    public PlainDisplay Display { get; } = new(1280, 720);
    public Player Player => PlayerUtils.CurrentPlayer;
    public TestGameService Service => (TestGameService)SettingsResolver.CustomGameRuntimeService!;

    /// <summary>Every speech so far: "Ann: Hello", or only the text when no character says it.</summary>
    public List<string> Spoken { get; } = [];

    /// <summary>What the story has passed to <c>note()</c>, such as "_onSwitchPlayer 3".</summary>
    public string[] Notes => RuntimeInk.GetVar<string>("notes")!.Split(';', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The notes of the game's start, which <see cref="Notes"/> leaves out.</summary>
    public string[] NotesOfStart { get; private set; } = [];

    /// <summary>The labels of the choices on offer.</summary>
    public string[] Choices =>
        [.. KickStarter.Optional.playerInput?.activeConversation?.options.Select(option => option.label) ?? []];

    /// <summary>The log since the scene was ready, without the scene's name before each line.</summary>
    public string[] Messages => Logged(LogKind.Info);
    public string[] Warnings => Logged(LogKind.Warning);
    public string[] Errors => Logged(LogKind.Error, LogKind.Exception);

    /// <summary>Starts a game and waits until the story rests.</summary>
    /// <param name="subject">A folder of <c>Content/Games</c>, whose files replace and add to those of the base game.</param>
    /// <param name="configure">Runs before anything wakes. It may also change the managers of <see cref="KickStarter"/>.</param>
    public static StoryRun Open(string subject = TestContent.Base, string scene = "Yard", Action<GameSettings>? configure = null)
    {
        StoryRun run = new(TestContent.FolderOf(subject));
        try
        {
            Prepare(scene, configure);
            Scenes.Load(scene);
            run.Frames(5);
            run.UntilStoryRests();
            run.Frames(2);
            run.NotesOfStart = run.Notes;
            RuntimeInk.SetVar("notes", "");
            run.ClearLog();
            return run;
        }
        catch
        {
            run.Dispose();
            throw;
        }
    }

    /// <summary>Plays the lines as one section, to its end. A line may end in one tag; ink's own syntax is not evaluated.</summary>
    public void Play(params string[] lines)
    {
        Start(lines);
        UntilStoryRests();
    }

    /// <summary>Queues the lines as one section and leaves it to the test to step the frames.</summary>
    public void Start(params string[] lines)
    {
        if (!RuntimeGameState.IsRunningInk)
            Service.Lines.Clear();
        foreach (string line in lines.Append(""))
            Service.Lines.Enqueue(line);
        RuntimeInk.RunStitch("playTestLines");
    }

    /// <summary>Plays a section of the subject's story, to its end or to its next choices.</summary>
    public void PlayStitch(string path, params object?[] args)
    {
        RuntimeInk.RunStitch(path, args);
        UntilStoryRests();
    }

    /// <summary>Picks one of the <see cref="Choices"/> and plays on.</summary>
    public void Choose(int index)
    {
        KickStarter.playerInput.activeConversation!.RunOption(index, true);
        UntilStoryRests();
    }

    /// <summary>Steps until the story offers choices, or has ended and its action list with it.</summary>
    public void UntilStoryRests(float atMostSeconds = 60)
    {
        ActionListAsset runner = SettingsResolver.GetActionList(KnownActionList._RunInkStitch);
        Until(
            () =>
                Choices.Length > 0
                || !(RuntimeGameState.IsRunningInk || KickStarter.actionListAssetManager.IsListRunning(runner)),
            atMostSeconds
        );
    }

    public void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++)
        {
            _run.Frame(FrameTime);
            // The engine plays on after an error; a test must not.
            while (_checkedLogLines < _log.Count)
            {
                if (_log[_checkedLogLines++] is { Kind: LogKind.Error or LogKind.Exception } line && !AllowsErrors)
                    throw new InvalidOperationException($"The game has logged an error: {line.Text}");
            }
        }
    }

    public void Seconds(float seconds) => Frames((int)MathF.Ceiling(seconds / FrameTime));

    public void Until(Func<bool> isSo, float atMostSeconds = 10)
    {
        for (int frame = 0; !isSo(); frame++)
        {
            if (frame * FrameTime > atMostSeconds)
                throw new TimeoutException($"The condition did not hold within {atMostSeconds} s of game time.");
            Frames();
            // A frame takes no time here, but a worker that reads a scene or writes a save does.
            if (frame > 600)
                Thread.Sleep(1);
        }
    }

    /// <summary>The seconds of unscaled game time that the lines take.</summary>
    public float SecondsToPlay(params string[] lines)
    {
        float start = Time.RealNow;
        Play(lines);
        return Time.RealNow - start;
    }

    /// <summary>Saves into a slot and waits until the save is listed.</summary>
    public void Save(int saveId, string label = "")
    {
        if (!SaveUtils.Save(saveId, label))
            throw new InvalidOperationException($"The game refused to save into slot {saveId}.");
        Until(() => SaveSystem.DoesSaveExist(saveId), atMostSeconds: 60);
        Frames(2);
    }

    public void ClearLog()
    {
        _log.Clear();
        _checkedLogLines = 0;
    }

    public void Dispose()
    {
        _run.Dispose();
        Directory.Delete(_storage, recursive: true);
    }

    /// <summary>Derives what a game's tools would write: the list of scenes and the metadata.</summary>
    private static void Prepare(string scene, Action<GameSettings>? configure)
    {
        GameSettings settings = ResourceLoader.LoadGameSettings(Assets.Find<TextAsset>("GameSettings")!.Text);
        PlayerInfo[] players = [.. settings.PlayerInfos.Where(player => player.Id != LibraryConstants.DummyPlayerId)];
        string[] rooms = [.. TestContent.RoomsIn(App.Content)];
        foreach (string room in rooms.Except(settings.SceneInfos.Select(info => info.Name)).ToArray())
            settings.SceneInfos.Add(new SceneInfo { Name = room, Players = [.. players.Select(player => player.Name)] });
        if (scene == LibraryConstants.TitleScreenSceneName)
            KickStarter.settingsManager.players.ForEach(player => player.isDefault = player.ID == LibraryConstants.DummyPlayerId);
        configure?.Invoke(settings);

        GameAssetReferences references = Assets
            .Find<GameObject>("Templates/ExtendedPersistentLogic")!
            .Get<GameAssetReferences>()!;
        GameMetadata metadata = new()
        {
            Story = TestContent.ReadSections(references.story!.Text),
            ItemOwners = KickStarter.inventoryManager.items.ToDictionary(
                item => item.id,
                _ => players.Select(player => player.Id).ToList()
            ),
            ObjectiveOwners = KickStarter.inventoryManager.objectives.ToDictionary(objective => objective.ID, _ => players[0].Id),
            AcceptedSpeakerNames =
            [
                .. players.SelectMany(player => player.InkAliases),
                .. settings.AliasMappings.SelectMany(mapping => new[] { mapping.Alias, mapping.Prefab }),
                .. Enum.GetNames<KnownSystemSpeaker>(),
                LibraryConstants.Ink_CurrentPlayerToken,
            ],
        };
        references.gameSettings = new TextAsset(JsonUtils.Serialize(settings, JsonUtils.Usage.GameSettings));
        references.gameMetadata = new TextAsset(JsonUtils.Serialize(metadata, JsonUtils.Usage.GameMetadata));
    }

    private string[] Logged(params LogKind[] kinds) =>
        [.. _log.Where(line => kinds.Contains(line.Kind)).Select(line => WithoutScene(line.Text))];

    private static string WithoutScene(string text) =>
        text.Split(": ", 2) is [var scene, var message] && SettingsResolver.CheckSceneExists(scene) ? message : text;
}
