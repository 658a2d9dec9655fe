namespace TLW;

/// <summary>A camera of the scene that the main camera can take the place of.</summary>
public class _Camera : Component
{
    public bool isDragControlled;

    public virtual void _Update() { }
    public virtual void ResetTarget() { }
}
