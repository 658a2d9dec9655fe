namespace Ink;

/// <summary>
/// Detects the end of a line by looking ahead: glue may still join text to it, or a returning function may trim its line end. At
/// a line end the reader takes a snapshot and lets the story run on. When visible text appears, it rolls back to the snapshot,
/// undoing everything since.
/// </summary>
internal sealed class LineReader(StoryState state, List<StoryProblem> problems)
{
    private readonly Output _output = new();
    private readonly Snapshot _lineEnd = new();
    private int _problemsAtLineEnd;
    private bool _stopsAtLineEnd;

    public bool IsComplete { get; private set; }

    /// <summary>Whether the story is running ahead of a finished line.</summary>
    public bool IsLookingAhead { get; private set; }

    /// <summary>Whether a string value is being built.</summary>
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

    /// <summary>Rolls back to the end of the line, which is now final.</summary>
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
