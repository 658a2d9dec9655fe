namespace TLW;

/// <summary>How he meets the physics of the world: a body that moves for him, walls that slow him down, and the ground.</summary>
public partial class Char
{
    public bool ignoreGravity;
    public bool freezeRigidbodyWhenIdle; // nobody can push him while he stands
    public bool useRigidbody2DForMovement; // his steps push him, and walls stop him

    // Walking up to a wall
    public bool doWallReduction; // his animation slows down in front of one
    public string wallLayer = "Default";
    public float wallDistance = 0.5f;

    private static readonly Hit2D[] _ahead = new Hit2D[4]; // his own colliders, and the wall
    private readonly LerpUtils.FloatLerp _wallReductionLerp = new();
    private Body2D? _rigidbody2D;
    private float _originalGravityScale = 1;
    private Vector2 _wallRayOrigin;
    private float _wallRayForward;
    private float _prevHeight;
    private float _heightChange;

    public bool isJumping { get; protected set; }

    /// <summary>From 0 at a wall to 1 in the open.</summary>
    public float wallReductionFactor { get; private set; } = 1;

    /// <summary>How far he rose in this frame.</summary>
    public float GetHeightChange() => _heightChange;

    /// <summary>Whether he stands on the ground. A flat character does as long as he doesn't jump.</summary>
    public bool IsGrounded(bool reportError = false)
    {
        if (spriteChild.Alive() && animEngine is { isSpriteBased: true })
            return !isJumping;
        if (reportError)
            TLWDebug.LogWarning(
                $"Cannot determine if character '{GameObject.Name}' is grounded - consider adding a Capsule Collider component to them.",
                this
            );
        return false;
    }

    private void PreparePhysics()
    {
        antiGlideMode &= animEngine is { isSpriteBased: true } && GetRootMotionType() == RootMotionType.None;
        SetWallRay();
        _rigidbody2D = GameObject.Get<Body2D>();
        if (_rigidbody2D is not null)
            PrepareBody(_rigidbody2D);
        PhysicsUpdate();
    }

    private void PrepareBody(Body2D body)
    {
        _originalGravityScale = body.GravityScale > 0 ? body.GravityScale : 1;
        if (SceneSettings.CameraPerspective != CameraPerspective.TwoD)
        {
            TLWDebug.LogWarning(
                $"In order to move a sprite-based character ({GameObject.Name}) in 3D, there must not be a Rigidbody2D component on the base.",
                this
            );
        }
        else if (antiGlideMode)
        {
            body.IsKinematic = true;
            _rigidbody2D = null;
            TLWDebug.LogWarning(
                $"The use of character {GameObject.Name}'s Rigidbody2D component is disabled as it conflicts with the 'Only move when sprite changes feature.",
                this
            );
        }
    }

    /// <summary>The ray that looks for walls begins at the edge of his collider.</summary>
    private void SetWallRay() =>
        (_wallRayOrigin, _wallRayForward) = GameObject.Get<Collider2D>() switch
        {
            CircleCollider2D circle => (circle.Offset, circle.Radius),
            BoxCollider2D box => (box.Offset, box.Size.X / 2),
            _ => default,
        };

    private void UpdateWallReductionFactor()
    {
        if (!doWallReduction)
            return;
        wallReductionFactor = _wallReductionLerp.Update(wallReductionFactor, GetRoomAhead(), 10);
    }

    /// <summary>The share of the distance to keep from walls that is free in front of him.</summary>
    private float GetRoomAhead()
    {
        if (SceneSettings.CameraPerspective != CameraPerspective.TwoD)
            return 1;
        Vector2 ahead = ToWorld(TransformForward).AsVector2();
        Vector2 origin = Transform.Position.AsVector2() + _wallRayOrigin + ahead * _wallRayForward;
        int count = FerrowVersionHandler.Perform2DRaycasts(
            _ahead,
            origin,
            ahead,
            wallDistance,
            Layers.Mask(Layers.Find(wallLayer))
        );
        foreach (Hit2D hit in _ahead.AsSpan(0, count))
        {
            if (!hit.Collider.Transform.IsUnder(Transform))
                return hit.Distance / wallDistance;
        }
        return 1;
    }

    private void CalcHeightChange()
    {
        float height = Transform.Position.Y;
        _heightChange = height - _prevHeight;
        _prevHeight = height;
    }

    private bool DoRigidbodyMovement2D() =>
        useRigidbody2DForMovement && _rigidbody2D.Alive() && !antiGlideMode && !(retroPathfinding && IsMovingAlongPath());

    /// <summary>Nothing pulls down who ignores it, plays an animation of his own in place, or follows a path's heights.</summary>
    private void PhysicsUpdate()
    {
        if (motionControl != MotionControl.Automatic || !_rigidbody2D.Alive())
            return;
        bool isOff = ignoreGravity || (charState == CharState.Custom && moveSpeed < 0.01f) || activePath is { affectY: true };
        _rigidbody2D.GravityScale = isOff ? 0 : _originalGravityScale;
    }

    private void MoveRigidbody()
    {
        if (motionControl != MotionControl.Automatic || !DoRigidbodyMovement2D())
            return;

        Body2D body = _rigidbody2D!;
        Vector2 velocity = _velocity.AsVector2();
        if (GetRootMotionType() == RootMotionType.None)
        {
            if (body.IsKinematic)
                body.MoveTo(Transform.Position.AsVector2() + velocity * Time.Delta);
            else
                body.Push((velocity - body.Velocity) * body.Mass / Time.Delta);
        }

        bool isFixed = freezeRigidbodyWhenIdle && !isJumping && charState is CharState.Idle or CharState.Custom;
        Freeze2D places = freezeRigidbodyWhenIdle ? Freeze2D.None : body.Freeze;
        body.Freeze = (isFixed ? Freeze2D.X | Freeze2D.Y : places) | Freeze2D.Rotation;
    }
}
