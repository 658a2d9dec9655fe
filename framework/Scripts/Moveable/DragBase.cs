namespace TLW;

/// <summary>What all objects that the player can move with the pointer have in common. Not built yet: moving them.</summary>
public abstract class DragBase : RegisteredComponent
{
    public virtual void UpdateMovement() { }

    public virtual void _FixedUpdate() { }

    public virtual void DrawGrabIcon() { }
}
