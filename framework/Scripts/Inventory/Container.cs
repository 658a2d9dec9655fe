namespace TLW;

/// <summary>A place in a scene that holds inventory items.</summary>
public class Container : Component
{
    public InvCollection InvCollection { get; } = new();

    public override void OnEnable() => KickStarter.stateHandler.OrNull()?.Register(this);
    public override void OnReady() => KickStarter.stateHandler.OrNull()?.Register(this);
    public override void OnDisable() => KickStarter.stateHandler.OrNull()?.Unregister(this);
}
