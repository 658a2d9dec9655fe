namespace Corvel;

/// <summary><c>$updatePlayerButtons()</c> asks the story anew which players can be switched to.</summary>
public sealed class UpdatePlayerButtonsCommand : InkCommand
{
    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        RuntimeMenu.UpdatePlayerButtons();
        return defaultPauseTime;
    }
}
