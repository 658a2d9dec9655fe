namespace TLW;

/// <summary>Access to the main camera's components, its flattened directions and its debug status.</summary>
public partial class MainCamera
{
    public MainCameraForwardDirection forwardDirection;

    private Camera? _camera;
    private AudioListener? _audioListener;
    private float _focalDistance = 10;
    private Vector2 _perspectiveOffset;

    /// <summary>The engine's camera on this object or below it.</summary>
    public Camera Camera
    {
        get
        {
            if (_camera.Alive())
                return _camera;
            _camera = GameObject.Get<Camera>(Scope.Children);
            if (_camera == null)
                TLWDebug.LogError("The MainCamera script requires a Camera component.", this);
            return _camera!;
        }
    }

    /// <summary>The listener on this object or the engine camera's; a game without spatial sound needs none.</summary>
    public AudioListener? AudioListener
    {
        get
        {
            if (_audioListener.Alive())
                return _audioListener;
            _audioListener = GameObject.Get<AudioListener>() ?? Camera.GameObject.Get<AudioListener>();
            if (_audioListener == null)
                TLWDebug.LogWarning("No AudioListener found on the MainCamera!", this);
            return _audioListener;
        }
    }

    public void Enable() => SetDrawing(true);

    public void Disable() => SetDrawing(false);

    public bool IsEnabled() => Camera.Alive() && Camera.Enabled;

    public void SetAudioState(bool state)
    {
        if (AudioListener is { } listener)
            listener.Enabled = state;
    }

    public void SetCameraTag(string tag) => Camera.GameObject.Tag = tag;

    public bool IsOrthographic() => Camera.Alive() && Camera.IsOrthographic;

    public float GetFocalDistance() => _focalDistance;

    public Vector2 GetPerspectiveOffset() => _perspectiveOffset;

    /// <summary>Always false: no camera's projection is shifted on its own account, only through a game camera's offset.</summary>
    public static bool AllowProjectionShifting(Camera camera) => false;

    /// <summary>The view's forward direction, flattened to the ground plane.</summary>
    public static Vector3 ForwardVector() => View.Forward with { Y = 0 };

    public static Vector3 RightVector() => View.Right;

    public Vector3 PositionRelativeToCamera(Vector3 position) => position.X * ForwardVector() + position.Z * RightVector();

    /// <summary>Writes into the debug window.</summary>
    public void DrawStatus()
    {
        if (!IsEnabled())
            Gui.Label("MainCamera: Disabled");
        else if (_timelineOverride)
            Gui.Label("Current camera: Set by Timeline");
        else
            Gui.Label($"Current camera: {attachedCamera?.Name}");
    }

    private static Transform View
    {
        get
        {
            if (KickStarter.mainCamera is not { } mainCamera)
                return KickStarter.CameraMainTransform!;
            return mainCamera.forwardDirection == MainCameraForwardDirection.CameraComponent
                ? mainCamera.Camera.Transform
                : mainCamera.Transform;
        }
    }

    private void SetDrawing(bool state)
    {
        Camera.Enabled = state;
        SetAudioState(state);
    }
}
