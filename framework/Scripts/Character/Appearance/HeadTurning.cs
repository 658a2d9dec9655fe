namespace TLW;

/// <summary>
/// Turns a character's head towards a hotspot or a manual target, which has priority. With <see cref="Char.ikHeadTurning"/> the
/// angles are degrees and drive the look-at IK; otherwise the animation engine gets them normalised.
/// </summary>
internal sealed class HeadTurning(Char character)
{
    /// <summary>Where the head is taken to be without a neck bone, as a share of the capsule's height.</summary>
    private const float HeadHeightShare = 0.8f;

    // In degrees
    private const float LargestYaw = 70;
    private const float LargestSpriteYaw = 100;
    private const float LargestPitch = 50;
    private const float UnitYaw = 60; // the angles that normalise to 1
    private const float UnitPitch = 30;

    private readonly LerpUtils.Vector2Lerp _targetAnglesLerp = new();
    private readonly LerpUtils.Vector2Lerp _actualAnglesLerp = new();
    private readonly LerpUtils.FloatLerp _weightLerp = new();
    private Vector2 _targetAngles;
    private Vector2 _actualAngles;

    public HeadFacing Facing { get; private set; }
    public Transform? Target { get; private set; }
    public Vector3 TargetOffset { get; private set; }

    /// <summary>How much the head follows the target, from 0 to 1.</summary>
    public float Weight { get; private set; }

    /// <summary>The point that is looked at; null without a target.</summary>
    public Vector3? TargetPoint => Facing != HeadFacing.None && Target.Alive() ? Target.Position + TargetOffset : null;

    public bool IsMoving => Vector2.Abs(_actualAngles - _targetAngles) is { X: >= 0.01f } or { Y: >= 0.01f };

    private Vector3 HeadPosition =>
        character.neckBone.OrNull()?.Position
        ?? character.Transform.Position + Vector3.UnitY * (HeadHeightShare * character.Body.CapsuleHeight ?? 0);

    public void SetTarget(Transform? target, Vector3 offset, bool isInstant, HeadFacing facing)
    {
        if (facing == HeadFacing.Hotspot && Facing == HeadFacing.Manual && Target.Alive())
            return;

        bool isNew = Facing == HeadFacing.None || target != Target || !Maths.Same(offset, TargetOffset);
        Target = target;
        TargetOffset = offset;
        Facing = facing;
        if (isInstant)
        {
            CalculateHeadTurn();
            Snap();
        }
        if (target.Alive() && (isNew || isInstant))
            EventManager.Call_OnSetHeadTurnTarget(character, target, offset, isInstant);
    }

    public void ClearTarget(bool isInstant)
    {
        ClearTargetQuietly();
        if (isInstant)
        {
            _targetAngles = Vector2.Zero;
            Snap();
            Weight = 0;
        }
        EventManager.Call_OnClearHeadTurnTarget(character, isInstant);
    }

    public void ClearTargetQuietly() => Facing = HeadFacing.None;

    public void Snap()
    {
        Weight = 1;
        _actualAngles = _targetAngles;
        AnimateHeadTurn();
    }

    public Vector3 CalculateLookAtPosition()
    {
        (float right, float forward) = MathF.SinCos(float.DegreesToRadians(_actualAngles.X));
        float rise = MathF.Asin(float.DegreesToRadians(_actualAngles.Y));
        return HeadPosition + character.TransformForward * forward + character.TransformRight * right + Vector3.UnitY * rise;
    }

    /// <summary>Computes the angles that the head should reach.</summary>
    public void CalculateHeadTurn()
    {
        float speed = character.headTurnSpeed;
        if (TargetPoint is { } point)
        {
            Weight = _weightLerp.Update(Weight, 1, speed);
            _targetAngles = GetAnglesTo(point);
        }
        else
        {
            Weight = _weightLerp.Update(Weight, 0, speed);
            _targetAngles = _targetAnglesLerp.Update(_targetAngles, Vector2.Zero, speed);
        }
    }

    /// <summary>Shows the head angles and eases them on. During gameplay the head returns to rest more slowly.</summary>
    public void AnimateHeadTurn()
    {
        if (!character.ikHeadTurning)
            character.animEngine?.TurnHead(_actualAngles);
        bool isReturningInGameplay = Maths.Same(Weight, 0) && KickStarter.Optional.stateHandler?.IsInGameplay() == true;
        float speed = character.headTurnSpeed * (isReturningInGameplay ? 0.75f : 1.25f);
        _actualAngles = _actualAnglesLerp.Update(_actualAngles, _targetAngles, speed);
    }

    private Vector2 GetAnglesTo(Vector3 point)
    {
        Vector3 forward = character.TransformForward;
        Vector3 horizontal = Char.ToLook(point - character.Transform.Position);
        float largestYaw = character.animEngine is { isSpriteBased: true } ? LargestSpriteYaw : LargestYaw;
        float yaw = Math.Clamp(Maths.SignedAngle(forward, horizontal, Vector3.UnitY), -largestYaw, largestYaw);

        Vector3 sight = point - HeadPosition;
        float pitch = MathF.Min(Maths.Angle(sight, horizontal), LargestPitch);
        if (sight.Y < 0)
            pitch = -pitch;
        if (character.ikHeadTurning)
            return new Vector2(yaw, pitch);

        // The pitch fades out as the target moves behind the character.
        float ahead = 0.5f + 0.5f * Vector3.Dot(forward, Maths.Direction(horizontal));
        return new Vector2(yaw / UnitYaw, pitch * ahead / UnitPitch);
    }
}
