namespace TLW;

/// <summary>
/// What one run of a list has done. Skipping a cutscene runs its lists again from their start: the history then tells which
/// effects must not be applied twice and which outputs to follow again. It belongs to the run and not to the list, because a
/// cutscene may run one list several times, each time with other parameters.
/// </summary>
internal sealed class RunHistory
{
    // Each run of an asset may have its own copies of the actions, so the originals are the keys.
    private readonly Dictionary<Action, Visits> _actions = [];
    private bool _canBeSkipped;

    /// <summary>True until the run has reached an action.</summary>
    public bool IsEmpty => _actions.Count == 0;

    /// <summary>Whether playing has ended the run, or something has stopped it. A skip then takes it no further.</summary>
    public bool HasEnded { get; set; }

    /// <summary>
    /// The last player switch of a list that cannot be skipped. A skip returns to the player of its start and does not run that
    /// list again, so it has to repeat the switch.
    /// </summary>
    public ActionPlayerSwitch? PlayerSwitch { get; set; }

    /// <summary>The present visit of an action, or null.</summary>
    public ActionVisit? this[Action action] => _actions.GetValueOrDefault(action.Original)?.Present;

    /// <summary>Whether the run ended at this action, before one of its outputs was taken.</summary>
    public bool WasStoppedAt(Action action) => HasEnded && !_actions[action.Original].HasTakenOutput;

    /// <summary>Called when the run begins, and again when a skip goes through it from its start.</summary>
    public void Begin(bool canBeSkipped)
    {
        _canBeSkipped = canBeSkipped;
        foreach (Visits visits in _actions.Values)
            visits.Rewind();
    }

    /// <summary>Called when the run reaches an action: a skip takes up the visits of playing in their order, then makes new ones.</summary>
    public ActionVisit Visit(Action action)
    {
        if (!_actions.TryGetValue(action.Original, out Visits? visits))
            _actions[action.Original] = visits = new Visits();
        return visits.Next(keepsEarlier: _canBeSkipped);
    }

    /// <inheritdoc cref="ActionVisit.Call"/>
    public RunHistory Call(Action caller, int output, bool isSkipping) =>
        _canBeSkipped && this[caller] is { } visit ? visit.Call(output, isSkipping) : new RunHistory();

    /// <summary>
    /// The visits of one action. Those of a list that cannot be skipped are not needed again, and it may loop for ever, so they
    /// share one entry.
    /// </summary>
    private sealed class Visits
    {
        private readonly List<ActionVisit> _all = [];
        private int _present = -1;

        public ActionVisit? Present => _present < 0 ? null : _all[_present];

        /// <summary>
        /// Whether the present visit or a later one has taken an output. If parallel branches reach an action while it runs, only
        /// the last of their visits does.
        /// </summary>
        public bool HasTakenOutput => _all.Skip(_present).Any(static visit => visit.Output is not null);

        public void Rewind() => _present = -1;

        public ActionVisit Next(bool keepsEarlier)
        {
            if (!keepsEarlier && _all.Count > 0)
            {
                _present = 0;
                _all[0].Clear();
            }
            else if (++_present == _all.Count)
            {
                _all.Add(new ActionVisit());
            }
            return _all[_present];
        }
    }
}
