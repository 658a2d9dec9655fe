namespace TLW;

/// <summary>Whether a start is for the active player or for the inactive ones.</summary>
public enum PlayerStartActiveOption
{
    NoLimit,
    ActivePlayerOnly,
    InactivePlayersOnly,
}
