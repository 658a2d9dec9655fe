namespace TLW;

/// <summary>A rigid body that the player lifts, carries under the pointer, turns, zooms and throws.</summary>
public class Moveable_PickUp : DragBase
{
    private const float CarrySpeed = 10;
    private const float StrongestFling = 3;

    /// <summary>"RotateMoveable" (held) and "RotateMoveableToggle" make the drag turn the object instead of moving it.</summary>
    public bool allowRotation;

    /// <summary>Holding "ThrowMoveable" charges a throw, and releasing it throws.</summary>
    public bool allowThrow;
    public float chargeTime = 0.5f;

    /// <summary>How far a full charge draws the object towards the camera.</summary>
    public float pullbackDistance = 0.6f;
    public float throwForce = 400;

    /// <summary>Freezes the body's rotation while it is carried.</summary>
    public bool autoSetConstraints = true;
    public float maxAngularVelocity = 7;

    // The limits of the carrying distance from the camera, applied at the grab.
    public float maxDistance = 1;
    public float minDistance = 0.2f;

    public ActionListSource actionListSource;
    public Interaction? interactionOnGrab;
    public Interaction? interactionOnDrop;
    public ActionListAsset? actionListAssetOnGrab;
    public ActionListAsset? actionListAssetOnDrop;
    public int moveParameterID = -1;
    public int dropParameterID = -1;

    /// <summary>Raises the carrying point, so that the object comes clear of what it lay on.</summary>
    public float initialLift = 0.05f;

    private readonly Hit3D[] _hits = new Hit3D[8];
    private int _obstacleLayers;

    private bool _isChargingThrow;
    private float _throwCharge;
    private float _chargeStartTime;

    private bool _isInRotationMode;
    private bool _wasCursorUnlocked;
    private Vector2 _pointerAtRotationStart;
    private Vector3 _torque;

    private float _carryDistance;
    private Vector2 _screenOffset; // cancels the pointer movement that went into rotating
    private Vector2 _screenPosition;
    private Vector3 _carryPoint;
    private Vector3? _carryPointOverride;
    private Vector3 _fling;

    /// <summary>The point that the held object moves towards.</summary>
    public Vector3 MoveToPosition => _carryPointOverride ?? _carryPoint;

    /// <summary>The body's position. Setting it moves the body there, but not through another object.</summary>
    public Vector3 FixedJointPosition
    {
        get => Transform.Position;
        set => Rigidbody?.MoveTo(StopAtObstacle(value));
    }

    private static PlayerInput PlayerInput => KickStarter.playerInput;

    public override void OnWake()
    {
        base.OnWake();
        _obstacleLayers = ~Layers.Mask("Ignore Raycast");
        if (Rigidbody is not { } body)
            TLWDebug.LogWarning($"A rigid body is required for {Name}", this);
        else if (allowRotation)
            body.MaxSpin = maxAngularVelocity;
    }

    public override void OnReady()
    {
        LimitCollisions();
        base.OnReady();
    }

    public override void OnDestroy()
    {
        if (_isInRotationMode)
            KickStarter.Optional.playerInput?.forceGameplayCursor = ForceGameplayCursor.None;
        base.OnDestroy();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (IsHeld && allowThrow)
            ReadThrowInput();
        if (!IsHeld || (allowRotation && ReadRotationInput()))
            return;
        if (allowZooming)
            UpdateZoom();
    }

    /// <summary>The carrying point is placed after the camera has moved.</summary>
    public override void OnLate()
    {
        if (!IsHeld || KickStarter.CameraMain is not { } camera)
            return;
        if (!_isInRotationMode)
            _screenPosition =
                (PlayerInput.cursorIsLocked ? PlayerInput.LockedCursorPosition : PlayerInput.mousePosition) + _screenOffset;

        // The depth shrinks towards the edges of the view, which keeps the distance from the camera constant.
        Vector3 lineOfSight = Maths.Direction(camera.ScreenToWorld(new Vector3(_screenPosition, 1)) - View.Position);
        float depth = _carryDistance * Vector3.Dot(lineOfSight, View.Forward) - _throwCharge * pullbackDistance;
        _carryPoint = camera.ScreenToWorld(new Vector3(_screenPosition, depth)) + Vector3.UnitY * initialLift;
        _fling = Vector3.Lerp(_fling, (_carryPoint - Transform.Position) * 100, MathF.Min(Time.Delta * 6, 1));
    }

    /// <summary>The move sound is that of scraping along something.</summary>
    public override void UpdateMovement()
    {
        if (MoveSound is not { } sound || _isInRotationMode || Rigidbody is not { } body)
            return;
        if (NumCollisions > 0)
            PlayMoveSound(body.Velocity.Length());
        else if (sound.IsPlaying())
            sound.Stop();
    }

    public override bool CanToggleCursor() => !_isChargingThrow && !_isInRotationMode;

    public override void Grab(Vector3 grabPosition)
    {
        if (Rigidbody is not { } body)
            return;
        _screenOffset = Vector2.Zero;
        _isInRotationMode = false;
        _isChargingThrow = false;
        _throwCharge = 0;
        _torque = Vector3.Zero;
        _fling = Vector3.Zero;
        _carryDistance = Maths.Clamp(Vector3.Distance(View.Position, Transform.Position), minDistance, maxDistance);
        _carryPoint = View.Position + Maths.Direction(grabPosition - View.Position) * _carryDistance;
        _screenPosition = PlayerInput.mousePosition;

        body.Halt();
        body.HasGravity = false;
        FreezeRotation(true);
        base.Grab(grabPosition);
        new DragList(actionListSource, interactionOnGrab, actionListAssetOnGrab, moveParameterID).RunUnlessRunning(this);
    }

    /// <param name="ignoreInteractions">Drops the object without a fling. The drop list runs either way.</param>
    public override void LetGo(bool ignoreInteractions = false)
    {
        if (_isInRotationMode)
            SetRotationMode(false);
        FreezeRotation(false);
        if (Rigidbody is { } body)
        {
            Vector3 fling = Maths.Direction(_fling) * MathF.Min(_fling.Length(), StrongestFling);
            if (!_isChargingThrow && !ignoreInteractions)
                body.Push(fling * body.Mass * 0.5f / Time.Step);
            body.HasGravity = true;
        }
        base.LetGo(ignoreInteractions);
        new DragList(actionListSource, interactionOnDrop, actionListAssetOnDrop, dropParameterID).Run(this);
    }

    public override void ApplyDragForce(Vector3 force, Vector3 inputPosition, float distanceToCamera)
    {
        if (Rigidbody is not { } body)
            return;
        DistanceToCamera = distanceToCamera;
        _torque = _isInRotationMode
            ? GetTorque(LimitToMaxSpeed(force * (SpeedFactor * body.Drag * distanceToCamera * Time.Delta)))
            : Vector3.Lerp(_torque, Vector3.Zero, MathF.Min(Time.Delta * 50, 1));
        body.Twist(_torque);

        Vector3 way = MoveToPosition - Transform.Position;
        FixedJointPosition += Maths.Direction(way) * MathF.Min(way.Length(), Time.Step * CarrySpeed);
    }

    public override void UpdateZoom()
    {
        float change = Time.Delta * Input.Axis("ZoomMoveable") * zoomSpeed / 10;
        _carryDistance = Maths.Clamp(_carryDistance + change, minZoom, maxZoom);
    }

    /// <summary>Begins a charge, or lets it grow; called in every frame of it.</summary>
    public void ChargeThrow()
    {
        if (!_isChargingThrow)
        {
            _isChargingThrow = true;
            _chargeStartTime = Time.Now;
            _throwCharge = 0;
            return;
        }
        _throwCharge = chargeTime > 0 ? MathF.Min((Time.Now - _chargeStartTime) / chargeTime, 1) : 1;
    }

    public void ReleaseThrow()
    {
        LetGo();
        Rigidbody?.Push(Maths.Direction(Transform.Position - View.Position) * (throwForce * _throwCharge));
        EventManager.Call_OnPickUpThrow(this);
    }

    public void SetRotationMode(bool on)
    {
        Rigidbody?.Velocity = Vector3.Zero;
        if (on == _isInRotationMode)
            return;

        _isInRotationMode = on;
        if (on)
        {
            _pointerAtRotationStart = PlayerInput.mousePosition;
            _wasCursorUnlocked = !PlayerInput.cursorIsLocked;
        }
        else
            _screenOffset = _wasCursorUnlocked
                ? _screenOffset + _pointerAtRotationStart - PlayerInput.mousePosition
                : Vector2.Zero;
        PlayerInput.forceGameplayCursor = on ? ForceGameplayCursor.KeepUnlocked : ForceGameplayCursor.None;
        FreezeRotation(!on);
    }

    /// <summary>Carries the object to this point instead of the pointer, until <see cref="ClearMoveOverride"/>.</summary>
    public void OverrideMoveToPosition(Vector3 position) => _carryPointOverride = position;

    public void ClearMoveOverride() => _carryPointOverride = null;

    /// <summary>Ends the hold; the player input then lets the object go.</summary>
    public void UnsetFixedJoint() => IsHeld = false;

    private void ReadThrowInput()
    {
        if (PlayerInput.InputGetButton("ThrowMoveable"))
            ChargeThrow();
        else if (_isChargingThrow)
            ReleaseThrow();
    }

    /// <summary>Returns whether there was any.</summary>
    private bool ReadRotationInput()
    {
        if (PlayerInput.InputGetButton("RotateMoveable"))
            SetRotationMode(true);
        else if (PlayerInput.InputGetButtonUp("RotateMoveable"))
            SetRotationMode(false);
        else if (PlayerInput.InputGetButtonDown("RotateMoveableToggle"))
            SetRotationMode(!_isInRotationMode);
        else
            return false;
        return true;
    }

    private void FreezeRotation(bool isFrozen)
    {
        if (autoSetConstraints && Rigidbody is { } body)
            body.Freeze = isFrozen ? body.Freeze | Freeze3D.Rotation : body.Freeze & ~Freeze3D.Rotation;
    }

    private Vector3 StopAtObstacle(Vector3 target)
    {
        Vector3 way = target - Transform.Position;
        int count = Physics3D.All(new Ray(Transform.Position, way), way.Length(), _obstacleLayers, _hits);
        foreach (Hit3D hit in _hits.AsSpan(0, count))
        {
            if (!hit.Collider.IsTrigger && !hit.Collider.Transform.IsUnder(Transform))
                return hit.Point;
        }
        return target;
    }
}
