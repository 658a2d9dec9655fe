namespace TLW;

/// <summary>A player character is spawned. Switching to one that is already in the scene does not count.</summary>
public class EventPlayerSet : EventBase
{
    public override string EventName => "OnSetPlayer";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.GameObject, "Player")];

    public override void Register() => EventManager.OnPlayerSpawn += OnPlayerSpawn;

    public override void Unregister() => EventManager.OnPlayerSpawn -= OnPlayerSpawn;

    private void OnPlayerSpawn(Player player) => Run(player.GameObject);
}
