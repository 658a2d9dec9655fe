using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace TLW;

/// <summary>
/// An ordered list of actions on a scene object: the framework's unit of scripting. <see cref="Interact()"/> starts it, and it
/// ends with its last <see cref="ActionListBranch"/> or by <see cref="Kill"/>. While it runs, a registry holds a record of it: see
/// <see cref="ActionListManager"/>.
/// </summary>
public partial class ActionList : Component
{
    public List<Action> actions = [];
    public ActionListType actionListType;

    /// <summary>Applies only to lists that block gameplay.</summary>
    public bool isSkippable = true;

    /// <summary>The delay in seconds before a start from the first action.</summary>
    public float triggerTime;
    public bool autosaveAfter;

    /// <summary>The conversation to reopen when the list ends.</summary>
    public Conversation? conversation;
    public ActionListSource source;
    public ActionListAsset? assetFile;
    public bool unfreezePauseMenus = true;
    public bool useParameters;

    /// <summary>Shares the parameter values of its asset instead of keeping its own.</summary>
    public bool syncParamValues = true;
    public List<ActionParameter> parameters = [];
    public int tagID; // for authoring tools; not read at run time

    private readonly ActionListRunner _runner;
    private Routine? _delayedStart;
    private bool _isLeaving; // in a skip, while its last output starts another list, which may lead back here

    public ActionList() => _runner = new ActionListRunner(this);

    /// <summary>What the current or last run has done.</summary>
    internal RunHistory History { get; private set; } = new();

    public bool IsSkipping => _runner.IsSkipping;

    internal bool IsPausing => _runner.IsPausing;

    public bool IsSkippable() => isSkippable && actionListType == ActionListType.PauseGameplay;

    /// <summary>The actions as their author set them: the asset's when the list takes them from one, null when that is missing.</summary>
    public List<Action>? GetActions() => source == ActionListSource.AssetFile ? assetFile.OrNull()?.actions : actions;

    public bool AreActionsRunning() => _runner.HasBranches;

    /// <summary>True during the start delay, when the run has no record yet.</summary>
    internal bool IsAboutToStart => _delayedStart is { IsDone: false };

    internal virtual ActiveListRegistry? Registry => KickStarter.Optional.actionListManager;
    private protected virtual string RegistryName => nameof(ActionListManager);

    /// <summary>The asset being run, if any.</summary>
    internal virtual ActionListAsset? Asset => null;

    /// <summary>Whether a run that survives scene changes is suspended by one.</summary>
    internal virtual bool IsHeld => false;

    /// <summary>Whether this run continues in real time while a pause menu has stopped the game.</summary>
    internal virtual bool RunsInRealTime => false;

    public override void OnWake()
    {
        if (source == ActionListSource.AssetFile)
            TakeFromAsset();
    }

    /// <summary>Deactivating the object stops its coroutines, so the list must end or it would block the game.</summary>
    public override void OnDisable()
    {
        if (!GameObject.IsActiveInScene && Registry?.Find(this) is { isRunning: true })
            Kill();
    }

    public virtual void Interact() => Interact(0, true);

    public void RunFromIndex(int index) => Interact(index, true);

    public void Interact(int index, bool addToSkipQueue) => Interact(index, addToSkipQueue, new RunHistory());

    internal void Interact(int index, bool addToSkipQueue, RunHistory history)
    {
        if (IsSwitchedOff())
            return;
        if (index >= actions.Count)
            Kill();
        else if (index == 0 && triggerTime > 0)
            StartLater(addToSkipQueue, history);
        else
            Restart(index, addToSkipQueue, history);
    }

    /// <summary>Runs the list to its end instantly, with the same result as playing it. One that cannot be skipped plays.</summary>
    public void Skip(int index = 0)
    {
        if (IsSkippable())
            SkipRun(index, KickStarter.Optional.actionListManager?.FindRunToSkip(this)?.History ?? new RunHistory());
        else if (actionListType == ActionListType.RunInBackground)
            Interact(index, false);
        else if (index >= 0 && index < actions.Count)
            Interact();
    }

    /// <param name="history">What playing has done before the skip; it stays done.</param>
    internal void SkipRun(int index, RunHistory history)
    {
        if (!IsSkippable())
        {
            // Once it has been started, it goes on by itself.
            if (history.IsEmpty)
                Interact(index, false, history);
            else
                history.PlayerSwitch?.Skip();
            return;
        }
        if (index < 0 || index >= actions.Count || (IsSkipping && !_isLeaving) || IsSwitchedOff())
            return;

        ResetList();
        TakeUp(history);
        _runner.BeginSkipping();
        BeginActionList(index, false);
    }

    /// <summary>Ends the list now.</summary>
    public void Kill()
    {
        _runner.Stop();
        Registry?.EndList(this);
        EventManager.Call_OnEndActionList(this, Asset, IsSkipping);
    }

    /// <summary>Pauses the list once its running actions have finished; <see cref="Resume"/> continues it.</summary>
    public void Pause()
    {
        _runner.Pause();
        EventManager.Call_OnPauseActionList(this);
    }

    /// <inheritdoc cref="ActionListRunner.CancelPause"/>
    internal void CancelPause() => _runner.CancelPause();

    /// <summary>Continues after the actions at which the list paused, or reruns them.</summary>
    public void Resume(int startIndex, int[] resumeIndices, string parameterData, bool rerunPreviousAction = false)
    {
        if (resumeIndices.Length == 0)
        {
            Kill();
            Interact();
            return;
        }
        if (IsSwitchedOff() || !HasRegistry())
            return;

        ResetList();
        TakeUp(new RunHistory());
        SetParameterData(parameterData);
        if (Registry.Find(this) is not { isRunning: true })
            Registry.AddToList(this, true, startIndex);

        int generation = _runner.Generation;
        EventManager.Call_OnResumeActionList(this);
        if (generation == _runner.Generation)
            _runner.StartBranches(resumeIndices, haveRun: !rerunPreviousAction);
    }

    /// <summary>Skips a resumed run: only what comes after its pause belongs to this cutscene.</summary>
    internal void SkipFrom(int[] resumeIndices, bool rerunPreviousAction, RunHistory history)
    {
        if (IsSkipping || IsSwitchedOff() || !HasRegistry())
            return;
        ResetList();
        TakeUp(history);
        _runner.BeginSkipping();
        Registry.AddToList(this, false, 0);
        _runner.StartBranches(resumeIndices, haveRun: !rerunPreviousAction);
    }

    /// <summary>Stops all branches and resets the actions, without changing the list's record.</summary>
    public void ResetList()
    {
        _runner.Reset();
        foreach (Action? action in actions)
            action?.Reset(this);
    }

    /// <summary>Makes a list that reacts to clicks or contacts detectable, by moving it to the hotspot layer.</summary>
    public void TurnOn() => GameObject.MoveToLayer(KickStarter.settingsManager.hotspotLayer);

    public void TurnOff() => GameObject.MoveToLayer(KickStarter.settingsManager.deactivatedLayer);

    /// <summary>Follows an output that leads to a list. Returns the index at which the branch continues; -1 if it ends.</summary>
    internal int RunLinkedList(ActionEnd end, Action caller)
    {
        bool runsItself = !end.linkedAsset.Alive() && end.linkedCutscene == this;
        if (runsItself && triggerTime <= 0)
            return 0;

        RunHistory history = History.Call(caller, caller.endings.IndexOf(end), IsSkipping);
        // Skipping this list restarts the lists that it started, so they must not also be in the skip queue.
        bool addToSkipQueue = !IsSkippable();
        if (end.linkedAsset.Alive())
        {
            RuntimeActionList.Start(end.linkedAsset, 0, history, IsSkipping, addToSkipQueue);
        }
        else if (runsItself)
        {
            Kill();
            StartLater(addToSkipQueue, history);
        }
        else if (end.linkedCutscene.Alive())
        {
            if (IsSkipping)
            {
                _isLeaving = !_runner.HasSeveralBranches;
                end.linkedCutscene.SkipRun(0, history);
                _isLeaving = false;
            }
            else
            {
                end.linkedCutscene.Interact(0, addToSkipQueue, history);
            }
        }
        return -1;
    }

    /// <summary>Called with the output that an action has taken.</summary>
    internal virtual void ReturnLastResultToSource(int output, int index) { }

    private void BeginActionList(int index, bool addToSkipQueue)
    {
        if (!HasRegistry())
            return;
        Registry.AddToList(this, addToSkipQueue, index);
        EventManager.Call_OnBeginActionList(this, Asset, index, IsSkipping);
        // A listener may have killed the list.
        if (Registry?.Find(this) is not null)
            _runner.StartBranch(index);
    }

    /// <summary>Logs a warning if true, since the list then cannot run.</summary>
    internal bool IsSwitchedOff()
    {
        if (GameObject.IsActiveInScene)
            return false;
        TLWDebug.LogWarning($"Cannot run ActionList '{Name}' because its GameObject is disabled!", this);
        return true;
    }

    [MemberNotNullWhen(true, nameof(Registry))]
    private bool HasRegistry()
    {
        if (Registry is not null)
            return true;
        TLWDebug.LogWarning($"Cannot run {Name} because no {RegistryName} was found.", GameObject);
        return false;
    }

    private void Restart(int index, bool addToSkipQueue, RunHistory history)
    {
        ResetList();
        TakeUp(history);
        BeginActionList(index, addToSkipQueue);
    }

    private void StartLater(bool addToSkipQueue, RunHistory history)
    {
        _delayedStart = StartRoutine(WaitAndStart());

        IEnumerator WaitAndStart()
        {
            yield return new Wait(triggerTime);
            Restart(0, addToSkipQueue, history);
        }
    }

    /// <summary>Continues the run that the history belongs to; an empty history begins a new one.</summary>
    private void TakeUp(RunHistory history)
    {
        History = history;
        history.Begin(IsSkippable());
        foreach (Action? action in actions)
            action?.ResetLastResult();
    }
}
