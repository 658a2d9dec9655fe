namespace TLW;

/// <summary>The angles of a third-person camera: input and the target's movement turn the goal, and the view eases after it.</summary>
internal sealed class OrbitAngles(GameCameraThirdPerson camera, OrbitLimits limits)
{
    // Degrees per unit of the camera's scaled target velocity: of spin per second, and of pitch
    private const float SwingRate = 20 * 3600;
    private const float PitchPerRise = -20000;
    private const float HeightChangeRate = 5;

    private readonly LerpUtils.FloatLerp _spinLerp = new();
    private readonly LerpUtils.FloatLerp _pitchLerp = new();
    private float _targetSpinTimer;
    private float _heightChangeInfluence;
    private float _autoMoveSpeed;
    private Orbit _autoMoveGoal;

    public Orbit Goal { get; set; }
    public Orbit Actual { get; private set; }
    public bool IsAutoMoving => _autoMoveSpeed > 0;

    public void Snap()
    {
        Actual = Goal;
        _heightChangeInfluence = 0;
        SetAutoMoveSpeed(0);
    }

    public void BeginAutoMove(float speed, Orbit goal)
    {
        _autoMoveGoal = goal with { Spin = NearestTurn(goal.Spin, Actual.Spin) };
        SetAutoMoveSpeed(speed);
    }

    /// <summary>Swings the rig round so that the target stands between it and the object that it looks at.</summary>
    public void AddOverrideInfluence(Vector3 toSubject, float influence)
    {
        if (IsAutoMoving)
            return;
        float spin = limits.GetSpinAngle(toSubject, Vector3.Cross(toSubject, -Vector3.UnitY));

        // A free spin adds up over whole turns, which the blend would otherwise unwind.
        if (!camera.doLimitSpin)
            spin = NearestTurn(spin, Goal.Spin);

        // Mirrored, so the rig rises towards a high subject instead of sinking into the floor.
        float pitch = limits.GetPitchAngle(toSubject with { Y = -toSubject.Y });
        Actual = new Orbit(float.Lerp(Goal.Spin, spin, influence), float.Lerp(Goal.Pitch, pitch, influence));
    }

    /// <summary>Swings behind a target that moves sideways and returns to the rest pitch, unless the player has just turned.</summary>
    public void AddTargetInfluence(Vector2 input, Vector3 targetVelocity)
    {
        if (!Maths.Same(input.X, 0))
        {
            _targetSpinTimer = camera.targetSpinDelay;
            return;
        }
        if (_targetSpinTimer > 0)
        {
            _targetSpinTimer -= Time.Delta;
            return;
        }

        (float spin, float pitch) = Goal;
        if (camera.targetMovementInfluencesSpin)
        {
            float sideways = Vector3.Dot(camera.Transform.Right, targetVelocity with { Y = 0 });
            spin += sideways * camera.targetSpinInfluence * SwingRate * Time.Delta;
        }
        if (camera.targetMovementInfluencesPitch)
            pitch = Maths.Lerp(pitch, camera.targetPitchRestAngle, camera.targetPitchInfluence * Time.Delta);
        Goal = new Orbit(spin, pitch);
    }

    public void AddInputInfluence(Vector2 input) => Goal = limits.Turn(Goal, input.X, -input.Y);

    public void AutoMove()
    {
        Actual = new Orbit(
            _spinLerp.Update(Actual.Spin, _autoMoveGoal.Spin, _autoMoveSpeed),
            _pitchLerp.Update(Actual.Pitch, _autoMoveGoal.Pitch, _autoMoveSpeed)
        );
        Goal = Actual;
        if (Maths.Same(Actual.Spin, _autoMoveGoal.Spin) && Maths.Same(Actual.Pitch, _autoMoveGoal.Pitch))
            SetAutoMoveSpeed(0);
    }

    /// <summary>Eases towards the goal. A falling target pitches the view down, a rising one up.</summary>
    public void Smooth(Vector3 targetVelocity)
    {
        float influence = Maths.Lerp(_heightChangeInfluence, targetVelocity.Y * PitchPerRise, Time.Delta * HeightChangeRate);
        _heightChangeInfluence = MathF.Max(influence, -camera.heightChangeInfluenceLimit);

        float spin = Ease(_spinLerp, Actual.Spin, Goal.Spin, camera.spinAcceleration);
        float pitch = Ease(_pitchLerp, Actual.Pitch, Goal.Pitch + _heightChangeInfluence, camera.pitchAcceleration);
        Actual = limits.ClampAngles(new Orbit(limits.ClampSpin(spin), pitch));
    }

    private void SetAutoMoveSpeed(float speed)
    {
        _autoMoveSpeed = speed;
        _spinLerp.Reset();
        _pitchLerp.Reset();
    }

    private static float Ease(LerpUtils.FloatLerp lerp, float angle, float goal, float speed) =>
        speed > 0 ? lerp.Update(angle, goal, speed) : goal;

    /// <summary>The same heading, shifted by whole turns to within 180 degrees of another.</summary>
    private static float NearestTurn(float spin, float near) => spin - 360 * MathF.Round((spin - near) / 360);
}
