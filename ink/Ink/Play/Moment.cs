namespace Ink;

/// <summary>
/// A moment of a playing story that it may have to go back to. What is small is copied, into the same room every time;
/// of the variables and the visits only the number of changes is noted, which can be taken back.
/// </summary>
internal sealed class Moment
{
    private readonly List<StoryThread> _threads = [];
    private readonly ValueStack _values = new();
    private readonly Options _options = new();
    private Dice _dice;
    private int _turn;
    private int _globalChanges;
    private int _visitChanges;
    private int _lentLists;

    public void Remember(StoryState state)
    {
        Copy(state.Threads, _threads);
        _values.CopyFrom(state.Values);
        _options.CopyFrom(state.Options);
        _dice = state.Dice;
        _turn = state.Turn;
        _globalChanges = state.Globals.ChangeCount;
        _visitChanges = state.Visits.All.ChangeCount;
        _lentLists = state.LentLists.Count;
    }

    /// <summary>Brings everything back as it was.</summary>
    public void Restore(StoryState state)
    {
        RestorePosition(state);
        state.Dice = _dice;
        state.Globals.TakeBack(_globalChanges);
        state.Visits.All.TakeBack(_visitChanges);
        for (int lent = state.LentLists.Count - 1; lent >= _lentLists; lent--)
            state.LentLists[lent].List.Replace(state.LentLists[lent].Items);
        state.LentLists.RemoveRange(_lentLists, state.LentLists.Count - _lentLists);
    }

    /// <summary>Brings back where the story stands and what it offers, but leaves what has happened in its world.</summary>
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
