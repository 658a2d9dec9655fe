namespace TLW;

/// <summary>The scene's one camera that draws only the background-image layer, underneath the main camera.</summary>
public class BackgroundCamera : RegisteredComponent
{
    /// <summary>In front of the background canvas.</summary>
    private const float NearClipPlane = 0.01f;

    private static BackgroundCamera? _instance;

    static BackgroundCamera() => GameRun.RegisterReset(() => _instance = null);

    /// <summary>Null in a scene without one.</summary>
    public static BackgroundCamera? Instance
    {
        get
        {
            _instance = _instance.OrNull() ?? Scenes.Find<BackgroundCamera>();
            _instance?.SetCorrectLayer();
            return _instance;
        }
    }

    public Camera Camera => field ??= GameObject.Get<Camera>() ?? AddCamera();

    public override void OnWake()
    {
        UpdateRect();
        SetCorrectLayer();
    }

    /// <summary>Takes over the main camera's viewport, which changes with borders and split screens.</summary>
    public void UpdateRect()
    {
        if (KickStarter.CameraMain is { } main)
            Camera.Viewport = main.Viewport;
    }

    public void SetCorrectLayer()
    {
        if (KickStarter.Optional.settingsManager is null)
            TLWDebug.LogWarning("A Settings Manager is required for this camera type", this);
        else if (FindLayer(this) is { } layer)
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

    private Camera AddCamera()
    {
        Camera camera = GameObject.Add<Camera>();
        camera.Order = (KickStarter.CameraMain?.Order ?? 0) - 1;
        camera.Near = NearClipPlane;
        return camera;
    }
}
