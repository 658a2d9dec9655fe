namespace TLW;

/// <summary>The movement step: from speed and direction to a position, including the exact arrival at a destination.</summary>
public partial class Char
{
    public bool retroPathfinding; // retro movement: straight from node to node, without acceleration
    public bool antiGlideMode; // move only when the sprite changes
    public bool affectedByVerticalReduction = true; // slower up and down the screen, where the settings say so

    private Vector3 _velocity;
    private bool _isReversing;
    private string _currentSpriteName = "";

    /// <summary>Braking on the last stretch to <see cref="_exactDestination"/>.</summary>
    private bool _isArriving;
    private Vector3 _exactDestination;

    /// <summary>The direction of movement, normalised.</summary>
    public Vector3 moveDirection { get; private set; }

    public Vector3 GetMoveDirection() => moveDirection;

    public void SetMoveDirection(Vector3 direction, bool useSmoothing = false)
    {
        direction = Maths.Direction(direction);
        if (direction == Vector3.Zero)
            return;
        moveDirection = useSmoothing ? Vector3.Lerp(moveDirection, direction, MathF.Min(Time.Delta * 12, 1)) : direction;
    }

    public void SetMoveDirectionAsForward()
    {
        _isReversing = false;
        moveDirection = ToWorld(TransformForward);
    }

    public void SetMoveDirectionAsBackward()
    {
        _isReversing = true;
        moveDirection = -ToWorld(TransformForward);
    }

    public void Teleport(Vector3 position, bool recalculateActivePathFind = false)
    {
        CancelArrival();
        Body.Teleport(position);
        if (recalculateActivePathFind)
            RecalculateActivePathfind();
        MeasureHeightFrom(position);
        GameObject.Send("OnTeleport");
        EventManager.Call_OnCharacterTeleport(this, position, GetTargetRotation());
    }

    /// <summary>The point at the character's own depth in a 2D scene, otherwise at its own height.</summary>
    public Vector3 GetSmartPosition(Vector3 point) =>
        SceneSettings.IsFerrow2D() ? point with { Z = Transform.Position.Z } : point with { Y = Transform.Position.Y };

    /// <summary>Turns a world offset into a look direction: up the screen of a 2D scene is away from the viewer.</summary>
    public static Vector3 ToLook(Vector3 way) => new(way.X, 0, SceneSettings.IsFerrow2D() ? way.Y : way.Z);

    /// <summary>Converts a look direction to a unit movement direction in the world.</summary>
    public static Vector3 ToWorld(Vector3 look) =>
        Maths.Direction(SceneSettings.IsFerrow2D() ? new Vector3(look.X, look.Z, 0) : look);

    /// <summary>A new path is walked forwards, towards this end point.</summary>
    private void BeginApproach(Vector3 destination)
    {
        _exactDestination = destination;
        _isArriving = false;
        _isReversing = false;
    }

    /// <summary>At the end of a path. A listener may have started another path, which rules out the exact arrival.</summary>
    private void BeginArrival(bool isExact) => _isArriving = isExact && activePath is null && charState == CharState.Decelerate;

    private void CancelArrival() => _isArriving = false;

    private void MoveUpdate()
    {
        if (animEngine != null && motionControl == MotionControl.Automatic)
        {
            if (_isArriving)
                Arrive();
            else
                TakeStep();
        }
        Turn(false);
        DoTurn(fromFixedUpdate: false);
    }

    private void TakeStep()
    {
        RootMotionType rootMotion = GetRootMotionType();
        if (moveSpeed <= 0 || rootMotion == RootMotionType.ThreeD)
        {
            _velocity = Vector3.Zero;
            if (rootMotion != RootMotionType.ThreeD)
                Body.Fall();
            return;
        }

        _velocity = GetVelocity();
        if (rootMotion == RootMotionType.TwoD)
            LeaveToAnimation();
        else if (antiGlideMode && !IsSpriteNew())
            return;
        if (AnimationControlledByAnimationShot || Body.DoRigidbodyMovement() || Body.DoRigidbodyMovement2D())
            return;

        float seconds = antiGlideMode ? Time.Step : Time.Delta;
        if (seconds <= 0)
            return;
        if (Body.Controller is not null)
            Body.MoveController(_velocity, seconds);
        else if (retroPathfinding && IsMovingAlongPath())
            StepTowardsNode(seconds);
        else
            Transform.Position += _velocity * seconds;

        // The camera has already updated, and would otherwise follow a frame late.
        if (antiGlideMode)
            KickStarter.mainCamera?.attachedCamera.OrNull()?._Update();
    }

    private Vector3 GetVelocity()
    {
        // With the animator on the root, the speed is in world units already.
        Vector3 velocity = moveDirection * (moveSpeed * (animatorIsOnRoot ? 1 : walkSpeedScale) * sortingMapScale);
        if (_isReversing)
            velocity *= reverseSpeedFactor;

        if (SceneSettings.IsTopDown())
            velocity *= GetVerticalReduction(velocity.Z, velocity);
        else if (SceneSettings.IsFerrow2D())
        {
            velocity.Z = 0;
            velocity *= GetVerticalReduction(velocity.Y, velocity);
        }
        else
        {
            velocity *= GetNonFacingReductionFactor();
            if (doWallReduction && !wallReductionOnlyParameter)
                velocity *= wallReductionFactor;
        }

        return velocity * KickStarter.playerInput.GetDragMovementSlowDown();
    }

    /// <summary>The speed factor for a movement, given its component up or down the screen.</summary>
    private float GetVerticalReduction(float vertical, Vector3 way)
    {
        float length = way.Length();
        return length > 0 ? Maths.Lerp(1, GetVerticalReductionFactor(), MathF.Abs(vertical) / length) : 1;
    }

    private float GetVerticalReductionFactor() =>
        affectedByVerticalReduction ? KickStarter.sceneSettings.GetVerticalReductionFactor() : 1;

    /// <summary>Whether, and in which space, root motion moves the character.</summary>
    public RootMotionType GetRootMotionType()
    {
        if (_animator is not { MovesRoot: true, Controller: not null, Enabled: true })
            return RootMotionType.None;
        return animEngine is { isSpriteBased: true } ? RootMotionType.TwoD : RootMotionType.ThreeD;
    }

    /// <summary>2D root motion moves along the facing direction; only the movement across it is kept.</summary>
    private void LeaveToAnimation()
    {
        switch (GetSpriteDirectionSuffix(false))
        {
            case "L" or "R":
                _velocity.X = 0;
                break;
            case "U" or "D":
                _velocity.Y = 0;
                break;
            default:
                _velocity = Vector3.Zero;
                break;
        }
    }

    private bool IsSpriteNew()
    {
        if (_spriteRenderer.OrNull()?.Sprite is not { } sprite)
            return true;
        if (sprite.Name == _currentSpriteName)
            return false;
        _currentSpriteName = sprite.Name;
        return true;
    }

    private void StepTowardsNode(float seconds)
    {
        Vector3 node = GetTargetPosition(false);
        if (SceneSettings.IsFerrow2D())
            node = GetSmartPosition(node);
        Vector3 way = node - Transform.Position;
        float step = seconds * (isRunning ? runSpeedScale : walkSpeedScale) * sortingMapScale * GetVerticalReduction(way.Y, way);
        Transform.Position = way.Length() <= step ? node : Transform.Position + Maths.Direction(way) * step;
    }

    /// <summary>Whether paths end exactly on their last node, not just within the destination threshold.</summary>
    private bool IsAccurate
    {
        get
        {
            SettingsManager settings = KickStarter.settingsManager;
            return settings.experimentalAccuracy
                && settings.destinationAccuracy >= 1
                && !retroPathfinding
                && motionControl == MotionControl.Automatic
                && !(IsPlayer && settings.movementMethod == MovementMethod.StraightToCursor);
        }
    }

    /// <summary>The speed factor on the last stretch, which falls with the distance that is left.</summary>
    private float SlowDownBeforeDestination()
    {
        float stretch = 3 * (isRunning ? RunFactor : 1) / GetDeceleration();
        float distance = Vector3.Distance(GetSmartPosition(_exactDestination), Transform.Position);
        if (distance >= stretch)
            return 1;
        isRunning = false;
        return distance / stretch;
    }

    /// <summary>Brakes evenly over the remaining distance, so that the character stops exactly on its destination.</summary>
    private void Arrive()
    {
        Vector3 destination = GetSmartPosition(_exactDestination),
            way = destination - Transform.Position;
        float distance = way.Length(),
            speed = _velocity.Length(),
            longest = 2 / GetDeceleration();
        float secondsLeft = speed * longest > 2 * distance ? 2 * distance / speed : longest;
        if (secondsLeft <= Time.Delta)
        {
            Transform.Position = destination;
            StopDead();
            return;
        }

        float left = 1 - Time.Delta / secondsLeft;
        Transform.Position += way * (1 - left * left);
        _velocity = way * (2 * left / secondsLeft);
        moveSpeed *= left;
    }
}
