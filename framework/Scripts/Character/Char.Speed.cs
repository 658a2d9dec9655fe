namespace TLW;

/// <summary>Acceleration and deceleration. Speeds are multiples of the walking speed, or world units with the animator on the root.</summary>
public partial class Char
{
    public float walkSpeedScale = 2; // world units a second
    public float runSpeedScale = 6;
    public float reverseSpeedFactor = 1;
    public bool canRunInReverse = true;
    public float acceleration = 6;
    public float deceleration; // 0: as acceleration
    public float runDistanceThreshold = 1; // within this distance of a stop, running turns into walking

    private readonly LerpUtils.FloatLerp _moveSpeedLerp = new();
    private readonly LerpUtils.FloatLerp _nonFacingFactorLerp = new();
    private float _nonFacingFactor = 1;

    public bool isRunning { get; set; }

    /// <summary>The current speed; see the class summary for its unit.</summary>
    public float moveSpeed { get; set; }

    public float MoveSpeed => moveSpeed;

    public bool IsReversing() => _isReversing;

    public float GetDeceleration() => deceleration > 0 ? deceleration : acceleration;

    /// <summary>The speed to animate: negative when reversing, and 0 on the last stretch of an exact arrival.</summary>
    public float GetMoveSpeed(bool reduceNonFacing = true)
    {
        if (_isArriving)
            return 0;
        if (_isReversing)
            return -moveSpeed * reverseSpeedFactor;

        float facing = 1;
        if (reduceNonFacing)
            facing = _nonFacingFactor = _nonFacingFactorLerp.Update(_nonFacingFactor, GetNonFacingReductionFactor(), 10);
        return facing * moveSpeed * (doWallReduction ? wallReductionFactor : 1);
    }

    /// <summary>A character walks more slowly while it does not face its next node.</summary>
    public float GetNonFacingReductionFactor()
    {
        if (activePath is null)
            return 1;
        Vector3 target = GetTargetPosition(false);
        Vector3 way = SceneSettings.IsFerrow2D()
            ? ToLook(target - Transform.Position)
            : GetSmartPosition(target) - Transform.Position;
        float facing = Vector3.Dot(TransformForward, Maths.Direction(way));
        return MathF.Min(facing * facing, 1);
    }

    /// <summary>Slows down to a stop.</summary>
    public void StartDecelerating()
    {
        if (retroPathfinding)
            StopDead();
        else
            charState = CharState.Decelerate;
    }

    private void UpdateSpeed()
    {
        if (charState != CharState.Decelerate)
            CancelArrival();

        if (AnimationControlledByAnimationShot)
            moveSpeed = _moveSpeedLerp.Update(moveSpeed, GetTargetSpeed(), acceleration);
        else if (charState == CharState.Move)
            Accelerate();
        else if (charState == CharState.Idle)
            moveSpeed = 0;
        else if (!_isArriving)
            Decelerate();
    }

    private void Accelerate()
    {
        float speed = GetTargetSpeed();
        if (IsAccurate && WillStopAtNextNode())
            speed *= SlowDownBeforeDestination();
        moveSpeed = _moveSpeedLerp.Update(moveSpeed, speed, acceleration);
    }

    private void Decelerate()
    {
        // A sprite that glides on in its idle animation looks wrong, so sprite characters stop sooner.
        float haste = animEngine is { turningStyle: TurningStyle.Linear } ? 3 : 1;
        moveSpeed = _moveSpeedLerp.Update(moveSpeed, 0, GetDeceleration() * haste);
        if (moveSpeed > 0)
            return;

        moveSpeed = 0;
        if (charState != CharState.Custom)
            charState = CharState.Idle;
    }

    protected virtual float GetTargetSpeed()
    {
        if (IsAstray)
            return 0;
        if (animatorIsOnRoot)
            return isRunning ? runSpeedScale : walkSpeedScale;
        float pace = isRunning ? RunFactor : 1;
        return AnimationControlledByAnimationShot ? pace : moveDirection.Length() * pace;
    }

    private float RunFactor => walkSpeedScale == 0 ? 1 : runSpeedScale / walkSpeedScale;

    /// <summary>Stops without decelerating.</summary>
    private void StopDead()
    {
        moveSpeed = 0;
        if (charState is CharState.Move or CharState.Decelerate)
            charState = CharState.Idle;
    }
}
