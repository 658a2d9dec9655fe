using System.Text;

namespace Ferrow;

/// <summary>A typeface. Missing glyphs come from the default font, then from the system's fonts.</summary>
public sealed class Font : FerrowObject
{
    private readonly FontFile _regular;
    private readonly FontFile? _bold;

    internal Font(FontFile regular, FontFile? bold = null)
    {
        _regular = regular;
        _bold = bold;
    }

    /// <summary>The line's extent above and below the baseline, at font size 1.</summary>
    internal (float Ascent, float Descent) Line => (_regular.Ascent, _regular.Descent);

    /// <summary>The font file and glyph for a character; this font's missing-glyph box if no font has it.</summary>
    internal (FontFile File, int Glyph) Find(Rune letter, bool isBold)
    {
        if (FindHere(letter, isBold) is { } own)
            return own;
        if (Substitute(letter) is { } similar && FindHere(similar, isBold) is { } replacement)
            return replacement;
        TextSystem text = GameRun.Current.Text;
        if ((text.DefaultFont.FindHere(letter, isBold) ?? text.BuiltInFont.FindHere(letter, isBold)) is { } usual)
            return usual;
        return SystemFonts.Installed.Find(letter) is { } file ? (file, file.GlyphOf(letter)) : (_regular, 0);
    }

    private (FontFile, int)? FindHere(Rune letter, bool isBold)
    {
        FontFile file = isBold && _bold is not null ? _bold : _regular;
        int glyph = file.GlyphOf(letter);
        return glyph == 0 ? null : (file, glyph);
    }

    /// <summary>A non-breaking hyphen is drawn as a plain one, and special spaces as a plain space.</summary>
    private static Rune? Substitute(Rune letter) =>
        letter.Value == 0x2011 ? new Rune('-')
        : Rune.IsWhiteSpace(letter) ? new Rune(' ')
        : null;
}
