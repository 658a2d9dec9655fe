using System.Numerics;

namespace Ferrow;

public static class Gui
{
    public static Color Color { get => throw null!; set => throw null!; }
    public static int Depth { get => throw null!; set => throw null!; }
    public static Matrix3x2 Matrix { get => throw null!; set => throw null!; }
    public static void Draw(Texture texture, Rect area, Fit fit = Fit.Stretch, Rect? part = null) => throw null!;
    public static void Text(Rect area, string text, in TextStyle style) => throw null!;
    public static void BeginGroup(Rect area) => throw null!;
    public static void EndGroup() => throw null!;
    public static ReadOnlySpan<KeyStroke> Strokes { get => throw null!; }
    public static Rect Window(int id, Rect area, string title, Action content) => throw null!;
    public static void Label(string text) => throw null!;
    public static bool Button(string text) => throw null!;
}
