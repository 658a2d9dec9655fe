namespace Corvel;

/// <summary><c>$time(scale, [override])</c> changes the game's speed.</summary>
public sealed class TimeCommand : InkCommand
{
    private float _newTime;
    private bool _isOverride;

    /// <summary>
    /// The one place where the story layer changes the time scale. Outside dev mode it takes an override while time scaling
    /// is switched off or an automated playthrough sets the pace.
    /// </summary>
    public static void TryUpdateTimeScale(float timeScale, bool isOverride = false)
    {
        GameSettings settings = SettingsResolver.Settings;
        bool isAutomated = RuntimeGameState.IsAutomated;
        bool isAllowed = isOverride || settings.IsDevMode || (settings.IsTimeScalingEnabled && !isAutomated);
        if (!isAllowed)
            return;
        if (isOverride && !isAutomated)
            Log.Message($"Time override: {timeScale}x");
        KickStarter.playerInput.SetTimeScale(timeScale, false);
    }

    protected override void BindInk()
    {
        _newTime = NextFloat();
        if (_newTime > 100)
            throw new InkException("Time cannot exceed 100");
        _isOverride = NextBoolString("override", throwOnFail: false);
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        TryUpdateTimeScale(_newTime, _isOverride);
        return 0;
    }
}
