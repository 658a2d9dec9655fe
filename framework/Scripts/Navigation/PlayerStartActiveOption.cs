namespace TLW;

/// <summary>Whether a start is for the character that the player controls, or for the others.</summary>
public enum PlayerStartActiveOption
{
    NoLimit,
    ActivePlayerOnly,
    InactivePlayersOnly,
}
