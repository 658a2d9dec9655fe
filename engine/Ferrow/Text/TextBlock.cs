using System.Globalization;
using System.Numerics;
using System.Text;

namespace Ferrow;

/// <summary>
/// A text laid out in a box, cached until something changes; used for both drawing and measuring. Lengths are in the caller's
/// units; glyphs are rasterised at their final pixel size.
/// </summary>
internal sealed class TextBlock
{
    private const int SpacesInTab = 4;
    private const float UnderlineLow = -0.16f,
        StrikeLow = 0.24f,
        LineHeight = 1 / 14f; // fractions of the font size

    private readonly Markup _markup = new();
    private readonly List<Letter> _letters = [];
    private readonly List<TextLine> _lines = [];
    private string _text = "";
    private TextStyle _style;
    private Vector2 _box;
    private string? _shown;
    private int _shownCount;

    /// <summary>The size that the text would take without any wrapping.</summary>
    public Vector2 Preferred { get; private set; }

    /// <summary>The size that it takes in its box.</summary>
    public Vector2 Rendered { get; private set; }

    /// <summary>The upper edge of the first line. An empty text counts as one line, for its caret.</summary>
    private float Top
    {
        get
        {
            float height = _lines.Count > 0 ? Rendered.Y : (FontInUse.Line.Ascent + FontInUse.Line.Descent) * _style.Size;
            return _box.Y - (_box.Y - height) * ((int)_style.Align / 3) / 2;
        }
    }

    /// <summary>Sets what is shown. The box aligns the text and, if the style says so, wraps it; setting the same again costs nothing.</summary>
    public void Set(string text, in TextStyle style, Vector2 box)
    {
        bool isSameText = text == _text && HasSameLetters(style, _style);
        bool isSameWidth =
            style.Wraps == _style.Wraps && style.IsBalanced == _style.IsBalanced && (box.X == _box.X || !style.Wraps);
        _text = text;
        _style = style;
        _box = box;
        if (isSameText && isSameWidth)
            return;

        if (!isSameText)
            SetLetters();
        TextLine.Cut(_letters, float.PositiveInfinity, _lines);
        Preferred = Rendered = Measure();
        // Slack, so that a box sized to the preferred width does not wrap because of a rounding error.
        float width = box.X + style.Size * 0.01f;
        if (!style.Wraps || Preferred.X <= width)
            return;
        TextLine.Cut(_letters, width, _lines);
        if (style.IsBalanced)
            TextLine.Balance(_letters, width, _lines);
        Rendered = Measure();
    }

    /// <summary>
    /// Adds the text; <paramref name="toWindow"/> transforms from the box, with its origin at the bottom left, to window pixels.
    /// </summary>
    /// <param name="visibleCharacters">How many are shown, tags not counted; -1 for all.</param>
    public void Paint(
        DrawList list,
        FerrowObject? source,
        Matrix3x2 toWindow,
        Color tint,
        int visibleCharacters = -1,
        Rect? clip = null
    )
    {
        int count = visibleCharacters < 0 ? int.MaxValue : visibleCharacters;
        Color color = _style.Color.Times(tint);
        if (_letters.Count == 0 || count == 0 || color.A <= 0)
            return;
        GlyphAtlas glyphs = GameRun.Current.Text.Glyphs;
        var pen = new TextPen(glyphs, toWindow);

        // Each layer is painted on its own: glyphs lie on several atlas pages, and a later page must not cover earlier letters.
        if (_style.Shadow != Vector2.Zero)
        {
            Color shadow = _style.ShadowColor with { A = _style.ShadowColor.A * color.A };
            WriteLetters(pen, count, _style.Shadow * new Vector2(1, -1), shadow, tagTint: null);
            glyphs.Paint(list, source, clip, null);
        }
        if (_style.Outline > 0)
        {
            WriteOutline(pen, count, color.A);
            glyphs.Paint(list, source, clip, null);
        }
        WriteLetters(pen, count, Vector2.Zero, color, tint with { A = color.A });
        glyphs.Paint(list, source, clip, Shown(count));
    }

    /// <summary>Where a caret before this character stands in the box: a rectangle of no width and the line's height.</summary>
    public Rect LocateCaret(int character)
    {
        float top = Top;
        Rect caret = default;
        for (int i = 0; i < Math.Max(_lines.Count, 1); i++)
        {
            TextLine line = i < _lines.Count ? _lines[i] : default;
            if (i > 0 && CharacterAt(line.First) > character)
                break;
            (float ascent, float descent) = HeightOf(line);
            top -= ascent + descent;
            caret = new Rect(LeftOf(line), top, 0, ascent + descent);
            for (int letter = line.First; letter < line.End && _letters[letter].Index < character; letter++)
                caret.X += _letters[letter].Advance;
        }
        return caret;
    }

    /// <summary>The caret position nearest to a point of the box.</summary>
    public int FindCaret(Vector2 point)
    {
        float bottom = Top;
        for (int i = 0; i < _lines.Count; i++)
        {
            TextLine line = _lines[i];
            (float ascent, float descent) = HeightOf(line);
            bottom -= ascent + descent;
            bool isLast = i == _lines.Count - 1;
            if (point.Y < bottom && !isLast)
                continue;

            // The end of a wrapped line is the start of the next one.
            int end = !isLast && _lines[i + 1].First == line.End ? line.End - 1 : line.End;
            int letter = line.First;
            for (float x = LeftOf(line); letter < end && x + _letters[letter].Advance / 2 < point.X; letter++)
                x += _letters[letter].Advance;
            return CharacterAt(letter);
        }
        return 0;
    }

    private int CharacterAt(int letter) =>
        letter < _letters.Count ? _letters[letter].Index : _letters[^1].Index + _letters[^1].Rune.Utf16SequenceLength;

    private float LeftOf(in TextLine line) => (_box.X - line.Width) * ((int)_style.Align % 3) / 2;

    /// <summary>Stamps the letters around a circle.</summary>
    private void WriteOutline(in TextPen pen, int count, float textAlpha)
    {
        // About three stamps overlap at any point, so each is thinner for a fading text to fade evenly.
        float alpha = 1 - MathF.Cbrt(1 - Math.Clamp(_style.OutlineColor.A * textAlpha, 0, 1));
        int stamps = _style.Outline > _style.Size / 12 ? 16 : 8;
        for (int i = 0; i < stamps; i++)
        {
            (float sin, float cos) = MathF.SinCos(MathF.Tau * i / stamps);
            WriteLetters(
                pen,
                count,
                new Vector2(cos, sin) * _style.Outline,
                _style.OutlineColor with
                {
                    A = alpha,
                },
                tagTint: null
            );
        }
    }

    /// <param name="tagTint">Multiplies the colours of tags; null ignores them, as outlines and shadows do.</param>
    private void WriteLetters(in TextPen pen, int count, Vector2 offset, Color color, Color? tagTint)
    {
        uint packed = DrawList.Pack(color);
        float y = Top;
        foreach (TextLine line in _lines)
        {
            (float ascent, float descent) = HeightOf(line);
            Vector2 at = new Vector2(LeftOf(line), y - ascent) + offset;
            y -= ascent + descent;
            for (int i = line.First; i < line.End && _letters[i].Index < count; i++)
            {
                Letter letter = _letters[i];
                uint ink = letter.Look.Color is { } own && tagTint is { } tint ? DrawList.Pack(own.Times(tint)) : packed;
                pen.Write(letter, at, ink);
                if ((letter.Look.Marks & TextMarks.Underline) != 0)
                    DrawLine(pen, letter, at, UnderlineLow, ink);
                if ((letter.Look.Marks & TextMarks.Strike) != 0)
                    DrawLine(pen, letter, at, StrikeLow, ink);
                at.X += letter.Advance;
            }
        }
    }

    private static bool HasSameLetters(in TextStyle a, in TextStyle b) =>
        a.Font == b.Font && a.Size == b.Size && a.Marks == b.Marks && a.HasTags == b.HasTags;

    private static void DrawLine(in TextPen pen, in Letter letter, Vector2 at, float low, uint color) =>
        pen.Underline(at, letter.Advance, low * letter.Look.Size + letter.Look.Rise, LineHeight * letter.Look.Size, color);

    private Font FontInUse => _style.Font.OrNull() ?? GameRun.Current.Text.DefaultFont;

    private void SetLetters()
    {
        Font font = FontInUse;
        _letters.Clear();
        _shown = null;
        _markup.Begin(_text, _style);
        for (int index = 0; _markup.Next(out Rune rune); index += rune.Utf16SequenceLength)
        {
            LetterLook look = _markup.Look;
            bool hasGlyph = !IsInvisible(rune);
            (FontFile file, int glyph) = font.Find(hasGlyph ? rune : new Rune(' '), look.IsBold);
            // A bold face needs no faux bold.
            if (file.IsBold)
                look = look with { Marks = look.Marks & ~TextMarks.Bold };
            if (hasGlyph)
                ApplyKerning(file, glyph, look);
            float advance = hasGlyph ? file.Advance(glyph) : 0;
            if (rune.Value == '\t')
                advance = file.Advance(glyph) * SpacesInTab;
            _letters.Add(new Letter(index, rune, file, hasGlyph ? glyph : -1, advance * look.Size, look));
        }
    }

    /// <summary>Line ends, tabs and formatting characters.</summary>
    private static bool IsInvisible(Rune rune) =>
        Rune.GetUnicodeCategory(rune) is UnicodeCategory.Control or UnicodeCategory.Format
        || rune.Value is >= 0xFE00 and <= 0xFE0F;

    /// <summary>Applies kerning between the previous character and this one.</summary>
    private void ApplyKerning(FontFile file, int glyph, in LetterLook look)
    {
        if (_letters.Count == 0 || _letters[^1] is not { Glyph: > 0 } last || last.File != file || last.Look.Size != look.Size)
            return;
        float kerning = file.Kerning(last.Glyph, glyph);
        if (kerning != 0)
            _letters[^1] = last with { Advance = last.Advance + kerning * look.Size };
    }

    private Vector2 Measure()
    {
        Vector2 size = default;
        foreach (TextLine line in _lines)
        {
            (float ascent, float descent) = HeightOf(line);
            size = new Vector2(MathF.Max(size.X, line.Width), size.Y + ascent + descent);
        }
        return size;
    }

    /// <summary>A line's extent above and below the baseline: that of its largest character.</summary>
    private (float Ascent, float Descent) HeightOf(in TextLine line)
    {
        float size = line.First == line.End ? _style.Size : 0;
        for (int i = line.First; i < line.End; i++)
            size = MathF.Max(size, _letters[i].Look.Size);
        (float ascent, float descent) = FontInUse.Line;
        return (ascent * size, descent * size);
    }

    /// <summary>The text without its tags, up to the last visible character.</summary>
    private string Shown(int count)
    {
        if (_shown is not null && _shownCount == count)
            return _shown;
        var text = new StringBuilder();
        foreach (Letter letter in _letters)
            if (letter.Index < count)
                text.Append(letter.Rune);
        _shownCount = count;
        return _shown = text.ToString();
    }
}
