namespace TLW;

/// <summary>What all objects that the player can move with the pointer have in common. Not built yet: moving them.</summary>
public abstract class DragBase : Component
{
    public override void OnEnable() => KickStarter.stateHandler.OrNull()?.Register(this);
    public override void OnReady() => KickStarter.stateHandler.OrNull()?.Register(this);
    public override void OnDisable() => KickStarter.stateHandler.OrNull()?.Unregister(this);

    public virtual void UpdateMovement() { }
    public virtual void _FixedUpdate() { }
    public virtual void DrawGrabIcon() { }
}
