using System.Runtime.InteropServices;
using System.Text;

namespace Ferrow;

/// <summary>A line of a laid-out text: a run of its letters, and how wide they are.</summary>
internal readonly record struct TextLine(int First, int End, float Width)
{
    private const string NeverFirst = ",.!?:;)]}%»”’…、。，．！？：；）］｝」』】〉》ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ";
    private const string NeverLast = "([{«“‘„（［｛「『【〈《";

    /// <summary>
    /// Word wrapping: breaks at line ends, else after spaces and hyphens and between ideographs, and within a word only if it is
    /// too long for a line of its own.
    /// </summary>
    public static void Cut(List<Letter> letters, float width, List<TextLine> into)
    {
        into.Clear();
        ReadOnlySpan<Letter> all = CollectionsMarshal.AsSpan(letters);
        int first = 0,
            lastBreak = 0;
        float length = 0,
            inked = 0,
            inkedAtBreak = 0; // inked: without the spaces at the end
        for (int i = 0; i < all.Length; i++)
        {
            ref readonly Letter letter = ref all[i];
            if (letter.EndsLine)
            {
                into.Add(new TextLine(first, i, MathF.Min(length, MathF.Max(inked, width))));
                first = lastBreak = i + 1;
                length = inked = 0;
                continue;
            }
            if (i > first && CanBreak(all[i - 1], letter))
            {
                lastBreak = i;
                inkedAtBreak = inked;
            }
            while (length + letter.Advance > width && i > first && !letter.IsSpace)
            {
                if (lastBreak == first)
                {
                    lastBreak = i;
                    inkedAtBreak = inked;
                }
                into.Add(new TextLine(first, lastBreak, inkedAtBreak));
                first = lastBreak;
                length = 0;
                for (int moved = first; moved < i; moved++)
                    length += all[moved].Advance;
                inked = length;
            }
            length += letter.Advance;
            if (!letter.IsSpace)
                inked = length;
        }
        if (all.Length > 0)
            into.Add(new TextLine(first, all.Length, MathF.Min(length, MathF.Max(inked, width))));
    }

    /// <summary>Cuts the lines again at the smallest width that needs no further line and splits no word (a binary search).</summary>
    public static void Balance(List<Letter> letters, float width, List<TextLine> lines)
    {
        const int Halvings = 8;
        int count = lines.Count;
        float tooNarrow = 0;
        for (int i = 0; i < Halvings; i++)
        {
            float tried = (tooNarrow + width) / 2;
            Cut(letters, tried, lines);
            if (lines.Count > count || SplitsWord(letters, lines))
                tooNarrow = tried;
            else
                width = tried;
        }
        Cut(letters, width, lines);
    }

    private static bool SplitsWord(List<Letter> letters, List<TextLine> lines)
    {
        for (int i = 1; i < lines.Count; i++)
        {
            int first = lines[i].First;
            bool isWrapped = first == lines[i - 1].End;
            if (isWrapped && !CanBreak(letters[first - 1], letters[first]))
                return true;
        }
        return false;
    }

    private static bool CanBreak(in Letter before, in Letter after)
    {
        if (after.IsSpace || IsOneOf(NeverFirst, after.Rune))
            return false;
        if (before.IsSpace)
            return true;
        if (IsOneOf("-–—\u200B", before.Rune))
            return !Rune.IsDigit(after.Rune);
        return (IsIdeograph(before.Rune) || IsIdeograph(after.Rune)) && !IsOneOf(NeverLast, before.Rune);
    }

    private static bool IsOneOf(string signs, Rune letter) => letter.IsBmp && signs.Contains((char)letter.Value);

    /// <summary>Scripts that are written without spaces and may break between any two characters.</summary>
    private static bool IsIdeograph(Rune letter) =>
        letter.Value is >= 0x2E80 and < 0xA4D0 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFEF or >= 0x20000;
}
