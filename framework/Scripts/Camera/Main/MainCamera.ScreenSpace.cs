namespace TLW;

/// <summary>Converts and clamps cursor, menu and interface positions to the playable area.</summary>
public partial class MainCamera
{
    /// <summary>Clamps a screen point to the playable area, or to the menu that confines the cursor.</summary>
    public Vector2 LimitToAspect(Vector2 position)
    {
        if (!KickStarter.cursorManager.keepCursorWithinScreen && KickStarter.playerCursor.limitCursorToMenu == null)
            return position;
        return LimitVector(position, _letterbox.Bars.X, _letterbox.Bars.Y);
    }

    /// <summary>Keeps a point at least a pixel away from borders, whose widths are fractions of the screen.</summary>
    public Vector2 LimitVector(Vector2 point, float xBorder, float yBorder)
    {
        if (KickStarter.playerCursor.limitCursorToMenu is { } menu)
            point = LimitToMenu(point, menu);

        Rect safeArea = TLWScreen.safeArea;
        Vector2 low = new(safeArea.X, safeArea.Y),
            size = new(safeArea.Width, safeArea.Height);
        Vector2 border = new((int)(size.X * xBorder) + 1, (int)(size.Y * yBorder) + 1);
        return Vector2.Clamp(point, low + border, low + size - border);
    }

    /// <summary>Moves a menu between the bars; one that is too large for that is made smaller.</summary>
    public Rect LimitMenuToAspect(Rect rect) =>
        KickStarter.settingsManager.AspectRatioEnforcement == AspectRatioEnforcement.NoneEnforced
            ? rect
            : _letterbox.FitBetweenBars(rect);

    /// <summary>The top left corner of the playable area.</summary>
    public Vector2 GetMainGameViewOffset()
    {
        Rect area = GetPlayableScreenArea(false, true);
        return new Vector2(area.X, area.Y);
    }

    /// <summary>Maps a screen position to the corresponding position in the playable area.</summary>
    public Vector2 CorrectScreenPositionForFerrowUI(Vector2 screenPosition)
    {
        Rect safeArea = TLWScreen.safeArea,
            area = GetPlayableScreenArea(false);
        return screenPosition * new Vector2(area.Width / safeArea.Width, area.Height / safeArea.Height)
            + GetWindowViewportDifference();
    }

    /// <summary>The width of the bars at the sides, and the height of those above and below.</summary>
    public Vector2 GetWindowViewportDifference()
    {
        Rect safeArea = TLWScreen.safeArea,
            area = GetPlayableScreenArea(false);
        return new Vector2(safeArea.Width - area.Width, safeArea.Height - area.Height) / 2;
    }

    /// <summary>Converts pixels to fractions of the screen's safe area.</summary>
    public static Vector2 ConvertToMenuSpace(Vector2 point)
    {
        Rect safeArea = Letterbox.SafeAreaFromTop;
        return (point - new Vector2(safeArea.X, safeArea.Y)) / new Vector2(safeArea.Width, safeArea.Height);
    }

    /// <summary>Converts fractions of the playable area, from its top, to pixels from the bottom of the screen.</summary>
    public static Vector2 ConvertRelativeScreenSpaceToUI(Vector2 point)
    {
        Rect area = KickStarter.mainCamera?.GetPlayableScreenArea(false) ?? TLWScreen.safeArea;
        return new Vector2(point.X * area.Width + area.X, (1 - point.Y) * area.Height + area.Y);
    }

    private static Vector2 LimitToMenu(Vector2 point, Menu menu)
    {
        if (!menu.IsFerrowUI())
        {
            Rect area = menu.GetRect();
            float top = TLWScreen.height - area.Y;
            return Vector2.Clamp(point, new Vector2(area.X, top - area.Height), new Vector2(area.X + area.Width, top));
        }
        if (!menu.runtimeCanvas.Alive() || !menu.rectTransform.Alive())
            return point;
        if (menu.runtimeCanvas.Mode != CanvasMode.Overlay)
        {
            TLWDebug.LogWarning(
                $"Cannot limit the cursor's position within the boundary of Menu {menu.runtimeCanvas} as it is not set to the 'Screen Space Overlay' render mode!",
                menu.runtimeCanvas
            );
            return point;
        }
        RectTransform rect = menu.rectTransform;
        Vector2 size = rect.Size * rect.Scale.AsVector2();
        Vector2 low = rect.ScreenPoint - size * rect.Pivot;
        return Vector2.Clamp(point, low, low + size);
    }
}
