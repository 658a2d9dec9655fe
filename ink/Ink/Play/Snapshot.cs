namespace Ink;

/// <summary>
/// A snapshot of a playing story, for rollback. Small state is copied into reused buffers; for variables and visits only the
/// position in their undo logs is kept.
/// </summary>
internal sealed class Snapshot
{
    private readonly List<StoryThread> _threads = [];
    private readonly ValueStack _values = new();
    private readonly Options _options = new();
    private StoryRandom _random;
    private int _turn;
    private int _globalChanges;
    private int _visitChanges;
    private int _lentLists;

    public void Remember(StoryState state)
    {
        Copy(state.Threads, _threads);
        _values.CopyFrom(state.Values);
        _options.CopyFrom(state.Options);
        _random = state.Random;
        _turn = state.Turn;
        _globalChanges = state.Globals.ChangeCount;
        _visitChanges = state.Visits.All.ChangeCount;
        _lentLists = state.LentLists.Count;
    }

    /// <summary>Restores the whole state.</summary>
    public void Restore(StoryState state)
    {
        RestorePosition(state);
        state.Random = _random;
        state.Globals.Undo(_globalChanges);
        state.Visits.All.Undo(_visitChanges);
        for (int lent = state.LentLists.Count - 1; lent >= _lentLists; lent--)
            state.LentLists[lent].List.Replace(state.LentLists[lent].Items);
        state.LentLists.RemoveRange(_lentLists, state.LentLists.Count - _lentLists);
    }

    /// <summary>Restores the position and the choices, but keeps the changes to variables and visits.</summary>
    public void RestorePosition(StoryState state)
    {
        Copy(_threads, state.Threads);
        state.Values.CopyFrom(_values);
        state.Options.CopyFrom(_options);
        state.Turn = _turn;
    }

    private static void Copy(List<StoryThread> from, List<StoryThread> to)
    {
        for (int thread = 0; thread < from.Count; thread++)
        {
            if (thread == to.Count)
                to.Add(from[thread].Copy());
            else
                to[thread].CopyFrom(from[thread]);
        }
        to.RemoveRange(from.Count, to.Count - from.Count);
    }
}
