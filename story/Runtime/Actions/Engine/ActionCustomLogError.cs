/*
 * Writes the configured message to the log as an error and returns 0, so the action list goes on
 * without waiting.
 */
namespace Corvel;

/// <summary>Logs an error.</summary>
public class ActionCustomLogError : Action
{
    public string message = "";

    public override ActionCategory Category => ActionCategory.Engine;
    public override string Title => "Log error (Pellwick)";
    public override string Description => "";

    public override float Run()
    {
        Ferrow.Log.Error(message);
        return 0;
    }
}
