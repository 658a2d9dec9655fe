namespace TLW;

/// <summary>Access to the main camera's engine components, and its flattened directions.</summary>
public partial class MainCamera
{
    public MainCameraForwardDirection forwardDirection;

    private Camera? _camera;
    private AudioListener? _audioListener;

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

    /// <summary>Clears only depth, so that the background camera's image shows through.</summary>
    public virtual void PrepareForBackground() => SetClearMode(ClearMode.DepthOnly);

    public virtual void RemoveBackground() => SetClearMode(ClearMode.Color);

    /// <summary>Always false: a projection is only ever shifted by a game camera's perspective offset.</summary>
    public static bool AllowProjectionShifting(Camera camera) => false;

    /// <summary>The view's forward direction, flattened to the ground plane.</summary>
    public static Vector3 ForwardVector() => View.Forward with { Y = 0 };

    public static Vector3 RightVector() => View.Right;

    public Vector3 PositionRelativeToCamera(Vector3 position) => position.X * ForwardVector() + position.Z * RightVector();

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

    /// <summary>The background layer stays masked in both modes: only the background camera draws it.</summary>
    private void SetClearMode(ClearMode mode)
    {
        Camera.Clear = mode;
        Camera.Layers &= ~Layers.Mask(KickStarter.settingsManager.backgroundImageLayer);
    }

    private void SetDrawing(bool state)
    {
        Camera.Enabled = state;
        SetAudioState(state);
    }
}
