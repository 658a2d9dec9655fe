using System.Text;

namespace Ferrow;

/// <summary>A typeface. Letters that it lacks come from its fallbacks, then from the game's usual font, then from the system's.</summary>
public sealed class Font : FerrowObject
{
    private readonly FontFile _regular;
    private readonly FontFile? _bold;

    internal Font(FontFile regular, FontFile? bold = null) => (_regular, _bold) = (regular, bold);

    /// <summary>Asked in order for letters that this font lacks.</summary>
    public List<Font> Fallbacks { get; } = [];

    /// <summary>Makes a font of a file's content; throws when it is damaged or no font at all.</summary>
    internal static Font FromFile(ReadOnlySpan<byte> data) => new(FontFile.Read(data));

    /// <summary>Heights of a line above and below its base, for letters of size 1.</summary>
    internal (float Ascent, float Descent) Line => (_regular.Ascent, _regular.Descent);

    /// <summary>The file and the glyph that show a letter; without any, the box by which this font shows what it does not know.</summary>
    internal (FontFile File, int Glyph) Find(Rune letter, bool isBold)
    {
        if (FindHere(letter, isBold) is { } own)
            return own;
        if (Substitute(letter) is { } similar && FindHere(similar, isBold) is { } replacement)
            return replacement;
        foreach (Font fallback in Fallbacks)
            if (fallback.FindHere(letter, isBold) is { } found)
                return found;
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

    /// <summary>A hyphen at which no line may end looks like any other, and so do special spaces.</summary>
    private static Rune? Substitute(Rune letter) =>
        letter.Value == 0x2011 ? new Rune('-')
        : Rune.IsWhiteSpace(letter) ? new Rune(' ')
        : null;
}
