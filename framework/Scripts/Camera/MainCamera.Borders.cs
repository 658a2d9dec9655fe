namespace TLW;

/// <summary>
/// Aspect ratio enforcement: the playable part of the screen, and the letterbox bars around it. GUI drawing measures from the top
/// left of the screen, everything else from the bottom left.
/// </summary>
public partial class MainCamera
{
    private const int BorderDepth = 10;

    public bool renderBorders = true;

    private Camera? _borderCamera;

    /// <summary>The width of each bar, as a fraction of the screen; 0 for no bars.</summary>
    private float _borderWidth;

    /// <summary>Vertical bars are at the sides, horizontal ones above and below.</summary>
    private MenuOrientation _borderOrientation;
    private Rect _playableScreenRect;

    /// <summary>The length of the playable part's diagonal in pixels.</summary>
    public float PlayableScreenDiagonalLength => new Vector2(_playableScreenRect.Width, _playableScreenRect.Height).Length();

    /// <summary>Recomputes the areas for the current screen size.</summary>
    public void RecalculateRects()
    {
        SetCameraRect();
        if (_isSplitScreen && _splitCamera.Alive())
            _splitCamera.SetSplitScreen();
        EventManager.Call_OnUpdatePlayableScreenArea();
    }

    /// <summary>The part of the screen that shows the game, in pixels or as fractions of the screen.</summary>
    public Rect GetPlayableScreenArea(bool relativeToScreenSize, bool invertY = false)
    {
        if (_playableScreenRect.Width == 0)
            RecalculateRects();

        Rect area = _playableScreenRect;
        float width = TLWScreen.width,
            height = TLWScreen.height;
        if (invertY)
            area.Y = height - area.Y - area.Height;
        return relativeToScreenSize ? new Rect(area.X / width, area.Y / height, area.Width / width, area.Height / height) : area;
    }

    public void SetCameraRect()
    {
        SetAspectRatio();
        _playableScreenRect = FindPlayableScreenArea();
        Camera.Viewport = _isSplitScreen ? GetSplitScreenRect(true) : GetPlayableScreenArea(true);
        KickStarter.Optional.stateHandler?.BackgroundCameras.Each(static camera => camera.UpdateRect());
    }

    /// <summary>Draws the bars around the playable area, and the divider of a split screen.</summary>
    public void DrawBorders()
    {
        if (!renderBorders)
            return;

        float width = TLWScreen.width,
            height = TLWScreen.height;
        Rect area = GetPlayableScreenArea(false, true),
            midBorder = FindMidBorder();
        if (area == new Rect(0, 0, width, height) && midBorder == default)
            return;
        if (!fadeTexture.Alive())
        {
            TLWDebug.LogWarning("Cannot draw camera borders because no Fade texture is assigned in the MainCamera!", this);
            return;
        }

        Color color = Gui.Color;
        Gui.Color = color with { A = 1 };
        Gui.Depth = BorderDepth;
        float right = area.X + area.Width,
            bottom = area.Y + area.Height;
        Gui.Draw(fadeTexture, new Rect(0, 0, area.X, height));
        Gui.Draw(fadeTexture, new Rect(right, 0, width - right, height));
        Gui.Draw(fadeTexture, new Rect(area.X, 0, area.Width, area.Y));
        Gui.Draw(fadeTexture, new Rect(area.X, bottom, area.Width, height - bottom));
        Gui.Draw(fadeTexture, midBorder);
        Gui.Color = color;
    }

    private void SetAspectRatio()
    {
        Rect safeArea = TLWScreen.safeArea;
        float actual = safeArea.Width / safeArea.Height,
            wanted = FindWantedAspectRatio(actual);
        _borderOrientation = actual > wanted ? MenuOrientation.Vertical : MenuOrientation.Horizontal;
        _borderWidth = Maths.Same(actual, wanted) ? 0 : (1 - Math.Min(actual, wanted) / Math.Max(actual, wanted)) / 2;
        UpdateBorderCamera();
    }

    /// <summary>The allowed aspect ratio that is nearest to the screen's.</summary>
    private static float FindWantedAspectRatio(float actual)
    {
        SettingsManager settings = KickStarter.settingsManager;
        return settings.AspectRatioEnforcement switch
        {
            AspectRatioEnforcement.NoneEnforced => actual,
            AspectRatioEnforcement.Range when actual > settings.wantedAspectRatio => Math.Min(actual, settings.maxAspectRatio),
            _ => settings.wantedAspectRatio,
        };
    }

    private Rect FindPlayableScreenArea()
    {
        Rect area = TLWScreen.safeArea;
        if (_borderOrientation == MenuOrientation.Vertical)
        {
            float bar = _borderWidth * area.Width;
            return area with { X = area.X + bar, Width = area.Width - 2 * bar };
        }
        else
        {
            float bar = _borderWidth * area.Height;
            return area with { Y = area.Y + bar, Height = area.Height - 2 * bar };
        }
    }

    /// <summary>Updates the camera that clears the area outside the other cameras to black.</summary>
    private void UpdateBorderCamera()
    {
        bool isNeeded = _borderWidth > 0 && KickStarter.settingsManager.renderBorderCamera;
        if (isNeeded == _borderCamera.Alive())
            return;
        if (!isNeeded)
        {
            _borderCamera!.GameObject.Destroy();
            _borderCamera = null;
            return;
        }
        _borderCamera = new GameObject("BorderCamera", Transform).Add<Camera>();
        _borderCamera.Order = int.MinValue;
        _borderCamera.Layers = 0;
    }
}
