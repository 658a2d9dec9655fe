namespace TLW;

/// <summary>What an action has done when its list reached it. In a loop, each round is a visit of its own.</summary>
internal sealed class ActionVisit
{
    /// <summary>Stands for the run that the action itself starts, beside those that its outputs lead to.</summary>
    public const int OwnCall = -1;

    private Dictionary<int, RunHistory>? _calls;

    public bool HasPlayed { get; set; }

    /// <summary>What a relative or random change has led to.</summary>
    public object? Result { get; set; }

    /// <summary>The output taken; null if none has been.</summary>
    public int? Output { get; set; }

    public void Clear()
    {
        _calls = null;
        HasPlayed = false;
        Result = null;
        Output = null;
    }

    /// <summary>The history of a run that is started here. A skip takes up the run that playing has started.</summary>
    /// <param name="output">The output that leads to the other list, or <see cref="OwnCall"/>.</param>
    public RunHistory Call(int output, bool isSkipping)
    {
        _calls ??= [];
        if (isSkipping && _calls.TryGetValue(output, out RunHistory? begun))
            return begun;
        return _calls[output] = new RunHistory();
    }
}
