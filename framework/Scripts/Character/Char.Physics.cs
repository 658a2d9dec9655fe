namespace TLW;

/// <summary>The physics settings of a character; <see cref="CharacterBody"/> and <see cref="WallSensor"/> apply them.</summary>
public partial class Char
{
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

    private WallSensor? _wallSensor;
    private float _prevHeight;
    private float _heightChange;

    public bool IsJumping { get; protected set; }

    /// <summary>From 0 at a wall to 1 in the open.</summary>
    public float wallReductionFactor => _wallSensor?.Factor ?? 1;

    internal CharacterBody Body => field ??= new CharacterBody(this);

    public virtual bool IsCapableOfJumping() => false;

    /// <summary>How far the character rose in this frame.</summary>
    public float GetHeightChange() => _heightChange;

    /// <summary>Whether the character stands on the ground. A sprite without a 3D collider does unless it is jumping.</summary>
    public bool IsGrounded(bool reportError = false) => Body.IsGrounded(reportError);

    /// <summary>Anti-glide mode waits for sprite changes, so it needs sprites and no root motion.</summary>
    public void SetAntiGlideState() =>
        antiGlideMode &= animEngine is { isSpriteBased: true } && GetRootMotionType() == RootMotionType.None;

    private void PreparePhysics()
    {
        SetAntiGlideState();
        Body.FindComponents();
        Body.PhysicsUpdate();
        MeasureHeightFrom(Transform.Position);
    }

    private void UpdateWallReductionFactor()
    {
        if (doWallReduction)
            (_wallSensor ??= new WallSensor(this)).Update();
    }

    private void MeasureHeightFrom(Vector3 position) => _prevHeight = position.Y;

    private void CalcHeightChange()
    {
        float height = Transform.Position.Y;
        _heightChange = height - _prevHeight;
        _prevHeight = height;
    }
}
