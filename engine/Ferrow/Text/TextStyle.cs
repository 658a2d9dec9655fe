using System.Numerics;

namespace Ferrow;

/// <summary>How a text looks.</summary>
/// <param name="Font">Null for the project's default font.</param>
/// <param name="Size">The font size (em height), in the caller's units.</param>
/// <param name="Wraps">Whether lines wrap at the box's edge.</param>
/// <param name="HasTags">Whether rich text tags such as &lt;b&gt; are applied or shown literally.</param>
public record struct TextStyle(
    Font? Font,
    float Size,
    Color Color,
    TextAlign Align = TextAlign.TopLeft,
    bool Wraps = true,
    bool HasTags = true,
    TextMarks Marks = TextMarks.None
)
{
    /// <summary>Balanced wrapping: the lines come out about equally long, so that no last word is left alone.</summary>
    public bool IsBalanced { get; set; }

    /// <summary>The thickness of an outline around the letters, in the units of <see cref="Size"/>; 0 for none.</summary>
    public float Outline { get; set; }

    /// <summary>The outline's colour; it fades with the text.</summary>
    public Color OutlineColor { get; set; } = new(0, 0, 0);

    /// <summary>The offset of a drop shadow, x to the right and y down; zero for none.</summary>
    public Vector2 Shadow { get; set; }

    /// <summary>The shadow's colour; it fades with the text.</summary>
    public Color ShadowColor { get; set; } = new(0, 0, 0);

    /// <summary>The size that a text takes in a box of this width, exactly as it is drawn.</summary>
    public readonly Vector2 Measure(string text, float width = float.PositiveInfinity) =>
        GameRun.Current.Text.Measure(text, this, width);
}
