/*
 * Changes timing values on the shared speech manager before a title and has the automation command
 * apply the speech timing afterwards. Each Before needs its After, since the values stay on the
 * manager and would govern later speech too.
 */
namespace Corvel;

/// <summary>Brackets a title card, which is shown for a fixed time and cannot be skipped.</summary>
public class ActionCustomTitleLogic : Action
{
    public TitlePhase titlePhase;

    public ActionCustomTitleLogic() => willWait = true;

    public override ActionCategory Category => ActionCategory.Menu;
    public override string Title => "Title logic (Pellwick)";
    public override string Description => "To be run before and after a title is shown";

    private static SpeechSettings Settings => SettingsResolver.Settings.SpeechSettings;

    public static ActionCustomTitleLogic CreateNew(TitlePhase phase) => new() { titlePhase = phase };

    /// <summary>
    /// The editor's duration applies only in the editor outside automation; a build or an automated
    /// run gets the normal one.
    /// </summary>
    public static float GetTitleDisplayTime() =>
        !App.IsEditor || RuntimeGameState.IsInAutomationMode ? Settings.TitleDuration : Settings.TitleDurationEditor;

    public override float Run()
    {
        SpeechManager manager = KickStarter.speechManager;
        switch (titlePhase)
        {
            case TitlePhase.Before:
                manager.allowSpeechSkipping = false;
                manager.minimumDisplayTime = GetTitleDisplayTime();
                manager.screenTimeFactor = 0;
                return 0;
            case TitlePhase.After:
                RunAutomationCommand.ApplySpeechTiming();
                return 0;
            default:
                // Reached by a number that no member has, such as a cast 2.
                throw new InvalidOperationException($"Title phase not recognized:\"{titlePhase}\"");
        }
    }
}

public enum TitlePhase
{
    /// <summary>
    /// As the enum's zero value, this is the phase of an action on which none was set.
    /// </summary>
    Before,
    After,
}
