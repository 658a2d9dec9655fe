/*
 * Settles the speed in AssignValues, from the parameter or the field, and applies it in Run.
 */
namespace Corvel;

/// <summary>Changes the game's speed by the story layer's rules. An override in the settings wins.</summary>
public class ActionCustomChangeTimescale : Action
{
    public float timeScale = 1;
    public int parameterID = -1;

    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "Change timescale (Pellwick)";
    public override string Description => "Changes the timescale.";

    /// <summary>
    /// A negative speed becomes 0: -0.5 gives 0, while 1.5 stays as it is.
    /// </summary>
    public override void AssignValues(List<ActionParameter>? parameters) =>
        timeScale = MathF.Max(0, AssignFloat(parameters, parameterID, timeScale));

    public override float Run()
    {
        float? forced = SettingsResolver.Settings.TimeScaleOverride;
        Ferrow.Log.Info(forced is null ? $"Timescale set to {timeScale}" : $"Timescale overridden to {forced}");
        // Only null means that there is no override, so a forced 0 still wins over the action's
        // own value.
        TimeCommand.TryUpdateTimeScale(forced ?? timeScale);
        return 0;
    }
}
