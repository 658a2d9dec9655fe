/*
 * Each frame, hands the character's movement to the agent, either by sending it to the character's
 * target or, for a player under direct control, by pushing it forwards. OnWake must run first,
 * because it finds or adds the agent and records its speed. OnUpdate then picks one of three
 * modes: following a target, direct movement, or agent off with the character moving itself. The
 * flag set in OnReady limits target following to cutscenes for a player whose movement method
 * isn't point-and-click.
 */
namespace TLW;

/// <summary>Lets the <see cref="NavAgent"/> on a character's object move the character, in place of the framework.</summary>
public class NavMeshAgentIntegration : Component
{
    public bool useTLWForSpeedValues; // the character's walk and run speeds, not the agent's own speed
    public float runSpeedFactor = 2; // multiplies the agent's own speed
    public bool useTLWForTurning = true;
    public bool autoSetAvoidanceFromSpeed; // slower agents give way to faster ones

    private NavAgent _navMeshAgent = null!;
    private Char? _char;
    /// <summary>
    /// Read once in OnWake, since SetCharacterPosition overwrites the agent's Speed. Multiplying
    /// that value instead would compound while running: 3, 6, 12.
    /// </summary>
    private float _originalSpeed;
    private float _directSpeed;
    private bool _disableDuringGameplay;
    private Vector3 _targetPosition;

    public override void OnWake()
    {
        _navMeshAgent = GameObject.Get<NavAgent>() ?? GameObject.Add<NavAgent>();
        _originalSpeed = _navMeshAgent.Speed;
        _char = GameObject.Get<Char>();
        _targetPosition = Transform.Position;
    }

    public override void OnReady()
    {
        if (_char is null)
        {
            TLWDebug.LogWarning(
                $"A 'Player' or 'NPC' component must be attached to {Name} for the NavMeshAgentIntegration script to work.",
                GameObject
            );
        }
        SetMotionControl();
        _disableDuringGameplay =
            _char is { IsPlayer: true } && KickStarter.settingsManager.movementMethod != MovementMethod.PointAndClick;

        if (KickStarter.Optional.sceneSettings is { navigationMethod: not TLW_NavigationMethod.FerrowNavigation })
        {
            TLWDebug.LogWarning(
                "For the NavMeshAgentIntegration script to work, your scene's pathfinding method must be set to 'Ferrow Navigation'",
                this
            );
        }
    }

    public override void OnUpdate()
    {
        if (!_char.Alive())
            return;
        if (!_disableDuringGameplay || KickStarter.stateHandler.IsInCutscene())
        {
            // Turns the agent back on when a cutscene follows the last branch below. With the flag
            // false, Enabled keeps whatever value it had.
            _navMeshAgent.Enabled |= _disableDuringGameplay;
            SetMotionControl();
            SetCharacterPosition();
        }
        else if (KickStarter.settingsManager.movementMethod == MovementMethod.Direct)
            MoveDirectly(_char);
        else
        {
            _navMeshAgent.Enabled = false;
            _char.motionControl = MotionControl.Automatic;
        }
    }

    public void SetMotionControl()
    {
        _char?.motionControl = useTLWForTurning ? MotionControl.JustTurning : MotionControl.Manual;
        // The opposite of the character's setting, so that only one of the two turns the object.
        _navMeshAgent.Turns = !useTLWForTurning;
    }

    /// <summary>The message that a character sends to its own object when it is teleported.</summary>
    public void OnTeleport()
    {
        _navMeshAgent.Place(Transform.Position);
        // Otherwise a moving character with no active path would be sent back to its target from
        // before the teleport.
        _targetPosition = _char?.GetTargetPosition() ?? Transform.Position;
    }

    /// <summary>Sends the agent to the character's next node.</summary>
    public void SetCharacterPosition()
    {
        if (!_char.Alive() || _char.IsTurningBeforeWalking())
            return;
        // A character that is neither idle nor on an active path keeps its last target.
        if (_char.activePath is not null || _char.charState == CharState.Idle)
            _targetPosition = _char.GetTargetPosition();
        if (
            _char.isRunning
            && Vector3.Distance(_targetPosition, Transform.Position) < _navMeshAgent.StopDistance
            && _char.WillStopAtNextNode()
        )
            _char.isRunning = false;

        _navMeshAgent.Speed = GetSpeed(_char);
        // Faster agents get lower numbers: at speed 3 it is 99 - 9 = 90, and from speed 10 upwards
        // it is 0.
        if (autoSetAvoidanceFromSpeed)
            _navMeshAgent.Priority = Math.Clamp(99 - (int)_navMeshAgent.Velocity.LengthSquared(), 0, 99);
        if (_navMeshAgent.IsOnMesh)
            _navMeshAgent.GoTo(_targetPosition);
    }

    private void MoveDirectly(Char character)
    {
        _navMeshAgent.Enabled = true;
        _navMeshAgent.Stop();
        float speed = character.charState == CharState.Move ? GetSpeed(character) : 0;
        // Eases towards the wanted speed, which is 0 unless the character is moving. From rest,
        // with a wanted speed of 4, a frame of 0.02 s and an acceleration of 5, a tenth of the gap
        // closes each time: 0.4, then 0.76.
        _directSpeed = Maths.Lerp(_directSpeed, speed, Time.Delta * character.acceleration);
        character.motionControl = MotionControl.JustTurning;
        _navMeshAgent.Move(character.TransformForward * (_directSpeed * Time.Delta));
    }

    private float GetSpeed(Char character)
    {
        if (useTLWForSpeedValues)
            return character.isRunning ? character.runSpeedScale : character.walkSpeedScale;
        return character.isRunning ? _originalSpeed * runSpeedFactor : _originalSpeed;
    }
}
