namespace TLW;

/// <summary>Keeps a record of every action list that runs, that was paused, or that skipping the cutscene would run again.</summary>
public abstract class ActiveListRegistry : Component
{
    /// <summary>The records, in the order in which the runs began.</summary>
    public List<ActiveList> ActiveLists { get; } = [];

    /// <summary>Registers a starting run, replacing an earlier record of the same list.</summary>
    public virtual void AddToList(ActionList actionList, bool addToSkipQueue, int startIndex)
    {
        if (Find(actionList) is { } earlier)
        {
            ActiveLists.Remove(earlier);
            earlier.GiveWayTo(actionList);
        }
        bool joinsSkipQueue = KickStarter.Optional.actionListManager?.CanAddToSkipQueue(actionList, addToSkipQueue) ?? false;
        ActiveLists.Add(new ActiveList(actionList, joinsSkipQueue, startIndex));
    }

    public void AddToList(ActiveList activeList) => ActiveLists.Add(activeList);

    public void EndList(ActionList? actionList) => Find(actionList)?.End();

    public void AssignResumeIndices(ActionList actionList, int[] resumeIndices) =>
        Find(actionList)?.SetResumeIndices(resumeIndices);

    public virtual void PurgeLists() => ActiveLists.RemoveAll(static record => !record.IsNecessary());

    internal ActiveList? Find(ActionList? actionList)
    {
        foreach (ActiveList record in ActiveLists)
            if (record.IsFor(actionList))
                return record;
        return null;
    }

    internal void ResetAll()
    {
        foreach (ActiveList record in ActiveLists)
            record.Reset(true);
    }

    private protected void DrawStatus(string title)
    {
        if (!ActiveLists.Exists(static record => record.IsRunning()))
            return;
        Gui.Label(title);
        foreach (ActiveList record in ActiveLists)
            record.ShowGUI();
    }
}
