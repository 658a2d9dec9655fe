namespace TLW;

/// <summary>A menu element that shows a fraction as a bar: time left, or progress made.</summary>
public class MenuTimer : MenuElement
{
    public TLW_TimerType timerType;
    public int timerID;
    public bool doInvert;
    public Texture? timerTexture;
    public UISelectableHideStyle uiSelectableHideStyle;

    /// <summary>0 for none; towards 1 the bar follows more slowly.</summary>
    public float smoothingFactor;

    /// <summary>A conversation timer is visible only for a timed conversation.</summary>
    public bool autoSetVisibility;

    private readonly LerpUtils.FloatLerp _progressSmoothing = new();
    private Timer? _timer;
    private bool _hasLookedUpTimer;

    /// <summary>The uninverted value; null until it is first shown after the menu turned on.</summary>
    private float? _progress;

    public MenuTimer() => slotSize = new Vector2(20, 5);

    public UiSlider? uiSlider { get; private set; }

    protected override Component? Widget => uiSlider;

    private static Conversation? TimedConversation =>
        KickStarter.playerInput.activeConversation.OrNull() is { isTimed: true } timed ? timed : null;

    private float ShownValue =>
        _progress switch
        {
            { } progress when App.IsPlaying => doInvert ? 1 - progress : progress,
            _ => 1,
        };

    public override void LoadFerrowUI(Menu menu, Canvas canvas, bool addEventListeners = true)
    {
        uiSlider = LinkUIElement(canvas, uiSlider);
        if (!uiSlider.Alive())
            return;
        uiSlider.Min = 0;
        uiSlider.Max = 1;
        uiSlider.IsWhole = false;
        uiSlider.SetQuietly(1);
        uiSlider.IsInteractable = false;
    }

    /// <summary>The slider only shows a value, so it never becomes interactable.</summary>
    public override void SetUIInteractableState(bool state) { }

    public override GameObject? GetObjectToSelect(int slotIndex = 0) => null;

    public override void OnMenuTurnOn(Menu menu)
    {
        base.OnMenuTurnOn(menu);
        _progress = null;
        _progressSmoothing.Reset();
        if (timerType == TLW_TimerType.Conversation && autoSetVisibility)
            IsVisible = TimedConversation is not null;
    }

    /// <summary>The source's value; 0 while it is not active.</summary>
    public float GetProgress()
    {
        PlayerQTE qte = KickStarter.playerQTE;
        float? progress = timerType switch
        {
            TLW_TimerType.Conversation => TimedConversation?.GetTimeRemaining(),
            TLW_TimerType.QuickTimeEventProgress when qte.QTEIsActive() => qte.GetProgress(),
            TLW_TimerType.QuickTimeEventRemaining when qte.QTEIsActive() => qte.GetRemainingTimeFactor(),
            TLW_TimerType.LoadingProgress => KickStarter.sceneChanger.GetLoadingProgress(),
            TLW_TimerType.Timer => FindTimer()?.Progress,
            _ => null,
        };
        return Math.Clamp(progress ?? 0, 0, 1);
    }

    public override void PreDisplay(int slot, int languageNumber, bool isActive)
    {
        float target = GetProgress();
        if (_progress is not { } current)
            _progress = timerType == TLW_TimerType.LoadingProgress ? 0 : target;
        else
            _progress = smoothingFactor > 0 ? _progressSmoothing.Update(current, target, 10 - 9.5f * smoothingFactor) : target;

        if (!uiSlider.Alive())
            return;
        uiSlider.SetQuietly(ShownValue);
        if (uiSelectableHideStyle == UISelectableHideStyle.DisableObject)
            UpdateUIElement(uiSlider);
    }

    public override void Display(TextStyle style, int slot, float zoom, bool isActive)
    {
        // The background goes over the bar, as its frame.
        DrawTexture(timerTexture, relativeRect with { Width = relativeRect.Width * ShownValue }, zoom);
        base.Display(style, slot, zoom, isActive);
    }

    private Timer? FindTimer()
    {
        if (_hasLookedUpTimer)
            return _timer;
        _hasLookedUpTimer = true;
        _timer = KickStarter.variablesManager.GetTimer(timerID);
        if (_timer is null)
            TLWDebug.LogWarning($"Timer element {title} cannot find Timer with ID {timerID}");
        return _timer;
    }
}

/// <summary>What a timer element shows.</summary>
public enum TLW_TimerType
{
    Conversation,
    QuickTimeEventProgress,
    QuickTimeEventRemaining,
    LoadingProgress,
    Timer,
}
