namespace TLW;

/// <summary>Speed, movement, turning and physics.</summary>
public partial class Char
{
    // Speed
    public float walkSpeedScale = 2; // world units a second
    public float runSpeedScale = 6;
    public float reverseSpeedFactor = 1;
    public bool canRunInReverse = true;
    public float acceleration = 6;
    public float deceleration; // 0: as acceleration
    public float runDistanceThreshold = 1; // within this distance of a stop, running turns into walking

    // Movement
    public bool retroPathfinding; // retro movement: straight from node to node, without acceleration
    public bool antiGlideMode; // move only when the sprite changes
    public bool affectedByVerticalReduction = true; // slower up and down the screen, where the settings say so

    // Turning
    public float turnSpeed = 7; // below 0: at once
    public float turningAngleThreshold = 4; // degrees off the look direction that count as turning
    public float rootTurningFactor; // the share of turning that root motion does
    public bool turnBeforeWalking;
    public bool turn2DCharactersIn3DSpace = true; // 2D characters rotate their transforms as well

    // Physics
    public bool ignoreGravity;
    public bool freezeRigidbodyWhenIdle; // a standing character cannot be pushed
    public bool useRigidbodyForMovement = true; // move a 3D body by forces, so that walls stop it
    public bool useRigidbody2DForMovement;
    public float simulatedMass = 1; // multiplies gravity for a character controller
    public int groundCheckLayerMask = 1;

    public bool doWallReduction; // slow down in front of a wall
    public string wallLayer = "Default";
    public float wallDistance = 0.5f;
    public bool wallReductionOnlyParameter = true; // only the animation slows down, not the movement

    public bool isRunning { get; set; }

    /// <summary>The current speed: a multiple of the walking speed, or world units a second with the animator on the root.</summary>
    public float moveSpeed
    {
        get => Speed.Current;
        set => Speed.Current = value;
    }

    public float MoveSpeed => moveSpeed;

    /// <summary>The direction of movement, normalised.</summary>
    public Vector3 moveDirection => Motor.Direction;

    /// <summary>The horizontal direction to face; zero for none.</summary>
    public Vector3 lookDirection
    {
        get => Turning.LookDirection;
        protected set => Turning.LookDirection = value;
    }

    /// <summary>The turning rate, up to the turn speed; negative to the left.</summary>
    public float turnFloat
    {
        get => Turning.TurnRate;
        set => Turning.TurnRate = value;
    }

    public bool CanPhysicallyRotate =>
        turn2DCharactersIn3DSpace || motionControl == MotionControl.Manual || animEngine is not { isSpriteBased: true };

    /// <summary>The facing. It is the transform's rotation only if the character can rotate physically.</summary>
    public Quaternion TransformRotation
    {
        get => Turning.Rotation;
        set => Turning.Rotation = value;
    }

    public Vector3 TransformForward => Vector3.Transform(Vector3.UnitZ, TransformRotation);
    public Vector3 TransformRight => Vector3.Transform(Vector3.UnitX, TransformRotation);

    public virtual bool IsJumping => false;

    /// <summary>From 0 at a wall to 1 in the open.</summary>
    public float wallReductionFactor => Body.WallReductionFactor;

    /// <summary>Whether retro movement is taking the character straight to its next node.</summary>
    internal bool IsSteppingExactly => retroPathfinding && IsMovingAlongPath();

    /// <summary>Converts a world offset to a look direction: up the screen of a 2D scene is away from the viewer.</summary>
    public static Vector3 ToLook(Vector3 offset) => new(offset.X, 0, SceneSettings.IsFerrow2D() ? offset.Y : offset.Z);

    /// <summary>Converts a look direction to a unit movement direction in the world.</summary>
    public static Vector3 ToWorld(Vector3 look) =>
        Maths.Direction(SceneSettings.IsFerrow2D() ? new Vector3(look.X, look.Z, 0) : look);

    // Speed
    /// <summary>The speed to animate: negative when reversing, and 0 on the last stretch of an exact arrival.</summary>
    public float GetMoveSpeed(bool reduceNonFacing = true) => Speed.GetAnimatedSpeed(reduceNonFacing);

    /// <summary>A character walks more slowly while it does not face its next node.</summary>
    public float GetNonFacingReductionFactor() => Speed.GetNonFacingReductionFactor();

    /// <summary>The speed factor for movement straight up or down the screen.</summary>
    public float GetVerticalReductionFactor() =>
        affectedByVerticalReduction ? KickStarter.sceneSettings.GetVerticalReductionFactor() : 1;

    public float GetDeceleration() => deceleration > 0 ? deceleration : acceleration;

    /// <summary>Slows down to a stop.</summary>
    public void StartDecelerating()
    {
        if (retroPathfinding)
            Speed.StopAtOnce();
        else
            charState = CharState.Decelerate;
    }

    /// <summary>Eases the speed towards the walking or running speed. Called each frame in the state Move.</summary>
    protected internal virtual void Accelerate() => Speed.Accelerate();

    // Movement
    public Vector3 GetMoveDirection() => moveDirection;

    public bool IsReversing() => Motor.IsReversing;

    public void SetMoveDirection(Vector3 direction, bool useSmoothing = false) => Motor.SetDirection(direction, useSmoothing);

    public void SetMoveDirectionAsForward() => Motor.SetDirectionFromFacing(isReversing: false);

    public void SetMoveDirectionAsBackward() => Motor.SetDirectionFromFacing(isReversing: true);

    public void Teleport(Vector3 position, bool recalculateActivePathFind = false)
    {
        Arrival.Cancel();
        Body.Teleport(position);
        if (recalculateActivePathFind)
            RecalculateActivePathfind();
        GameObject.Send("OnTeleport");
        EventManager.Call_OnCharacterTeleport(this, position, GetTargetRotation());
    }

    /// <summary>The point at the character's own depth in a 2D scene, otherwise at its own height.</summary>
    public Vector3 GetSmartPosition(Vector3 point) =>
        SceneSettings.IsFerrow2D() ? point with { Z = Transform.Position.Z } : point with { Y = Transform.Position.Y };

    /// <summary>Anti-glide mode waits for sprite changes, so it needs sprites and no root motion.</summary>
    public void SetAntiGlideState() =>
        antiGlideMode &= animEngine is { isSpriteBased: true } && GetRootMotionType() == RootMotionType.None;

    // Turning
    public void SetLookDirection(Vector3 direction, bool isInstant) => Turning.Look(direction, isInstant);

    public void SetRotation(Quaternion rotation)
    {
        TransformRotation = rotation;
        SetLookDirection(TransformForward, isInstant: true);
    }

    /// <summary>In degrees, clockwise seen from above.</summary>
    public void SetRotation(float angle) => SetRotation(Maths.Turn(angle, Vector3.UnitY));

    public void StopTurning() => Turning.Stop();

    public virtual void StopTankTurning() { }

    public virtual float GetTurnFloat() => turnFloat;

    /// <summary>This frame's rotation, for scripts that turn the character themselves.</summary>
    public Quaternion GetFrameRotation() => Turning.FrameRotation;

    /// <summary>The rotation being turned to; all zero without a look direction.</summary>
    public Quaternion GetTargetRotation() => Turning.TargetRotation;

    /// <summary>The look angle minus the facing angle, in radians.</summary>
    public float GetAngleDifference() => Turning.AngleDifference;

    public bool IsTurning() => IsTurning(turningAngleThreshold);

    public bool IsTurning(float maxAngleThreshold) => Turning.IsTurning(maxAngleThreshold);

    /// <summary>Whether the character is still turning towards its first node.</summary>
    public bool IsTurningBeforeWalking() => Turning.IsTurningBeforeWalking();

    // Physics
    public virtual bool IsCapableOfJumping() => false;

    /// <summary>How far the character rose in this frame.</summary>
    public float GetHeightChange() => Body.HeightChange;

    /// <summary>Whether the character stands on the ground. A sprite without a 3D collider does unless it is jumping.</summary>
    public bool IsGrounded(bool reportError = false) => Body.IsGrounded(reportError);
}
