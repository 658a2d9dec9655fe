namespace TLW;

/// <summary>A character that the player can control.</summary>
public class Player : NPC
{
}
