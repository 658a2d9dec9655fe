using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Ferrow.Window;

/// <summary>
/// The main loop: forwards input, runs one frame and presents it. While the window has no focus it only keeps the last frame on
/// screen.
/// </summary>
internal sealed class WindowLoop : Game
{
    private const float LongestFrame = 0.1f;
    private const double BackgroundFrame = 0.5;

    private readonly RunOptions _options;
    private readonly GraphicsDeviceManager _graphics;
    private readonly FramePace _pace;
    private WindowDisplay? _display;
    private DeviceFeed? _devices;
    private CursorFeed? _cursor;
    private SoundFeed? _sound;
    private GameRun? _run;
    private bool _hasShownFrame;
    private string? _firstException;
    private Point _windowSize; // kept while the screen is full

    public WindowLoop(RunOptions options)
    {
        _options = options;
        _graphics = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = 1280,
            PreferredBackBufferHeight = 720,
            HardwareModeSwitch = false, // borderless full screen: switching to it is instant
        };
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
        Window.AllowUserResizing = true;
        var clock = Stopwatch.StartNew();
        _pace = new FramePace(() => clock.Elapsed.TotalSeconds, Thread.Sleep, () => Sdl.RefreshRateOf(Window.Handle));
    }

    /// <summary>The error that kept the game from showing its first frame.</summary>
    public string? Failure { get; private set; }

    private bool IsInBackground => _run is not null && !App.IsFocused && !App.RunsInBackground;

    protected override void LoadContent()
    {
        // Software drivers notice the window's size only when a frame is presented, and would crop the first one to 800 x 480.
        GraphicsDevice.Clear(Microsoft.Xna.Framework.Color.Black);
        GraphicsDevice.Present();

        // Decoding a scene's pictures takes longer than the sound queue lasts, and the music would drop out.
        _display = new WindowDisplay(GraphicsDevice, whileLoading: FeedSound);
        _devices = new DeviceFeed(_display);
        _cursor = new CursorFeed(this);
        _options.Display = _display;
        Begin(_options);
        if (_run is not null)
            Window.Title = App.Product;
    }

    /// <summary>
    /// Saves CPU while the window has no focus: the last frame stays, and is redrawn occasionally in case it was covered.
    /// </summary>
    protected override bool BeginDraw()
    {
        FeedSound();
        if (!IsInBackground)
            return base.BeginDraw();
        Thread.Sleep(20);
        return _pace.SinceLastFrame > BackgroundFrame && base.BeginDraw();
    }

    protected override void Draw(GameTime gameTime)
    {
        if (_run is null)
            return;
        ApplyScreenSettings();
        float seconds = (float)Math.Min(_pace.BeginFrame(), LongestFrame);
        if (IsInBackground)
        {
            _display!.ShowAgain();
            return;
        }
        try
        {
            _display!.UpdateSize();
            _run.Frame(seconds);
        }
        catch (Exception exception) when (!_hasShownFrame && Failure is null)
        {
            _firstException ??= Describe(exception);
        }
        string? reason = App.Failure ?? (_hasShownFrame ? null : _firstException);
        if (Failure is null && reason is not null)
            ShowFailure(reason);
        _hasShownFrame = true;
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

    private void FeedSound() => _sound?.Feed(IsInBackground);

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

    /// <summary>
    /// Content errors are shown without a stack trace: the author needs the mistake in the file, not the code that found it.
    /// </summary>
    private static string Describe(Exception exception) =>
        exception is ContentException ? exception.Message : exception.ToString();

    /// <summary>Replaces the game that failed to start with an error screen.</summary>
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
        if (!_graphics.IsFullScreen)
            _windowSize = Window.ClientBounds.Size;
        // Applying the changes sets the preferred size, also on the way back from full screen. The player may have resized the window.
        bool staysFullScreen = _graphics.IsFullScreen && Screen.IsFullScreen;
        Point size = staysFullScreen ? Window.ClientBounds.Size : _windowSize;
        _graphics.PreferredBackBufferWidth = size.X;
        _graphics.PreferredBackBufferHeight = size.Y;
        _graphics.IsFullScreen = Screen.IsFullScreen;
        _graphics.SynchronizeWithVerticalRetrace = waits;
        _graphics.ApplyChanges();
    }
}
