namespace TLW;

/// <summary>The movement step: turns a character's speed and direction into a velocity, and moves it by that each frame.</summary>
internal sealed class CharacterMotor(Char character)
{
    private const float SmoothingRate = 12;

    private string _currentSpriteName = "";

    public Vector3 Direction { get; private set; }
    public bool IsReversing { get; private set; }

    /// <summary>This frame's velocity. A rigid body is driven towards it in the fixed timestep.</summary>
    public Vector3 Velocity { get; private set; }

    public void SetDirection(Vector3 direction, bool useSmoothing)
    {
        direction = Maths.Direction(direction);
        if (direction == Vector3.Zero)
            return;
        Direction = useSmoothing ? Vector3.Lerp(Direction, direction, MathF.Min(Time.Delta * SmoothingRate, 1)) : direction;
    }

    public void SetDirectionFromFacing(bool isReversing)
    {
        Vector3 forward = Char.ToWorld(character.TransformForward);
        IsReversing = isReversing;
        Direction = isReversing ? -forward : forward;
    }

    public void StopReversing() => IsReversing = false;

    public void Update()
    {
        if (character.animEngine is null || character.motionControl != MotionControl.Automatic)
            return;
        if (character.AnimationControlledByAnimationShot)
            Velocity = Vector3.Zero; // the timeline moves the character, and a rigid body must not drift meanwhile
        else if (character.Arrival.IsBraking)
            Velocity = character.Arrival.Brake(Velocity);
        else
            TakeStep();
    }

    private void TakeStep()
    {
        RootMotionType rootMotion = character.GetRootMotionType();
        if (character.moveSpeed <= 0 || rootMotion == RootMotionType.ThreeD)
        {
            Velocity = Vector3.Zero;
            if (rootMotion != RootMotionType.ThreeD)
                character.Body.Fall();
            return;
        }

        Velocity = CalculateVelocity();
        if (rootMotion == RootMotionType.TwoD)
            Velocity = WithoutRootMotion2D(Velocity);
        else if (character.antiGlideMode && !HasSpriteChanged())
            return;

        if (!character.Body.DoRigidbodyMovement() && !character.Body.DoRigidbodyMovement2D())
            Move(character.antiGlideMode ? Time.Step : Time.Delta);
    }

    private void Move(float seconds)
    {
        if (seconds <= 0)
            return;
        if (character.Body.Controller is not null)
            character.Body.MoveController(Velocity, seconds);
        else if (character.IsSteppingExactly)
            StepTowardsNode(seconds);
        else
            character.Transform.Position += Velocity * seconds;

        // The camera has already updated, and would otherwise follow a frame late.
        if (character.antiGlideMode)
            KickStarter.mainCamera?.attachedCamera.OrNull()?._Update();
    }

    private Vector3 CalculateVelocity()
    {
        // With the animator on the root, the speed is in world units already.
        float unit = character.animatorIsOnRoot ? 1 : character.walkSpeedScale;
        Vector3 velocity = Direction * (character.moveSpeed * unit * character.sortingMapScale);
        if (IsReversing)
            velocity *= character.reverseSpeedFactor;

        if (SceneSettings.IsTopDown())
            velocity *= GetVerticalReduction(velocity.Z, velocity);
        else if (SceneSettings.IsFerrow2D())
        {
            velocity.Z = 0;
            velocity *= GetVerticalReduction(velocity.Y, velocity);
        }
        else
        {
            velocity *= character.GetNonFacingReductionFactor();
            if (character is { doWallReduction: true, wallReductionOnlyParameter: false })
                velocity *= character.wallReductionFactor;
        }

        return velocity * KickStarter.playerInput.GetDragMovementSlowDown();
    }

    /// <summary>The speed factor for a movement, given its component up or down the screen.</summary>
    private float GetVerticalReduction(float vertical, Vector3 movement)
    {
        float length = movement.Length();
        return length > 0 ? Maths.Lerp(1, character.GetVerticalReductionFactor(), MathF.Abs(vertical) / length) : 1;
    }

    /// <summary>2D root motion moves along the facing direction; only the movement across it is kept.</summary>
    private Vector3 WithoutRootMotion2D(Vector3 velocity) =>
        character.spriteDirection switch
        {
            "L" or "R" => velocity with { X = 0 },
            "U" or "D" => velocity with { Y = 0 },
            _ => Vector3.Zero,
        };

    private bool HasSpriteChanged()
    {
        if (character.SpriteView.Renderer?.Sprite is not { } sprite)
            return true;
        if (sprite.Name == _currentSpriteName)
            return false;
        _currentSpriteName = sprite.Name;
        return true;
    }

    private void StepTowardsNode(float seconds)
    {
        Vector3 position = character.Transform.Position;
        Vector3 node = character.GetTargetPosition();
        if (SceneSettings.IsFerrow2D())
            node = character.GetSmartPosition(node);
        Vector3 offset = node - position;
        float step = seconds * character.Speed.WorldPace * character.sortingMapScale * GetVerticalReduction(offset.Y, offset);
        character.Transform.Position = offset.Length() <= step ? node : position + Maths.Direction(offset) * step;
    }
}
