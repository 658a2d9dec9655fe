namespace Corvel;

/// <summary><c>$achievement(name)</c> reports an achievement to the platform, which knows whether it is new.</summary>
public sealed class AchievementCommand : InkCommand
{
    private string _name = "";

    protected override void BindInk() =>
        _name = NextStringInRange(SettingsResolver.CustomGameRuntimeService?.GetAchieventNames() ?? []);

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        RuntimeAutomation.RecordAchievement(_name);
        SettingsResolver.GameHost?.AchievementCompleted(_name);
        return defaultPauseTime;
    }
}
