namespace TLW.Tests;

/// <summary>Game cameras and their targets, made for one test.</summary>
internal static class Views
{
    public static MainCamera Main => KickStarter.mainCamera!;

    /// <summary>A game camera that wakes after its settings are applied, like one from a scene file.</summary>
    public static T Add<T>(Vector3 position, Action<T>? set = null)
        where T : _Camera, new()
    {
        GameObject holder = new(typeof(T).Name) { IsActive = false };
        holder.Transform.Position = position;
        holder.Add<Camera>();
        T camera = holder.Add<T>();
        camera.targetIsPlayer = false;
        set?.Invoke(camera);
        holder.IsActive = true;
        return camera;
    }

    public static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.02f, $"Expected {expected}, but it is {actual}.");

    /// <summary>A background sprite around a point of the scene, in world units.</summary>
    public static SpriteRenderer AddBackground(Vector2 centre, Vector2 size)
    {
        SpriteRenderer background = new GameObject("Background").Add<SpriteRenderer>();
        background.Transform.Position = new Vector3(centre, 5);
        background.Sprite = new Sprite(new Texture(4, 4), new Rect(0, 0, 4, 4));
        background.Size = size;
        return background;
    }
}
