namespace Corvel;

/// <summary><c>$noSleep(true|false)</c> keeps a touch screen awake through a long cutscene.</summary>
public sealed class NoSleepCommand : InkCommand
{
    private bool _isNoSleep;

    protected override void BindInk() => _isNoSleep = NextBool();

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        if (ScreenUtils.UsesTouch)
            Screen.SleepTimeout = _isNoSleep ? SleepTimeout.NeverSleep : SleepTimeout.SystemSetting;
        return defaultPauseTime;
    }
}
