namespace Ink;

/// <summary>
/// Finds out when a line is complete. That shows only later: glue may still join something to it, or a function may end and
/// take its line end back. So at the end of a line the reader remembers the moment, and the story runs on. When visible text
/// comes, the story goes back, and nothing it did ahead has happened.
/// </summary>
internal sealed class LineReader(StoryState state, List<StoryProblem> problems)
{
    private readonly Output _output = new();
    private readonly Moment _lineEnd = new();
    private int _problemsAtLineEnd;
    private bool _stopsAtLineEnd;

    public bool IsComplete { get; private set; }

    /// <summary>Whether the story runs ahead of a line that has ended.</summary>
    public bool IsLookingAhead { get; private set; }

    /// <summary>Whether a text is being put together that the story needs as a value.</summary>
    public bool IsInText => _output.IsInText;

    public OutputMark Mark => _output.Mark;

    public void Begin(bool stopsAtLineEnd)
    {
        _output.Clear();
        _stopsAtLineEnd = stopsAtLineEnd;
        IsComplete = false;
        IsLookingAhead = false;
    }

    public string Take(out string[] tags) => _output.TakeLine(out tags);

    public void Print(ReadOnlySpan<char> text)
    {
        if (IsLookingAhead && !_output.IsInside && Output.IsVisible(text))
            Complete();
        else
        {
            _output.Print(text, state.Thread.Top.Output);
            Watch();
        }
    }

    public void BreakLine()
    {
        _output.BreakLine(state.Thread.Top.Output);
        Watch();
    }

    public void Glue()
    {
        _output.Glue();
        state.Thread.LimitOutput(_output.Mark);
        Watch();
    }

    public void EndFunction()
    {
        _output.EndFunction(state.Thread.Top.Output);
        Watch();
    }

    public void BeginTag()
    {
        if (IsLookingAhead && !_output.IsInside)
            Complete();
        else
            _output.BeginPassage(isText: false);
    }

    public void EndTag() => _output.EndTag();

    public void BeginText() => _output.BeginPassage(isText: true);

    public Value EndText() => _output.EndText();

    /// <summary>Goes back to the end of the line, which nothing can change any more.</summary>
    public void Complete()
    {
        _lineEnd.Restore(state);
        problems.RemoveRange(_problemsAtLineEnd, problems.Count - _problemsAtLineEnd);
        IsComplete = true;
    }

    private void Watch()
    {
        if (!_stopsAtLineEnd || _output.IsInside || _output.EndsLine == IsLookingAhead)
            return;
        IsLookingAhead = !IsLookingAhead;
        if (!IsLookingAhead)
            return;
        _lineEnd.Remember(state);
        _problemsAtLineEnd = problems.Count;
    }
}
