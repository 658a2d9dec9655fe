namespace TLW;

/// <summary>Whether the game has several playable characters.</summary>
public enum PlayerSwitching
{
    Allow,
    DoNotAllow,
}
