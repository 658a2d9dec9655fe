namespace TLW;

/// <summary>
/// Head turning towards a hotspot or a manual target, which has priority. With <see cref="ikHeadTurning"/> the angles are degrees
/// and drive the look-at IK; otherwise the animation engine gets them normalised: 1 is 60 degrees to the right, and 30 up.
/// </summary>
public partial class Char
{
    /// <summary>Where the head is taken to be without a neck bone, as a share of the capsule's height.</summary>
    private const float HeadHeightShare = 0.8f;

    public float headTurnSpeed = 4;
    public Transform? neckBone; // where the head looks from

    // Look-at IK, and the shares of the turn that it gives to head, body and eyes
    public bool ikHeadTurning;
    public float headIKTurnFactor = 1;
    public float bodyIKTurnFactor;
    public float eyesIKTurnFactor = 1;

    private readonly LerpUtils.Vector2Lerp _targetHeadAnglesLerp = new();
    private readonly LerpUtils.Vector2Lerp _actualHeadAnglesLerp = new();
    private readonly LerpUtils.FloatLerp _headTurnWeightLerp = new();
    private Vector2 _targetHeadAngles;
    private Vector2 _actualHeadAngles;
    private float _headTurnWeight;

    public HeadFacing headFacing { get; protected set; }
    public Transform? headTurnTarget { get; private set; }
    public Vector3 headTurnTargetOffset { get; private set; }

    internal float HeadTurnWeight => _headTurnWeight;

    /// <summary>The scaled height of the capsule collider or character controller; null without one.</summary>
    private float? CapsuleHeight => GameObject.Get<CapsuleCollider3D>()?.Height * Transform.LocalScale.Y;

    private Vector3 HeadPosition =>
        neckBone.OrNull()?.Position ?? Transform.Position + Vector3.UnitY * (HeadHeightShare * CapsuleHeight ?? 0);

    private bool HasHeadTarget => headFacing != HeadFacing.None && headTurnTarget.Alive();

    /// <summary>The point that is looked at; zero without a target.</summary>
    public Vector3 GetHeadTurnTarget() => HasHeadTarget ? headTurnTarget!.Position + headTurnTargetOffset : Vector3.Zero;

    public bool IsMovingHead()
    {
        Vector2 difference = Vector2.Abs(_actualHeadAngles - _targetHeadAngles);
        return difference.X >= 0.01f || difference.Y >= 0.01f;
    }

    public virtual void SetHeadTurnTarget(
        Transform? target,
        Vector3 targetOffset,
        bool isInstant,
        HeadFacing headFacing = HeadFacing.Manual
    )
    {
        if (headFacing == HeadFacing.Hotspot && this.headFacing == HeadFacing.Manual && headTurnTarget.Alive())
            return;

        bool isNew =
            this.headFacing == HeadFacing.None || target != headTurnTarget || !Maths.Same(targetOffset, headTurnTargetOffset);
        headTurnTarget = target;
        headTurnTargetOffset = targetOffset;
        this.headFacing = headFacing;
        if (isInstant)
        {
            CalculateHeadTurn();
            SnapHeadMovement();
        }
        if (target.Alive() && (isNew || isInstant))
            EventManager.Call_OnSetHeadTurnTarget(this, target, targetOffset, isInstant);
    }

    /// <summary>Clears the target only if it was set for this reason.</summary>
    public void ClearHeadTurnTarget(bool isInstant, HeadFacing headFacing)
    {
        if (this.headFacing == headFacing)
            ClearHeadTurnTarget(isInstant);
    }

    public void ClearHeadTurnTarget(bool isInstant)
    {
        headFacing = HeadFacing.None;
        if (isInstant)
        {
            _targetHeadAngles = Vector2.Zero;
            SnapHeadMovement();
            _headTurnWeight = 0;
        }
        EventManager.Call_OnClearHeadTurnTarget(this, isInstant);
    }

    public void SnapHeadMovement()
    {
        _headTurnWeight = 1;
        _actualHeadAngles = _targetHeadAngles;
        AnimateHeadTurn();
    }

    /// <summary>A point one step from the head, in the direction that the eased head angles give.</summary>
    public Vector3 CalculateIKHeadTurnPosition()
    {
        (float right, float forward) = MathF.SinCos(float.DegreesToRadians(_actualHeadAngles.X));
        float rise = MathF.Asin(float.DegreesToRadians(_actualHeadAngles.Y));
        return HeadPosition + TransformForward * forward + TransformRight * right + Vector3.UnitY * rise;
    }

    private void CalculateHeadTurn()
    {
        if (HasHeadTarget)
        {
            _headTurnWeight = _headTurnWeightLerp.Update(_headTurnWeight, 1, headTurnSpeed);
            _targetHeadAngles = GetAnglesTo(GetHeadTurnTarget());
        }
        else
        {
            _headTurnWeight = _headTurnWeightLerp.Update(_headTurnWeight, 0, headTurnSpeed);
            _targetHeadAngles = _targetHeadAnglesLerp.Update(_targetHeadAngles, Vector2.Zero, headTurnSpeed);
        }
    }

    private Vector2 GetAnglesTo(Vector3 point)
    {
        Vector3 level = ToLook(point - Transform.Position),
            forward = TransformForward;
        float furthest = animEngine is { isSpriteBased: true } ? 100 : 70;
        float yaw = MathF.Min(Maths.Angle(level, forward), furthest);
        if (Vector3.Cross(forward, level).Y < 0)
            yaw = -yaw;

        Vector3 sight = point - HeadPosition;
        float pitch = MathF.Min(Maths.Angle(sight, level), 50);
        if (sight.Y < 0)
            pitch = -pitch;
        if (ikHeadTurning)
            return new Vector2(yaw, pitch);

        // The pitch fades out as the target moves behind the character.
        float ahead = 0.5f + 0.5f * Vector3.Dot(forward, Maths.Direction(level));
        return new Vector2(yaw / 60, pitch * ahead / 30);
    }

    /// <summary>Shows the head angles and eases them on. During gameplay the head returns to rest more slowly.</summary>
    private void AnimateHeadTurn()
    {
        if (!ikHeadTurning)
            animEngine?.TurnHead(_actualHeadAngles);
        bool isReturningInGameplay =
            Maths.Same(_headTurnWeight, 0) && KickStarter.Optional.stateHandler is { } state && state.IsInGameplay();
        _actualHeadAngles = _actualHeadAnglesLerp.Update(
            _actualHeadAngles,
            _targetHeadAngles,
            headTurnSpeed * (isReturningInGameplay ? 0.75f : 1.25f)
        );
    }
}
