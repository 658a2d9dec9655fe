namespace TLW;

/// <summary>
/// A game camera (virtual camera): a viewpoint that the main camera can take. It moves by its own rules but renders nothing; its
/// engine camera is disabled and only supplies the lens settings.
/// </summary>
public class _Camera : RegisteredComponent
{
    /// <summary>Follows the active player instead of <see cref="target"/>.</summary>
    public bool targetIsPlayer = true;
    public Transform? target;
    public bool isDragControlled;
    public float focalDistance = 10;
    public bool is2D;

    private Camera? _camera;
    private Char? _targetChar;

    public override void OnWake()
    {
        if (!Camera.Alive())
        {
            Enabled = false;
            return;
        }

        if (KickStarter.mainCamera is { } mainCamera)
        {
            if (mainCamera.Camera != Camera)
                Camera.Enabled = false;
            else
                TLWDebug.LogWarning(
                    $"The TLW MainCamera has a {GetType().Name} component attached - this should be on a separate GameObject.",
                    this
                );
        }
        SwitchTarget(target);
    }

    /// <summary>The engine's camera on this object or below it.</summary>
    public Camera Camera
    {
        get
        {
            if (_camera.Alive())
                return _camera;
            _camera = GameObject.Get<Camera>(Scope.Children);
            if (_camera == null)
                TLWDebug.LogWarning($"{Name} has no Camera component!", this);
            return _camera!;
        }
    }

    public Transform CameraTransform => Camera.Transform;

    public Transform? Target => targetIsPlayer ? KickStarter.player?.Transform : target.OrNull();

    /// <summary>Which way the target faces.</summary>
    public Vector3 TargetForward
    {
        get
        {
            if (_targetChar.Alive())
                return _targetChar.TransformForward;
            return target.OrNull()?.Forward ?? Vector3.Zero;
        }
    }

    /// <summary>How this view sorts by distance: to the camera's plane, or to its position.</summary>
    public virtual SortMode TransparencySortMode => Camera.IsOrthographic ? SortMode.Depth : SortMode.Distance;

    /// <summary>Whether the cursor shifts a perspective view instead of rotating it.</summary>
    public virtual bool CursorOffsetForcesTranslation => false;

    public bool isFor2D
    {
        get => is2D;
        set => is2D = value;
    }

    public virtual bool Is2D() => is2D;

    public bool IsActive() => KickStarter.mainCamera is { } mainCamera && mainCamera.attachedCamera == this;

    /// <summary>Cuts to this camera.</summary>
    public void MakeActive()
    {
        if (!App.IsPlaying)
            TLWDebug.Log("Cannot switch active camera outside of Play mode.");
        else if (KickStarter.mainCamera is { } mainCamera)
            mainCamera.SetGameCamera(this);
        else
            TLWDebug.LogWarning("Cannot find a MainCamera in the scene!");
    }

    /// <summary>Updates the camera; called once a frame.</summary>
    public virtual void _Update() { }

    /// <summary>Snaps to the desired position, without smoothing.</summary>
    public virtual void MoveCameraInstant() { }

    public virtual void SwitchTarget(Transform? newTarget)
    {
        target = newTarget;
        _targetChar = newTarget.OrNull()?.GameObject.Get<Char>();
    }

    public virtual void ResetTarget()
    {
        if (targetIsPlayer && KickStarter.player is { } player)
            SwitchTarget(player.Transform);
    }

    /// <summary>The offset caused by the cursor's influence.</summary>
    public virtual Vector2 CreateRotationOffset() => Vector2.Zero;

    /// <summary>The lens shift of a 2D camera.</summary>
    public virtual Vector2 GetPerspectiveOffset() => Vector2.Zero;

    /// <summary>Renders by itself, in the part of the screen that the main camera leaves free.</summary>
    public void SetSplitScreen()
    {
        Camera.Enabled = true;
        if (KickStarter.mainCamera is { } mainCamera)
            Camera.Viewport = mainCamera.GetSplitScreenRect(false);
    }

    public void RemoveSplitScreen()
    {
        if (!Camera.Enabled)
            return;
        Camera.Viewport = new Rect(0, 0, 1, 1);
        Camera.Enabled = false;
    }

    /// <summary>The camera's forward direction, flattened to the ground plane.</summary>
    public Vector3 ForwardVector() => Transform.Forward with { Y = 0 };

    public Vector3 RightVector() => Transform.Right;

    public Vector3 PositionRelativeToCamera(Vector3 position) => position.X * ForwardVector() + position.Z * RightVector();

    /// <summary>Clamps a value to a range whose ends may be in either order. An angle may be off by a full turn.</summary>
    public static float ConstrainAxis(float desired, Vector2 range, bool isAngle = false)
    {
        float low = Math.Min(range.X, range.Y),
            high = Math.Max(range.X, range.Y);
        if (isAngle)
        {
            if (desired > high + 180)
                desired -= 360;
            else if (desired < low - 180)
                desired += 360;
        }
        return Math.Clamp(desired, low, high);
    }
}
