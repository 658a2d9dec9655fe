/*
 * Moves an object in world or local space and, when it is the current player, ends a walk to a
 * hotspot. The vector and marker overloads both pass through the first Teleport, so they share
 * that check.
 */
namespace Corvel;

/// <summary>Places objects. Coordinates that are not given stay as they are.</summary>
public static class GameObjectUtils
{
    public static void Teleport(
        GameObject objectToMove,
        float? x = null,
        float? y = null,
        float? z = null,
        bool isGlobalPosition = true
    )
    {
        Transform transform = objectToMove.Transform;
        Vector3 old = PositionOf(transform, isGlobalPosition);
        // Old values must come from the same space that is written below. Given only x = 5, an
        // object at (1, 2, 3) goes to (5, 2, 3).
        Vector3 position = new(x ?? old.X, y ?? old.Y, z ?? old.Z);
        if (isGlobalPosition)
            transform.Position = position;
        else
            transform.LocalPosition = position;
        if (x is not null || y is not null) // z only sorts
            EndWalkToHotspot(objectToMove);
    }

    public static void Teleport(GameObject gameObject, Vector2 targetPos, bool isGlobalPosition = true) =>
        Teleport(gameObject, targetPos.X, targetPos.Y, null, isGlobalPosition);

    public static void Teleport(GameObject gameObject, Marker marker, bool copyDirection = true, bool isGlobalPosition = true)
    {
        // Depth is dropped, so the object keeps its own z. In local mode the marker's local
        // coordinates are used as they are, with no conversion between the two parents.
        Teleport(gameObject, PositionOf(marker.Transform, isGlobalPosition).AsVector2(), isGlobalPosition);
        if (copyDirection && gameObject.Get<Char>() is { } character)
            CharacterUtils.SetFacingDirection(character, marker);
    }

    /// <summary>The section that a walk leads to must not run where the story has put the player instead.</summary>
    private static void EndWalkToHotspot(GameObject moved)
    {
        if (KickStarter.player?.GameObject == moved && KickStarter.playerInteraction.GetHotspotMovingTo() is not null)
            KickStarter.playerInteraction.StopMovingToHotspot();
    }

    private static Vector3 PositionOf(Transform transform, bool isGlobal) =>
        isGlobal ? transform.Position : transform.LocalPosition;
}
