namespace TLW;

/// <summary>
/// Turns a character towards its look direction. Look directions are horizontal: x to the right, z away from the viewer.
/// A sprite character need not rotate its object; its facing is then only stored here.
/// </summary>
internal sealed class CharacterTurning(Char character)
{
    /// <summary>In radians. Chasing rounding errors would move the object and its children in every frame.</summary>
    private const float SmallestTurn = 1e-4f;

    private readonly LerpUtils.FloatLerp _turnFloatLerp = new();
    private readonly LerpUtils.FloatLerp _newAngleLerp = new();
    private Quaternion _storedRotation = Quaternion.Identity;
    private bool _isTurningBeforeWalking;

    public Vector3 LookDirection { get; set; }

    /// <inheritdoc cref="Char.turnFloat"/>
    public float TurnRate { get; set; }

    /// <summary>The rotation that <see cref="Turn"/> has computed and <see cref="Apply"/> applies.</summary>
    public Quaternion FrameRotation { get; private set; } = Quaternion.Identity;

    public Quaternion Rotation
    {
        get => character.CanPhysicallyRotate ? character.Transform.Rotation : _storedRotation;
        set
        {
            if (character.CanPhysicallyRotate)
                character.Transform.Rotation = value;
            _storedRotation = value;
        }
    }

    public Quaternion TargetRotation => HasLookDirection ? Maths.Look(LookDirection) : default;
    public float AngleDifference => AngleOf(LookDirection) - AngleOf(character.TransformForward);

    private bool HasLookDirection => !Maths.Same(LookDirection, Vector3.Zero);

    /// <summary>The share of turning that root motion leaves to this class.</summary>
    private float ScriptTurningFactor =>
        character.Animation.CachedAnimator is { MovesRoot: true } ? 1 - character.rootTurningFactor : 1;

    /// <summary>A sprite that does not rotate its object still starts with the facing in which it was placed.</summary>
    public void StartFromTransform()
    {
        Rotation = character.Transform.Rotation;
        FrameRotation = Rotation;
    }

    public bool IsTurning(float degrees) => HasLookDirection && Maths.Angle(TargetRotation, Rotation) >= degrees;

    public bool IsTurningBeforeWalking()
    {
        _isTurningBeforeWalking &= character.turnSpeed != 0 && character.IsTurning();
        return _isTurningBeforeWalking;
    }

    public void Look(Vector3 direction, bool isInstant)
    {
        Vector3 oldDirection = Maths.Direction(LookDirection);
        float depth = IsForeshortened(direction) ? direction.Z / character.GetVerticalReductionFactor() : direction.Z;
        LookDirection = new Vector3(direction.X, 0, depth);

        if (isInstant)
            Turn(isInstant: true);
        if (!Maths.Same(Maths.Direction(LookDirection), oldDirection))
            EventManager.Call_OnSetLookDirection(character, LookDirection, isInstant);
    }

    public void Stop()
    {
        Look(character.TransformForward, isInstant: true);
        FrameRotation = Rotation;
        character.StopTankTurning();
        _newAngleLerp.Reset();
    }

    public void TurnBeforeWalking()
    {
        if (character.retroPathfinding)
            character.Speed.StopAtOnce();
        Look(Char.ToLook(character.GetTargetPosition() - character.Transform.Position), isInstant: false);
        _isTurningBeforeWalking = true;
        Turn(isInstant: false);
    }

    /// <summary>Computes this frame's rotation. An instant turn is applied as well.</summary>
    public void Turn(bool isInstant)
    {
        if (!HasLookDirection)
            FrameRotation = Rotation;
        else if (isInstant || character.turnSpeed < 0 || (character.IsSteppingExactly && !IsTurningBeforeWalking()))
            Snap();
        else
            TurnSmoothly(character.turnSpeed);
    }

    /// <summary>Applies the frame's rotation: to a rigid body in the fixed timestep, otherwise in the frame update.</summary>
    public void Apply(bool fromFixedUpdate)
    {
        bool isDue = character.Body.DoRigidbodyMovement() == fromFixedUpdate;
        if (!isDue || character.motionControl == MotionControl.Manual || !HasLookDirection)
            return;
        float factor = ScriptTurningFactor;
        if (fromFixedUpdate && factor >= 1 && character.CanPhysicallyRotate)
            character.Body.Rigidbody!.TurnTo(FrameRotation);
        else if (factor > 0)
            Rotation = FrameRotation;
    }

    /// <summary>A 2D scene foreshortens depth, so the facing follows where the movement would lead on the ground.</summary>
    private bool IsForeshortened(Vector3 direction)
    {
        SettingsManager settings = KickStarter.settingsManager;
        return settings.rotationsAffectedByVerticalReduction
            && SceneSettings.IsFerrow2D()
            && (settings.movementMethod == MovementMethod.PointAndClick || !character.IsActivePlayer())
            && !Maths.Same(direction, character.TransformForward)
            && character.GetVerticalReductionFactor() > 0;
    }

    private void Snap()
    {
        TurnRate = 0;
        FrameRotation = TargetRotation;
        if (character.motionControl != MotionControl.Manual)
            Rotation = FrameRotation;
        character.SpriteFacing.Update();
        character.GameObject.Send("OnSnapRotate");
    }

    private void TurnSmoothly(float speed)
    {
        float current = AngleOf(character.TransformForward);
        float difference = MathF.IEEERemainder(AngleOf(LookDirection) - current, MathF.Tau);
        if (MathF.Abs(difference) < SmallestTurn)
        {
            TurnRate = _turnFloatLerp.Update(TurnRate, 0, speed);
            FrameRotation = Rotation;
            return;
        }

        if (TakesLongWayRound(current, difference))
            difference += current < 0 ? -MathF.Tau : MathF.Tau;
        TurnRate = _turnFloatLerp.Update(TurnRate, Math.Clamp(difference / 2, -1, 1) * speed, speed);
        FrameRotation = Maths.Turn(NextAngle(current, difference, speed) * (180 / MathF.PI), Vector3.UnitY);
    }

    /// <summary>Retro movement never shows a sprite's back while it turns from one side to the other.</summary>
    private bool TakesLongWayRound(float current, float difference) =>
        character.IsSteppingExactly
        && SceneSettings.IsFerrow2D()
        && MathF.Abs(difference) > MathF.PI / 2
        && current * (current + difference) < 0;

    private float NextAngle(float current, float difference, float speed)
    {
        if (character.animEngine is not { turningStyle: TurningStyle.Linear })
            return _newAngleLerp.Update(current, current + difference, speed * ScriptTurningFactor);
        float step = Time.Delta * speed;
        return current + Math.Clamp(difference, -step, step);
    }

    private static float AngleOf(Vector3 direction) => MathF.Atan2(direction.X, direction.Z);
}
