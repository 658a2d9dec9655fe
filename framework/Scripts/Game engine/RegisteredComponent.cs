namespace TLW;

/// <summary>
/// A component that the <see cref="StateHandler"/> lists while it is enabled. It registers when enabled and again when ready,
/// because in the first scene many components are enabled before the state handler exists.
/// </summary>
public abstract class RegisteredComponent : Component
{
    public override void OnEnable() => KickStarter.Optional.stateHandler?.Register(this);

    public override void OnReady() => KickStarter.Optional.stateHandler?.Register(this);

    public override void OnDisable() => KickStarter.Optional.stateHandler?.Unregister(this);
}
