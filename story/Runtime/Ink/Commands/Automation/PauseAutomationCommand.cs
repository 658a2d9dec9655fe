/*
 * Sets and clears the same awaited description that the automation commands use, so the main story
 * can hold the script across several of its own lines.
 */
namespace Corvel;

/// <summary><c>$pauseAutomation(description, on|off)</c> lets the main story hold an automated playthrough and release it.</summary>
public sealed class PauseAutomationCommand : InkCommand
{
    private string _description = "";
    private bool _isOn;

    protected override void BindInk()
    {
        _description = NextString();
        _isOn = NextOnOff();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        string? awaited = RuntimeGameState.AwaitedAutomationDescription;
        // Only the matching text releases the wait: after "intro" is switched on, switching
        // "outro" off throws and leaves "intro" awaited.
        if (!_isOn && awaited != _description)
            throw new InkException(
                $"Automation was awaiting \"{awaited}\" but reached stop await command for \"{_description}\""
            );
        RuntimeGameState.AwaitedAutomationDescription = _isOn ? _description : null;
        return defaultPauseTime;
    }
}
