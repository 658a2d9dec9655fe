/*
 * Writes one log line about an analytics event and ends at once; Run sends nothing itself and
 * reports only the state it finds.
 */
namespace Corvel;

/// <summary>Logs whether an analytics event was executed, skipped or failed.</summary>
public class ActionCustomAnalyticsEvent : Action
{
    public string eventName = "";

    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "Analytics event completed (Pellwick)";
    public override string Description => "Registers an analytics event as completed.";

    public override float Run()
    {
        // Tested first, so with collection off an uninitialized service is logged as skipped and
        // not as an error.
        if (!RuntimeGameState.ShouldCollectAnalytics)
            Ferrow.Log.Info($"Analytics event '{eventName}' skipped");
        else if (RuntimeGameState.IsAnalyticsInitialized)
            Ferrow.Log.Info($"Analytics event '{eventName}' executed");
        else
            Ferrow.Log.Error($"Analytics event '{eventName}' failed because analytics hadn't been initialized");
        return 0;
    }
}
