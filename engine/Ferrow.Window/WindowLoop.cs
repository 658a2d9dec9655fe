using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Ferrow.Window;

/// <summary>
/// The window's loop. Each turn it hands the devices to the game, lets it run one frame, and shows the picture; while the
/// player is elsewhere it only keeps the last one on the screen.
/// </summary>
internal sealed class WindowLoop : Game
{
    private const float LongestFrame = 0.1f;
    private const double RestingFrame = 0.5;

    private readonly RunOptions _options;
    private readonly GraphicsDeviceManager _graphics;
    private readonly FramePace _pace;
    private WindowDisplay? _display;
    private DeviceFeed? _devices;
    private CursorFeed? _cursor;
    private SoundFeed? _sound;
    private GameRun? _run;
    private bool _hasShownPicture;
    private string? _firstException;

    public WindowLoop(RunOptions options)
    {
        _options = options;
        _graphics = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = 1280,
            PreferredBackBufferHeight = 720,
            HardwareModeSwitch = false, // full screen is a window without a frame: switching to it is instant
        };
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
        Window.AllowUserResizing = true;
        _pace = new FramePace(Window.Handle);
    }

    /// <summary>What kept the game from showing its first picture.</summary>
    public string? Failure { get; private set; }

    private bool IsAway => _run is not null && !App.IsFocused && !App.RunsInBackground;

    protected override void LoadContent()
    {
        _display = new WindowDisplay(GraphicsDevice);
        _devices = new DeviceFeed(_display);
        _cursor = new CursorFeed(this, _display.Textures);
        _options.Display = _display;
        Begin(_options);
        if (_run is not null)
            Window.Title = App.Product;
    }

    /// <summary>
    /// While the player is elsewhere the machine is his. The last picture stays in the window, and is drawn again now and then
    /// in case something was lying over it.
    /// </summary>
    protected override bool BeginDraw()
    {
        _sound?.Feed(IsAway);
        if (!IsAway)
            return base.BeginDraw();
        Thread.Sleep(20);
        return _pace.SinceLastFrame > RestingFrame && base.BeginDraw();
    }

    protected override void Draw(GameTime gameTime)
    {
        if (_run is null)
            return;
        ApplyScreenSettings();
        float seconds = (float)Math.Min(_pace.BeginFrame(), LongestFrame);
        if (IsAway)
        {
            _display!.ShowAgain();
            return;
        }
        try
        {
            _display!.UpdateSize();
            _run.Frame(seconds);
        }
        catch (Exception exception) when (!_hasShownPicture && Failure is null)
        {
            _firstException ??= Describe(exception);
        }
        string? reason = App.Failure ?? (_hasShownPicture ? null : _firstException);
        if (Failure is null && reason is not null)
            ShowFailure(reason);
        _hasShownPicture = true;
        if (_run.HasEnded)
            Exit();
        else
            _cursor!.Update();
    }

    protected override void OnActivated(object sender, EventArgs args) => SetFocus(true);

    protected override void OnDeactivated(object sender, EventArgs args) => SetFocus(false);

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            _run?.Dispose();
            _sound?.Dispose();
            _devices?.Dispose();
            _cursor?.Dispose();
            _display?.Dispose();
        }
        base.Dispose(disposing);
    }

    private void SetFocus(bool hasFocus)
    {
        if (_run is { HasEnded: false })
            _run.SetFocus(hasFocus);
    }

    private void Begin(RunOptions options)
    {
        try
        {
            _run = new GameRun(options);
        }
        catch (Exception exception) when (Failure is null)
        {
            ShowFailure(Describe(exception));
            return;
        }
        Log.Written += OnLogLine;
        _sound = new SoundFeed();
    }

    private void OnLogLine(LogLine line)
    {
        Console.Error.WriteLine(line.Kind == LogKind.Info ? line.Text : $"{line.Kind}: {line.Text}");
        if (line.Kind == LogKind.Exception)
            _firstException ??= line.Text;
    }

    /// <summary>An author wants to know what is wrong in his file, and not which of our lines found it.</summary>
    private static string Describe(Exception exception) =>
        exception is ContentException ? exception.Message : exception.ToString();

    /// <summary>Exchanges the game that could not begin for a page that says why.</summary>
    private void ShowFailure(string message)
    {
        Failure = message;
        Console.Error.WriteLine(message);
        _run?.Dispose();
        _sound?.Dispose();
        Begin(new RunOptions { Display = _display });
        new GameObject("Failure").Add<FailurePage>().Message = message;
    }

    private void ApplyScreenSettings()
    {
        bool waits = Screen.VSync != 0;
        if (_graphics.IsFullScreen == Screen.IsFullScreen && _graphics.SynchronizeWithVerticalRetrace == waits)
            return;
        _graphics.IsFullScreen = Screen.IsFullScreen;
        _graphics.SynchronizeWithVerticalRetrace = waits;
        _graphics.ApplyChanges();
    }
}
