namespace TLW;

/// <summary>Turns the player's input into steps of his character.</summary>
public class PlayerMovement : Component
{
    public void UpdatePlayerMovement() { }
}
