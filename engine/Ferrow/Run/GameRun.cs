using System.Collections.Concurrent;

namespace Ferrow;

/// <summary>
/// One run of the game, from start to quit. <see cref="Frame"/> is the game loop: it lists the phases of a frame in order and
/// delegates each to its subsystem.
/// </summary>
public sealed class GameRun : IDisposable
{
    private static readonly List<Action> _resets = [];
    private static GameRun? _current;

    private readonly ConcurrentQueue<Action> _posted = new();
    private readonly int _mainThread = Environment.CurrentManagedThreadId;
    private bool _isQuitting;

    /// <summary>Begins a run: reads the project and resets all static state. Throws while another run is under way.</summary>
    public GameRun(RunOptions options)
    {
        if (_current is not null)
            throw new InvalidOperationException("A game is running already: dispose of it first.");
        _current = this;
        try
        {
            Types.LoadAssemblies();
            Options = options;
            Display = options.Display ?? new PlainDisplay(1280, 720);
            Calls = new DelayedCalls(Clock);
            Routines = new RoutineRunner(Clock);
            Chance.Seed(options.Seed ?? Environment.TickCount);
            Storage = new StorageFolder(options.Storage);
            Content = new ContentFolder(options.Content);
            Project = Project.Read(Content);
            Clock.Step = Project.Step;
            for (int i = 0; i < _resets.Count; i++)
                _resets[i](); // a reset may run a static constructor that registers another
            Input.Begin();
            Sound.Begin();
            options.Prepare?.Invoke();
        }
        catch
        {
            _current = null;
            throw;
        }
    }

    /// <summary>The run that is under way.</summary>
    public static GameRun Current => _current ?? throw new InvalidOperationException("No game is running.");

    /// <summary>The draw list of the last frame.</summary>
    public DrawList Picture => Painter.List;

    internal static GameRun? CurrentOrNull => _current;
    internal RunOptions Options { get; }
    internal IDisplay Display { get; }
    internal StorageFolder Storage { get; }
    internal ContentFolder Content { get; }
    internal Project Project { get; }
    internal Clock Clock { get; } = new();
    internal LogBuffer Log { get; } = new();
    internal World World { get; } = new();
    internal DelayedCalls Calls { get; }
    internal RoutineRunner Routines { get; }
    internal SceneSystem Scenes { get; } = new();
    internal AssetStore Assets { get; } = new();
    internal InputSystem Input { get; } = new();
    internal InterfaceSystem Interface { get; } = new();
    internal PhysicsWorld2D Physics { get; } = new();
    internal PhysicsWorld3D Physics3D { get; } = new();
    internal NavigationSystem Navigation { get; } = new();
    internal AnimationSystem Animation { get; } = new();
    internal Painter Painter { get; } = new();
    internal TextSystem Text { get; } = new();
    internal SoundSystem Sound { get; } = new();
    internal PreferenceStore Preferences { get; } = new();

    /// <summary>True from the end of the frame in which quitting was requested.</summary>
    internal bool HasEnded { get; private set; }
    internal bool IsOnMainThread => Environment.CurrentManagedThreadId == _mainThread;

    /// <summary>Registers a callback that resets static state for every new run. Call it once per process.</summary>
    public static void RegisterReset(Action reset) => _resets.Add(reset);

    /// <summary>Runs one frame, given the real seconds since the last one.</summary>
    public void Frame(float seconds)
    {
        ObjectDisposedException.ThrowIf(HasEnded, this);
        Clock.Advance(seconds);
        Sound.Frame(seconds);
        RunPosted();
        Log.PassOn();

        Scenes.Update();
        Assets.Update();
        World.MakeReady();

        Input.Update();
        Interface.HandleInput();

        while (Clock.BeginStep())
        {
            World.RunSteps();
            Physics.Step(Clock.Step);
            Physics3D.Step(Clock.Step);
            Routines.Run(WaitKind.Step);
        }

        World.MakeReady();
        World.RunUpdates();
        Calls.Run();
        Routines.Run(WaitKind.Frame);
        Animation.Update();
        World.MakeReady();
        World.RunLates();
        World.CleanUp();

        Painter.Paint();
        Display.Show(Picture);

        Routines.Run(WaitKind.FrameEnd);
        World.CleanUp();
        Preferences.Save();
        if (_isQuitting)
            Dispose();
    }

    /// <summary>Ends the run: notifies every component, disables and destroys everything, and saves the preferences.</summary>
    public void Dispose()
    {
        if (HasEnded)
            return;
        HasEnded = true;
        try
        {
            World.ForEachOn(static component => component.Run(Callback.Quit));
            Scenes.Close();
        }
        finally
        {
            Preferences.SaveNow();
            Storage.Dispose();
            Physics3D.Dispose();
            Log.PassOn();
            _current = null;
        }
    }

    /// <summary>Lets the present frame finish and ends the run then.</summary>
    internal void Quit() => _isQuitting = true;

    internal void Post(Action action) => _posted.Enqueue(action);

    /// <summary>Called when the window loses or regains the focus.</summary>
    internal void SetFocus(bool hasFocus)
    {
        if (App.IsFocused == hasFocus)
            return;
        App.IsFocused = hasFocus;
        if (!hasFocus)
            Input.ReleaseAll();
        World.ForEachOn(component => component.OnFocus(hasFocus));
        if (!App.RunsInBackground)
            World.ForEachOn(component => component.OnPause(!hasFocus));
    }

    private void RunPosted()
    {
        for (int left = _posted.Count; left > 0 && _posted.TryDequeue(out Action? action); left--)
        {
            try
            {
                action();
            }
            catch (Exception exception)
            {
                Ferrow.Log.Error(exception);
            }
        }
    }
}
