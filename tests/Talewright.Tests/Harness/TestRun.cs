namespace TLW.Tests;

/// <summary>A game played frame by frame, without a window, on the content that lies beside these tests.</summary>
public sealed class TestRun : IDisposable
{
    private const float FrameTime = 1 / 60f;

    private readonly GameRun _run;
    private readonly PlainDisplay _display = new(1280, 720);
    private readonly string? _ownStorage;
    private string? _exception;

    private TestRun(string scene, Action<SettingsManager>? set, string? storage = null, string game = "Content")
    {
        storage ??= _ownStorage = Directory.CreateTempSubdirectory("talewright").FullName;
        _run = new GameRun(
            new RunOptions
            {
                Content = Path.Combine(AppContext.BaseDirectory, game),
                Storage = storage,
                Display = _display,
                Seed = 1,
            }
        );
        Log.Written += line => _exception ??= line.Kind == LogKind.Exception ? line.Text : null;
        try
        {
            set?.Invoke(KickStarter.settingsManager);
            Scenes.Load(scene);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Set by tests in which something is meant to throw.</summary>
    public bool GoesOnAfterExceptions { get; set; }

    public Player Player => KickStarter.player ?? throw new InvalidOperationException("There is no active player.");

    /// <summary>Opens a scene and lets it start. Settings for this test only are made before it wakes.</summary>
    /// <param name="storage">A folder that outlives the run, for saves and options; none gives a temporary one.</param>
    /// <param name="game">The content folder.</param>
    public static TestRun Open(string scene, Action<SettingsManager>? set = null, string? storage = null, string game = "Content")
    {
        TestRun run = new(scene, set, storage, game);
        try
        {
            run.Frames(3);
            return run;
        }
        catch
        {
            run.Dispose();
            throw;
        }
    }

    /// <summary>Opens a scene of the 3D test game, with its hero as the player.</summary>
    public static TestRun OpenRoom3D(Action<SettingsManager>? set = null, string scene = "Scenes/Room", string? storage = null) =>
        Open(scene, set, storage, "Games/Room3D");

    /// <summary>Opens the market with this many player characters, the first of them active.</summary>
    public static TestRun OpenWithPlayers(int count) => Open("Scenes/Market", settings =>
        {
            settings.movingTurning = MovingTurning.Ferrow2D;
            settings.playerSwitching = PlayerSwitching.Allow;
            for (int i = 0; i < count; i++)
            {
                settings.players.Add(
                    new PlayerPrefab(settings.GetPlayerIDArray())
                    {
                        playerOb = Assets.Find<GameObject>("Characters/Ann")!.Get<Player>(),
                        startingSceneName = "Market",
                        chooseSceneBy = ChooseSceneBy.Name,
                    }
                );
            }
        });

    /// <summary>A scene that will wake in the next frame.</summary>
    public static TestRun Begin(string scene) => new(scene, null);

    public void Frames(int count = 1, float seconds = FrameTime)
    {
        for (int i = 0; i < count; i++)
        {
            _run.Frame(seconds);
            // The engine plays on after an exception; a test must not.
            if (_exception != null && !GoesOnAfterExceptions)
                throw new InvalidOperationException(_exception);
        }
    }

    public void Seconds(float seconds) => Frames((int)MathF.Ceiling(seconds / FrameTime));

    public void Until(Func<bool> isSo, float atMostSeconds)
    {
        for (float waited = 0; !isSo(); waited += FrameTime)
        {
            if (waited > atMostSeconds)
                throw new TimeoutException($"The condition did not hold within {atMostSeconds} s of game time.");
            Frames();
        }
    }

    /// <summary>Waits for a worker thread in real time: test frames take no time, but reading a scene does.</summary>
    public void Await(Func<bool> isSo) => Worker.Await(isSo, () => Frames());

    /// <summary>Saves the open scene's state, changes the scene and lets the next one start.</summary>
    public void ChangeScene(string scene)
    {
        Assert.True(KickStarter.sceneChanger.ChangeScene(scene, true));
        Await(() => SceneChanger.CurrentSceneName == scene);
        Frames(5);
    }

    /// <summary>Moves the mouse over a point of the scene.</summary>
    public static void PointAt(Vector2 worldPoint) =>
        Input.Mouse.MoveTo(KickStarter.CameraMain!.WorldToScreen(new Vector3(worldPoint, 0)).AsVector2());

    /// <summary>Presses and releases the left button there.</summary>
    public void Click(Vector2 worldPoint)
    {
        PointAt(worldPoint);
        Input.Mouse.Press(0);
        Frames();
        Input.Mouse.Release(0);
        Frames();
    }

    public void Resize(int width, int height)
    {
        _display.Width = width;
        _display.Height = height;
        Frames(2);
    }

    public void Press(Key key)
    {
        Input.Keyboard.Press(key);
        Frames();
        Input.Keyboard.Release(key);
    }

    /// <summary>What the framework has written to the log so far.</summary>
    public IEnumerable<string> Logged(LogKind kind) => Log.Lines.Where(line => line.Kind == kind).Select(line => line.Text);

    public void Dispose()
    {
        _run.Dispose();
        if (Directory.Exists(_ownStorage))
            Directory.Delete(_ownStorage, true);
    }
}
