using System.Numerics;

namespace Ferrow;

/// <summary>A 2D rigid body: its object moves, falls and is pushed, along with all colliders on it and its children.</summary>
public class Body2D : Component
{
    /// <summary>Longer sweeps are cut to this length: a miss is reported as an infinite distance.</summary>
    private const float LongestSweep = 100_000;

    private readonly List<Collider2D> _colliders = [];

    /// <summary>A kinematic body is moved only by code, never by forces or collisions.</summary>
    public bool IsKinematic { get; set; }

    /// <summary>Kilograms. A value that is not above 0 is ignored.</summary>
    public float Mass
    {
        get;
        set => field = value > 0 && float.IsFinite(value) ? value : field;
    } = 1;

    /// <summary>A multiplier for the project's gravity.</summary>
    public float GravityScale { get; set; } = 1;

    /// <summary>World units a second. NaN and infinity are ignored, as in targets and forces.</summary>
    public Vector2 Velocity
    {
        get;
        set => field = value.IsFinite() ? value : field;
    }

    /// <summary>The axes on which forces and collisions cannot move it.</summary>
    public Freeze2D Freeze { get; set; }

    internal Vector2? Target { get; set; }
    internal Vector2 Force { get; set; }

    /// <summary>Moves the body there in the next step, colliding on the way. To teleport it, set its position.</summary>
    public void MoveTo(Vector2 position) => Target = position.IsFinite() ? position : Target;

    /// <summary>Applies a force during the next step.</summary>
    public void Push(Vector2 force) => Force += force.IsFinite() ? force : Vector2.Zero;

    /// <summary>A shape cast: what the body would hit if it moved this far in this direction.</summary>
    public int Sweep(Vector2 direction, float length, Span<Hit2D> hits)
    {
        if (direction == Vector2.Zero)
            return 0;
        direction = Vector2.Normalize(direction);
        length = MathF.Min(length, LongestSweep);
        PhysicsWorld2D world = GameRun.Current.Physics;
        GetColliders(_colliders);
        int count = 0;
        foreach (Collider2D other in world.Colliders)
        {
            if (other.IsTrigger || !other.IsActiveAndEnabled || other.Body == this)
                continue;
            float nearest = float.PositiveInfinity;
            foreach (Collider2D mine in _colliders)
                if (!mine.IsTrigger && !world.Ignored.Contains(mine, other))
                    nearest = MathF.Min(nearest, Approach(mine, other, direction, length));
            if (nearest > length)
                continue;
            Vector3 place = Transform.Position;
            PhysicsWorld2D.Insert(
                hits,
                ref count,
                new Hit2D(other, other.Closest(new Vector2(place.X, place.Y) + direction * nearest), nearest)
            );
        }
        return count;
    }

    /// <summary>The colliders that move with this body and with no other.</summary>
    internal void GetColliders(List<Collider2D> into)
    {
        GameObject.GetAll(into, Scope.Children);
        for (int i = into.Count - 1; i >= 0; i--)
            if (into[i].Body != this)
                into.RemoveAt(i);
    }

    internal override void EngineEnable() => GameRun.Current.Physics.Bodies.Join(this);

    internal override void EngineDisable() => GameRun.Current.Physics.Bodies.Leave(this);

    /// <summary>
    /// How far one shape can move before it hits the other, by conservative advancement: moving by the current gap is always
    /// safe.
    /// </summary>
    private static float Approach(Collider2D mine, Collider2D other, Vector2 direction, float length)
    {
        const float Near = 0.001f;
        const int MostSteps = 64;

        float gone = 0;
        for (int i = 0; i < MostSteps && gone <= length; i++)
        {
            float distance = Separation.Between(mine, other, direction * gone);
            if (distance < Near)
                return gone;
            gone += distance;
        }
        return float.PositiveInfinity;
    }
}
