/*
 * Supplies the 2D part of contact tracking: the base class's Update calls FindContacts once a
 * step, which tests the colliders of the bodies that are on against the world's list and passes
 * touching pairs to Note. Note drops a pair already reported in this step, so the bodies on both
 * sides may find it.
 */
using System.Numerics;

namespace Ferrow;

/// <summary>Finds the flat colliders that the bodies touch.</summary>
internal sealed class Contacts2D(PhysicsWorld2D world) : ContactTracker<Collider2D>
{
    private readonly List<Collider2D> _ofBody = [];

    protected override void FindContacts()
    {
        foreach (Body2D body in world.Bodies.Items)
        {
            if (!body.IsOn)
                continue;
            body.GetColliders(_ofBody);
            foreach (Collider2D mine in _ofBody)
                FindContacts(body, mine);
        }
    }

    protected override Component? BodyOf(Collider2D collider) => collider.Body;

    protected override bool IsTrigger(Collider2D collider) => collider.IsTrigger;

    protected override float SpeedBetween(Collider2D a, Collider2D b) =>
        Vector2.Distance(a.Body?.Velocity ?? Vector2.Zero, b.Body?.Velocity ?? Vector2.Zero);

    private void FindContacts(Body2D body, Collider2D mine)
    {
        for (int i = 0; i < world.Colliders.Count; i++)
        {
            Collider2D other = world.Colliders[i];
            // Tested again for each pair, since a component told by Note may switch either
            // collider off during the loop.
            if (other == mine || !other.IsActiveAndEnabled || !mine.IsActiveAndEnabled)
                continue;
            if (!Separation.MayBeWithin(mine, other, Touch) || other.Body == body || world.Ignored.Contains(mine, other))
                continue;
            if (Separation.Between(mine, other, Vector2.Zero) <= (mine.IsTrigger || other.IsTrigger ? 0 : Touch))
                Note(mine, other);
        }
    }
}
