namespace TLW;

/// <summary>
/// Facing and turning. Look directions are horizontal: x to the right, z away from the viewer.
/// A sprite character need not rotate its object; its facing is then only stored.
/// </summary>
public partial class Char
{
    public float turnSpeed = 7; // below 0: at once
    public float turningAngleThreshold = 4; // degrees off the look direction that count as turning
    public float rootTurningFactor; // the share of turning that root motion does
    public bool turnBeforeWalking;
    public bool turn2DCharactersIn3DSpace = true; // 2D characters rotate their transforms as well

    /// <summary>In radians. Chasing rounding errors would move the object and its children in every frame.</summary>
    private const float SmallestTurn = 1e-4f;

    private readonly LerpUtils.FloatLerp _turnFloatLerp = new();
    private readonly LerpUtils.FloatLerp _newAngleLerp = new();
    private Quaternion _facing = Quaternion.Identity;
    private Quaternion _newRotation = Quaternion.Identity;
    private bool _isTurningBeforeWalking;

    /// <summary>The direction to face; zero for none.</summary>
    public Vector3 lookDirection { get; protected set; }

    /// <summary>The turning rate, up to the turn speed; negative to the left.</summary>
    public float turnFloat { get; set; }

    public bool CanPhysicallyRotate =>
        turn2DCharactersIn3DSpace || motionControl == MotionControl.Manual || animEngine is not { isSpriteBased: true };

    public Quaternion TransformRotation
    {
        get => CanPhysicallyRotate ? Transform.Rotation : _facing;
        set
        {
            if (CanPhysicallyRotate)
                Transform.Rotation = value;
            _facing = value;
        }
    }

    public Vector3 TransformForward => Vector3.Transform(Vector3.UnitZ, TransformRotation);
    public Vector3 TransformRight => Vector3.Transform(Vector3.UnitX, TransformRotation);

    public virtual float GetTurnFloat() => turnFloat;

    public virtual void StopTankTurning() { }

    /// <summary>This frame's rotation, for scripts that turn the character themselves.</summary>
    public Quaternion GetFrameRotation() => _newRotation;

    /// <summary>The rotation being turned to; all zero without a look direction.</summary>
    public Quaternion GetTargetRotation() => IsLookingSomewhere ? Maths.Look(lookDirection) : default;

    /// <summary>The look angle minus the facing angle, in radians.</summary>
    public float GetAngleDifference() => AngleOf(lookDirection) - AngleOf(TransformForward);

    public bool IsTurning() => IsTurning(turningAngleThreshold);

    public bool IsTurning(float maxAngleThreshold) =>
        IsLookingSomewhere && Maths.Angle(GetTargetRotation(), TransformRotation) >= maxAngleThreshold;

    /// <summary>Whether the character is still turning towards its first node.</summary>
    public bool IsTurningBeforeWalking()
    {
        _isTurningBeforeWalking &= turnSpeed != 0 && IsTurning();
        return _isTurningBeforeWalking;
    }

    public void SetLookDirection(Vector3 direction, bool isInstant)
    {
        Vector3 oldDirection = Maths.Direction(lookDirection);
        lookDirection = direction with { Y = 0 };
        if (IsFacingForeshortened(direction))
            lookDirection = lookDirection with { Z = direction.Z / GetVerticalReductionFactor() };

        if (isInstant)
            Turn(true);
        if (!Maths.Same(Maths.Direction(lookDirection), oldDirection))
            EventManager.Call_OnSetLookDirection(this, lookDirection, isInstant);
    }

    public void SetRotation(Quaternion rotation)
    {
        TransformRotation = rotation;
        SetLookDirection(TransformForward, true);
    }

    /// <summary>In degrees, clockwise seen from above.</summary>
    public void SetRotation(float angle) => SetRotation(Maths.Turn(angle, Vector3.UnitY));

    public void StopTurning()
    {
        SetLookDirection(TransformForward, true);
        _newRotation = TransformRotation;
        StopTankTurning();
        _newAngleLerp.Reset();
    }

    private bool IsLookingSomewhere => !Maths.Same(lookDirection, Vector3.Zero);

    /// <summary>A 2D scene foreshortens depth, so the facing follows where the movement would lead on the ground.</summary>
    private bool IsFacingForeshortened(Vector3 direction)
    {
        SettingsManager settings = KickStarter.settingsManager;
        return settings.rotationsAffectedByVerticalReduction
            && SceneSettings.IsFerrow2D()
            && (settings.movementMethod == MovementMethod.PointAndClick || !IsActivePlayer())
            && !Maths.Same(direction, TransformForward)
            && GetVerticalReductionFactor() > 0;
    }

    private void TurnBeforeWalking()
    {
        if (retroPathfinding)
            StopDead();
        SetLookDirection(ToLook(GetTargetPosition(false) - Transform.Position), false);
        _isTurningBeforeWalking = true;
        Turn(false);
    }

    /// <summary>Computes this frame's rotation.</summary>
    private void Turn(bool isInstant)
    {
        if (!IsLookingSomewhere)
            return;

        bool isOldStyle = retroPathfinding && IsMovingAlongPath();
        if (isInstant || turnSpeed < 0 || (isOldStyle && !IsTurningBeforeWalking()))
        {
            Snap();
            return;
        }

        float current = AngleOf(TransformForward),
            target = AngleOf(lookDirection);
        float difference = MathF.IEEERemainder(target - current, MathF.Tau);
        if (MathF.Abs(difference) < SmallestTurn)
        {
            turnFloat = _turnFloatLerp.Update(turnFloat, 0, turnSpeed);
            _newRotation = TransformRotation;
            return;
        }

        // Retro movement never shows a sprite's back while it turns from one side to the other.
        if (
            isOldStyle
            && SceneSettings.IsFerrow2D()
            && MathF.Abs(difference) > MathF.PI / 2
            && current * (current + difference) < 0
        )
        {
            difference += current < 0 ? -MathF.Tau : MathF.Tau;
        }

        turnFloat = _turnFloatLerp.Update(turnFloat, Math.Clamp(difference / 2, -1, 1) * turnSpeed, turnSpeed);
        _newRotation = Maths.Turn(NextAngle(current, difference) * (180 / MathF.PI), Vector3.UnitY);
    }

    private void Snap()
    {
        turnFloat = 0;
        _newRotation = GetTargetRotation();
        if (motionControl != MotionControl.Manual)
            TransformRotation = _newRotation;
        FaceSprite();
        GameObject.Send("OnSnapRotate");
    }

    private float NextAngle(float current, float difference)
    {
        if (animEngine is not { turningStyle: TurningStyle.Linear })
            return _newAngleLerp.Update(current, current + difference, turnSpeed * GetScriptTurningFactor());
        float step = Time.Delta * turnSpeed;
        return current + Math.Clamp(difference, -step, step);
    }

    /// <summary>Applies the frame's rotation: to a rigid body in the fixed timestep, otherwise in the frame update.</summary>
    private void DoTurn(bool fromFixedUpdate)
    {
        if (Body.DoRigidbodyMovement() != fromFixedUpdate || motionControl == MotionControl.Manual || !IsLookingSomewhere)
            return;
        float factor = GetScriptTurningFactor();
        if (fromFixedUpdate && factor >= 1 && CanPhysicallyRotate)
            Body.Rigidbody!.TurnTo(_newRotation);
        else if (factor > 0)
            TransformRotation = _newRotation;
    }

    private float GetScriptTurningFactor() => _animator is { MovesRoot: true } ? 1 - rootTurningFactor : 1;

    private static float AngleOf(Vector3 direction) => MathF.Atan2(direction.X, direction.Z);

    /// <summary>Must follow <see cref="PrepareAnimation"/> and <see cref="PreparePhysics"/>.</summary>
    private void PrepareTurning()
    {
        // Whether the object itself rotates is known only now. A sprite that does not starts with its placed facing.
        TransformRotation = Transform.Rotation;
        _newRotation = TransformRotation;
    }
}
