namespace Corvel;

/// <summary><c>$autosave()</c> asks for an autosave, which is made when the queued sections have ended.</summary>
public sealed class AutoSaveCommand : InkCommand
{
    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        RuntimeGameState.IsAutoSavePending = true;
        return defaultPauseTime;
    }
}
