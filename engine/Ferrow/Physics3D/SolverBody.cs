using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Ferrow;

/// <summary>The physics library's copy of one body, or of one collider that has no body.</summary>
internal sealed class SolverBody(Component owner, RigidBody rigid)
{
    private const float ThinnestSide = 0.05f;

    /// <summary>World units a second. A step that changes a velocity by more has diverged.</summary>
    private const float LargestSpeedChange = 1000;

    private readonly Body3D? _body = owner as Body3D;
    private readonly ShapeWatcher<(ColliderForm Form, float Friction, float Bounce)> _watcher = new();
    private (Vector3 Scale, float? Mass)? _builtFor;
    private int _placedAt = -1;
    private bool _hasDiverged;

    // From the object's position to its centre of mass, which is the library's origin; in the object's rotation.
    private Vector3 _centre;
    private Vector3 _inertia;

    public RigidBody Rigid => rigid;

    /// <summary>The solid colliders, collected again before each step.</summary>
    public List<Collider3D> Colliders { get; } = [];

    private Transform Transform => owner.Transform;

    /// <summary>Has the shapes built again before the next step.</summary>
    public void Invalidate() => _builtFor = null;

    public void BeforeStep(float seconds)
    {
        if (!Transform.Position.IsFinite() || !Transform.Rotation.IsFinite())
        {
            Log.Warning($"The position of '{owner.Name}' is not a number: it returns to its last place.", owner);
            WritePose();
        }
        MotionType type = _body switch
        {
            null => MotionType.Static,
            { IsKinematic: true } => MotionType.Kinematic,
            _ => MotionType.Dynamic,
        };
        if (rigid.MotionType != type)
            rigid.MotionType = type;
        UpdateShapes();
        if (_placedAt != Transform.Version)
            Place(Transform.Position, Transform.Rotation);
        if (_body is { IsKinematic: true })
            Steer(_body, seconds);
        else if (_body is not null)
            Drive(_body, seconds);
    }

    public void AfterStep()
    {
        if (_body is null)
            return;
        if (_body.IsKinematic)
        {
            if (_body.TargetPosition is { } position)
                Transform.Position = position;
            if (_body.TargetRotation is { } rotation)
                Transform.Rotation = rotation;
        }
        else if (!IsStable(_body))
        {
            DiscardStep(_body);
        }
        else
        {
            _body.Velocity = rigid.Velocity;
            _body.Spin = rigid.AngularVelocity;
            if (rigid.IsActive)
                WritePose();
        }
        _body.ForgetRequests();
    }

    private bool IsStable(Body3D body) =>
        Vector3.Distance(rigid.Velocity, body.VelocityBeforeStep) <= LargestSpeedChange
        && ((Vector3)rigid.Position).IsFinite()
        && ((Quaternion)rigid.Orientation).IsFinite();

    /// <summary>The solver diverges when a body is stuck in something and its frozen axes leave it no way out.</summary>
    private void DiscardStep(Body3D body)
    {
        if (!_hasDiverged)
            Log.Warning(
                $"The body '{body.Name}' is stuck and was stopped. Keep it clear of other colliders, or freeze fewer axes.",
                body
            );
        _hasDiverged = true;
        body.Halt();
        rigid.Velocity = JVector.Zero;
        rigid.AngularVelocity = JVector.Zero;
        Place(Transform.Position, Transform.Rotation);
        Invalidate();
    }

    private void Place(Vector3 position, Quaternion rotation)
    {
        if (!position.IsFinite() || !rotation.IsFinite())
            return; // inherited from a parent, which the body cannot put right
        rigid.Orientation = Quaternion.Normalize(rotation);
        rigid.Position = position + Vector3.Transform(_centre, rotation);
        _placedAt = Transform.Version;
    }

    private void WritePose()
    {
        Quaternion rotation = rigid.Orientation;
        Transform.Rotation = rotation;
        Transform.Position = (Vector3)rigid.Position - Vector3.Transform(_centre, rotation);
        _placedAt = Transform.Version;
    }

    /// <summary>A kinematic body travels to its target by velocity, so that it pushes what is in its way.</summary>
    private void Steer(Body3D body, float seconds)
    {
        body.VelocityBeforeStep = (body.TargetPosition - Transform.Position) / seconds ?? default;
        if (body.VelocityBeforeStep != (Vector3)rigid.Velocity)
            rigid.Velocity = body.VelocityBeforeStep;
        if (rigid.AngularVelocity != JVector.Zero)
            rigid.AngularVelocity = JVector.Zero;
    }

    private void Drive(Body3D body, float seconds)
    {
        if (body.TargetPosition is not null || body.TargetRotation is not null)
            Place(body.TargetPosition ?? Transform.Position, body.TargetRotation ?? Transform.Rotation);

        // The six bits are in the library's order, one place further left.
        MotionAxes allowed = MotionAxes.All & ~(MotionAxes)((int)body.Freeze >> 1);
        if (rigid.AllowedMotion != allowed || rigid.AffectedByGravity != body.HasGravity)
        {
            rigid.AllowedMotion = allowed;
            rigid.AffectedByGravity = body.HasGravity;
            rigid.SetActivationState(true);
        }

        Vector3 velocity = (body.Velocity + body.Force / body.Mass * seconds) * Retained(body.Drag, seconds);
        Vector3 localTorque = Vector3.Transform(body.Torque, Quaternion.Conjugate(Transform.Rotation));
        Vector3 spin =
            (body.Spin + Transform.DirectionToWorld(localTorque / _inertia) * seconds) * Retained(body.SpinDrag, seconds);
        float maxSpin = Within(body.MaxSpin, float.MaxValue);
        if (spin.Length() > maxSpin)
            spin *= maxSpin / spin.Length();

        // Continuous collision detection is expensive, and only a fast body can pass through something within one step.
        rigid.EnableCcd = velocity.Length() * seconds > ThinnestSide;

        // Writing a velocity wakes the body, and one at rest should be left to sleep.
        body.VelocityBeforeStep = velocity;
        if (velocity != (Vector3)rigid.Velocity)
            rigid.Velocity = velocity;
        if (spin != (Vector3)rigid.AngularVelocity)
            rigid.AngularVelocity = spin;
    }

    /// <summary>Clamps from 0 to a maximum. NaN becomes 0, since the library throws on it.</summary>
    private static float Within(float? value, float max) => value > 0 ? MathF.Min(value.Value, max) : 0;

    private static float Retained(float drag, float seconds) => drag > 0 ? MathF.Max(1 - drag * seconds, 0) : 1;

    private void UpdateShapes()
    {
        foreach (Collider3D collider in Colliders)
            _watcher.Add(Transform, collider, (collider.Form, collider.Friction, collider.Bounce));
        (Vector3 Scale, float? Mass) body = (Transform.Scale, _body?.Mass);
        if (!_watcher.EndStep() && _builtFor?.Equals(body) == true)
            return;
        _builtFor = body;
        BuildShapes();
    }

    private void BuildShapes()
    {
        List<(Collider3D Collider, Convex Piece)> pieces = [];
        foreach (Collider3D collider in Colliders)
        foreach (Convex piece in collider.Pieces)
            pieces.Add((collider, piece.RelativeTo(Transform.Position, Transform.Rotation)));
        Vector3 low = pieces.Count > 0 ? pieces.Select(part => part.Piece.Low).Aggregate(Vector3.Min) : -Vector3.One / 2;
        Vector3 high = pieces.Count > 0 ? pieces.Select(part => part.Piece.High).Aggregate(Vector3.Max) : Vector3.One / 2;
        _centre = (low + high) / 2;

        rigid.ClearShapes(MassInertiaUpdateMode.Preserve);
        Place(Transform.Position, Transform.Rotation);
        rigid.AddShapes(
            pieces.Select(part => new SolverShape(part.Collider, part.Piece.MovedBy(-_centre))),
            MassInertiaUpdateMode.Preserve
        );
        rigid.Friction = Within(Colliders.FirstOrDefault()?.Friction, float.MaxValue);
        rigid.Restitution = Within(Colliders.FirstOrDefault()?.Bounce, 1);
        if (_body is null)
            return;

        // The inertia of the bounding box is close enough, and unlike the exact one it exists for flat shapes too.
        Vector3 size = Vector3.Max(high - low, new Vector3(ThinnestSide));
        _inertia = (new Vector3(size.LengthSquared()) - size * size) * _body.Mass / 12;
        rigid.SetMassInertia(JSymmetricMatrix.CreateScale(_inertia), _body.Mass);
        rigid.Damping = (0, 0);
    }
}

/// <summary>One convex piece of a collider, in its body's space.</summary>
internal sealed class SolverShape(Collider3D collider, Convex piece) : RigidBodyShape
{
    public Collider3D Collider => collider;

    public override void GetCenter(out JVector point) => piece.GetCenter(out point);

    public override void SupportMap(in JVector direction, out JVector result)
    {
        piece.SupportMap(direction, out result);
        if (piece.Radius > 0)
            result += JVector.NormalizeSafe(direction) * piece.Radius;
    }
}
