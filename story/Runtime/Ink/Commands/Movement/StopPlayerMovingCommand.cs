/*
 * Calls PlayerUtils directly instead of queueing an action, and returns 0, not the default pause.
 */
namespace Corvel;

/// <summary><c>$stopPlayerMoving()</c> ends the player's walk.</summary>
public sealed class StopPlayerMovingCommand : InkCommand
{
    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        PlayerUtils.StopPlayerMoving();
        return 0;
    }
}
