/*
 * Holds the colliders and bodies, steps them and answers ray and overlap queries. A step runs the
 * motion before the contacts, so that touches are judged at the new positions. Queries scan the
 * whole list, so IsFound has to drop disabled colliders and unwanted layers, and results are
 * inserted in order as they are found.
 */
using System.Numerics;

namespace Ferrow;

/// <summary>The colliders and bodies of a run. The queries read the colliders as they are at that moment.</summary>
internal sealed class PhysicsWorld2D
{
    private readonly List<Collider2D> _colliders = []; // in creation order, enabled or not
    private readonly RigidMotion _motion;
    private readonly Contacts2D _contacts;

    public PhysicsWorld2D()
    {
        _motion = new RigidMotion(this);
        _contacts = new Contacts2D(this);
    }

    public ComponentSet<Body2D> Bodies { get; } = new();
    public IgnoredPairs<Collider2D> Ignored { get; } = new();
    public List<Collider2D> Colliders => _colliders;

    public void Add(Collider2D collider) => _colliders.Add(collider);

    /// <summary>Forgets destroyed colliders.</summary>
    public void RemoveDestroyed()
    {
        _colliders.RemoveAll(static collider => collider.IsDestroyed);
        Ignored.ForgetDestroyed();
    }

    /// <summary>Simulates one fixed timestep and reports contacts to components.</summary>
    public void Step(float seconds)
    {
        _motion.Step(seconds);
        _contacts.Update();
    }

    public int Cast(Vector2 from, Vector2 direction, float length, int layers, Span<Hit2D> hits)
    {
        // Normalizing a zero vector gives NaN, so a direction this short turns the cast into a
        // point test at from.
        bool isPoint = direction.LengthSquared() < 1e-12f;
        if (!isPoint)
            direction = Vector2.Normalize(direction);
        int count = 0;
        foreach (Collider2D collider in _colliders)
        {
            if (!IsFound(collider, layers))
                continue;
            if (isPoint && !collider.Contains(from))
                continue;
            float distance = isPoint ? 0 : collider.Distance(from, direction);
            // The finite test matters when length is infinite: a miss, itself infinity, would pass
            // the first comparison.
            if (distance <= length && float.IsFinite(distance))
                Insert(hits, ref count, new Hit2D(collider, from + direction * distance, distance));
        }
        return count;
    }

    public int FindTouching(Vector2 center, float radius, int layers, Span<Collider2D> found)
    {
        int count = 0;
        foreach (Collider2D collider in _colliders)
            if (IsFound(collider, layers) && collider.Touches(center, radius))
                SortedResults.Insert(found, ref count, collider, IsInFront);
        return count;
    }

    public static void Insert(Span<Hit2D> hits, ref int count, Hit2D hit) =>
        SortedResults.Insert(hits, ref count, hit, ComesBefore);

    /// <summary>
    /// The shift binds tighter than the mask: layer 3 needs the bit worth 8 in layers.
    /// </summary>
    private static bool IsFound(Collider2D collider, int layers) =>
        (layers & 1 << collider.GameObject.Layer) != 0 && collider.IsActiveAndEnabled;

    private static bool ComesBefore(Hit2D a, Hit2D b) =>
        a.Distance != b.Distance ? a.Distance < b.Distance : IsInFront(a.Collider, b.Collider);

    private static bool IsInFront(Collider2D a, Collider2D b)
    {
        float depthA = a.Transform.Position.Z,
            depthB = b.Transform.Position.Z;
        // The smaller z is in front; at equal z, the collider with the higher Sequence wins.
        return depthA != depthB ? depthA < depthB : a.Sequence > b.Sequence;
    }
}
