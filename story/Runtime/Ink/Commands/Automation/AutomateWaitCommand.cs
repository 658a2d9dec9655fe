/*
 * Holds the script by the pause that RunInk returns, so it sets no awaited description.
 */
namespace Corvel;

/// <summary><c>$_wait(seconds)</c> holds the script.</summary>
public sealed class AutomateWaitCommand : AutomationCommand
{
    public const string CommandName = "_wait";

    private float _seconds;

    protected override void BindInk() => _seconds = NextFloat();

    protected override float RunInk(ActionCustomRunInk inkAction) => _seconds;
}
