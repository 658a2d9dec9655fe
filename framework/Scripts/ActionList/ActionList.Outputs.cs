namespace TLW;

/// <summary>Starts actions and follows their outputs.</summary>
public partial class ActionList
{
    private int _skipped; // actions skipped since the list began to skip

    /// <summary>The next enabled action from the index on. An empty entry ends the branch, like the end of the list.</summary>
    private Action? FindAction(ref int index)
    {
        while (index >= 0 && index < actions.Count && actions[index] is { isEnabled: false })
            index++;
        return index >= 0 && index < actions.Count ? actions[index] : null;
    }

    private void Prepare(Action action)
    {
        action.ParentList = this;
        action.AssignParentList(this);
        action.AssignValues(useParameters ? parameters : null);
        action.Upgrade();
    }

    /// <summary>Makes an action's first call; returns 0 if that finished it.</summary>
    private float Begin(Action action)
    {
        UnbrokenRun.Add(action);
        Prepare(action);
        float wait = 0;
        if (IsSkipping)
            _skipped++;
        if (IsSkipping && !action.RunNormallyWhenSkip)
        {
            if (action.RepeatsWhenSkipped || !action.HasPlayed)
                action.Skip();
            action.HasPlayed = true;
        }
        else
        {
            action.HasPlayed = true;
            action.isRunning = false;
            wait = action.Run();
            _hasWaited |= action.RunAllOutputs;
        }
        if (action.comment.Length > 0)
            PrintActionComment(action);
        return wait;
    }

    private void LogHold(Action action, bool isFirstCall) =>
        TLWDebug.Log(
            isFirstCall
                ? "Cannot run Action while changing scene, will resume once loading is complete."
                : $"Cannot continue ActionList {this} while changing scene - will resume once loading is complete.",
            this,
            action
        );

    /// <summary>The index at which the branch continues after a finished action; -1 if it ends.</summary>
    private int Follow(Action action, int index)
    {
        action.isRunning = false;
        // A list on an object that outlives its scene has lost its record, and with it the means to stop it.
        if (Registry?.Find(this) is not { isRunning: true })
            return -1;
        if (_isPausing)
        {
            _resumeIndices.Add(index);
            return -1;
        }
        if (IsSkipping && (_skipped > 3 * actions.Count || UnbrokenRun.IsTooDeep))
        {
            TLWDebug.LogWarning(
                $"{_skipped} Looping ActionList '{Name}' detected while skipping - ending prematurely to avoid a StackOverflow exception.",
                GameObject
            );
            return -1;
        }
        bool wasFollowed = action.LastRunOutput >= 0;
        if (!action.RunAllOutputs)
            return GoTo(ChooseOutput(action, index), index, wasFollowed);

        action.SetLastResult(0);
        ReturnLastResultToSource(0, index);

        int run = _run;
        for (int i = 0; i < action.endings.Count && run == _run; i++)
        {
            ActionEnd end = action.endings[i];
            int next = GoTo(end, index, wasFollowed);
            // A parallel output whose target is left unset leads to the first action.
            if (next == -1 && end.resultAction == ResultAction.Skip)
                next = 0;
            if (next >= 0 && run == _run)
                StartBranch(next);
        }
        return -1;
    }

    /// <summary>Follows the output of an action that ran before the list was paused.</summary>
    private int FollowAgain(int index)
    {
        Prepare(actions[index]);
        return Follow(actions[index], index);
    }

    private ActionEnd? ChooseOutput(Action action, int index)
    {
        if (action.NumSockets <= 0)
            return null;

        // A skipped cutscene takes the same branches that it took while playing.
        int last = action.LastRunOutput;
        if (IsSkipping && action.NumSockets >= 2 && last >= 0 && last < action.endings.Count)
            return action.endings[last];

        int output = action.GetNextOutputIndex();
        if (output < 0 || output >= action.endings.Count)
            return null;
        action.SetLastResult(output);
        ReturnLastResultToSource(output, index);
        return action.endings[output];
    }

    /// <param name="wasFollowed">This run has taken the output before, so a list that it leads to has begun to play.</param>
    private int GoTo(ActionEnd? end, int index, bool wasFollowed) =>
        end?.resultAction switch
        {
            ResultAction.Continue => index + 1,
            ResultAction.Skip => end.TargetIn(actions),
            ResultAction.RunCutscene => RunLinkedList(end, wasFollowed),
            _ => -1,
        };

    private int RunLinkedList(ActionEnd end, bool wasFollowed)
    {
        // Skipping this list restarts the lists that it started, so they must not also be in the skip queue.
        bool addToSkipQueue = !IsSkippable();
        if (end.linkedAsset.Alive())
        {
            if (IsSkipping)
                RuntimeActionList.SkipRun(end.linkedAsset, 0, wasFollowed);
            else
                TaleGame.RunActionListAsset(end.linkedAsset, 0, addToSkipQueue);
        }
        else if (end.linkedCutscene == this)
        {
            if (triggerTime <= 0)
                return 0;
            Kill();
            StartLater(addToSkipQueue);
        }
        else if (end.linkedCutscene.Alive())
        {
            if (IsSkipping)
                end.linkedCutscene.SkipRun(0, wasFollowed);
            else
                end.linkedCutscene.Interact(0, addToSkipQueue);
        }
        return -1;
    }

    /// <summary>Called with the output that an action has taken.</summary>
    private protected virtual void ReturnLastResultToSource(int output, int index) { }

    private void PrintActionComment(Action action)
    {
        ActionCommentLogging logging = KickStarter.Optional.settingsManager?.actionCommentLogging ?? ActionCommentLogging.Never;
        if (logging == ActionCommentLogging.Always || logging == ActionCommentLogging.OnlyIfVisible && action.showComment)
            action.PrintComment(this, Asset);
    }
}
