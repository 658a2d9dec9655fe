namespace TLW;

/// <summary>A camera of the scene that the main camera can take the place of.</summary>
public class _Camera : Component
{
    public bool targetIsPlayer = true;
    public Transform? target;
    public bool isDragControlled;
    public float focalDistance = 10;
    public bool is2D;

    public Camera Camera => throw new NotImplementedException();
    public Transform CameraTransform => Camera.Transform;
    public Transform? Target => throw new NotImplementedException();
    public Vector3 TargetForward => throw new NotImplementedException();
    public virtual SortMode TransparencySortMode => throw new NotImplementedException();

    public bool IsActive() => throw new NotImplementedException();
    public void MakeActive() => throw new NotImplementedException();
    public virtual bool Is2D() => is2D;
    public virtual void _Update() { }
    public virtual void SwitchTarget(Transform? newTarget) => target = newTarget;
    public virtual void ResetTarget() { }
    public virtual void MoveCameraInstant() { }
    public virtual Vector2 CreateRotationOffset() => Vector2.Zero;
    public virtual Vector2 GetPerspectiveOffset() => Vector2.Zero;
    public Vector3 ForwardVector() => Transform.Forward with { Y = 0 };
    public Vector3 RightVector() => Transform.Right;
}
