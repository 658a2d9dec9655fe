using System.Numerics;

namespace Ferrow;

/// <summary>What all texts of a run share: the glyphs' pictures and the font of those that name none.</summary>
internal sealed class TextSystem
{
    private readonly TextBlock _measured = new();

    public GlyphShelf Glyphs { get; } = new();

    /// <summary>The font for texts without one of their own.</summary>
    public Font DefaultFont { get; } = new(FontFile.BuiltIn, FontFile.BuiltInBold) { Name = "Inter" };

    public Vector2 Measure(string text, in TextStyle style, float width)
    {
        _measured.Set(text, style, new Vector2(width, 0));
        return _measured.Rendered;
    }
}
