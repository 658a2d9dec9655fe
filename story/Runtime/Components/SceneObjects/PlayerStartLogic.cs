namespace Corvel;

/// <summary>On a player start: plays a timeline when the player enters the scene there.</summary>
public sealed class PlayerStartLogic : Component
{
    public Director? timeline;

    public void Activate() => timeline.OrNull()?.Play();
}
