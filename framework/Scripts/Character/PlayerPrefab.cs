namespace TLW;

/// <summary>One entry of the game's list of playable characters.</summary>
public class PlayerPrefab
{
}
