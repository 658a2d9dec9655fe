using System.Numerics;

namespace Ferrow;

public record struct TextStyle(Font? Font, float Size, Color Color, TextAlign Align = TextAlign.TopLeft, bool Wraps = true, bool HasTags = true, TextMarks Marks = TextMarks.None)
{
    public Vector2 Measure(string text, float width = float.PositiveInfinity) => throw null!;
}
