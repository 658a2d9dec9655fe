namespace Corvel;

/// <summary>Small steps that several screens share.</summary>
internal static class InterfaceExtensions
{
    /// <summary>Plays on real time, since menus are used while the game is paused. Nothing plays on a hidden menu.</summary>
    public static void PlayUnscaled(this Director? timeline)
    {
        if (timeline.OrNull() is not { IsActiveAndEnabled: true })
            return;
        timeline!.UsesRealTime = true;
        timeline.Play();
    }

    /// <summary>Applies one of the input method's scales, reduced in the tablet layout.</summary>
    public static void SetMenuScale(this Transform container, Vector3 scale) =>
        container.LocalScale = ScreenUtils.TryApplySmallUIMenuScale(scale);

    public static void SetAlpha(this UiGraphic graphic, float alpha) => graphic.Color = graphic.Color with { A = alpha };

    public static void SetFontSize(this UiText text, float size) => text.Style = text.Style with { Size = size };

    /// <summary>Shows a picture with the text at the top, or no picture and the text centred. The horizontal alignment stays.</summary>
    public static void LayOutWithPicture(this UiText text, UiImage image, bool hasPicture)
    {
        image.GameObject.IsActive = hasPicture;
        TextAlign align = text.Style.Align switch
        {
            TextAlign.TopLeft or TextAlign.Left or TextAlign.BottomLeft => hasPicture ? TextAlign.TopLeft : TextAlign.Left,
            TextAlign.TopRight or TextAlign.Right or TextAlign.BottomRight => hasPicture ? TextAlign.TopRight : TextAlign.Right,
            _ => hasPicture ? TextAlign.Top : TextAlign.Middle,
        };
        text.Style = text.Style with { Align = align };
    }
}
