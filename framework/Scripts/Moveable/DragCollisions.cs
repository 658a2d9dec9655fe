/*
 * Switches collisions on and off pair by pair, between a draggable's own colliders and others in
 * the scene. Free objects go through LimitFreeObject; LimitTrackedObject also handles the two end
 * colliders of a track, and LimitPlayer covers a player set later. Each of them ends in
 * Physics3D.Ignore, by way of Ignore or IgnoreEnds. The class keeps no state and collects the
 * colliders anew on each call, so one that appears later is not covered until another call.
 */
namespace TLW;

/// <summary>Collision filtering for draggables: which pairs of colliders pass through each other.</summary>
internal static class DragCollisions
{
    /// <summary>An object that is not on a track collides with everything but what its settings exclude.</summary>
    public static void LimitFreeObject(DragBase draggable)
    {
        List<Collider3D> own = CollidersOf(draggable);
        // Triggers are left out, so that ignoring a pair does not silence their contacts.
        own.RemoveAll(collider => collider.IsTrigger);
        foreach (Collider3D other in SceneColliders())
        {
            // Pairs are only switched off here; one that was ignored earlier is not switched back
            // on.
            if (own.Contains(other) || IsExcludedBySettings(draggable, other))
                Ignore(own, other, true);
        }
    }

    /// <summary>An object on a track passes through the scenery. Its end colliders stop nothing but the object itself.</summary>
    public static void LimitTrackedObject(Moveable_Drag draggable)
    {
        List<Collider3D> own = CollidersOf(draggable);
        foreach (Collider3D other in SceneColliders())
        {
            if (other == draggable.minCollider || other == draggable.maxCollider)
            {
                // The end colliders must stop the object, so these pairs are explicitly switched
                // on.
                Ignore(own, other, false);
                continue;
            }
            IgnoreEnds(draggable, other, !own.Contains(other));
            // The pairs of the object's own colliders with a trigger stay as they are; only the
            // end colliders have been told to ignore it.
            if (other.GameObject.Get<TLW_Trigger>() is not null)
                continue;
            // Only the player and other objects with a body can block the object. Anything else is
            // scenery, including colliders on the draggable's own object.
            bool isObstacle =
                IsPlayer(other) || (other.GameObject.Get<Body3D>() is not null && other.GameObject != draggable.GameObject);
            Ignore(own, other, !isObstacle || IsExcludedBySettings(draggable, other));
        }
    }

    /// <summary>For a player who arrives after the object was put on its track.</summary>
    public static void LimitPlayer(Moveable_Drag draggable, Player player)
    {
        List<Collider3D> own = CollidersOf(draggable);
        foreach (Collider3D other in CollidersOf(player))
        {
            // Passing the setting itself also switches the collision back on when it is false.
            Ignore(own, other, draggable.ignorePlayerCollider);
            IgnoreEnds(draggable, other, true);
        }
    }

    private static bool IsExcludedBySettings(DragBase draggable, Collider3D other)
    {
        // The player is decided first, so the setting for moveable bodies has no say over a player
        // that has both components.
        if (IsPlayer(other))
            return draggable.ignorePlayerCollider;
        GameObject owner = other.GameObject;
        return draggable.ignoreMoveableRigidbodies && owner.Get<Moveable>() is not null && owner.Get<Body3D>() is not null;
    }

    private static bool IsPlayer(Collider3D collider) => collider.GameObject == KickStarter.player?.GameObject;

    private static void IgnoreEnds(Moveable_Drag draggable, Collider3D other, bool ignore)
    {
        // Both ends must exist, otherwise neither is touched.
        if (!draggable.minCollider.Alive() || !draggable.maxCollider.Alive())
            return;
        Physics3D.Ignore(draggable.minCollider, other, ignore);
        Physics3D.Ignore(draggable.maxCollider, other, ignore);
    }

    private static void Ignore(List<Collider3D> own, Collider3D other, bool ignore)
    {
        foreach (Collider3D collider in own)
        {
            // The list of own colliders may contain the other one, and a collider cannot form a
            // pair with itself.
            if (collider != other)
                Physics3D.Ignore(collider, other, ignore);
        }
    }

    private static List<Collider3D> CollidersOf(Component owner)
    {
        List<Collider3D> colliders = [];
        owner.GameObject.GetAll(colliders, Scope.Children);
        return colliders;
    }

    private static List<Collider3D> SceneColliders()
    {
        List<Collider3D> colliders = [];
        Scenes.FindAll(colliders);
        return colliders;
    }
}
