/*
 * Looks the receiver up by its fixed name at each run and sends it a method name with one string
 * argument.
 */
namespace Corvel;

/// <summary>Calls a method by name on the components of the persistent engine and of its children.</summary>
public class ActionCustomRunCustomLogic : Action
{
    private const string ReceiverName = "PersistentEngine";

    public string message = "";
    public string parameter = "";

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Send custom logic message (Pellwick)";
    public override string Description => "Sends a message to the custom logic game object.";

    public override float Run()
    {
        // The lookup is told not to throw, so that the exception raised here can say what the
        // scene lacks.
        GameObject receiver = Find.GameObject(ReceiverName, throwOnFail: false)
            ?? throw new InvalidOperationException(
                $"Custom logic requires a game object with name '{ReceiverName}' to be added to the scene"
            );
        // An unmatched method name is only logged, and the action list goes on.
        if (!receiver.Send(message, parameter, below: true))
            Ferrow.Log.Error($"No component on or under \"{ReceiverName}\" has a method \"{message}\"");
        return 0;
    }
}
