namespace TLW;

/// <summary>Whether the slots of a list show text, pictures or both.</summary>
public enum ConversationDisplayType
{
    TextOnly,
    IconOnly,
    IconAndText,
}
