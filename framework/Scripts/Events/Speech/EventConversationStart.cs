/*
 * Runs with a conversation's game object when it begins or ends, as startEnd selects. Register
 * subscribes to both engine events, and Unregister must remove both, whatever the field says by
 * then.
 */
namespace TLW;

/// <summary>A conversation begins or ends.</summary>
public class EventConversationStart : EventBase
{
    public StartEnd startEnd;
    public Conversation? conversation;

    public override string EventName => startEnd == StartEnd.Start ? "OnStartConversation" : "OnEndConversation";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.GameObject, "Conversation")];

    public override void Register()
    {
        EventManager.OnStartConversation += OnStartConversation;
        EventManager.OnEndConversation += OnEndConversation;
    }

    public override void Unregister()
    {
        EventManager.OnStartConversation -= OnStartConversation;
        EventManager.OnEndConversation -= OnEndConversation;
    }

    private void OnStartConversation(Conversation changed)
    {
        // Both tests must hold: the wanted moment, and Matches accepting the conversation against
        // the chosen one. The handler for the end differs in the moment alone.
        if (startEnd == StartEnd.Start && Matches(conversation, changed))
            Run(changed.GameObject);
    }

    private void OnEndConversation(Conversation changed)
    {
        if (startEnd == StartEnd.End && Matches(conversation, changed))
            Run(changed.GameObject);
    }

    public enum StartEnd
    {
        Start,
        End,
    }
}
