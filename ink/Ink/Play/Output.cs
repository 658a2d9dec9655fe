namespace Ink;

/// <summary>
/// The output buffer of the current line. Line ends and glue are resolved as they arrive; whitespace is cleaned up when the line
/// is taken. String values and tags are also built here, after the existing output, and removed when they are complete.
/// </summary>
internal sealed class Output
{
    private const int LongestLine = 1_000_000;
    private const int Nowhere = -1;
    private const string Blanks = " \t\n";

    private char[] _text = new char[256];
    private char[] _clean = new char[256];
    private int _length;
    private Passage _passage;
    private readonly Stack<Passage> _outerPassages = [];
    private readonly List<string> _tags = [];

    /// <summary>The current output position, recorded when a function is called.</summary>
    public OutputMark Mark => new(_length, _passage.HasContent);

    /// <summary>Whether a string or tag is being built; a line cannot end there.</summary>
    public bool IsInside => _outerPassages.Count > 0;

    public bool IsInText => _passage.IsText;

    public static bool IsVisible(ReadOnlySpan<char> text) => text.ContainsAnyExcept(Blanks);

    public void Clear()
    {
        _length = 0;
        _passage = new Passage();
        _outerPassages.Clear();
        _tags.Clear();
    }

    /// <summary>Prints text. Newlines at its start and end count as line ends; those inside are ordinary characters.</summary>
    public void Print(ReadOnlySpan<char> text, OutputMark function)
    {
        if (!IsVisible(text))
        {
            PrintBlank(text, function);
            _passage.HasContent |= text.IsEmpty;
            return;
        }
        int start = text.IndexOfAnyExcept(Blanks),
            end = text.LastIndexOfAnyExcept(Blanks) + 1;
        PrintBlank(text[..start], function);
        Append(text[start..end]);
        _passage.LineEnd = Nowhere;
        _passage.IsGlued = false;
        _passage.VisibleEnd = _length;
        PrintBlank(text[end..], function);
        // Spaces after visible text belong to it, so that the end of a function does not trim them.
        if (!EndsLine)
            _passage.VisibleEnd = _length;
    }

    /// <summary>
    /// Ends the line, unless it is empty, has just ended or is glued, or the current function has printed nothing yet: a call in
    /// the middle of a sentence must not split it.
    /// </summary>
    public void BreakLine(OutputMark function)
    {
        bool isAtStartOfFunction = _passage.VisibleEnd <= function.Length;
        if (!_passage.HasContent || _passage.IsGlued || isAtStartOfFunction || EndsLine)
            return;
        _passage.LineEnd = _length;
        Append("\n");
    }

    /// <summary>Applies glue: joins the previous text to the next.</summary>
    public void Glue()
    {
        if (EndsLine)
            Cut(_passage.LineEnd);
        _passage.IsGlued = true;
    }

    /// <summary>Trims the trailing line end and whitespace of a function's output.</summary>
    public void EndFunction(OutputMark function)
    {
        int start = Math.Max(function.Length, _passage.Start);
        int contentEnd = Math.Max(_passage.VisibleEnd, _passage.TagEnd);
        Cut(Math.Max(start, contentEnd));
        bool hasLeftNothing = _passage.VisibleEnd <= start && _passage.TagEnd < start;
        if (hasLeftNothing)
            _passage.HasContent = function.HasContent;
    }

    /// <summary>Whether the last thing printed, spaces aside, is the end of a line.</summary>
    public bool EndsLine => _passage.LineEnd != Nowhere && _passage.TagEnd <= _passage.LineEnd;

    public void BeginPassage(bool isText)
    {
        _outerPassages.Push(_passage);
        _passage = new Passage
        {
            IsText = isText || IsInText,
            IsTag = !isText,
            Start = _length,
            VisibleEnd = _length,
            FirstTag = _tags.Count,
        };
    }

    /// <summary>Removes and returns the string built since the passage began, unmodified, with its tags.</summary>
    public Value EndText()
    {
        string text = new(_text, _passage.Start, _length - _passage.Start);
        string[] tags = _tags.Count == _passage.FirstTag ? [] : [.. _tags.Skip(_passage.FirstTag)];
        _tags.RemoveRange(_passage.FirstTag, tags.Length);
        EndPassage();
        return tags.Length == 0 ? Value.Of(text) : Value.Of(new OptionText(text, tags));
    }

    /// <summary>
    /// Removes the text printed since the tag began and adds it as a tag of the enclosing passage. A tag that stands at the end of
    /// a branch is closed behind the branch, so without an open tag the branch was skipped and there is nothing to do.
    /// </summary>
    public void EndTag()
    {
        if (!_passage.IsTag)
            return;
        string tag = Clean(_passage.Start);
        int place = _passage.FirstTag; // A tag that a function added meanwhile comes after it.
        EndPassage();
        _tags.Insert(place, tag);
        _passage.TagEnd = _length;
        _passage.HasContent = true;
    }

    /// <summary>Removes and returns the line and its tags.</summary>
    public string TakeLine(out string[] tags)
    {
        while (IsInside)
            EndPassage();
        tags = [.. _tags];
        return Clean(0);
    }

    private void EndPassage()
    {
        if (!IsInside)
            throw new StoryError("A text or a tag ends that has not begun");
        _length = _passage.Start;
        _passage = _outerPassages.Pop();
    }

    private void PrintBlank(ReadOnlySpan<char> blank, OutputMark function)
    {
        int lineEnd = blank.IndexOf('\n');
        if (lineEnd < 0)
        {
            Append(blank);
            return;
        }
        Append(blank[..lineEnd]);
        BreakLine(function);
        Append(blank[(blank.LastIndexOf('\n') + 1)..]);
    }

    private void Cut(int length)
    {
        if (length >= _length)
            return;
        _length = length;
        if (_passage.LineEnd >= length)
            _passage.LineEnd = Nowhere;
    }

    private void Append(ReadOnlySpan<char> text)
    {
        if (text.IsEmpty)
            return;
        if (_length + text.Length > LongestLine)
            throw new StoryError("A line grows too long");
        if (_length + text.Length > _text.Length)
            Array.Resize(ref _text, (_length + text.Length) * 2);
        text.CopyTo(_text.AsSpan(_length));
        _length += text.Length;
        _passage.HasContent = true;
    }

    /// <summary>Collapses runs of spaces and trims them at the ends of lines.</summary>
    private string Clean(int start)
    {
        if (_clean.Length < _length)
            _clean = new char[_text.Length];
        int length = 0;
        bool isSpaced = false;
        foreach (char letter in _text.AsSpan(start, _length - start))
        {
            if (letter is ' ' or '\t')
            {
                isSpaced = true;
                continue;
            }
            if (isSpaced && letter != '\n' && length > 0 && _clean[length - 1] != '\n')
                _clean[length++] = ' ';
            _clean[length++] = letter;
            isSpaced = false;
        }
        return new string(_clean, 0, length);
    }

    /// <summary>A line, or a text or a tag inside it, that is being printed.</summary>
    private struct Passage()
    {
        /// <summary>Whether it is a text, or a tag in a text.</summary>
        public bool IsText;
        public bool IsTag;
        public int Start;

        /// <summary>How many tags there were when it began.</summary>
        public int FirstTag;

        /// <summary>Whether anything was printed, be it blank, empty or a tag.</summary>
        public bool HasContent;

        /// <summary>Whether line ends are left out until visible text comes.</summary>
        public bool IsGlued;

        /// <summary>The position of the last line end, if only spaces follow it.</summary>
        public int LineEnd = Nowhere;

        /// <summary>The end of the last visible text.</summary>
        public int VisibleEnd;

        /// <summary>How much had been printed when the last tag was added.</summary>
        public int TagEnd = Nowhere;
    }
}
