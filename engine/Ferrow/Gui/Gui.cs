using System.Numerics;

namespace Ferrow;

/// <summary>
/// Draws over everything else, at once and for one frame: called in <see cref="Component.OnGui"/>. Points are pixels from the
/// window's top left. Each component begins with the plain settings.
/// </summary>
public static class Gui
{
    /// <summary>Multiplies the colours and the opacity of what is drawn next.</summary>
    public static Color Color
    {
        get => Painter.Color;
        set => Painter.Color = value;
    }

    /// <summary>What has a lower one lies in front, whoever draws first.</summary>
    public static int Depth
    {
        get => Painter.Depth;
        set => Painter.Depth = value;
    }

    /// <summary>Turns, scales and moves what is drawn next.</summary>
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

    public static void Text(Rect area, string text, in TextStyle style) => Painter.Text(area, text, style);

    /// <summary>Until the group ends, points count from its corner and nothing shows outside it.</summary>
    public static void BeginGroup(Rect area) => Painter.BeginGroup(area);

    public static void EndGroup() => Painter.EndGroup();

    /// <summary>
    /// Draws a small window around what the action draws with <see cref="Label"/> and <see cref="Button"/>, and answers the
    /// area it took: it is at least as high as its content.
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
