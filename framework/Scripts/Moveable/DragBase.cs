namespace TLW;

/// <summary>What all objects that the player can move with the pointer have in common.</summary>
public abstract class DragBase : Component
{
    public virtual void UpdateMovement() { }
    public virtual void _FixedUpdate() { }
    public virtual void DrawGrabIcon() { }
}
