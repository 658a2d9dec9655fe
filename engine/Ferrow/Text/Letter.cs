using System.Text;

namespace Ferrow;

/// <summary>One letter of a laid-out text.</summary>
/// <param name="Index">How many characters stand before it, tags not counted.</param>
/// <param name="Advance">The advance width.</param>
internal readonly record struct Letter(int Index, Rune Rune, FontFile File, int Glyph, float Advance, LetterLook Look)
{
    /// <summary>Spaces at the end of a line need no room.</summary>
    public bool IsSpace => Rune.Value is ' ' or '\t' or '\r' or 0x3000;
    public bool EndsLine => Rune.Value == '\n';
}
