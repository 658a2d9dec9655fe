/*
 * Turns touching colliders into contact reports by stamping each touching pair with the number of
 * the current step. Update walks the bodies that are on, tests their colliders against the
 * world's, and reports a pair as begun or lasting when it is stamped. EndOthers then reports and
 * drops the pairs whose stamp is old. Components are called in the middle of this, so their code
 * can change the world meanwhile.
 */
using System.Numerics;

namespace Ferrow;

/// <summary>
/// Knows which colliders touch, and tells the components of both objects when that begins, lasts and ends. One side at
/// least must belong to a body.
/// </summary>
internal sealed class ContactBook(PhysicsWorld2D world)
{
    // Solid bodies come to rest a hair's breadth apart, and that is a touch as well.
    private const float Touch = 0.02f;

    /// <summary>
    /// The step in which each pair was last found touching, under one fixed order of the two.
    /// </summary>
    private readonly Dictionary<(Collider2D, Collider2D), long> _seen = [];
    private readonly List<(Collider2D A, Collider2D B)> _over = [];
    private readonly List<Collider2D> _ofBody = [];
    private long _step;

    public void Update()
    {
        _step++;
        foreach (Body2D body in world.Bodies.Items)
        {
            if (!body.IsOn)
                continue;
            body.GetColliders(_ofBody);
            foreach (Collider2D mine in _ofBody)
                FindContacts(body, mine);
        }
        EndOthers();
    }

    private void FindContacts(Body2D body, Collider2D mine)
    {
        // Counted by index because a component told below may add a collider, which would break a
        // foreach over the list.
        for (int i = 0; i < world.Colliders.Count; i++)
        {
            Collider2D other = world.Colliders[i];
            if (other == mine || !other.IsActiveAndEnabled || !mine.IsActiveAndEnabled)
                continue;
            if (!Separation.MayBeWithin(mine, other, Touch) || other.Body == body || world.Ignores(mine, other))
                continue;
            // A trigger needs a distance of 0, a solid pair only a gap of up to 0.02: at 0.01, two
            // solids touch but a trigger does not.
            if (Separation.Between(mine, other, Vector2.Zero) > (mine.IsTrigger || other.IsTrigger ? 0 : Touch))
                continue;

            (Collider2D, Collider2D) pair = PhysicsWorld2D.Ordered(mine, other);
            // A new pair leaves step at 0, which cannot equal _step, as that is at least 1 here.
            bool isKnown = _seen.TryGetValue(pair, out long step);
            if (step == _step)
                continue; // the other one's body has told it already
            _seen[pair] = _step;
            Tell(isKnown ? ContactPhase.Stays : ContactPhase.Began, mine, other);
        }
    }

    private void EndOthers()
    {
        foreach (((Collider2D, Collider2D) pair, long step) in _seen)
            if (step != _step)
                _over.Add(pair);
        foreach ((Collider2D a, Collider2D b) in _over)
        {
            _seen.Remove((a, b));
            Tell(ContactPhase.Ended, a, b);
        }
        _over.Clear();
    }

    private static void Tell(ContactPhase phase, Collider2D a, Collider2D b)
    {
        Body2D? bodyOfA = a.Body,
            bodyOfB = b.Body;
        // A collider without a body counts as standing still: (3, 0) against (-1, 0) gives 4,
        // against a bare wall 3.
        float speed = ((bodyOfA?.Velocity ?? Vector2.Zero) - (bodyOfB?.Velocity ?? Vector2.Zero)).Length();
        bool isTrigger = a.IsTrigger || b.IsTrigger;
        TellSide(a, bodyOfA, new Contact(phase, b, isTrigger, speed));
        TellSide(b, bodyOfB, new Contact(phase, a, isTrigger, speed));
    }

    private static void TellSide(Collider2D collider, Body2D? body, in Contact contact)
    {
        TellObject(collider.GameObject, contact);
        // A body above its collider hears of the contact too; on the same object it would be told
        // twice.
        if (body is not null && body.GameObject != collider.GameObject)
            TellObject(body.GameObject, contact);
    }

    private static void TellObject(GameObject it, in Contact contact)
    {
        for (int i = 0; i < it.Components.Count; i++)
        {
            Component component = it.Components[i];
            if (!component.IsOn || !component.Traits.HearsContacts)
                continue;
            try
            {
                component.OnContact(contact);
            }
            catch (Exception exception)
            {
                Log.Error(exception, component);
            }
        }
    }
}
