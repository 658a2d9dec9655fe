namespace Ferrow;

/// <summary>
/// Computes preferred sizes: from an object's <see cref="UiLayoutSize"/>, else from its content, else its current size. Widths
/// come first, because a text's height depends on its width.
/// </summary>
internal static class LayoutWish
{
    public static float Width(RectTransform it)
    {
        UiLayoutSize? wish = it.Wish;
        float width = wish switch
        {
            { Preferred.X: > 0 } => wish.Preferred.X,
            { FitsContent: true } => it.Layout?.ContentWidth ?? ContentOf(it)?.ContentSize(float.PositiveInfinity).X ?? 0,
            _ => it.IsStretched.X ? 0 : it.Growth.X,
        };
        return MathF.Max(width, wish?.Min.X ?? 0);
    }

    public static float Height(RectTransform it, float width)
    {
        UiLayoutSize? wish = it.Wish;
        float height = wish switch
        {
            { Preferred.Y: > 0 } => wish.Preferred.Y,
            { FitsContent: true } => it.Layout?.ContentHeight(width) ?? ContentOf(it)?.ContentSize(width).Y ?? 0,
            _ => it.IsStretched.Y ? 0 : it.Growth.Y,
        };
        return MathF.Max(height, wish?.Min.Y ?? 0);
    }

    /// <summary>A text takes priority over the image behind it.</summary>
    private static UiGraphic? ContentOf(RectTransform it) => it.GameObject.Get<UiText>() ?? it.GameObject.Get<UiGraphic>();
}
