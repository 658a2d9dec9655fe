using System.Numerics;

namespace Ferrow;

/// <summary>A rigid body: makes its object, with all colliders on and below it, a thing that moves, falls and is pushed.</summary>
public class Body3D : Component
{
    /// <summary>A kinematic body is moved only by code, never by forces or collisions.</summary>
    public bool IsKinematic { get; set; }

    /// <summary>Whether <see cref="Physics3D.Gravity"/> pulls it.</summary>
    public bool HasGravity { get; set; } = true;

    /// <summary>Kilograms. A value that is not above 0 is ignored.</summary>
    public float Mass
    {
        get;
        set => field = value > 0 && float.IsFinite(value) ? value : field;
    } = 1;

    /// <summary>The share of its velocity that it loses in a second.</summary>
    public float Drag { get; set; }

    /// <summary>The share of its angular velocity that it loses in a second.</summary>
    public float SpinDrag { get; set; } = 0.05f;

    /// <summary>World units a second. A value that is not a number is ignored.</summary>
    public Vector3 Velocity
    {
        get;
        set => field = FiniteOr(value, field);
    }

    /// <summary>The angular velocity around the world's axes, in radians a second.</summary>
    public Vector3 Spin
    {
        get;
        set => field = FiniteOr(value, field);
    }

    /// <summary>The limit of its angular velocity, in radians a second.</summary>
    public float MaxSpin { get; set; } = 7;

    /// <summary>The axes on which forces and collisions cannot move it.</summary>
    public Freeze3D Freeze { get; set; }

    // What the next step has to do.
    internal Vector3? TargetPosition { get; set; }
    internal Quaternion? TargetRotation { get; set; }
    internal Vector3 Force { get; set; }
    internal Vector3 Torque { get; set; }

    /// <summary>Before the last step's collisions, which is what tells how hard they were.</summary>
    internal Vector3 VelocityBeforeStep { get; set; }

    /// <summary>Takes the body there in the next step, pushing what lies between. To place it, write its position.</summary>
    public void MoveTo(Vector3 position) => TargetPosition = FiniteOr(position, Transform.Position);

    /// <summary>Gives the body this world rotation in the next step.</summary>
    public void TurnTo(Quaternion rotation) => TargetRotation = rotation.IsFinite() && rotation != default ? rotation : null;

    /// <summary>Applies a force during the next step or, at once, an impulse. At a point off the centre it also turns the body.</summary>
    public void Push(Vector3 force, Vector3? at = null, bool atOnce = false)
    {
        if (at is { } point)
            Twist(Vector3.Cross(point - Transform.Position, atOnce ? force / Time.Step : force));
        if (atOnce)
            Velocity += force / Mass;
        else
            Force = FiniteOr(Force + force, Force);
    }

    /// <summary>Takes away its velocity and its spin.</summary>
    public void Halt()
    {
        Velocity = Vector3.Zero;
        Spin = Vector3.Zero;
    }

    /// <summary>Applies a torque during the next step.</summary>
    public void Twist(Vector3 torque) => Torque = FiniteOr(Torque + torque, Torque);

    /// <summary>The first solid thing that the body would meet if it moved so far in this direction.</summary>
    public bool Sweep(Vector3 direction, float length, out Hit3D hit)
    {
        hit = default;
        if (direction == Vector3.Zero)
            return false;
        PhysicsWorld3D world = GameRun.Current.Physics3D;
        foreach (Collider3D mine in world.Colliders)
        {
            if (mine.IsTrigger || !mine.IsActiveAndEnabled || mine.Body != this)
                continue;
            foreach (ref readonly Convex piece in mine.Pieces)
            {
                if (!world.Sweep(mine, piece, Vector3.Normalize(direction), length, out Hit3D nearer))
                    continue;
                hit = nearer;
                length = nearer.Distance;
            }
        }
        return hit.Collider is not null;
    }

    /// <summary>Clears the targets and forces, which last for one step.</summary>
    internal void ForgetRequests()
    {
        TargetPosition = null;
        TargetRotation = null;
        Force = default;
        Torque = default;
    }

    internal override void EngineEnable() => GameRun.Current.Physics3D.Bodies.Join(this);

    internal override void EngineDisable() => GameRun.Current.Physics3D.Bodies.Leave(this);

    private static Vector3 FiniteOr(Vector3 value, Vector3 fallback) => value.IsFinite() ? value : fallback;
}

/// <summary>The world axes along or around which forces cannot move a body.</summary>
[Flags]
public enum Freeze3D
{
    None = 0,
    PositionX = 2,
    PositionY = 4,
    PositionZ = 8,
    RotationX = 16,
    RotationY = 32,
    RotationZ = 64,
    Position = PositionX | PositionY | PositionZ,
    Rotation = RotationX | RotationY | RotationZ,
    All = Position | Rotation,
}
