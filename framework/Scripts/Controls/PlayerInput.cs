namespace TLW;

/// <summary>
/// What the player does with mouse, keys and controller in this frame, for everybody who asks after him:
/// where the cursor is, what was clicked, what is dragged and which way he steers.
/// </summary>
public partial class PlayerInput : Component
{
    /// <summary>The clicks' timers run four times as fast as the clock, so that authors set handy numbers.</summary>
    private const float TimerSpeed = 4;

    public float timeScale = 1;
    public float directMovementResponsiveness = 50;

    /// <summary>How long a click keeps the next one out.</summary>
    public float clickDelay = 0.3f;

    /// <summary>How long after a click another one makes it a double click.</summary>
    public float doubleClickDelay = 1;

    private bool _toggleCursorOn;

    public Vector2 mousePosition { get; set; }
    public bool mouseIsOnScreen { get; private set; } = true;
    public bool cursorIsLocked { get; private set; }
    public ForceGameplayCursor forceGameplayCursor { get; set; }
    public Conversation? activeConversation { get; set; }
    public ArrowPrompt? activeArrows { get; set; }

    private static SettingsManager Settings => KickStarter.settingsManager;
    private static Vector2 ScreenCentre => new Vector2(TLWScreen.width, TLWScreen.height) / 2;

    public void OnInitGameEngine()
    {
        _toggleCursorOn = Settings.lockCursorOnStart;
        _mouseState = MouseState.Normal;
        _clickTime = clickDelay;
        _controllerCursor = ScreenCentre;
    }

    /// <summary>After a game has been loaded: a click that asked for it is none in the loaded game.</summary>
    public void OnLoad() => _mouseState = MouseState.Normal;

    public void UpdateInput()
    {
        _clickTime = Math.Max(_clickTime - Time.RealDelta * TimerSpeed, 0);
        _doubleClickTime = Math.Max(_doubleClickTime - Time.RealDelta * TimerSpeed, 0);

        if (KickStarter.stateHandler.IsInCutscene() && InputGetButtonDown("EndCutscene"))
            KickStarter.actionListManager.EndCutscene();
        if (KickStarter.stateHandler.IsInGameplay() && InputGetButtonDown("ToggleCursor"))
            _toggleCursorOn = !_toggleCursorOn;

        UpdateCursorLock();
        UpdateCursorPosition();
        UpdateClicks();
        UpdateDrag();
        UpdateActiveInputs();
        UpdateFreeAim();
    }

    /// <summary>Whether dialogue options are shown.</summary>
    public bool IsInConversation(bool alsoPendingOption = false) => activeConversation.Alive();

    public void EndConversation()
    {
        Conversation? conversation = activeConversation;
        activeConversation = null;
        EventManager.Call_OnEndConversation(conversation!);
    }

    // Not built yet: choosing dialogue options by keys, and moving what is held in the rhythm of physics.
    public void DetectConversationInputs() { }

    public void DetectConversationNumerics() { }

    public void _FixedUpdate() { }

    public void SetTimeScale(float newTimeScale)
    {
        if (newTimeScale <= 0)
            return;
        timeScale = newTimeScale;
        if (!KickStarter.stateHandler.IsPaused())
            Time.Scale = newTimeScale;
    }

    /// <summary>One input a frame is enough: the first that does something.</summary>
    private static void UpdateActiveInputs()
    {
        foreach (ActiveInput input in Settings.activeInputs)
        {
            if (input.TestForInput())
                return;
        }
    }

    private void UpdateCursorLock()
    {
        bool wasLocked = cursorIsLocked;
        bool isFree = KickStarter.stateHandler.gameState switch
        {
            GameState.Paused => true,
            GameState.DialogOptions => !Settings.allowGameplayDuringConversations,
            _ => Settings.inputMethod == InputMethod.KeyboardOrController && !KickStarter.stateHandler.IsInGameplay(),
        };
        cursorIsLocked =
            !isFree
            && forceGameplayCursor switch
            {
                ForceGameplayCursor.KeepLocked => true,
                ForceGameplayCursor.KeepUnlocked => false,
                _ => _toggleCursorOn,
            };
        if (Settings.inputMethod == InputMethod.MouseAndKeyboard)
            FerrowVersionHandler.CursorLock = cursorIsLocked;
        if (cursorIsLocked != wasLocked)
            EventManager.Call_OnCursorLock(cursorIsLocked);
    }
}
