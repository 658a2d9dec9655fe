namespace TLW;

public static class GameObjectExtensions
{
    /// <summary>Whether the object survives scene changes.</summary>
    public static bool IsPersistent(this GameObject gameObject) => gameObject.Scene == Scenes.Kept;
}
