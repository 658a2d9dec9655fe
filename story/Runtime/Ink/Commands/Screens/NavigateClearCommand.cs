/*
 * Takes no parameters and hands over to RuntimeMenu.ClearNavigation when it runs.
 */
namespace Corvel;

/// <summary><c>$navigateClear()</c> closes the modal menus.</summary>
public sealed class NavigateClearCommand : InkCommand
{
    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        RuntimeMenu.ClearNavigation();
        return defaultPauseTime;
    }
}
