namespace TLW;

/// <summary>
/// A game camera: a view of the scene that the main camera can take. It moves by its own rules but draws nothing itself;
/// its engine camera is switched off and only says through which lens the scene is seen.
/// </summary>
public class _Camera : RegisteredComponent
{
    /// <summary>Follows whoever is played, instead of <see cref="target"/>.</summary>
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

    /// <summary>What lies in front in this view: what is nearer to the camera's plane, or to the camera itself.</summary>
    public virtual SortMode TransparencySortMode => Camera.IsOrthographic ? SortMode.Depth : SortMode.Distance;

    /// <summary>Whether the cursor shifts a view with perspective instead of turning it.</summary>
    public virtual bool CursorOffsetForcesTranslation => false;

    public bool isFor2D
    {
        get => is2D;
        set => is2D = value;
    }

    public virtual bool Is2D() => is2D;

    public bool IsActive() => KickStarter.mainCamera is { } mainCamera && mainCamera.attachedCamera == this;

    /// <summary>Shows the scene from here at once.</summary>
    public void MakeActive()
    {
        if (!App.IsPlaying)
            TLWDebug.Log("Cannot switch active camera outside of Play mode.");
        else if (KickStarter.mainCamera is { } mainCamera)
            mainCamera.SetGameCamera(this);
        else
            TLWDebug.LogWarning("Cannot find a MainCamera in the scene!");
    }

    /// <summary>Moves on by a frame.</summary>
    public virtual void _Update() { }

    /// <summary>Goes to where it wants to be, without the way there.</summary>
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

    /// <summary>How far the cursor draws the view aside.</summary>
    public virtual Vector2 CreateRotationOffset() => Vector2.Zero;

    /// <summary>How far the lens of a flat scene's camera is shifted.</summary>
    public virtual Vector2 GetPerspectiveOffset() => Vector2.Zero;

    /// <summary>Draws by itself, in the part of the screen that the main camera leaves it.</summary>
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

    /// <summary>Into the picture, level with the ground.</summary>
    public Vector3 ForwardVector() => Transform.Forward with { Y = 0 };

    public Vector3 RightVector() => Transform.Right;

    public Vector3 PositionRelativeToCamera(Vector3 position) => position.X * ForwardVector() + position.Z * RightVector();

    /// <summary>Keeps a value between two others, whichever of them is larger. An angle may lie a whole turn off.</summary>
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
