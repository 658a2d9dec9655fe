namespace Corvel;

/// <summary>A banner (toast) that shows queued messages one at a time, on real time. A click dismisses the current one.</summary>
public sealed class CalloutUILogic : Component
{
    public const float DisplayTime = 2.5f;
    public const float ErrorDisplayTime = 5;
    public const float HideAnimationTime = 0.7f;

    private static readonly Queue<CalloutInfo> _messages = [];
    private static bool _isActive;
    private static float _preShowDelay;

    public UiText calloutText = null!;
    public UiButton calloutButton = null!;
    public Director? showTimeline;
    public Director? hideTimeline;

    static CalloutUILogic() =>
        GameRun.RegisterReset(static () =>
        {
            _messages.Clear();
            _isActive = false;
            _preShowDelay = 0;
        });

    public override void OnWake()
    {
        EventManager.OnMenuTurnOn += OnMenuTurnOn;
        calloutButton.Clicked += Dismiss;
    }

    public override void OnDestroy() => EventManager.OnMenuTurnOn -= OnMenuTurnOn;

    public static void QueueMessage(string message, bool isError = false) =>
        QueueMessage(new CalloutInfo { Message = message, IsError = isError });

    public static void QueueMessage(CalloutInfo info)
    {
        _preShowDelay = info.PreShowDelay;
        if (info.ClearHistory)
            _messages.Clear();
        _messages.Enqueue(info);
        if (_isActive)
            return;
        _isActive = true;
        RuntimeMenu.CalloutMenu.TurnOn(false);
    }

    /// <summary>Closes the banner when no message waits, as after loading a game that was saved while it showed.</summary>
    public void ShowNext()
    {
        if (!_messages.TryDequeue(out CalloutInfo? info))
        {
            _isActive = false;
            RuntimeMenu.CalloutMenu.TurnOff(false);
            return;
        }
        calloutText.Text = info.Message;
        hideTimeline?.Stop();
        showTimeline.PlayUnscaled();
        CallLater(info.IsError ? ErrorDisplayTime : DisplayTime, PlayHideAnimation, realTime: true);
    }

    public void PlayHideAnimation()
    {
        showTimeline?.Stop();
        hideTimeline.PlayUnscaled();
        CallLater(HideAnimationTime, HideMenu, realTime: true);
    }

    public void HideMenu()
    {
        // Loading a game may have turned the menu off; turning it on shows the next message.
        if (_messages.Count > 0 && RuntimeMenu.CalloutMenu.IsOff())
            RuntimeMenu.CalloutMenu.TurnOn(false);
        else
            ShowNext();
    }

    private void Dismiss()
    {
        CancelCalls();
        PlayHideAnimation();
    }

    private void OnMenuTurnOn(Menu menu, bool isInstant)
    {
        if (menu != RuntimeMenu.CalloutMenu)
            return;
        CancelCalls();
        if (_preShowDelay > 0)
            CallLater(_preShowDelay, ShowNext, realTime: true);
        else
            ShowNext();
        _preShowDelay = 0;
    }
}
