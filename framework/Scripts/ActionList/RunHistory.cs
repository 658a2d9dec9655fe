namespace TLW;

/// <summary>
/// What one run of a list has done. Skipping a cutscene runs its lists again from their start: the history then tells which
/// effects must not be applied twice and which outputs to follow again. It belongs to the run and not to the list, because a
/// cutscene may run one list several times, each time with other parameters.
/// </summary>
internal sealed class RunHistory
{
    private readonly Dictionary<Action, PlayedAction> _actions = [];
    private readonly Dictionary<(Action, int), RunHistory> _calls = [];

    public bool IsEmpty => _actions.Count == 0;

    /// <summary>Each run of an asset may have its own copies of the actions, so the original is the key.</summary>
    public PlayedAction this[Action action]
    {
        get => _actions.GetValueOrDefault(action.Original);
        set => _actions[action.Original] = value;
    }

    /// <summary>
    /// The history of a run that an output of the action starts. A skip takes up the run that playing has started there.
    /// </summary>
    public RunHistory Call(Action caller, int output, bool isSkipping)
    {
        (Action, int) key = (caller.Original, output);
        if (isSkipping && _calls.TryGetValue(key, out RunHistory? begun))
            return begun;
        return _calls[key] = new RunHistory();
    }
}

/// <param name="Result">What a relative or random change has led to.</param>
/// <param name="Output">The output taken last; null if none has been.</param>
internal readonly record struct PlayedAction(bool HasPlayed, object? Result, int? Output);
