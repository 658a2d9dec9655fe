namespace TLW;

/// <summary>
/// Aspect ratio enforcement: the playable part of the screen's safe area, and the letterbox or pillarbox bars around it.
/// </summary>
internal sealed class Letterbox(MainCamera camera)
{
    private const int GuiDepth = 10;

    private Camera? _borderCamera;
    private Rect _lastSafeArea;
    private float _lastAspectRatio;

    /// <summary>The size of each bar, as a fraction of the safe area; 0 for no bars.</summary>
    private float _barSize;

    /// <summary>Whether the bars are at the sides, not above and below.</summary>
    private bool _isPillarbox;

    /// <summary>In pixels from the bottom left; empty until the first <see cref="Recalculate"/>.</summary>
    public Rect PlayableArea { get; private set; }

    /// <summary>The width of each side bar and the height of each top or bottom bar, as fractions of the safe area.</summary>
    public Vector2 Bars => _isPillarbox ? new Vector2(_barSize, 0) : new Vector2(0, _barSize);

    /// <summary>The safe area in GUI space, which measures from the top of the screen.</summary>
    public static Rect SafeAreaFromTop => FromTop(TLWScreen.safeArea);

    public static Rect FromTop(Rect area) => area with { Y = TLWScreen.height - area.Y - area.Height };

    /// <summary>Whether the safe area or the wanted aspect ratio has changed since the last call.</summary>
    public bool PollScreenChange()
    {
        Rect safeArea = TLWScreen.safeArea;
        float aspectRatio = KickStarter.settingsManager.AspectRatio;
        bool hasChanged = _lastSafeArea.Width > 0 && (safeArea != _lastSafeArea || aspectRatio != _lastAspectRatio);
        _lastSafeArea = safeArea;
        _lastAspectRatio = aspectRatio;
        return hasChanged;
    }

    public void Recalculate()
    {
        Rect area = TLWScreen.safeArea;
        SetAspectRatio(area.Width / area.Height);
        Vector2 bars = Bars * new Vector2(area.Width, area.Height);
        PlayableArea = new Rect(area.X + bars.X, area.Y + bars.Y, area.Width - 2 * bars.X, area.Height - 2 * bars.Y);
        UpdateBorderCamera();
    }

    /// <summary>Covers everything outside the playable area, and a split screen's divider. Both are given in GUI space.</summary>
    public void Draw(Rect area, Rect divider)
    {
        Rect screen = new(0, 0, TLWScreen.width, TLWScreen.height);
        if (area == screen && divider == default)
            return;
        if (camera.fadeTexture.OrNull() is not { } texture)
        {
            TLWDebug.LogWarning("Cannot draw camera borders because no Fade texture is assigned in the MainCamera!", camera);
            return;
        }

        Color color = Gui.Color;
        Gui.Color = color with { A = 1 };
        Gui.Depth = GuiDepth;
        float right = area.X + area.Width;
        float bottom = area.Y + area.Height;
        Gui.Draw(texture, new Rect(0, 0, area.X, screen.Height));
        Gui.Draw(texture, new Rect(right, 0, screen.Width - right, screen.Height));
        Gui.Draw(texture, new Rect(area.X, 0, area.Width, area.Y));
        Gui.Draw(texture, new Rect(area.X, bottom, area.Width, screen.Height - bottom));
        Gui.Draw(texture, divider);
        Gui.Color = color;
    }

    /// <summary>Moves a rectangle of the safe area, in GUI space, between the bars.</summary>
    public Rect FitBetweenBars(Rect rect)
    {
        Rect safeArea = SafeAreaFromTop;
        rect = rect with { X = rect.X + safeArea.X, Y = rect.Y + safeArea.Y };
        if (_isPillarbox)
            (rect.X, rect.Width) = FitAxis(rect.X, rect.Width, safeArea.X, safeArea.Width);
        else
            (rect.Y, rect.Height) = FitAxis(rect.Y, rect.Height, safeArea.Y, safeArea.Height);
        return rect;
    }

    private (float Start, float Length) FitAxis(float start, float length, float safeStart, float safeLength)
    {
        int bar = (int)(_barSize * safeLength);
        float low = safeStart + bar;
        float high = safeStart + safeLength - bar;
        return start < low ? (low, Math.Min(length, high - low)) : (Math.Min(start, high - length), length);
    }

    private void SetAspectRatio(float actual)
    {
        SettingsManager settings = KickStarter.settingsManager;
        float allowed = settings.wantedAspectRatio;
        _barSize = 0;
        _isPillarbox = false;
        if (settings.AspectRatioEnforcement == AspectRatioEnforcement.NoneEnforced || Maths.Same(actual, allowed))
            return;

        _isPillarbox = actual > allowed;
        if (_isPillarbox && settings.AspectRatioEnforcement == AspectRatioEnforcement.Range)
            allowed = Math.Min(actual, settings.maxAspectRatio);
        // A ratio of 0 would leave no picture at all.
        if (allowed > 0 && !Maths.Same(actual, allowed))
            _barSize = (1 - Math.Min(actual, allowed) / Math.Max(actual, allowed)) / 2;
    }

    /// <summary>The border camera clears the area outside the other cameras to black.</summary>
    private void UpdateBorderCamera()
    {
        if (_barSize <= 0 || !KickStarter.settingsManager.renderBorderCamera)
        {
            _borderCamera.OrNull()?.GameObject.Destroy();
            _borderCamera = null;
        }
        else if (!_borderCamera.Alive())
        {
            _borderCamera = new GameObject("BorderCamera", camera.Transform).Add<Camera>();
            _borderCamera.Order = int.MinValue;
            _borderCamera.Layers = 0;
        }
    }
}
