namespace TLW;

/// <summary>
/// An orbit camera that follows its target from behind. It keeps two angles around a focal point above the target: spin
/// (around the vertical) and pitch (positive looks down). The engine camera belongs on a child of this rig.
/// </summary>
/// <remarks>
/// It moves in its own engine callback, so it keeps moving while the state handler's cameras are switched off. A frame reads
/// the input (<see cref="OrbitInput"/>), turns the angles (<see cref="OrbitAngles"/>), places the rig (<see cref="OrbitBoom"/>)
/// and aims it (<see cref="LookAtBlend"/>).
/// </remarks>
[Order(-1)] // before the state handler, whose late update copies this camera to the main camera
public partial class GameCameraThirdPerson : _Camera
{
    private readonly OrbitInput _input;
    private readonly OrbitLimits _limits;
    private readonly OrbitAngles _angles;
    private readonly OrbitBoom _boom;
    private readonly LookAtBlend _lookAt = new();
    private readonly LerpUtils.Vector3Lerp _targetVelocityLerp = new();
    private Vector3 _targetVelocity;
    private Vector3 _lastTargetPoint;

    public GameCameraThirdPerson()
    {
        _input = new OrbitInput(this);
        _limits = new OrbitLimits(this);
        _angles = new OrbitAngles(this, _limits);
        _boom = new OrbitBoom(this);
    }

    public float SpinAngle => _angles.Actual.Spin;
    public float PitchAngle => _angles.Actual.Pitch;
    public Transform? LookAtOverride => _lookAt.Subject;

    /// <summary>The target's position, or where it was last seen.</summary>
    public Vector3 TargetPoint => target.Alive() ? target.Position : _lastTargetPoint;
    public Vector3 FocalPosition => TargetPoint + Vector3.UnitY * (_boom.PivotHeight + heightOffset);

    private float TargetSpin => target.Alive() ? _limits.GetSpinAngle(target.Forward, target.Right) : 0;

    public override void OnEnable()
    {
        EventManager.OnSetPlayer += OnSetPlayer;
        EventManager.OnSwitchCamera += OnSwitchCamera;
        EventManager.OnOccupyPlayerStart += OnOccupyPlayerStart;
        EventManager.OnFinishLoading += OnFinishLoading;
        base.OnEnable();
    }

    public override void OnWake()
    {
        if (GameObject.Get<Camera>(Scope.Children) is null)
            TLWDebug.LogWarning($"Camera '{Name}' has no camera component!", this);
        base.OnWake();
    }

    public override void OnReady()
    {
        base.OnReady();
        if (CameraTransform == Transform && !Maths.Same(horizontalOffset, 0))
        {
            TLWDebug.LogWarning(
                $"Camera '{Name}' shares a GameObject with its Camera component - the Camera component should be a child of the Third-person Camera object",
                this
            );
        }
        if (KickStarter.player is { } player)
            OnSetPlayer(player);
        else if (target.Alive())
            SetInitialDirection();
    }

    public override void OnDisable()
    {
        EventManager.OnSetPlayer -= OnSetPlayer;
        EventManager.OnSwitchCamera -= OnSwitchCamera;
        EventManager.OnOccupyPlayerStart -= OnOccupyPlayerStart;
        EventManager.OnFinishLoading -= OnFinishLoading;
        base.OnDisable();
    }

    public override void OnUpdate()
    {
        if (updateMethod == UpdateMethod.Update)
            DoUpdate();
    }

    public override void OnLate()
    {
        if (updateMethod == UpdateMethod.LateUpdate)
            DoUpdate();
    }

    public void SetTarget(Transform? newTarget)
    {
        SwitchTarget(newTarget);
        _lastTargetPoint = TargetPoint;
    }

    /// <summary>Turns the view to another object, over some seconds, until <see cref="ClearLookAtOverride"/>.</summary>
    public void SetLookAtOverride(Transform? subject, float transitionTime)
    {
        if (subject.Alive())
            _lookAt.Set(subject, transitionTime);
        else
            TLWDebug.LogWarning("No LookAt transform set!", this);
    }

    public void ClearLookAtOverride(float transitionTime)
    {
        if (LookAtOverride is null)
            return;
        _angles.Goal = _angles.Actual;
        _lookAt.Clear(transitionTime);
        if (transitionTime <= 0)
            UpdateRotation();
    }

    public bool IsLookAtInfluenceComplete() => _lookAt.Influence >= 1;

    /// <summary>Turns to (spin, pitch) in 2 / speed seconds; at once with a speed of 0 or less.</summary>
    public void BeginAutoMove(float speed, Vector2 targetAngles, bool relativeToTarget)
    {
        if (speed <= 0)
            SnapToRotation(targetAngles.X, targetAngles.Y, relativeToTarget);
        else
            _angles.BeginAutoMove(speed, new Orbit(targetAngles.X + (relativeToTarget ? TargetSpin : 0), targetAngles.Y));
    }

    public bool IsAutoMoving() => _angles.IsAutoMoving;

    /// <summary>The (spin, pitch) at which this camera looks the same way as a transform.</summary>
    public Vector2 GenerateTargetAngles(Transform view) =>
        new(_limits.GetSpinAngle(view.Forward, view.Right), _limits.GetPitchAngle(view));

    public void SetInitialDirection()
    {
        switch (initialDirection)
        {
            case InitialDirection.BehindTarget:
                SnapBehindTarget();
                break;
            case InitialDirection.PreviousCameraSpin:
                SnapToCurrentCameraSpin(0);
                break;
            case InitialDirection.PreviousCameraDirection or InitialDirection.PreviousCameraRelativePosition:
                SnapToCurrentCamera(initialDirection == InitialDirection.PreviousCameraRelativePosition);
                break;
            case InitialDirection.SetAngles:
                SnapToRotation(intialDirectionAngles.X, intialDirectionAngles.Y);
                SnapAngle();
                break;
            default:
                SnapAngle();
                break;
        }
    }

    /// <summary>Takes the main camera's direction, or the direction from the main camera to the focal point.</summary>
    public void SnapToCurrentCamera(bool fromRelativePosition)
    {
        if (KickStarter.CameraMainTransform is { } view)
            SnapToView(view, fromRelativePosition ? FocalPosition - view.Position : view.Forward, _limits.GetPitchAngle(view));
    }

    public void SnapToCurrentCameraSpin(float newPitchAngle)
    {
        if (KickStarter.CameraMainTransform is { } view)
            SnapToView(view, view.Forward, newPitchAngle);
    }

    public void SnapToOwnCameraAngle() => SnapToView(Transform, Transform.Forward, _limits.GetPitchAngle(Transform));

    public void SnapToDirection(Vector3 forward, Vector3 right)
    {
        SnapToRotation(_limits.GetSpinAngle(forward, right), _limits.GetPitchAngle(forward));
        SnapAngle();
    }

    public void SnapToRotation(float newSpinAngle, float newPitchAngle, bool spinIsRelativeToTarget = false)
    {
        ClearLookAtOverride(0);
        _angles.Goal = _limits.ClampAngles(new Orbit(newSpinAngle + (spinIsRelativeToTarget ? TargetSpin : 0), newPitchAngle));
        _angles.Snap();
    }

    /// <param name="newDistance">Above 0, the camera starts no further away than this.</param>
    public void SnapBehindTarget(float newDistance = 0)
    {
        if (!target.Alive())
            return;
        _angles.Goal = new Orbit(TargetSpin, 0);
        SnapAngle();
        if (newDistance > 0)
            _boom.Shorten(newDistance);
    }

    private void SnapToView(Transform view, Vector3 direction, float pitch)
    {
        // Read first: the view may be this rig, which turns when the override is cleared.
        Orbit goal = new(_limits.GetSpinAngle(direction, view.Right), pitch);
        ClearLookAtOverride(0);
        _angles.Goal = goal;
        SnapAngle();
    }

    /// <summary>Ends all smoothing, so that a jump of the target does not count as movement.</summary>
    private void SnapAngle()
    {
        _angles.Snap();
        _boom.Snap(_angles.Goal.Pitch);
        _targetVelocity = Vector3.Zero;
        _targetVelocityLerp.Reset();
        _lastTargetPoint = TargetPoint;
    }

    private void DoUpdate()
    {
        _lookAt.Update(lookAtCurve);
        Vector2 input = Vector2.Zero;
        if (KickStarter.mainCamera is null || IsActive())
        {
            _input.UpdateZoom();
            input = _input.ReadTurn() * (1 - _lookAt.Influence);
        }

        if (LookAtOverride is { } subject)
            _angles.AddOverrideInfluence(subject.Position - Transform.Position, _lookAt.Influence);
        CalculateTargetVelocity();
        if (LookAtOverride is null && KickStarter.Optional.stateHandler?.IsInCutscene() == false)
            _angles.AddTargetInfluence(input, _targetVelocity);
        _boom.CalculateDistance(_targetVelocity, _input.ZoomAmount);
        _angles.AddInputInfluence(input);
        _boom.CalculatePitchInfluence(_angles.Goal.Pitch, Time.Delta * OrbitBoom.RegionBlendRate);
        if (IsAutoMoving())
            _angles.AutoMove();
        else if (LookAtOverride is null)
            _angles.Smooth(_targetVelocity);

        Quaternion orbit = Maths.Rotation(new Vector3(PitchAngle, SpinAngle, 0));
        if (target.Alive())
            _boom.PlaceRig(orbit);
        UpdateRotation();
        if (target.Alive())
            _boom.PlaceLens(orbit);
    }

    /// <summary>The velocity is in units per 0.02 seconds, divided by 50; all influence factors are tuned to that scale.</summary>
    private void CalculateTargetVelocity()
    {
        if (Time.Delta <= 0 || !target.Alive())
            return;
        Vector3 velocity = (target.Position - _lastTargetPoint) / OrbitInput.FrameScale / 50;
        _lastTargetPoint = target.Position;
        _targetVelocity = _targetVelocityLerp.Update(_targetVelocity, velocity, targetSpinAcceleration);
    }

    private void UpdateRotation()
    {
        Vector3 forward = Transform.Forward;
        if (target.Alive() && Maths.Direction(FocalPosition - Transform.Position) is var toFocus && toFocus != Vector3.Zero)
            forward = normalDistance < 0 ? -toFocus : toFocus;
        if (LookAtOverride is { } subject)
            forward = Vector3.Lerp(forward, Maths.Direction(subject.Position - Transform.Position), _lookAt.Influence);
        Transform.Rotation = Maths.Look(forward);
    }

    private void OnSetPlayer(Player player)
    {
        if (targetIsPlayer)
            SwitchTarget(player.Transform);
        SetInitialDirection();
    }

    private void OnSwitchCamera(_Camera? fromCamera, _Camera toCamera, float transitionTime)
    {
        if (toCamera == this && initialOnSwitch)
            SetInitialDirection();
    }

    private void OnOccupyPlayerStart(Player player, PlayerStart playerStart) => SnapAngle();

    private void OnFinishLoading(int saveID) => SnapAngle();
}
