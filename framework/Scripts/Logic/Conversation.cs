namespace TLW;

/// <summary>A set of options that the player chooses from to go on talking. Not built yet: its options.</summary>
public class Conversation : Component
{
    public void Interact() => KickStarter.playerInput.activeConversation = this;
}
