using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace TLW;

/// <summary>Helpers for the framework's immediate-mode GUI drawing.</summary>
public static partial class TaleGame
{
    private static readonly Vector2[] _outline =
    [
        new(-1, 0),
        new(-1, -1),
        new(0, -1),
        new(1, -1),
        new(1, 0),
        new(1, 1),
        new(0, 1),
        new(-1, 1),
    ];
    private static readonly Vector2[] _shadow = [new(1, 0), new(1, 1)];

    /// <summary>Texts are drawn every frame, so each one's outline or shadow string is cached.</summary>
    private static readonly ConditionalWeakTable<string, string> _effectTexts = [];

    /// <summary>
    /// A rectangle in pixels. The centre is given in fractions of the screen, both sizes in fractions of its width.
    /// </summary>
    public static Rect GUIRect(float centreX, float centreY, float width, float height)
    {
        float screenWidth = TLWScreen.width;
        return new Rect(
            screenWidth * (centreX - width / 2),
            TLWScreen.height * centreY - screenWidth * height / 2,
            screenWidth * width,
            screenWidth * height
        );
    }

    public static Rect GUIBox(float centreX, float centreY, float size) => GUIRect(centreX, centreY, size, size);

    /// <summary>A square around a screen point, given in pixels from the bottom left.</summary>
    public static Rect GUIBox(Vector2 screenPosition, float size) =>
        GUIBox(screenPosition.X / TLWScreen.width, (TLWScreen.height - screenPosition.Y) / TLWScreen.height, size);

    /// <summary>Draws a text with an outline, a shadow or both. Without an effect it draws nothing.</summary>
    public static void DrawTextEffect(
        Rect rect,
        string? text,
        in TextStyle style,
        Color outColor,
        Color inColor,
        float size,
        TextEffects textEffects
    )
    {
        if (text is null || textEffects == TextEffects.None)
            return;
        if (size != 0 && KickStarter.Optional.menuManager is { scaleTextEffects: true })
            size = TLWScreen.safeArea.Width / 200 / size;

        string effectText = _effectTexts.GetValue(text, WithBlackColorTags);
        if (textEffects is TextEffects.Outline or TextEffects.OutlineAndShadow)
            DrawTextOutline(rect, text, style, outColor, inColor, size, effectText);
        if (textEffects is TextEffects.Shadow or TextEffects.OutlineAndShadow)
            DrawTextShadow(rect, text, style, outColor, inColor, size, effectText);
    }

    public static void DrawTextOutline(
        Rect rect,
        string text,
        in TextStyle style,
        Color outColor,
        Color inColor,
        float size,
        string effectText = ""
    ) => DrawWithOffsetCopies(rect, text, style, outColor, inColor, effectText, size / 2, _outline);

    public static void DrawTextShadow(
        Rect rect,
        string text,
        in TextStyle style,
        Color outColor,
        Color inColor,
        float size,
        string effectText = ""
    ) => DrawWithOffsetCopies(rect, text, style, outColor, inColor, effectText, size, _shadow);

    private static void DrawWithOffsetCopies(
        Rect rect,
        string text,
        in TextStyle style,
        Color outColor,
        Color inColor,
        string effectText,
        float distance,
        Vector2[] offsets
    )
    {
        if (effectText.Length == 0)
            effectText = text;
        foreach (Vector2 offset in offsets)
            Gui.Text(
                rect with
                {
                    X = rect.X + offset.X * distance,
                    Y = rect.Y + offset.Y * distance,
                },
                effectText,
                style with
                {
                    Color = outColor,
                }
            );
        Gui.Text(rect, text, style with { Color = inColor });
    }

    /// <summary>Coloured words would otherwise have coloured shadows.</summary>
    private static string WithBlackColorTags(string text) => ColorTag().Replace(text, "<color=black>");

    [GeneratedRegex("<color=[^>]*>")]
    private static partial Regex ColorTag();
}
