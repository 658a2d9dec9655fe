using Corvel;

namespace Veskar;

/// <summary>Pauses the game while the log console is open, lets the story switch and clear it, and feeds the action log.</summary>
public sealed class DebugConsoleCustomLogic : Component
{
    public LogConsole? debugLogManager;
    public GameObject? debugLogWindow;

    private CanvasGroup? _canvasGroup;

    /// <summary>Whether this component paused the game.</summary>
    private bool _isPaused;

    public override void OnWake()
    {
        StateCommand.StateChanged += OnStateChanged;
        if (SettingsResolver.Settings.IsActionLoggingEnabled)
            Ferrow.Log.Written += line => RuntimeAutomation.RecordLog(line.Text, line.Kind);
    }

    public override void OnEnable()
    {
        if (debugLogManager is null)
            throw new InvalidOperationException("No debug log manager specified");
        if (debugLogWindow is null)
            throw new InvalidOperationException("No debug log window specified");
        _canvasGroup = debugLogWindow.Get<CanvasGroup>();
    }

    public override void OnUpdate()
    {
        // A console that is switched off while it is open counts as closed, or its pause would never end.
        bool acceptsInput = debugLogManager is { IsActiveAndEnabled: true } && _canvasGroup is { IsInteractable: true };
        if (acceptsInput && !RuntimeMenu.IsPaused)
        {
            PlayerUtils.InterruptWalk();
            RuntimeMenu.IsPaused = true;
            _isPaused = true;
        }
        else if (!acceptsInput && _isPaused)
        {
            RuntimeMenu.ReleasePause();
            _isPaused = false;
        }
    }

    private void OnStateChanged(string state, bool isActive)
    {
        if (!App.IsPlaying || !debugLogManager.Alive())
            return;
        if (state == nameof(KnownGameState.DebugToggleMenus))
        {
            debugLogManager.GameObject.IsActive = isActive;
        }
        else if (state == nameof(KnownGameState.ClearConsole) && debugLogManager.IsActiveAndEnabled)
        {
            debugLogManager.ClearLogs();
            debugLogManager.HideWindow();
        }
    }
}
