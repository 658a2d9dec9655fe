namespace TLW;

/// <summary>
/// Converts between the coordinate spaces that menus use.
/// <list type="bullet">
/// <item>Screen: pixels from the bottom left. The pointer and canvas widgets.</item>
/// <item>GUI: pixels from the top left. Framework-drawn rectangles and all hit tests.</item>
/// <item>Fraction: 0 to 1 across the screen, the safe area or the playable area, from the top left.</item>
/// <item>Percent: 0 to 100 across the playable area. Designer sizes and positions.</item>
/// <item>Canvas units: a widget's own size, before the canvas is scaled.</item>
/// </list>
/// </summary>
public static class MenuSpace
{
    /// <summary>The part of the screen that the game camera draws into, in GUI pixels.</summary>
    public static Rect PlayableArea =>
        KickStarter.mainCamera?.GetPlayableScreenArea(false, true) ?? new Rect(0, 0, TLWScreen.width, TLWScreen.height);

    /// <summary>The framework's pointer, in GUI pixels.</summary>
    public static Vector2 Pointer => ScreenToGui(KickStarter.playerInput.GetMousePosition());

    /// <summary>At least one pixel each way, so that a minimised window gives no division by zero.</summary>
    private static Vector2 ScreenSize => Vector2.Max(new Vector2(TLWScreen.width, TLWScreen.height), Vector2.One);

    public static Vector2 ScreenToGui(Vector2 point) => new(point.X, TLWScreen.height - point.Y);

    public static Vector2 GuiToScreen(Vector2 point) => ScreenToGui(point);

    /// <summary>The screen point at which a canvas menu is put to sit on a pointer given in GUI pixels.</summary>
    public static Vector2 PointerToScreen(Vector2 pointer) => GuiToScreen(pointer) + Vector2.UnitY;

    public static Vector2 GuiToScreenFraction(Vector2 point) => point / ScreenSize;

    public static Vector2 ScreenFractionToScreen(Vector2 fraction) => GuiToScreen(fraction * ScreenSize);

    public static Vector2 GuiToSafeFraction(Vector2 point) => MainCamera.ConvertToMenuSpace(point);

    public static Vector2 SafeFractionToGui(Vector2 fraction)
    {
        Rect safeArea = TLWScreen.safeArea;
        Vector2 topLeft = ScreenToGui(new Vector2(safeArea.X, safeArea.Y + safeArea.Height));
        return topLeft + fraction * safeArea.Size;
    }

    public static Vector2 PlayableFractionToGui(Vector2 fraction) => PlayableArea.PointAt(fraction);

    public static Vector2 PlayableFractionToScreen(Vector2 fraction) => GuiToScreen(PlayableFractionToGui(fraction));

    /// <summary>Converts a size or a distance; the playable area's corner is not added.</summary>
    public static Vector2 PercentToPixels(Vector2 percent) => percent * PlayableArea.Size / 100;

    public static Vector2 PixelsToPercent(Vector2 pixels) => pixels * 100 / Vector2.Max(PlayableArea.Size, Vector2.One);

    /// <summary>A manual position as an offset in fractions: (50, 50) means none.</summary>
    public static Vector2 PercentToOffset(Vector2 percent) => percent / 100 - new Vector2(0.5f);

    /// <summary>A widget's size on the screen.</summary>
    public static Vector2 CanvasSizeToPixels(RectTransform widget) => widget.Size * Vector2.Abs(widget.Scale.AsVector2());

    /// <summary>Where an anchor lies in a rectangle: (0, 0) is top left, (1, 1) bottom right.</summary>
    public static Vector2 AnchorToFraction(TextAlign anchor) => new Vector2((int)anchor % 3, (int)anchor / 3) / 2;
}
