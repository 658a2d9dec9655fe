using System.Numerics;

namespace Ferrow;

/// <summary>The 3D colliders, bodies and joints of a run. Queries read the colliders as they are at that moment.</summary>
internal sealed class PhysicsWorld3D : IDisposable
{
    private readonly Contacts3D _contacts;
    private RigidMotion3D? _motion; // a game without 3D bodies never pays for the solver

    public PhysicsWorld3D() => _contacts = new Contacts3D(this);

    /// <summary>In order of creation, whether they are on or not.</summary>
    public List<Collider3D> Colliders { get; } = [];
    public ComponentSet<Body3D> Bodies { get; } = new();
    public ComponentSet<FixedJoint3D> Joints { get; } = new();
    public IgnoredPairs<Collider3D> Ignored { get; } = new();
    public Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    public void Dispose() => _motion?.Dispose();

    /// <summary>Forgets destroyed colliders.</summary>
    public void RemoveDestroyed()
    {
        Colliders.RemoveAll(static collider => collider.IsDestroyed);
        Ignored.ForgetDestroyed();
    }

    public void Step(float seconds)
    {
        if (Bodies.Items.Length > 0)
            _motion ??= new RigidMotion3D(this);
        try
        {
            _motion?.Step(seconds);
        }
        catch (ArgumentException exception)
        {
            Restart(exception);
        }
        _contacts.Update();
    }

    public void Ignore(Collider3D a, Collider3D b, bool ignore)
    {
        if (Ignored.Set(a, b, ignore))
            _motion?.ForgetContacts(a.Body ?? b.Body);
    }

    public int Cast(Ray ray, float length, int layers, Span<Hit3D> hits, float radius, bool triggers)
    {
        Vector3 direction = Vector3.Normalize(ray.Direction);
        Convex probe = Convex.Capsule(ray.Origin, ray.Origin, radius);
        if (!probe.IsFinite || !float.IsFinite(direction.X + direction.Y + direction.Z))
            return 0;

        int count = 0;
        foreach (Collider3D collider in Colliders)
            if (IsFound(collider, layers) && (triggers || !collider.IsTrigger))
                if (collider.Stops(probe, direction, length, out Hit3D hit) && hit.Distance > 0)
                    SortedResults.Insert(hits, ref count, hit, static (a, b) => a.Distance < b.Distance);
        return count;
    }

    public int FindTouching(in Convex shape, int layers, Span<Collider3D> found)
    {
        int count = 0;
        foreach (Collider3D collider in Colliders)
            if (count < found.Length && IsFound(collider, layers) && collider.Touches(shape))
                found[count++] = collider;
        return count;
    }

    /// <summary>The first solid collider that stops a moving piece of the given one.</summary>
    public bool Sweep(Collider3D mine, in Convex piece, Vector3 direction, float length, out Hit3D hit)
    {
        hit = default;
        Body3D? body = mine.Body;
        foreach (Collider3D other in Colliders)
        {
            if (other.IsTrigger || other.GameObject == mine.GameObject || !other.IsActiveAndEnabled)
                continue;
            if (!other.Stops(piece, direction, length, out Hit3D nearer) || Ignored.Contains(mine, other))
                continue;
            if (body is null ? other.Transform.IsUnder(mine.Transform) : other.Body == body)
                continue;
            hit = nearer;
            length = nearer.Distance;
        }
        return hit.Collider is not null;
    }

    /// <summary>The library throws on numbers that are too large or not finite, and is left in the middle of its step.</summary>
    private void Restart(ArgumentException reason)
    {
        Log.Error($"The 3D physics step failed, and all bodies were stopped: {reason.Message}");
        _motion?.Dispose();
        _motion = null;
        foreach (Body3D body in Bodies.Items)
        {
            body.Halt();
            body.ForgetRequests();
        }
    }

    private static bool IsFound(Collider3D collider, int layers) =>
        (layers & 1 << collider.GameObject.Layer) != 0 && collider.IsActiveAndEnabled;
}
