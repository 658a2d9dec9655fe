namespace TLW;

/// <summary>Gives a scene object a number that is the same in every run and every saved game; 0 means none.</summary>
public class ConstantID : Component
{
    public int constantID;

    public override void OnEnable() => KickStarter.stateHandler.OrNull()?.Register(this);
    public override void OnReady() => KickStarter.stateHandler.OrNull()?.Register(this);
    public override void OnDisable() => KickStarter.stateHandler.OrNull()?.Unregister(this);
}
