/*
 * Each static Call_ method here invokes the listeners of one conversation event, synchronously and
 * in the order they subscribed, and has no effect when there are none.
 */
namespace TLW;

/// <summary>Conversations: their options on the screen, and the choice of one.</summary>
public partial class EventManager
{
    public delegate void Delegate_Conversation(Conversation conversation);
    public delegate void Delegate_ConversationChoice(Conversation conversation, int optionID);

    public static event Delegate_Conversation? OnStartConversation;
    public static event Delegate_Conversation? OnEndConversation;
    public static event Delegate_ConversationChoice? OnClickConversation;

    public static void Call_OnStartConversation(Conversation? conversation)
    {
        // The argument may be null, so Alive() is tested first; if it fails, the event is dropped
        // without an error.
        if (conversation.Alive())
            OnStartConversation?.Invoke(conversation);
    }

    public static void Call_OnEndConversation(Conversation? conversation)
    {
        if (conversation.Alive())
            OnEndConversation?.Invoke(conversation);
    }

    public static void Call_OnClickConversation(Conversation conversation, int optionID) =>
        OnClickConversation?.Invoke(conversation, optionID);
}
