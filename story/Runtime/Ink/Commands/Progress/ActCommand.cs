namespace Corvel;

/// <summary><c>$act(number)</c> starts an act, which completes the one before and clears its completed objectives.</summary>
public sealed class ActCommand : InkCommand
{
    private int _actNr;

    protected override void BindInk() => _actNr = NextInt();

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        if (_actNr > 1)
        {
            ObjectiveUtils.ClearAllCompleted();
            SettingsResolver.MarkActAsCompleted(_actNr - 1);
        }
        Log.Message($"Act {_actNr} started");
        RuntimeAutomation.RecordAct(_actNr);
        SettingsResolver.GameHost?.ActStarted(_actNr);
        return defaultPauseTime;
    }
}
