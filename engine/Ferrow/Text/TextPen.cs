using System.Numerics;

namespace Ferrow;

/// <summary>
/// Emits glyph quads in window pixels. Axis-aligned text, the usual case, is pixel-exact; rotated or stretched text is resampled.
/// </summary>
internal readonly struct TextPen
{
    private const float FauxBold = 1 / 24f;
    private static readonly Matrix3x2 _slant = new(1, 0, 0.2f, 1, 0, 0);

    private readonly GlyphAtlas _glyphs;
    private readonly Matrix3x2 _toWindow;
    private readonly float _scale;
    private readonly bool _isUpright;

    public TextPen(GlyphAtlas glyphs, Matrix3x2 toWindow)
    {
        _glyphs = glyphs;
        _toWindow = toWindow;
        _scale = MathF.Max(new Vector2(toWindow.M11, toWindow.M12).Length(), new Vector2(toWindow.M21, toWindow.M22).Length());
        float tolerance = _scale * 0.001f;
        _isUpright =
            MathF.Abs(toWindow.M12) < tolerance
            && MathF.Abs(toWindow.M21) < tolerance
            && MathF.Abs(toWindow.M11 - toWindow.M22) < tolerance
            && toWindow.M11 > 0;
    }

    /// <summary>Writes a letter with its origin at a point of the text's box.</summary>
    public void Write(in Letter letter, Vector2 at, uint color)
    {
        float pixels = letter.Look.Size * _scale;
        if (letter.Glyph < 0 || !(pixels * GlyphAtlas.SizeSteps >= 1))
            return;
        Vector2 origin = Vector2.Transform(at + new Vector2(0, letter.Look.Rise), _toWindow);

        bool isExact = _isUpright && pixels <= GlyphAtlas.LargestSize;
        int size = isExact
            ? (int)MathF.Round(pixels * GlyphAtlas.SizeSteps)
            : (int)MathF.Ceiling(MathF.Min(pixels, GlyphAtlas.LargestSize)) * GlyphAtlas.SizeSteps;
        int place = 0;
        Matrix3x2 stretch = Matrix3x2.Identity; // from glyph pixels to window pixels
        if (isExact)
        {
            float steps = MathF.Round(origin.X * GlyphAtlas.PlaceSteps),
                whole = MathF.Floor(steps / GlyphAtlas.PlaceSteps);
            place = (int)(steps - whole * GlyphAtlas.PlaceSteps);
            origin = new Vector2(whole, MathF.Round(origin.Y));
        }
        else
        {
            stretch = _toWindow * (letter.Look.Size * GlyphAtlas.SizeSteps / size);
        }
        stretch.Translation = origin;

        GlyphImage image = _glyphs.Get(letter.File, letter.Glyph, size, place);
        if (image.Page is null)
            return;
        if (letter.Look.IsItalic)
            stretch = _slant * stretch;
        image.Page.Show(image.Part, image.Area, stretch, color);
        if (!letter.Look.IsBold)
            return;
        float thickness = MathF.Max(1, MathF.Round(size * FauxBold / GlyphAtlas.SizeSteps));
        stretch.Translation += Vector2.TransformNormal(new Vector2(thickness, 0), stretch);
        image.Page.Show(image.Part, image.Area, stretch, color);
    }

    /// <summary>Draws an underline or strikethrough, given its lower edge and height relative to the baseline.</summary>
    public void Underline(Vector2 at, float length, float low, float height, uint color)
    {
        if (!_isUpright)
        {
            _glyphs.ShowPlain(new Rect(at.X, at.Y + low, length, height), _toWindow, color);
            return;
        }

        // Snapped to whole pixels, so that the segments of neighbouring characters meet without a seam.
        Vector2 from = Vector2.Transform(at + new Vector2(0, low), _toWindow),
            to = Vector2.Transform(at + new Vector2(length, low), _toWindow);
        float left = MathF.Round(from.X),
            thickness = MathF.Max(1, MathF.Round(height * _scale));
        _glyphs.ShowPlain(new Rect(left, MathF.Round(from.Y), MathF.Round(to.X) - left, thickness), Matrix3x2.Identity, color);
    }
}
