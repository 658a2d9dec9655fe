using System.Text;

namespace TLW;

/// <summary>
/// The parsed text of a line. Scrolling text has its rich-text tags taken out, so that they take no time and are never shown
/// half; <see cref="GetTextPortion"/> puts them back around the visible part.
/// </summary>
internal sealed class SpeechText
{
    private const int Unclosed = -1;

    private static readonly string[] _uncountedPrefixes =
    [
        "[var:",
        "[localvar:",
        "[wait:",
        "[continue:",
        "[expression:",
        "[paramlabel:",
        "[param:",
    ];

    private readonly List<RichTextTagInstance> _tagInstances = [];

    /// <summary>A text that is taken as it is.</summary>
    public SpeechText(string text)
    {
        WithTags = text;
        Full = text;
    }

    public SpeechText(string text, SpeechTokenReader tokens, string[] tagNames, bool isRightToLeft)
    {
        IsRightToLeft = isRightToLeft;
        WithTags = tokens.DetermineGaps(text);
        HoldForever = tokens.HoldForever;
        Full = DetermineRichTextTags(tagNames, out int[] indexInFull);
        ContinueIndex = tokens.ContinueIndex < 0 ? -1 : indexInFull[tokens.ContinueIndex];

        IEnumerable<SpeechGap> gaps = tokens.Gaps.Select(gap => gap with { characterIndex = indexInFull[gap.characterIndex] });
        Gaps = [.. gaps.OrderBy(gap => isRightToLeft ? -gap.characterIndex : gap.characterIndex)];
    }

    /// <summary>Without tokens.</summary>
    public string WithTags { get; }

    /// <summary>Without tokens and without the stripped tags. All indexes refer to this text.</summary>
    public string Full { get; }

    /// <summary>In reading order.</summary>
    public SpeechGap[] Gaps { get; } = [];
    public int ContinueIndex { get; } = -1;
    public bool HoldForever { get; }
    public bool IsRightToLeft { get; }

    public int GetLengthWithoutRichText() =>
        _uncountedPrefixes.Aggregate(Full, (text, prefix) => text.Replace(prefix, "")).Length;

    public float GetTotalWaitTokenDuration() => Gaps.Sum(gap => MathF.Max(0, gap.waitTime));

    /// <summary>The text up to an index, or from it on when it reads right to left, with balanced tags.</summary>
    public string GetTextPortion(int index)
    {
        if (index <= 0 && !IsRightToLeft)
            return "";
        index = Math.Clamp(index, 0, Full.Length);
        return IsRightToLeft ? Slice(index, Full.Length) : Slice(0, index);
    }

    private string Slice(int from, int to)
    {
        if (_tagInstances.Count == 0)
            return Full[from..to];

        StringBuilder slice = new();
        foreach (RichTextTagInstance tag in _tagInstances)
            if (tag.startIndex < from && tag.endIndex > from)
                slice.Append(tag.openText);

        for (int position = from; position <= to; position++)
        {
            for (int i = _tagInstances.Count - 1; i >= 0; i--)
                if (_tagInstances[i].endIndex == position && position > from)
                    slice.Append(_tagInstances[i].closeText);
            foreach (RichTextTagInstance tag in _tagInstances)
                if (tag.startIndex == position)
                    slice.Append(tag.openText);
            if (position < to)
                slice.Append(Full[position]);
        }

        for (int i = _tagInstances.Count - 1; i >= 0; i--)
            if (_tagInstances[i].startIndex <= to && _tagInstances[i].endIndex > to)
                slice.Append(_tagInstances[i].closeText);
        return slice.ToString();
    }

    /// <summary>Strips the named tags, and maps each position between two tags or letters to its position in the result.</summary>
    private string DetermineRichTextTags(string[] tagNames, out int[] indexInFull)
    {
        RichTextTag[] tags = [.. tagNames.Where(name => !string.IsNullOrEmpty(name)).Select(name => new RichTextTag(name))];
        StringBuilder plain = new();
        indexInFull = new int[WithTags.Length + 1];
        for (int i = 0; i < WithTags.Length; )
        {
            int tagLength = WithTags[i] == '<' ? ReadTag(WithTags.AsSpan(i), tags, plain.Length) : 0;
            int step = Math.Max(1, tagLength);
            indexInFull.AsSpan(i, step).Fill(plain.Length);
            if (tagLength == 0)
                plain.Append(WithTags[i]);
            i += step;
        }
        indexInFull[^1] = plain.Length;
        _tagInstances.RemoveAll(instance => !instance.IsValid);
        return plain.ToString();
    }

    /// <summary>Records the tag that the text starts with and returns its length; 0 when there is none.</summary>
    private int ReadTag(ReadOnlySpan<char> rest, RichTextTag[] tags, int position)
    {
        int length = rest.IndexOf('>') + 1;
        if (length == 0)
            return 0;
        foreach (RichTextTag tag in tags)
        {
            if (rest.StartsWith(tag.openTag))
            {
                _tagInstances.Add(new RichTextTagInstance(position, Unclosed, rest[..length].ToString(), tag.closeTag));
                return length;
            }
            if (rest.StartsWith(tag.closeTag))
            {
                Close(tag, position);
                return tag.closeTag.Length;
            }
        }
        return 0;
    }

    private void Close(RichTextTag tag, int position)
    {
        for (int i = 0; i < _tagInstances.Count; i++)
            if (_tagInstances[i].endIndex == Unclosed && _tagInstances[i].closeText == tag.closeTag)
                _tagInstances[i] = _tagInstances[i] with { endIndex = position };
    }
}
