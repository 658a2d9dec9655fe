using System.Collections;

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

    // The game cameras last used during gameplay, the latest first
    public _Camera? lastNavCamera;
    public _Camera? lastNavCamera2;

    private _Camera? _attachedCamera;
    private _Camera? _previousAttachedCamera;
    private _Camera? _transitionFromCamera;

    // The running transition
    private GameCameraData _oldCameraData;
    private bool _retainPreviousSpeed;
    private MoveMethod _moveMethod;
    private Curve? _timeCurve;
    private float _transitionDuration;
    private float _transitionTimer;

    private Rect _lastSafeArea;
    private float _lastAspectRatio;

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

        _previousAttachedCamera = attachedCamera;
        _oldCameraData = CurrentFrameCameraData ?? new GameCameraData(this);
        _retainPreviousSpeed = retainPreviousSpeed && !IsInTransition();
        _transitionFromCamera = transitionTime > 0 && newCamera != attachedCamera ? attachedCamera : null;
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
        _moveMethod = moveMethod;
        _timeCurve = timeCurve;
        _transitionDuration = _transitionTimer = duration;
    }

    /// <summary>Cuts to the attached camera, ending any transition.</summary>
    public void SnapToAttached()
    {
        if (attachedCamera is not { } camera)
            return;
        bool isTurned =
            _previousAttachedCamera.Alive() && !Maths.Same(_previousAttachedCamera.Transform.Rotation, camera.Transform.Rotation);

        ResetMoving();
        _transitionFromCamera = null;
        CurrentFrameCameraData = new GameCameraData(camera);
        ApplyCameraData(CurrentFrameCameraData.Value);

        // Direct control keeps the old view's directions for a while, or the player would turn round at the cut.
        if (isTurned)
            KickStarter.playerInput.BeginCameraLockSnap();
    }

    /// <summary>Clears only depth, so that the background camera's image shows through.</summary>
    public virtual void PrepareForBackground() => SetClearMode(ClearMode.DepthOnly);

    public virtual void RemoveBackground() => SetClearMode(ClearMode.Color);

    public void ResetMoving() => _transitionDuration = _transitionTimer = 0;

    public bool IsInTransition() => _transitionTimer > 0;

    public _Camera? GetTransitionFromCamera() => IsInTransition() ? _transitionFromCamera.OrNull() : null;

    /// <summary>The game camera to return to: the latest gameplay camera, or the one before if the latest is attached.</summary>
    public _Camera? GetLastGameplayCamera()
    {
        if (!lastNavCamera.Alive())
        {
            TLWDebug.LogWarning("Could not get the last gameplay camera - was it previously set?");
            return null;
        }
        return lastNavCamera2.Alive() && attachedCamera == lastNavCamera ? lastNavCamera2 : lastNavCamera;
    }

    /// <summary>Attaches the player's first-person camera.</summary>
    public void SetFirstPerson()
    {
        if (KickStarter.player is not { } player)
        {
            TLWDebug.LogWarning("Cannot set first-person camera because no Player can be found!");
            return;
        }
        _Camera? eyes = player.FirstPersonCamera.OrNull()?.GameObject.Get<_Camera>();

        // A switch outside gameplay calls this again a frame later, which would cut in every frame of a conversation.
        if (eyes != attachedCamera || KickStarter.stateHandler.gameState != GameState.DialogOptions)
            SetGameCamera(eyes);
        UpdateLastGameplayCamera();
    }

    public void _LateUpdate()
    {
        if (overlayFrames > 0)
            overlayFrames--;
        FollowScreen();
        UpdateCameraFade();
        ViewShake.RemoveOffset();
        FollowAttachedCamera();
        if (!KickStarter.stateHandler.IsPaused())
            UpdateShake();
    }

    public void ApplyCameraData(in GameCameraData data)
    {
        Transform.Position = data.position;
        Transform.Rotation = data.rotation;
        ViewShake.ForgetOffset();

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
    ) =>
        ApplyCameraData(
            data1.CreateMix(data2, TaleGame.Interpolate(weight, moveMethod, timeCurve), moveMethod == MoveMethod.Curved)
        );

    /// <summary>The background layer stays masked in both modes: only the background camera draws it.</summary>
    private void SetClearMode(ClearMode mode)
    {
        Camera.Clear = mode;
        Camera.Layers &= ~Layers.Mask(KickStarter.settingsManager.backgroundImageLayer);
    }

    /// <summary>The window size and the aspect ratio settings may change at any time.</summary>
    private void FollowScreen()
    {
        Rect safeArea = TLWScreen.safeArea;
        float aspectRatio = KickStarter.settingsManager.AspectRatio;
        if (safeArea == _lastSafeArea && aspectRatio == _lastAspectRatio)
            return;

        if (_lastSafeArea.Width > 0)
            KickStarter.playerMenus.RecalculateAll();
        _lastSafeArea = safeArea;
        _lastAspectRatio = aspectRatio;
    }

    private void FollowAttachedCamera()
    {
        if (attachedCamera is not { } camera)
        {
            ResetMoving();
            return;
        }
        if (mainCameraMode == MainCameraMode.NormalTransition)
            UpdateCameraTransition(camera);
        else
            CurrentFrameCameraData = new GameCameraData(camera);
        if (!_timelineOverride)
            ApplyCameraData(CurrentFrameCameraData!.Value);
    }

    private void UpdateCameraTransition(_Camera camera)
    {
        _transitionTimer -= Time.Delta;
        if (_transitionTimer <= 0)
        {
            ResetMoving();
            return;
        }
        if (_retainPreviousSpeed && _previousAttachedCamera.Alive())
            _oldCameraData = new GameCameraData(_previousAttachedCamera);

        float weight = TaleGame.Interpolate(1 - _transitionTimer / _transitionDuration, _moveMethod, _timeCurve);
        CurrentFrameCameraData = _oldCameraData.CreateMix(new GameCameraData(camera), weight, _moveMethod == MoveMethod.Curved);
    }

    private void RememberGameplayCamera()
    {
        if (KickStarter.stateHandler.IsInGameplay())
            UpdateLastGameplayCamera();
        else
            StartRoutine(RememberNextFrame());
    }

    /// <summary>Waits a frame, because the cutscene that switched the camera may end with that action.</summary>
    private IEnumerator RememberNextFrame()
    {
        yield return null;
        OnEnterGameState(KickStarter.stateHandler.gameState);
    }

    private void OnEnterGameState(GameState gameState)
    {
        SettingsManager settings = KickStarter.settingsManager;
        bool isNormal = gameState == GameState.Normal,
            isInConversation = gameState == GameState.DialogOptions;

        if (isNormal || isInConversation && settings.allowGameplayDuringConversations)
            UpdateLastGameplayCamera();
        if (settings.movementMethod != MovementMethod.FirstPerson)
            return;
        if (isNormal || isInConversation && settings.useFPCamDuringConversations)
            SetFirstPerson();
    }

    private void UpdateLastGameplayCamera()
    {
        if (attachedCamera is not { } camera)
            return;
        if (camera != lastNavCamera)
            lastNavCamera2 = lastNavCamera;
        lastNavCamera = camera;
    }
}
