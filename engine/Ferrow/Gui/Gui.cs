using System.Numerics;

namespace Ferrow;

/// <summary>
/// The immediate-mode GUI: draws over everything else for one frame, from <see cref="Component.OnGui"/>. Coordinates are pixels
/// from the window's top left. Each component starts with the default settings.
/// </summary>
public static class Gui
{
    /// <summary>A tint that multiplies the colour and alpha of what is drawn next.</summary>
    public static Color Color
    {
        get => Painter.Color;
        set => Painter.Color = value;
    }

    /// <summary>A lower depth is drawn in front, regardless of call order.</summary>
    public static int Depth
    {
        get => Painter.Depth;
        set => Painter.Depth = value;
    }

    /// <summary>The transform applied to what is drawn next.</summary>
    public static Matrix3x2 Matrix
    {
        get => Painter.Matrix;
        set => Painter.Matrix = value;
    }

    /// <summary>This frame's key presses and typed characters, in their order.</summary>
    public static ReadOnlySpan<KeyStroke> Strokes => Input.Keyboard.Strokes;

    /// <summary>Draws a texture, or the part of it that is given in fractions.</summary>
    public static void Draw(Texture texture, Rect area, Fit fit = Fit.Stretch, Rect? part = null) =>
        Painter.Draw(texture, area, fit, part ?? new Rect(0, 0, 1, 1));

    /// <summary>Draws a text, aligned and wrapped in the area as its style says.</summary>
    public static void Text(Rect area, string text, in TextStyle style) => Painter.Text(area, text, style);

    /// <summary>Until the group ends, coordinates are relative to its corner and drawing is clipped to it.</summary>
    public static void BeginGroup(Rect area) => Painter.BeginGroup(area);

    /// <summary>Ends the innermost group; throws when none has begun.</summary>
    public static void EndGroup() => Painter.EndGroup();

    /// <summary>
    /// Draws a small window around what the action draws with <see cref="Label"/> and <see cref="Button"/>, and returns its area,
    /// which grows to fit the content. Windows keep no state, so the ID is not read.
    /// </summary>
    public static Rect Window(int id, Rect area, string title, Action content) => Column.Window(area, title, content);

    /// <summary>Writes a line below the last one.</summary>
    public static void Label(string text) => Column.Label(text);

    /// <summary>Leaves a gap below the last line.</summary>
    public static void Space(float pixels) => Column.Space(pixels);

    /// <summary>Draws a button below the last line; true in the frame in which it is clicked.</summary>
    public static bool Button(string text) => Column.Button(text);

    private static GuiPainter Painter => GameRun.Current.Painter.Gui;
    private static GuiColumn Column => Painter.Column;
}
