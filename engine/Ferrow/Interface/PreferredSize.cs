namespace Ferrow;

/// <summary>
/// Computes preferred sizes: from an object's <see cref="UiLayoutSize"/>, else from its content, else its current size. Widths
/// come first, because a text's height depends on its width.
/// </summary>
internal static class PreferredSize
{
    public static float Width(RectTransform it)
    {
        UiLayoutSize? layoutSize = it.LayoutSize;
        float width = layoutSize switch
        {
            { Preferred.X: > 0 } => layoutSize.Preferred.X,
            { FitsContent: true } => it.Layout?.ContentWidth ?? ContentOf(it)?.ContentSize(float.PositiveInfinity).X ?? 0,
            _ => it.IsStretched.X ? 0 : it.Growth.X,
        };
        return MathF.Max(width, layoutSize?.Min.X ?? 0);
    }

    public static float Height(RectTransform it, float width)
    {
        UiLayoutSize? layoutSize = it.LayoutSize;
        float height = layoutSize switch
        {
            { Preferred.Y: > 0 } => layoutSize.Preferred.Y,
            { FitsContent: true } => it.Layout?.ContentHeight(width) ?? ContentOf(it)?.ContentSize(width).Y ?? 0,
            _ => it.IsStretched.Y ? 0 : it.Growth.Y,
        };
        return MathF.Max(height, layoutSize?.Min.Y ?? 0);
    }

    /// <summary>A text takes priority over the image behind it.</summary>
    private static UiGraphic? ContentOf(RectTransform it) => it.GameObject.Get<UiText>() ?? it.GameObject.Get<UiGraphic>();
}
