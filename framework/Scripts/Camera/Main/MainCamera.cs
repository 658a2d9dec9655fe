namespace TLW;

/// <summary>
/// The one camera that renders the game. Every frame it copies the transform and lens of the attached game camera, or a blend of
/// two during a transition, and then applies any shake.
/// </summary>
public partial class MainCamera : Component
{
    public enum MainCameraMode
    {
        /// <summary>Copies the attached camera.</summary>
        NormalSnap,

        /// <summary>Blends from the previous view to the attached camera.</summary>
        NormalTransition,
    }

    private readonly CameraTransition _transition = new();
    private readonly ViewShake _shake;
    private readonly ScreenFade _fade;
    private readonly Letterbox _letterbox;
    private readonly SplitScreen _splitScreen;

    private _Camera? _attachedCamera;
    private float _focalDistance = 10;
    private Vector2 _perspectiveOffset;

    public MainCamera()
    {
        _shake = new ViewShake(this);
        _fade = new ScreenFade(this);
        _letterbox = new Letterbox(this);
        _splitScreen = new SplitScreen(this);
    }

    /// <summary>The game camera that is shown.</summary>
    public _Camera? attachedCamera => _attachedCamera.OrNull();

    /// <summary>This frame's view without the shake; null until a camera has been attached.</summary>
    public GameCameraData? CurrentFrameCameraData { get; private set; }

    public MainCameraMode mainCameraMode => IsInTransition() ? MainCameraMode.NormalTransition : MainCameraMode.NormalSnap;

    public override void OnEnable()
    {
        EventManager.OnAfterChangeScene += OnAfterChangeScene;
        EventManager.OnEnterGameState += OnEnterGameState;
    }

    public override void OnReady() => RecalculateRects();

    public override void OnDisable()
    {
        EventManager.OnAfterChangeScene -= OnAfterChangeScene;
        EventManager.OnEnterGameState -= OnEnterGameState;
    }

    public override void OnDestroy() => StopCrossfade();

    public void OnInitGameEngine(bool hideWhileLoading)
    {
        if (GameObject.Tag != Tags.mainCamera)
        {
            TLWDebug.LogWarning(
                "The TLW MainCamera does not have the 'MainCamera' tag.  It may not be recognised as the same MainCamera by custom scripts or third-party assets.",
                this
            );
        }
        RecalculateRects();
        if (!KickStarter.settingsManager.useLoadingScreen)
            SetFadeTexture(KickStarter.sceneChanger.GetAndResetTransitionTexture());
    }

    /// <summary>
    /// Attaches another game camera, with a cut or a timed transition. During a transition the old view is frozen unless it
    /// retains its speed. A switch to or from a 2.5D camera is always a cut.
    /// </summary>
    public void SetGameCamera(
        _Camera? newCamera,
        float transitionTime = 0,
        MoveMethod moveMethod = MoveMethod.Linear,
        Curve? timeCurve = null,
        bool retainPreviousSpeed = false,
        bool snapCamera = true
    )
    {
        if (!newCamera.Alive() || !newCamera.Camera.Alive())
            return;
        EventManager.Call_OnSwitchCamera(attachedCamera, newCamera, transitionTime);

        if (attachedCamera is GameCamera25D || newCamera is GameCamera25D)
            transitionTime = 0;
        if (attachedCamera is GameCamera25D && newCamera is not GameCamera25D)
            RemoveBackground();

        _transition.RecordSwitch(
            attachedCamera,
            newCamera,
            CurrentFrameCameraData ?? new GameCameraData(this),
            retainPreviousSpeed
        );
        _attachedCamera = newCamera;
        RememberGameplayCamera();

        Camera.ResetProjection();
        Camera.Near = newCamera.Camera.Near;
        Camera.Far = newCamera.Camera.Far;
        Camera.SortMode = newCamera.TransparencySortMode;
        (newCamera as GameCamera25D)?.SetActiveBackground();

        if (transitionTime > 0)
        {
            SmoothChange(transitionTime, moveMethod, timeCurve);
            return;
        }
        if (snapCamera)
            newCamera.MoveCameraInstant();
        SnapToAttached();
    }

    /// <summary>Starts a transition from the view before the last switch to the attached camera.</summary>
    public void SmoothChange(float duration, MoveMethod moveMethod, Curve? timeCurve = null)
    {
        if (attachedCamera is GameCamera25D)
        {
            SnapToAttached();
            return;
        }
        StopCrossfade();
        _transition.Start(duration, moveMethod, timeCurve);
    }

    /// <summary>Cuts to the attached camera, ending any transition.</summary>
    public void SnapToAttached()
    {
        if (attachedCamera is not { } camera)
            return;
        bool isTurned =
            _transition.PreviousCamera is { } previous && !Maths.Same(previous.Transform.Rotation, camera.Transform.Rotation);

        ResetMoving();
        CurrentFrameCameraData = new GameCameraData(camera);
        ApplyCameraData(CurrentFrameCameraData.Value);

        // Direct control keeps the old view's directions for a while, or the player would turn round at the cut.
        if (isTurned)
            KickStarter.playerInput.BeginCameraLockSnap();
    }

    public void ResetMoving() => _transition.Stop();

    public bool IsInTransition() => _transition.IsRunning;

    public _Camera? GetTransitionFromCamera() => _transition.FromCamera;

    public void _LateUpdate()
    {
        if (_letterbox.PollScreenChange())
            KickStarter.playerMenus.OnScreenChanged();
        _fade.Update();
        _shake.RemoveOffset();
        FollowAttachedCamera();
        if (KickStarter.stateHandler.IsPaused())
            return;
        if (_shake.Intensity < 0)
            StopShaking();
        _shake.Update();
    }

    public void ApplyCameraData(in GameCameraData data)
    {
        Transform.Position = data.position;
        Transform.Rotation = data.rotation;
        _shake.ForgetOffset();

        Camera.IsOrthographic = data.isOrthographic;
        Camera.FieldOfView = data.fieldOfView;
        Camera.OrthographicSize = data.orthographicSize;
        Camera.Lens = data.usePhysicalProperties ? new Lens(data.sensorSize, data.lensShift) : null;
        _focalDistance = data.focalDistance;
        _perspectiveOffset = data.perspectiveOffset;
        Camera.ResetProjection();
        if (data is { is2D: true, isOrthographic: false })
            Camera.Projection = TaleGame.SetVanishingPoint(Camera, data.perspectiveOffset);
    }

    public void ApplyCameraData(
        in GameCameraData data1,
        in GameCameraData data2,
        float weight,
        MoveMethod moveMethod = MoveMethod.Linear,
        Curve? timeCurve = null
    ) => ApplyCameraData(CameraTransition.Blend(data1, data2, weight, moveMethod, timeCurve));

    public void ApplyCameraData(
        _Camera? cam1,
        _Camera? cam2,
        float weight,
        MoveMethod moveMethod = MoveMethod.Linear,
        Curve? timeCurve = null
    )
    {
        if (cam1.Alive() && cam2.Alive())
            ApplyCameraData(new GameCameraData(cam1), new GameCameraData(cam2), weight, moveMethod, timeCurve);
        else if ((cam1.OrNull() ?? cam2.OrNull()) is { } only)
            ApplyCameraData(new GameCameraData(only));
    }

    public float GetFocalDistance() => _focalDistance;

    public Vector2 GetPerspectiveOffset() => _perspectiveOffset;

    private void FollowAttachedCamera()
    {
        if (attachedCamera is not { } camera)
        {
            ResetMoving();
            return;
        }

        // The last blend stays for the frame in which a transition ends; one shorter than a frame may not have had any.
        GameCameraData? blend = IsInTransition() ? _transition.Update(camera) ?? CurrentFrameCameraData : null;
        CurrentFrameCameraData = blend ?? new GameCameraData(camera);
        if (!_timelineOverride)
            ApplyCameraData(CurrentFrameCameraData.Value);
    }
}
