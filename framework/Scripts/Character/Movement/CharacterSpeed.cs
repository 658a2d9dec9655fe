namespace TLW;

/// <summary>Acceleration and deceleration: eases a character's speed according to its state.</summary>
internal sealed class CharacterSpeed(Char character)
{
    private readonly LerpUtils.FloatLerp _moveSpeedLerp = new();
    private readonly LerpUtils.FloatLerp _nonFacingFactorLerp = new();
    private float _nonFacingFactor = 1;

    /// <inheritdoc cref="Char.moveSpeed"/>
    public float Current { get; set; }

    /// <summary>The full speed of the current gait, as a multiple of the walking speed.</summary>
    public float Pace =>
        character.isRunning && character.walkSpeedScale != 0 ? character.runSpeedScale / character.walkSpeedScale : 1;

    /// <summary>The full speed of the current gait, in world units a second.</summary>
    public float WorldPace => character.isRunning ? character.runSpeedScale : character.walkSpeedScale;

    public void Update()
    {
        if (character.charState != CharState.Decelerate)
            character.Arrival.Cancel();

        if (character.AnimationControlledByAnimationShot)
            EaseTo(GetTargetSpeed(), character.acceleration);
        else if (character.charState == CharState.Move)
            character.Accelerate();
        else if (character.charState == CharState.Idle)
            Current = 0;
        else if (!character.Arrival.IsBraking)
            Decelerate();
    }

    /// <param name="reduction">Lowers the target speed, except on the way to an exact destination.</param>
    public void Accelerate(float reduction = 0)
    {
        float target = GetTargetSpeed();
        if (character.Arrival.IsEnabled && character.WillStopAtNextNode())
            target *= character.Arrival.SlowDown();
        else if (reduction > 0)
            target = MathF.Max(target - reduction, 0);
        EaseTo(target, character.acceleration);
    }

    public void StopAtOnce()
    {
        Current = 0;
        if (character.charState is CharState.Move or CharState.Decelerate)
            character.charState = CharState.Idle;
    }

    /// <inheritdoc cref="Char.GetMoveSpeed"/>
    public float GetAnimatedSpeed(bool reduceNonFacing)
    {
        if (character.Arrival.IsBraking)
            return 0;
        if (character.IsReversing())
            return -Current * character.reverseSpeedFactor;

        float speed = character.doWallReduction ? Current * character.wallReductionFactor : Current;
        if (!reduceNonFacing)
            return speed;
        _nonFacingFactor = _nonFacingFactorLerp.Update(_nonFacingFactor, GetNonFacingReductionFactor(), 10);
        return speed * _nonFacingFactor;
    }

    public float GetNonFacingReductionFactor()
    {
        if (character.activePath is null)
            return 1;
        Vector3 toNode = Char.ToLook(character.GetTargetPosition() - character.Transform.Position);
        float facing = Vector3.Dot(character.TransformForward, Maths.Direction(toNode));
        return MathF.Min(facing * facing, 1);
    }

    private float GetTargetSpeed()
    {
        if (character.PathFollower.HasInvalidTarget)
            return 0;
        if (character.animatorIsOnRoot)
            return WorldPace;
        return character.AnimationControlledByAnimationShot ? Pace : character.moveDirection.Length() * Pace;
    }

    private void Decelerate()
    {
        // A sprite that glides on in its idle animation looks wrong, so sprite characters stop sooner.
        float factor = character.animEngine is { turningStyle: TurningStyle.Linear } ? 3 : 1;
        EaseTo(0, character.GetDeceleration() * factor);
        if (Current <= 0)
            StopAtOnce();
    }

    private void EaseTo(float target, float rate) => Current = _moveSpeedLerp.Update(Current, target, rate);
}
