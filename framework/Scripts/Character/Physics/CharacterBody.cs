namespace TLW;

/// <summary>
/// Connects a character to the physics engine. A 3D or 2D rigid body is driven by forces in the fixed timestep; a character
/// controller is moved each frame, with simulated gravity. A character with neither is moved by its transform.
/// </summary>
internal sealed class CharacterBody(Char character)
{
    /// <summary>The timestep at which the driving force reaches the target velocity in exactly one step.</summary>
    private const float ReferenceStep = 0.02f;

    /// <summary>A body that rises or falls faster than this is in the air.</summary>
    private const float AirborneSpeed = 0.1f;

    private readonly List<CapsuleCollider3D> _capsuleColliders = [];
    private readonly Collider3D[] _touching = new Collider3D[8];
    private Body3D? _rigidbody;
    private Body2D? _rigidbody2D;
    private WalkerBody3D? _characterController;
    private Collider3D? _collider;
    private float _originalGravityScale = 1;
    private float _simulatedVerticalSpeed; // in multiples of gravity
    private Vector3 _pendingImpulse;
    private WallSensor? _wallSensor;
    private float _prevHeight;

    public Body3D? Rigidbody => _rigidbody.OrNull();
    public WalkerBody3D? Controller => _characterController.OrNull();
    public bool HasCollider => _collider.Alive();

    /// <summary>A body that has just jumped still overlaps the ground for a few frames.</summary>
    public bool IsTakingOff => _pendingImpulse != Vector3.Zero || Rigidbody is { Velocity.Y: > AirborneSpeed };

    /// <summary>The scaled height of the capsule collider or character controller; null without one.</summary>
    public float? CapsuleHeight => character.GameObject.Get<CapsuleCollider3D>()?.Height * character.Transform.LocalScale.Y;

    public float WallReductionFactor => _wallSensor?.Factor ?? 1;
    public float HeightChange { get; private set; }

    public void Prepare()
    {
        GameObject root = character.GameObject;
        _characterController = root.Get<WalkerBody3D>();
        _collider = root.Get<Collider3D>();
        root.GetAll(_capsuleColliders, Scope.Children);
        _rigidbody = root.Get<Body3D>();
        _rigidbody2D = _rigidbody is null ? root.Get<Body2D>() : null;
        if (_rigidbody2D is not null)
            CheckBody2D(_rigidbody2D);
        _prevHeight = character.Transform.Position.Y;
        PhysicsUpdate();
    }

    /// <summary>Measures the distance to the wall ahead and the rise since the last frame.</summary>
    public void UpdateSensors()
    {
        if (character.doWallReduction)
            (_wallSensor ??= new WallSensor(character)).Update();
        float height = character.Transform.Position.Y;
        HeightChange = height - _prevHeight;
        _prevHeight = height;
    }

    public bool DoRigidbodyMovement() =>
        _rigidbody.Alive()
        && character.useRigidbodyForMovement
        && !character.followSortingMap.Alive()
        && !character.IsSteppingExactly;

    public bool DoRigidbodyMovement2D() =>
        character.useRigidbody2DForMovement && _rigidbody2D.Alive() && !character.antiGlideMode && !character.IsSteppingExactly;

    /// <summary>Switches gravity off during a custom animation in place, and on a path whose heights are followed.</summary>
    public void PhysicsUpdate()
    {
        if (character.motionControl != MotionControl.Automatic || (_rigidbody is null && _rigidbody2D is null))
            return;
        bool isOff =
            character.ignoreGravity
            || character is { charState: CharState.Custom, moveSpeed: < 0.01f }
            || character.activePath is { affectY: true };
        if (_rigidbody.Alive())
            _rigidbody.HasGravity = !isOff;
        else if (_rigidbody2D.Alive())
            _rigidbody2D.GravityScale = isOff ? 0 : _originalGravityScale;
    }

    /// <summary>The fixed-timestep work: drives the rigid body towards a velocity and sets its constraints.</summary>
    public void MoveRigidbody(Vector3 velocity)
    {
        if (_pendingImpulse != Vector3.Zero)
            Rigidbody?.Push(_pendingImpulse, atOnce: true);
        _pendingImpulse = Vector3.Zero;

        if (character.motionControl != MotionControl.Automatic)
            return;
        if (DoRigidbodyMovement())
            Drive(_rigidbody!, velocity);
        else if (DoRigidbodyMovement2D())
            Drive(_rigidbody2D!, velocity);
    }

    /// <summary>Where a walk along the route ends: a body with gravity follows the ground, whatever the height of the route.</summary>
    public Vector3 FollowGround(Vector3[] route)
    {
        const float Stride = 0.2f;
        const float Reach = 0.4f; // above and below the feet: more than a step, less than a table or the next floor
        bool hasGravity = !character.ignoreGravity && (Controller is not null || DoRigidbodyMovement());
        if (!hasGravity || Rigidbody is { IsKinematic: true })
            return route[^1];

        float height = route[0].Y;
        for (int i = 1; i < route.Length; i++)
        {
            int strides = (int)MathF.Ceiling(Vector3.Distance(route[i - 1], route[i]) / Stride);
            for (int stride = 1; stride <= strides; stride++)
            {
                Vector3 feet = Vector3.Lerp(route[i - 1], route[i], (float)stride / strides) with { Y = height };
                Ray down = new(feet + Vector3.UnitY * Reach, -Vector3.UnitY);
                height = FindGround(down, Reach * 2) ?? height;
            }
        }
        return route[^1] with { Y = height };
    }

    /// <summary>Moves the character controller, adding gravity.</summary>
    public void MoveController(Vector3 velocity, float seconds)
    {
        WalkerBody3D controller = _characterController!;
        if (!character.ignoreGravity && controller.IsGrounded)
        {
            velocity.Y = -0.001f; // keeps the ground contact
            _simulatedVerticalSpeed = 0;
        }
        else if (!character.ignoreGravity)
        {
            _simulatedVerticalSpeed -= character.simulatedMass * Time.Delta;
            velocity -= Physics3D.Gravity * _simulatedVerticalSpeed;
        }
        controller.Move(velocity * seconds);
    }

    /// <summary>Lets a character controller that is not walking fall.</summary>
    public void Fall()
    {
        if (Controller is { IsGrounded: false, Enabled: true } && !character.ignoreGravity)
            MoveController(Vector3.Zero, Time.Delta);
    }

    public void Teleport(Vector3 position)
    {
        // Disabling the controller makes it forget its ground contact.
        WalkerBody3D? controller = Controller is { Enabled: true } enabled ? enabled : null;
        controller?.Enabled = false;
        character.Transform.Position = position;
        controller?.Enabled = true;
        _prevHeight = position.Y;
        _simulatedVerticalSpeed = 0;
    }

    public void LaunchController(float jumpSpeed)
    {
        _simulatedVerticalSpeed = jumpSpeed * 0.1f;
        _characterController!.Move(Vector3.UnitY * (_simulatedVerticalSpeed * Time.Delta));
    }

    public void LaunchRigidbody(float jumpSpeed)
    {
        if (character.useRigidbodyForMovement)
            _pendingImpulse = Vector3.UnitY * jumpSpeed;
        else
            _rigidbody!.Velocity = Vector3.UnitY * jumpSpeed;
    }

    /// <summary>Whether the controller is within a step's height of the ground, as it is while walking down stairs.</summary>
    public bool IsNearGround()
    {
        float step = _characterController!.StepHeight;
        Ray down = new(character.Transform.Position + Vector3.UnitY * step, -Vector3.UnitY);
        return Physics3D.First(down, step * 2, character.groundCheckLayerMask, out _, triggers: false);
    }

    public bool IsGrounded(bool reportError)
    {
        if (Controller is { } controller)
            return controller.IsGrounded;
        if (_collider.OrNull() is { Enabled: true } collider)
            return IsLyingCapsule(collider) ? TouchesGroundLying(collider.Bounds) : TouchesGround(collider.Bounds, 0.45f);
        if (Rigidbody is { } body && MathF.Abs(body.Velocity.Y) > AirborneSpeed)
            return false;
        if (character.spriteChild.Alive() && character.animEngine is { isSpriteBased: true })
            return !character.IsJumping;
        if (FindFirstPersonCapsule() is { } capsule)
            return TouchesGround(capsule.Bounds, 0.5f);

        if (reportError)
        {
            TLWDebug.LogWarning(
                $"Cannot determine if character '{character.Name}' is grounded - consider adding a Capsule Collider component to them.",
                character
            );
        }
        return false;
    }

    /// <param name="targetVelocity">The velocity to reach.</param>
    /// <param name="verticalSpeed">The part of the body's vertical speed that the force must not cancel: its fall.</param>
    /// <param name="mass">The body's mass.</param>
    /// <param name="velocity">The body's velocity.</param>
    private static Vector3 CalcForce(Vector3 targetVelocity, float verticalSpeed, float mass, Vector3 velocity) =>
        (targetVelocity + Vector3.UnitY * verticalSpeed - velocity) * (mass / Time.Delta * Time.Step / ReferenceStep);

    private bool IsHeldInPlace =>
        character is { freezeRigidbodyWhenIdle: true, IsJumping: false, charState: CharState.Idle or CharState.Custom };

    private void Drive(Body3D body, Vector3 velocity)
    {
        if (character.GetRootMotionType() == RootMotionType.None)
        {
            if (body.IsKinematic)
                body.MoveTo(character.Transform.Position + velocity * Time.Delta);
            else
                body.Push(CalcForce(velocity, body.Velocity.Y, body.Mass, body.Velocity));
        }
        Freeze3D kept = character.freezeRigidbodyWhenIdle ? Freeze3D.None : body.Freeze;
        body.Freeze = IsHeldInPlace ? Freeze3D.All : kept | Freeze3D.Rotation;
    }

    private void Drive(Body2D body, Vector3 velocity)
    {
        if (character.GetRootMotionType() == RootMotionType.None)
        {
            if (body.IsKinematic)
                body.MoveTo((character.Transform.Position + velocity * Time.Delta).AsVector2());
            else
                body.Push(CalcForce(velocity, 0, body.Mass, new Vector3(body.Velocity, 0)).AsVector2());
        }
        Freeze2D kept = character.freezeRigidbodyWhenIdle ? Freeze2D.None : body.Freeze;
        body.Freeze = (IsHeldInPlace ? Freeze2D.X | Freeze2D.Y : kept) | Freeze2D.Rotation;
    }

    /// <summary>The height of the ground on a ray. That includes walkable meshes, unless bodies pass through them.</summary>
    private float? FindGround(Ray down, float length)
    {
        int layers = character.groundCheckLayerMask;
        bool isHit = Physics3D.First(down, length, layers | ClickRaycast.NavMeshMask, out Hit3D ground, triggers: false);
        if (isHit && !ground.Collider.IsTerrain && ground.Collider.GameObject.Get<NavMeshBase>() is { ignoreCollisions: true })
            isHit = Physics3D.First(down, length, layers, out ground, triggers: false);
        return isHit ? ground.Point.Y : null;
    }

    private static bool IsLyingCapsule(Collider3D collider) =>
        collider is CapsuleCollider3D && MathF.Abs(collider.Transform.Up.Y) < 0.5f;

    private bool TouchesGround(Bounds bounds, float radiusPerWidth)
    {
        Vector3 size = bounds.Extents * 2;
        return OverlapsGround(size.Y - bounds.Extents.X, size.X / 4, size.X * radiusPerWidth);
    }

    private bool TouchesGroundLying(Bounds bounds) =>
        OverlapsGround(bounds.Extents.X, bounds.Extents.X / 2, bounds.Extents.Y * 2 * 0.45f);

    /// <summary>An overlap test with an upright capsule between two heights above the character's feet.</summary>
    private bool OverlapsGround(float top, float bottom, float radius)
    {
        Vector3 feet = character.Transform.Position;
        int mask = character.groundCheckLayerMask;
        int count = Physics3D.Touching(feet + Vector3.UnitY * top, feet + Vector3.UnitY * bottom, radius, mask, _touching);
        foreach (Collider3D other in _touching.AsSpan(0, count))
        {
            if (!other.IsTrigger && !other.Transform.IsUnder(character.Transform))
                return true;
        }
        return false;
    }

    private CapsuleCollider3D? FindFirstPersonCapsule() =>
        KickStarter.settingsManager.movementMethod == MovementMethod.FirstPerson
            ? _capsuleColliders.Find(static capsule => capsule is { IsDestroyed: false, Enabled: true, IsTrigger: false })
            : null;

    private void CheckBody2D(Body2D body)
    {
        _originalGravityScale = body.GravityScale > 0 ? body.GravityScale : 1;
        if (SceneSettings.CameraPerspective != CameraPerspective.TwoD)
        {
            TLWDebug.LogWarning(
                $"In order to move a sprite-based character ({character.Name}) in 3D, there must not be a Rigidbody2D component on the base.",
                character
            );
        }
        else if (character.antiGlideMode)
        {
            body.IsKinematic = true;
            _rigidbody2D = null;
            TLWDebug.LogWarning(
                $"The use of character {character.Name}'s Rigidbody2D component is disabled as it conflicts with the 'Only move when sprite changes feature.",
                character
            );
        }
    }
}
