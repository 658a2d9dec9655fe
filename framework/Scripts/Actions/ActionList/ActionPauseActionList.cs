/*
 * Asks another action list to pause, optionally waiting until it has halted, or sets a paused one
 * going again. AssignValues resolves the target to a scene list or an asset, and Run acts on it
 * once, while isRunning is still false. A pause is only a request at first, so the lists concerned
 * are kept in _pausing and later calls of Run poll them through IsStillRunning. An action never
 * pauses or resumes the list it is in.
 */
namespace TLW;

/// <summary>Pauses another list once its running actions have finished, or resumes a paused one.</summary>
public class ActionPauseActionList : Action
{
    public PauseResume pauseResume;
    public ListSource listSource;
    public ActionList? actionList;
    public ActionListAsset? actionListAsset;
    public int constantID;
    public int parameterID = -1;
    /// <summary>
    /// Counts only for lists that have halted; withdrawing a pending pause does not use it.
    /// </summary>
    public bool rerunPausedActions;

    private ListTarget _target;
    /// <summary>
    /// Stays empty after a resume or a refused pause, so there is nothing to wait for.
    /// </summary>
    private ActionList[] _pausing = [];

    public override ActionCategory Category => ActionCategory.ActionList;
    public override string Title => "Pause or resume";
    public override string Description => "Pauses another action list, or resumes it.";

    /// <summary>Resumed again, a list that has ended meanwhile would restart.</summary>
    public override bool RepeatsWhenSkipped => false;

    /// <summary>
    /// Relies on Pause being the default of pauseResume.
    /// </summary>
    public static ActionPauseActionList CreateNew_Pause(ActionList actionList, bool waitUntilFinish = false) =>
        new() { actionList = actionList, willWait = waitUntilFinish };

    public static ActionPauseActionList CreateNew_Pause(ActionListAsset actionListAsset, bool waitUntilFinish = false) =>
        new()
        {
            listSource = ListSource.AssetFile,
            actionListAsset = actionListAsset,
            willWait = waitUntilFinish,
        };

    public static ActionPauseActionList CreateNew_Resume(ActionList actionList, bool rerunLastAction = false) =>
        new()
        {
            pauseResume = PauseResume.Resume,
            actionList = actionList,
            rerunPausedActions = rerunLastAction,
        };

    public static ActionPauseActionList CreateNew_Resume(ActionListAsset actionListAsset, bool rerunLastAction = false) =>
        new()
        {
            pauseResume = PauseResume.Resume,
            listSource = ListSource.AssetFile,
            actionListAsset = actionListAsset,
            rerunPausedActions = rerunLastAction,
        };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _target = AssignList(parameters, parameterID, listSource, constantID, actionList, actionListAsset);

    public override float Run()
    {
        // Later calls only poll; acting again would repeat the request on each of them.
        if (!isRunning)
        {
            // Drops the lists of an earlier run, which must not hold up this one.
            _pausing = [];
            if (pauseResume == PauseResume.Resume)
                Resume();
            else
                Pause();
        }
        return WaitWhile(willWait && IsStillRunning());
    }

    private void Resume()
    {
        // A list that tries to resume itself is ignored without a warning, as it is evidently
        // running.
        if (_target.List is { } list && !IsIn(list))
            ResumeList(list);
        else if (_target.Asset is { } asset && !IsIn(asset))
            ResumeAsset(asset);
    }

    private void ResumeList(ActionList list)
    {
        // A list that is still running has not halted yet, so withdrawing the request is enough.
        // Otherwise the manager has to start it again.
        if (KickStarter.actionListManager.IsListRunning(list))
            list.CancelPause();
        else
            KickStarter.actionListManager.Resume(list, rerunPausedActions);
    }

    private void ResumeAsset(ActionListAsset asset)
    {
        ActionListAssetManager manager = KickStarter.actionListAssetManager;
        // Collected before the manager resumes anything, so that exactly the runs pausing at this
        // moment are released below. With one run halted and one still pausing, the manager
        // resumes the first and the loop releases the second. With two pausing and none halted,
        // only the loop acts.
        RuntimeActionList[] pausing = [.. manager.RunsOf(asset).Where(static run => run.IsPausing)];
        // Without a paused run, the manager would start another one beside those that have not halted yet.
        if (pausing.Length == 0 || manager.ActiveLists.Exists(record => record.IsFor(asset) && record.IsPaused))
            manager.Resume(asset, rerunPausedActions);
        foreach (RuntimeActionList run in pausing)
            run.CancelPause();
    }

    private void Pause()
    {
        if (_target.List is { } list)
            PauseList(list);
        else if (_target.Asset is { } asset)
            PauseAsset(asset);
    }

    private void PauseList(ActionList list)
    {
        if (IsIn(list))
        {
            LogWarning("An ActionList cannot Pause itself - it must be performed indirectly.");
            return;
        }
        // The list goes on until its current actions are done, so it is remembered for polling.
        list.Pause();
        _pausing = [list];
    }

    /// <summary>
    /// An asset can have several runs at once, so the manager returns an array of lists to wait
    /// for.
    /// </summary>
    private void PauseAsset(ActionListAsset asset)
    {
        if (IsIn(asset))
            LogWarning("An ActionList Asset cannot Pause itself - it must be performed indirectly.");
        else
            _pausing = KickStarter.actionListAssetManager.Pause(asset);
    }

    /// <summary>A pause takes effect when the list's running actions have finished, unless a resume withdraws it before.</summary>
    private bool IsStillRunning() =>
        Array.Exists(_pausing, static list => list.IsPausing && KickStarter.actionListManager.IsListRunning(list));
}

/// <summary>What an action does to another list.</summary>
public enum PauseResume
{
    Pause,
    Resume,
}
