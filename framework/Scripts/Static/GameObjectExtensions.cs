namespace TLW;

/// <summary>Queries and operations on scene objects that the framework shares.</summary>
public static class GameObjectExtensions
{
    /// <summary>Whether the object survives scene changes.</summary>
    public static bool IsPersistent(this GameObject gameObject) => gameObject.Scene == Scenes.Kept;

    /// <summary>The object's 3D collider, or else its 2D one.</summary>
    public static Component? GetCollider(this GameObject gameObject) =>
        (Component?)gameObject.Get<Collider3D>() ?? gameObject.Get<Collider2D>();

    /// <summary>Moves the object to the named layer. False, with no change, if there is no such layer.</summary>
    public static bool MoveToLayer(this GameObject gameObject, string name)
    {
        if (Layers.Find(name) is not (>= 0 and int layer))
            return false;
        gameObject.Layer = layer;
        return true;
    }
}
