namespace TLW;

/// <summary>A character that the player does not control.</summary>
public class NPC : Char
{
    public void StopFollowing() { }
}
