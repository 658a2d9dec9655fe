namespace TLW;

/// <summary>The scene's one camera that draws only the background-image layer, underneath the main camera.</summary>
public class BackgroundCamera : Component
{
    private static BackgroundCamera? _instance;

    static BackgroundCamera() => GameRun.RegisterReset(() => _instance = null);

    /// <summary>Null in a scene without one.</summary>
    public static BackgroundCamera? Instance => _instance = _instance.OrNull() ?? Scenes.Find<BackgroundCamera>();

    public Camera Camera => field ??= GameObject.Get<Camera>() ?? GameObject.Add<Camera>();

    public override void OnReady() => SetCorrectLayer();

    public override void OnLate() => UpdateRect();

    /// <summary>Takes over the main camera's viewport, which changes with borders and split screens.</summary>
    public void UpdateRect()
    {
        if (KickStarter.CameraMain is { } main)
            Camera.Viewport = main.Viewport;
    }

    public void SetCorrectLayer()
    {
        if (FindLayer(this) is { } layer)
            Camera.Layers = Layers.Mask(layer);
    }

    /// <summary>The background-image layer; null, with a warning, when the game does not define it.</summary>
    internal static int? FindLayer(Component asker)
    {
        string name = KickStarter.settingsManager.backgroundImageLayer;
        if (Layers.Find(name) is >= 0 and int layer)
            return layer;
        TLWDebug.LogWarning($"No '{name}' layer exists - please define one in the Tags Manager.", asker);
        return null;
    }
}
