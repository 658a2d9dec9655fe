/*
 * Hands CustomGameLogic.EnterBoxMode to AwaitSectionsOf and returns the default pause;
 * EnterBoxMode itself does nothing while gameplay input is not accepted.
 */
using Corvel;

namespace Veskar;

/// <summary><c>$_boxMode()</c> presses the box-mode key in an automated playthrough.</summary>
public sealed class AutomateBoxModeCommand : AutomationCommand
{
    public const string CommandName = "_boxMode";

    public static void ActionLog() => RuntimeAutomation.Log($"${CommandName}()");

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        AwaitSectionsOf(CustomGameLogic.EnterBoxMode, "Entering box mode");
        return defaultPauseTime;
    }
}
