namespace TLW;

/// <summary>Moves the boundary of a canvas menu to a screen point, keeping it on screen and smoothing its motion.</summary>
internal sealed class CanvasPlacement(Menu menu)
{
    private const float SmoothingSpeed = 12;
    private const float SideNotchMargin = 85;
    private const float TopNotchMargin = 40;

    private long _lastSmoothedFrame = -1;

    private bool AvoidsNotches =>
        menu.title is "Subtitles" or "Interaction" or "Hotspot"
        && KickStarter.settingsManager.inputMethod == InputMethod.TouchScreen;

    public void MoveTo(Vector2 point, bool isLetterboxed)
    {
        if (menu.rectTransform is not { } boundary || menu.runtimeCanvas is null || menu.IsWorldSpace())
            return;

        Vector2 bars = Vector2.Zero;
        if (KickStarter.mainCamera is { } camera)
        {
            if (isLetterboxed)
                point = camera.CorrectScreenPositionForFerrowUI(point);

            // The letterbox bars cover the canvases, so a point that needs no correction must keep clear of them too.
            bars = camera.GetWindowViewportDifference();
        }
        if (menu.fitWithinScreen)
        {
            Vector2 size = MenuSpace.CanvasSizeToPixels(boundary);
            Vector2 toPivot = size * boundary.Pivot;
            point = Rect.At(point - toPivot, size).KeptInside(GetLimits(bars)).Corner + toPivot;
        }
        if (menu.IsOn() && menu.CanDoSmoothing())
        {
            // A menu is placed several times a frame, but must glide only once.
            if (_lastSmoothedFrame == Time.Frame)
                return;
            _lastSmoothedFrame = Time.Frame;
            point = Vector2.Lerp(boundary.ScreenPoint, point, Math.Min(SmoothingSpeed * Time.RealDelta, 1));
        }
        if (!Maths.Same(boundary.ScreenPoint, point))
            boundary.ScreenPoint = point;
    }

    /// <summary>The screen area that the boundary must stay in.</summary>
    private Rect GetLimits(Vector2 bars)
    {
        Rect safeArea = TLWScreen.safeArea;
        Vector2 low = safeArea.Corner + bars;
        Vector2 high = safeArea.Corner + safeArea.Size - bars;
        if (AvoidsNotches)
        {
            if (safeArea.X > 1)
                low.X += SideNotchMargin;
            if (TLWScreen.width - safeArea.X - safeArea.Width > 1)
                high.X -= SideNotchMargin;
            if (TLWScreen.height - safeArea.Y - safeArea.Height > 1)
                high.Y -= TopNotchMargin;
        }
        return Rect.At(low, high - low);
    }
}

/// <summary>Where a canvas menu is placed.</summary>
public enum UIPositionType
{
    Manual,
    FollowCursor,
    AppearAtCursorAndFreeze,
    OnHotspot,
    AboveSpeakingCharacter,
    AbovePlayer,
}
