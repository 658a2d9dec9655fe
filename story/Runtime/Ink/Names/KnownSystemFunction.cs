namespace Corvel;

/// <summary>The story functions that the code calls. Each takes the player's id plus 1 and answers true or false.</summary>
public enum KnownSystemFunction
{
    _checkPlayerEnabled,
    _checkPlayerAnimsLocked,
    _checkPlayerItemTransferEnabled,
}
