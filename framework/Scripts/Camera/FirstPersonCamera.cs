namespace TLW;

/// <summary>
/// The camera in a player's head. First-person movement turns the body; this camera only tilts up and down, bobs with the
/// steps and zooms with the mouse wheel. The player updates it once a frame.
/// </summary>
public class FirstPersonCamera : _Camera
{
    private const float DefaultTurnSpeed = 7;
    private const float BobRate = 5;
    private const float ZoomStep = 3;

    /// <summary>Degrees of turn (x) and tilt (y) per unit of look input.</summary>
    public Vector2 sensitivity = new(15, 15);

    // Tilt limits in degrees; a positive tilt looks down
    public float minY = -60;
    public float maxY = 60;

    // The zoom limits are fields of view
    public bool allowMouseWheelZooming;
    public float minimumZoom = 13;
    public float maximumZoom = 65;

    public bool headBob = true;
    public FirstPersonHeadBobMethod headBobMethod;
    public float builtInSpeedFactor = 1;
    public float bobbingAmount = 0.2f;

    /// <summary>Receives the player's forward and sideways speed. By default the animator on this object.</summary>
    public Animator? headBobAnimator;
    public string headBobSpeedParameter = "";
    public string headBobSpeedSideParameter = "";
    public float headBobLerpSpeed = 5;

    private readonly LerpUtils.FloatLerp _tiltLerp = new();
    private Player? _player;
    private float _actualTilt;
    private float _targetTilt;
    private float _bobTimer;
    private float _restHeight;

    public override void OnWake()
    {
        base.OnWake();
        FindPlayer();
    }

    public override void OnEnable()
    {
        base.OnEnable();
        EventManager.OnInitialiseScene += FindPlayer;
    }

    public override void OnDisable()
    {
        base.OnDisable();
        EventManager.OnInitialiseScene -= FindPlayer;
    }

    public void _UpdateFPCamera()
    {
        if (!Maths.Same(_actualTilt, _targetTilt))
        {
            // A player with a negative turn speed turns instantly; the interpolator would never arrive.
            float speed = _player.Alive() ? _player.turnSpeed : DefaultTurnSpeed;
            _actualTilt = speed < 0 ? _targetTilt : _tiltLerp.Update(_actualTilt, _targetTilt, speed);
        }
        ApplyTilt();
        if (headBob)
            UpdateHeadBob();
        if (allowMouseWheelZooming && KickStarter.stateHandler.gameState == GameState.Normal && IsActive())
            UpdateZoom();
    }

    public void ApplyTilt()
    {
        _actualTilt = ConstrainAxis(_actualTilt, new Vector2(minY, maxY));
        Transform.LocalAngles = new Vector3(_actualTilt, 0, 0);
    }

    /// <summary>The player's speed while on the ground, else 0.</summary>
    public float GetHeadBobSpeed() => _player.Alive() && _player.IsGrounded(true) ? MathF.Abs(_player.GetMoveSpeed(false)) : 0;

    /// <summary>Tilts the view to an angle, instantly or at the player's turn speed.</summary>
    public void SetPitch(float angle, bool isInstant = true)
    {
        _targetTilt = angle;
        if (isInstant)
            _actualTilt = angle;
    }

    /// <summary>Tilts the view by this frame's look input. Without any, a tilt that is under way goes on.</summary>
    public void IncreasePitch(float increase)
    {
        if (increase != 0)
            SetPitch(_actualTilt + sensitivity.Y * increase);
    }

    /// <summary>Whether the view is not level.</summary>
    public bool IsTilting() => !Maths.Same(_actualTilt, 0);

    public float GetTilt() => _actualTilt;

    public float GetTargetTilt() => _targetTilt;

    /// <summary>Runs again at every scene start, for a camera that was parented to its player after waking.</summary>
    private void FindPlayer()
    {
        if (_player.Alive())
            return;
        _restHeight = Transform.LocalPosition.Y;
        _player = GameObject.Get<Player>(Scope.Parents);
        headBobAnimator ??= GameObject.Get<Animator>();
    }

    private void UpdateHeadBob()
    {
        if (!_player.Alive())
            return;
        if (headBobMethod == FirstPersonHeadBobMethod.BuiltIn)
        {
            Bob(_player);
        }
        else if (headBobMethod == FirstPersonHeadBobMethod.CustomAnimation && headBobAnimator.Alive())
        {
            Vector3 velocity = _player.IsGrounded(true) ? _player.moveDirection * _player.GetMoveSpeed(false) : Vector3.Zero;
            SetBobParameter(headBobAnimator, headBobSpeedParameter, Vector3.Dot(_player.TransformForward, velocity));
            SetBobParameter(headBobAnimator, headBobSpeedSideParameter, Vector3.Dot(_player.TransformRight, velocity));
        }
    }

    private void Bob(Player player)
    {
        float height = MathF.Sin(_bobTimer) * MathF.Min(GetHeadBobSpeed(), 1) * bobbingAmount;
        Transform.LocalPosition = Transform.LocalPosition with { Y = _restHeight + height };
        _bobTimer += builtInSpeedFactor * MathF.Abs(player.GetMoveSpeed(false)) * Time.Delta * BobRate;
        if (_bobTimer > MathF.Tau)
            _bobTimer -= MathF.Tau;
    }

    private void SetBobParameter(Animator animator, string name, float speed)
    {
        if (name.Length == 0 || animator.Find(name) is not { } parameter)
            return;
        parameter.Float = headBobLerpSpeed > 0 ? Maths.Lerp(parameter.Float, speed, Time.Delta * headBobLerpSpeed) : speed;
    }

    private void UpdateZoom()
    {
        float wheel = KickStarter.playerInput.InputGetAxis("Mouse ScrollWheel");
        if (wheel > 0)
            Camera.FieldOfView = MathF.Max(Camera.FieldOfView - ZoomStep, minimumZoom);
        else if (wheel < 0)
            Camera.FieldOfView = MathF.Min(Camera.FieldOfView + ZoomStep, maximumZoom);
    }
}

public enum FirstPersonHeadBobMethod
{
    BuiltIn,
    CustomAnimation,
    CustomScript,
}
