namespace TLW;

/// <summary>Arrows on the screen that run an action list each. Not built yet.</summary>
public class ArrowPrompt : Component
{
    public override void OnEnable() => KickStarter.stateHandler.OrNull()?.Register(this);
    public override void OnReady() => KickStarter.stateHandler.OrNull()?.Register(this);
    public override void OnDisable() => KickStarter.stateHandler.OrNull()?.Unregister(this);

    public void DrawArrows() { }
}
