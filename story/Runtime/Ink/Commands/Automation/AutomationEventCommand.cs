namespace Corvel;

/// <summary><c>$automationEvent(name)</c> tells the game layer that the story has reached one of its automation events.</summary>
public sealed class AutomationEventCommand : InkCommand
{
    private string _eventName = "";

    static AutomationEventCommand() => GameRun.RegisterReset(() => OnEvent = null);

    public static event Action<string>? OnEvent;

    protected override void BindInk() =>
        _eventName = NextStringInRange(SettingsResolver.CustomGameRuntimeService?.GetAutomationEventNames() ?? []);

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        RuntimeAutomation.LogComment($"Automation event: {_eventName}");
        OnEvent?.Invoke(_eventName);
        return 0;
    }
}
