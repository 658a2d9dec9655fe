/*
 * Turns a tagged string into a stream of letters, each with the style in force at that point.
 * Begin must come first; the caller then calls Next until it returns false and reads Look after
 * each letter, before the next call changes it. Next consumes tags through SkipTag, which opens or
 * closes them and so updates Look. Open tags are kept in a list, because closing one recomputes
 * the style from the plain look.
 */
using System.Globalization;
using System.Text;

namespace Ferrow;

/// <summary>
/// The rich text parser. It reads characters and applies the tags <c>b</c>, <c>i</c>, <c>u</c>, <c>s</c>, <c>sub</c>, <c>sup</c>,
/// <c>uppercase</c>, <c>size=…</c>, <c>color=…</c> and <c>link=…</c>. Anything else in angle brackets is text.
/// </summary>
internal sealed class Markup
{
    /// <summary>
    /// Both sub and sup work from the enclosing size: at 20, sup gives size 12 and rise 8. A link
    /// leaves the look as it is, but its entry here keeps the tag out of the letters.
    /// </summary>
    private static readonly Dictionary<string, Tag> _tags = new(StringComparer.OrdinalIgnoreCase)
    {
        ["b"] = new(static (look, _) => look with { Marks = look.Marks | TextMarks.Bold }),
        ["i"] = new(static (look, _) => look with { Marks = look.Marks | TextMarks.Italic }),
        ["u"] = new(static (look, _) => look with { Marks = look.Marks | TextMarks.Underline }),
        ["s"] = new(static (look, _) => look with { Marks = look.Marks | TextMarks.Strike }),
        ["sub"] = new(static (look, _) => look with { Size = look.Size * 0.6f, Rise = look.Rise - look.Size * 0.15f }),
        ["sup"] = new(static (look, _) => look with { Size = look.Size * 0.6f, Rise = look.Rise + look.Size * 0.4f }),
        ["uppercase"] = new(static (look, _) => look with { IsUpper = true }),
        ["size"] = new(Resize, HasValue: true),
        ["color"] = new(Recolor, HasValue: true),
        ["link"] = new(static (look, _) => look, HasValue: true),
    };
    /// <summary>
    /// Finds a tag by a slice of the text without allocating a string. Static fields initialise in
    /// textual order, so this must stay below _tags.
    /// </summary>
    private static readonly Dictionary<string, Tag>.AlternateLookup<ReadOnlySpan<char>> _tagsByName = _tags.GetAlternateLookup<
        ReadOnlySpan<char>
    >();

    /// <summary>
    /// In order of opening; the ranges index _text, so they hold only until the next Begin.
    /// </summary>
    private readonly List<(Tag Tag, Range Value)> _open = [];
    private string _text = "";
    private LetterLook _plain;
    private bool _hasTags;
    private int _at;

    /// <summary>Applies a tag to the style; null if its value is invalid.</summary>
    private delegate LetterLook? Change(LetterLook look, ReadOnlySpan<char> value);

    private sealed record Tag(Change Change, bool HasValue = false);

    /// <summary>The style of the character read last.</summary>
    public LetterLook Look { get; private set; }

    public void Begin(string text, in TextStyle style)
    {
        _text = text;
        _hasTags = style.HasTags;
        _at = 0;
        Look = _plain = new LetterLook(style.Size, 0, style.Marks, null, false);
        _open.Clear();
    }

    /// <summary>Reads the next letter; false at the text's end.</summary>
    public bool Next(out Rune letter)
    {
        // Adjacent tags are consumed in one go. A rejected tag leaves _at on its '<', which is
        // then read as a letter.
        while (_hasTags && _at < _text.Length && _text[_at] == '<' && SkipTag()) { }
        letter = default;
        if (_at >= _text.Length)
            return false;
        // A lone surrogate decodes to U+FFFD with length 1, so reading still advances.
        Rune.DecodeFromUtf16(_text.AsSpan(_at), out letter, out int length);
        _at += length;
        if (Look.IsUpper)
            letter = Rune.ToUpperInvariant(letter);
        return true;
    }

    private bool SkipTag()
    {
        int end = _text.IndexOf('>', _at);
        if (end < 0)
            return false;
        bool closes = _at + 1 < end && _text[_at + 1] == '/';
        int from = _at + (closes ? 2 : 1),
            equals = _text.IndexOf('=', from, end - from);
        // For "<size=80%>" at 0, end is 9, equals is 5 and the value is 6..9; without '=' the
        // range is empty.
        Range value = (equals < 0 ? end : equals + 1)..end;
        if (!_tagsByName.TryGetValue(_text.AsSpan(from, (equals < 0 ? end : equals) - from), out Tag? tag))
            return false;
        // A closing tag with a value is text, while one that matches no open tag is swallowed
        // without effect.
        if (closes ? equals >= 0 : !Open(tag, value, hasValue: equals >= 0))
            return false;

        if (closes)
            Close(tag);
        _at = end + 1;
        return true;
    }

    private bool Open(Tag tag, Range value, bool hasValue)
    {
        // Nothing changes on failure, so "<b=1>", "<size>" and "<size=x>" all show as text.
        if (tag.HasValue != hasValue || tag.Change(Look, Unquoted(value)) is not { } look)
            return false;
        _open.Add((tag, value));
        Look = look;
        return true;
    }

    /// <summary>Closes the latest tag of this kind; tags opened after it stay open.</summary>
    private void Close(Tag tag)
    {
        int index = _open.Count - 1;
        while (index >= 0 && _open[index].Tag != tag)
            index--;
        if (index < 0)
            return;
        _open.RemoveAt(index);
        // Relative changes cannot be undone singly, so the remaining tags are replayed. With size
        // 20, closing sub in "<sub><sup></sub>" takes the size from 7.2 to 12.
        Look = _plain;
        foreach ((Tag open, Range value) in _open)
            Look = open.Change(Look, Unquoted(value)) ?? Look;
    }

    private ReadOnlySpan<char> Unquoted(Range value) => _text.AsSpan()[value].Trim().Trim('"');

    /// <summary>An absolute size ("24") or a percentage of the enclosing one ("80%").</summary>
    private static LetterLook? Resize(LetterLook look, ReadOnlySpan<char> value)
    {
        bool isShare = value.EndsWith('%');
        if (
            !float.TryParse(isShare ? value[..^1] : value, NumberStyles.Float, CultureInfo.InvariantCulture, out float size)
            || size <= 0
            || !float.IsFinite(size)
        )
            return null;
        // Inside size 20, "80%" gives 16.
        return look with { Size = isShare ? look.Size * size / 100 : size };
    }

    private static LetterLook? Recolor(LetterLook look, ReadOnlySpan<char> value) =>
        ColorNames.Find(value) is { } color ? look with { Color = color } : null;
}
