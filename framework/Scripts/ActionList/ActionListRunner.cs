namespace TLW;

/// <summary>
/// The state of a list's current run. It starts the run's <see cref="ActionListBranch"/>es, makes each action's first call, and
/// decides where a branch goes on once the action has finished.
/// </summary>
internal sealed class ActionListRunner(ActionList list)
{
    private readonly List<int> _resumeIndices = [];
    private int _branches; // running branches, including waiting ones
    private int _skipped; // actions that the list has skipped and that had not played before

    /// <summary>Incremented when a run is stopped. A branch of an earlier generation ends at its next step.</summary>
    public int Generation { get; private set; }

    public bool IsSkipping { get; private set; }

    /// <summary>Set from a pause until the list has halted for it, or until <see cref="CancelPause"/>.</summary>
    public bool IsPausing { get; private set; }

    /// <summary>Whether an action of this run has waited or has started parallel branches.</summary>
    public bool HasWaited { get; private set; }

    public bool HasBranches => _branches > 0;

    public bool HasSeveralBranches => _branches > 1;

    /// <summary>Ends all branches.</summary>
    public void Stop()
    {
        Generation++;
        _branches = 0;
        list.StopRoutines();
    }

    /// <summary>Ends all branches and clears the state of the run.</summary>
    public void Reset()
    {
        Stop();
        HasWaited = false;
        IsSkipping = false;
        _skipped = 0;
        IsPausing = false;
        _resumeIndices.Clear();
    }

    public void BeginSkipping() => IsSkipping = true;

    /// <summary>From now on a finished action's index is kept for the resume, and its output is not followed.</summary>
    public void Pause() => IsPausing = true;

    /// <summary>Withdraws a pause that has not taken effect yet. Branches that have halted for it go on.</summary>
    public void CancelPause()
    {
        int[] halted = [.. _resumeIndices];
        _resumeIndices.Clear();
        IsPausing = false;
        if (HasBranches && halted.Length > 0)
            StartBranches(halted, haveRun: true);
    }

    public void RecordWait() => HasWaited = true;

    /// <param name="hasRun">True if the action at the index has already finished, so the branch starts at its output.</param>
    public void StartBranch(int index, bool hasRun = false)
    {
        _branches++;
        list.StartRoutine(new ActionListBranch(list, this, index, hasRun));
    }

    public void StartBranches(int[] indices, bool haveRun)
    {
        int generation = Generation;
        _branches++; // otherwise a branch that ends at once would end the list before the next one starts
        foreach (int index in indices)
            if (generation == Generation && index >= 0 && index < list.actions.Count)
                StartBranch(index, haveRun);
        if (generation == Generation && EndBranch())
            list.Kill();
    }

    /// <summary>True when it was the last branch; a list that is pausing then stores its resume indices in its record.</summary>
    public bool EndBranch()
    {
        if (--_branches > 0)
            return false;
        if (_resumeIndices.Count > 0)
            list.Registry?.AssignResumeIndices(list, [.. _resumeIndices]);
        return true;
    }

    /// <summary>Makes an action's first call; returns 0 if that finished it.</summary>
    public float Begin(Action action)
    {
        LoopDetector.Record(action);
        ActionVisit visit = list.History.Visit(action);
        Prepare(action);
        float wait = 0;
        if (IsSkipping && !visit.HasPlayed)
            _skipped++;
        if (IsSkipping && !action.RunNormallyWhenSkip)
        {
            if (!visit.HasPlayed || (action.RepeatsWhenSkipped && !IsKept(action, visit)))
                action.Skip();
            visit.HasPlayed = true;
        }
        else
        {
            visit.HasPlayed = true;
            action.isRunning = false;
            wait = action.Run();
            HasWaited |= action.RunAllOutputs;
        }
        if (action.comment.Length > 0)
            PrintActionComment(action);
        return wait;
    }

    /// <summary>The index at which the branch continues after a finished action; -1 if it ends.</summary>
    public int Follow(Action action, int index)
    {
        action.isRunning = false;
        // A list on an object that outlives its scene has lost its record, and with it the means to stop it.
        if (list.Registry?.Find(list) is not { isRunning: true })
            return -1;
        if (IsPausing)
        {
            _resumeIndices.Add(index);
            return -1;
        }
        if (IsSkipping && (_skipped > 3 * list.actions.Count || LoopDetector.IsTooDeep))
        {
            TLWDebug.LogWarning(
                $"{_skipped} Looping ActionList '{list.Name}' detected while skipping - ending prematurely to avoid a StackOverflow exception.",
                list.GameObject
            );
            return -1;
        }
        if (IsSkipping && list.History.WasStoppedAt(action))
            return -1;
        if (!action.RunAllOutputs)
            return GoTo(action, ChooseOutput(action, index), index);

        RecordOutput(action, 0, index);

        int generation = Generation;
        for (int i = 0; i < action.endings.Count && generation == Generation; i++)
        {
            ActionEnd end = action.endings[i];
            int next = GoTo(action, end, index);
            // A parallel output whose target is left unset leads to the first action.
            if (next == -1 && end.resultAction == ResultAction.Skip)
                next = 0;
            if (next >= 0 && generation == Generation)
                StartBranch(next);
        }
        return -1;
    }

    /// <summary>Follows the output of an action that ran before the list was paused.</summary>
    public int FollowAgain(int index)
    {
        Action action = list.actions[index];
        if (list.History[action] is null)
            list.History.Visit(action);
        Prepare(action);
        return Follow(action, index);
    }

    /// <summary>
    /// Whether a skip leaves alone an action that has finished or was stopped. Never one that may lead to other lists or set a
    /// parameter of its own.
    /// </summary>
    private bool IsKept(Action action, ActionVisit visit) =>
        (visit.Output is not null || list.History.HasEnded)
        && action.Category is not (ActionCategory.ActionList or ActionCategory.Dialogue or ActionCategory.Inventory)
        && KickStarter.actionListManager.KeepsFinishedActions;

    private void Prepare(Action action)
    {
        action.ParentList = list;
        action.AssignParentList(list);
        action.AssignValues(list.useParameters ? list.parameters : null);
        action.Upgrade();
    }

    private ActionEnd? ChooseOutput(Action action, int index)
    {
        if (action.NumSockets <= 0)
            return null;

        // A skipped cutscene takes the same branches that it took while playing.
        if (IsSkipping && action.NumSockets >= 2 && FindPlayedOutput(action) is { } played)
        {
            action.lastRunOutput = played;
            return action.endings[played];
        }

        int output = action.GetNextOutputIndex();
        // A conversation with a single option has been answered too.
        if (IsSkipping && output < 0)
            output = FindPlayedOutput(action) ?? -1;
        if (output < 0 || output >= action.endings.Count)
            return null;
        RecordOutput(action, output, index);
        return action.endings[output];
    }

    private int? FindPlayedOutput(Action action)
    {
        int? output = list.History[action]?.Output;
        return output >= 0 && output < action.endings.Count ? output : null;
    }

    private void RecordOutput(Action action, int output, int index)
    {
        action.SetLastResult(output);
        list.History[action]?.Output = action.LastRunOutput;
        list.ReturnLastResultToSource(output, index);
    }

    private int GoTo(Action action, ActionEnd? end, int index) =>
        end?.resultAction switch
        {
            ResultAction.Continue => index + 1,
            ResultAction.Skip => end.TargetIn(list.actions),
            ResultAction.RunCutscene => list.RunLinkedList(end, action),
            _ => -1,
        };

    private void PrintActionComment(Action action)
    {
        ActionCommentLogging logging = KickStarter.Optional.settingsManager?.actionCommentLogging ?? ActionCommentLogging.Never;
        if (logging == ActionCommentLogging.Always || logging == ActionCommentLogging.OnlyIfVisible && action.showComment)
            action.PrintComment(list, list.Asset);
    }
}
