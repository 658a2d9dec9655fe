namespace TLW;

/// <summary>The shared canvas on which the active <see cref="BackgroundImage"/> is shown.</summary>
public class BackgroundImageUI : Component
{
    /// <summary>Just inside the background camera's far plane.</summary>
    private const float PlaneDistance = 0.015f;

    private static BackgroundImageUI? _instance;

    public Canvas? canvas;
    public UiImage? rawImage;

    /// <summary>Shown while no image is.</summary>
    public Texture? emptyTexture;

    static BackgroundImageUI() => GameRun.RegisterReset(() => _instance = null);

    /// <summary>The scene's own, else a copy of the game's "BackgroundImageUI" template, else a plain full-screen one.</summary>
    public static BackgroundImageUI Instance
    {
        get
        {
            _instance = _instance.OrNull()
                ?? Scenes.Find<BackgroundImageUI>()
                ?? Resource.BackgroundImageUI?.Copy().Get<BackgroundImageUI>()
                ?? Build();
            _instance.CorrectLayer();
            _instance.AssignCamera();
            return _instance;
        }
    }

    public override void OnReady() => CorrectLayer();

    public void SetTexture(Texture? texture)
    {
        if (!texture.Alive())
            return;
        AssignCamera();
        canvas?.PlaneDistance = PlaneDistance;
        rawImage?.Texture = texture;
    }

    /// <summary>Clears that texture if it is shown; null clears any.</summary>
    public void ClearTexture(Texture? texture)
    {
        if (texture is null || rawImage?.Texture == texture)
            rawImage?.Texture = emptyTexture;
    }

    /// <summary>Displaces the image at random, and enlarges it so that its edges stay out of sight.</summary>
    public void SetShakeIntensity(float intensity)
    {
        if (!rawImage.Alive())
            return;
        rawImage.Transform.LocalScale = new Vector3(1 + intensity / 50);
        rawImage.Transform.LocalPosition =
            2 * new Vector3(Chance.Float(-intensity, intensity), Chance.Float(-intensity, intensity), 0);
    }

    private static BackgroundImageUI Build()
    {
        GameObject root = new(Resource.backgroundImageUIName);
        Canvas canvas = root.Add<Canvas>();
        canvas.Mode = CanvasMode.Camera;
        UiImage image = new GameObject("Image", root.Transform).Add<UiImage>();
        image.IsTarget = false;
        var area = (RectTransform)image.Transform;
        area.AnchorMin = area.Low = area.High = Vector2.Zero;
        area.AnchorMax = Vector2.One;

        BackgroundImageUI built = root.Add<BackgroundImageUI>();
        built.canvas = canvas;
        built.rawImage = image;
        return built;
    }

    private void CorrectLayer()
    {
        if (canvas.Alive() && BackgroundCamera.FindLayer(this) is { } layer)
            canvas.GameObject.Layer = layer;
    }

    private void AssignCamera()
    {
        if (!canvas.Alive() || canvas.Camera.Alive())
            return;
        canvas.Camera = BackgroundCamera.Instance?.Camera;
        if (canvas.Camera is null)
            TLWDebug.LogWarning(
                "No 'BackgroundCamera' found - is it present in the scene? If not, add an object with that component.",
                this
            );
    }
}
