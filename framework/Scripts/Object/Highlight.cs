namespace TLW;

/// <summary>Brightens an object while its hotspot is selected. Not built yet.</summary>
public class Highlight : Component
{
    public override void OnEnable() => KickStarter.stateHandler.OrNull()?.Register(this);
    public override void OnReady() => KickStarter.stateHandler.OrNull()?.Register(this);
    public override void OnDisable() => KickStarter.stateHandler.OrNull()?.Unregister(this);

    public void _Update() { }
}
