/*
 * Runs with the conversation's game object when one of its options is clicked, provided Matches
 * accepts that conversation against the chosen one. The option's ID is not passed on, so clicks on
 * different options look alike to listeners.
 */
namespace TLW;

/// <summary>The player chooses an option of a conversation.</summary>
public class EventConversationClick : EventBase
{
    public Conversation? conversation;

    public override string EventName => "OnClickConversation";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.GameObject, "Conversation")];

    public override void Register() => EventManager.OnClickConversation += OnClickConversation;

    public override void Unregister() => EventManager.OnClickConversation -= OnClickConversation;

    private void OnClickConversation(Conversation clicked, int optionID)
    {
        if (Matches(conversation, clicked))
            Run(clicked.GameObject);
    }
}
