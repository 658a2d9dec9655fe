namespace TLW;

/// <summary>
/// His head, which turns towards what interests him: the hotspot in hand, or whatever he was told to look at, which comes first.
/// The angles that his animation gets are shares: 1 is 60 degrees to the right, and 30 up.
/// </summary>
public partial class Char
{
    public float headTurnSpeed = 4;
    public Transform? neckBone; // where his head looks from

    private readonly LerpUtils.Vector2Lerp _targetHeadAnglesLerp = new();
    private readonly LerpUtils.Vector2Lerp _actualHeadAnglesLerp = new();
    private readonly LerpUtils.FloatLerp _headTurnWeightLerp = new();
    private Vector2 _targetHeadAngles;
    private Vector2 _actualHeadAngles;
    private float _headTurnWeight;

    public HeadFacing headFacing { get; protected set; }
    public Transform? headTurnTarget { get; private set; }
    public Vector3 headTurnTargetOffset { get; private set; }

    private bool IsHeadDrawn => headFacing != HeadFacing.None && headTurnTarget.Alive();

    /// <summary>The point that he looks at; zero when his head isn't turned.</summary>
    public Vector3 GetHeadTurnTarget() => IsHeadDrawn ? headTurnTarget!.Position + headTurnTargetOffset : Vector3.Zero;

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
        (headTurnTarget, headTurnTargetOffset, this.headFacing) = (target, targetOffset, headFacing);
        if (isInstant)
        {
            CalculateHeadTurn();
            SnapHeadMovement();
        }
        if (target.Alive() && (isNew || isInstant))
            EventManager.Call_OnSetHeadTurnTarget(this, target, targetOffset, isInstant);
    }

    /// <summary>Lets him look ahead again, if this is why he doesn't.</summary>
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

    private void CalculateHeadTurn()
    {
        if (IsHeadDrawn)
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

        Vector3 sight = point - (neckBone.OrNull() ?? Transform).Position;
        float pitch = MathF.Min(Maths.Angle(sight, level), 50);
        if (sight.Y < 0)
            pitch = -pitch;

        // What is behind him he doesn't look up to.
        float ahead = 0.5f + 0.5f * Vector3.Dot(forward, Maths.Direction(level));
        return new Vector2(yaw / 60, pitch * ahead / 30);
    }

    /// <summary>Shows his head as it is, and moves it on. In play it goes back to its rest in less of a hurry.</summary>
    private void AnimateHeadTurn()
    {
        animEngine?.TurnHead(_actualHeadAngles);
        bool isAtLeisure =
            Maths.Same(_headTurnWeight, 0) && KickStarter.Optional.stateHandler is { } state && state.IsInGameplay();
        _actualHeadAngles = _actualHeadAnglesLerp.Update(
            _actualHeadAngles,
            _targetHeadAngles,
            headTurnSpeed * (isAtLeisure ? 0.75f : 1.25f)
        );
    }
}
