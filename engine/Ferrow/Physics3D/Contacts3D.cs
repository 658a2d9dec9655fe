/*
 * Finds touching pairs after each physics step and hands them to the base tracker through Note. It
 * tests the colliders' own shapes instead of asking the solver, which is never given triggers. The
 * outer loop picks active colliders with a listener on their object or body, and the inner one
 * tests each against the rest, so a pair that listens on both sides is noted from both.
 */
using System.Numerics;

namespace Ferrow;

/// <summary>Finds the contacts of the 3D colliders whose objects listen for them. A walker counts as a body.</summary>
internal sealed class Contacts3D(PhysicsWorld3D world) : ContactTracker<Collider3D>
{
    protected override void FindContacts()
    {
        // Listeners may add colliders.
        for (int i = 0; i < world.Colliders.Count; i++)
        {
            Collider3D mine = world.Colliders[i];
            if (mine.IsActiveAndEnabled && (Listens(mine.GameObject) || Listens(BodyOf(mine)?.GameObject)))
                FindContacts(mine);
        }
    }

    protected override Component? BodyOf(Collider3D collider) =>
        (Component?)collider.Body ?? collider.GameObject.Get<WalkerBody3D>(Scope.Parents);

    protected override bool IsTrigger(Collider3D collider) => collider.IsTrigger;

    /// <summary>
    /// Uses the speeds from before the step, because the solver has already changed Velocity by
    /// now: a body that falls at 5 onto a bodiless floor gives 5.
    /// </summary>
    protected override float SpeedBetween(Collider3D a, Collider3D b) =>
        Vector3.Distance(a.Body?.VelocityBeforeStep ?? default, b.Body?.VelocityBeforeStep ?? default);

    private static bool Listens(GameObject? it)
    {
        for (int i = 0; i < it?.Components.Count; i++)
            if (it.Components[i].Traits.HearsContacts)
                return true;
        return false;
    }

    private static bool AreTouching(Collider3D a, Collider3D b)
    {
        float tolerance = a.IsTrigger || b.IsTrigger ? 0 : Touch;
        foreach (ref readonly Convex piece in a.Pieces)
            if (b.Touches(piece, tolerance))
                return true;
        return false;
    }

    private void FindContacts(Collider3D mine)
    {
        // Checks mine again on each round, as a listener may have switched it off.
        for (int i = 0; i < world.Colliders.Count && mine.IsActiveAndEnabled; i++)
        {
            Collider3D other = world.Colliders[i];
            // Without any body both sides are null, and there is no contact either.
            if (other != mine && other.IsActiveAndEnabled && AreTouching(mine, other))
                if (BodyOf(mine) != BodyOf(other) && !world.Ignored.Contains(mine, other))
                    Note(mine, other);
        }
    }
}
