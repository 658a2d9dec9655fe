using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace TLW;

/// <summary>
/// An ordered list of actions on a scene object: the framework's unit of scripting. <see cref="Interact()"/> starts it, and it
/// ends with its last <see cref="Branch"/> or by <see cref="Kill"/>. While it runs, a registry holds a record of it: see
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
    public int tagID;

    private readonly List<int> _resumeIndices = [];
    private bool _isPausing;
    private Routine? _delayedStart;

    public bool IsSkipping { get; private set; }

    public bool IsSkippable() => isSkippable && actionListType == ActionListType.PauseGameplay;

    /// <summary>The actions as their author set them: the asset's when the list takes them from one, null when that is missing.</summary>
    public List<Action>? GetActions() => source == ActionListSource.AssetFile ? assetFile.OrNull()?.actions : actions;

    public bool AreActionsRunning() => _branches > 0;

    /// <summary>True during the start delay, when the run has no record yet.</summary>
    internal bool IsAboutToStart => _delayedStart is { IsDone: false };

    internal virtual ActiveListRegistry? Registry => KickStarter.Optional.actionListManager;
    private protected virtual string RegistryName => nameof(ActionListManager);

    /// <summary>The asset being run, if any.</summary>
    private protected virtual ActionListAsset? Asset => null;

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

    public void Interact(int index, bool addToSkipQueue)
    {
        if (IsSwitchedOff())
            return;
        if (index >= actions.Count)
            Kill();
        else if (index == 0 && triggerTime > 0)
            StartLater(addToSkipQueue);
        else
            Restart(index, addToSkipQueue);
    }

    /// <summary>Runs the list to its end instantly, with the same result as playing it.</summary>
    public void Skip(int index = 0) => SkipRun(index, hasPlayed: false);

    /// <param name="hasPlayed">The skip stands for a run that had begun before it, so what has played stays done.</param>
    internal void SkipRun(int index, bool hasPlayed)
    {
        if (actionListType == ActionListType.RunInBackground)
        {
            Interact(index, false);
            return;
        }
        if (index < 0 || index >= actions.Count)
            return;
        if (!isSkippable)
        {
            Interact();
            return;
        }
        if (IsSkipping || IsSwitchedOff())
            return;

        bool continuesRun = hasPlayed && !IsAboutToStart;
        ResetList();
        if (!continuesRun && (KickStarter.Optional.actionListManager?.CanResetSkipVars(this) ?? true))
            ForgetLastOutputs();
        IsSkipping = true;
        BeginActionList(index, false);
    }

    /// <summary>Ends the list now.</summary>
    public void Kill()
    {
        StopWork();
        Registry?.EndList(this);
        EventManager.Call_OnEndActionList(this, Asset, IsSkipping);
    }

    /// <summary>Pauses the list once its running actions have finished; <see cref="Resume"/> continues it.</summary>
    public void Pause()
    {
        _resumeIndices.Clear();
        _isPausing = true;
        EventManager.Call_OnPauseActionList(this);
    }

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
        ForgetLastOutputs();
        SetParameterData(parameterData);
        if (Registry.Find(this) is not { isRunning: true })
            Registry.AddToList(this, true, startIndex);

        int run = _run;
        EventManager.Call_OnResumeActionList(this);
        if (run == _run)
            StartBranches(resumeIndices, haveRun: !rerunPreviousAction);
    }

    /// <summary>Skips a resumed run: only what comes after its pause belongs to this cutscene.</summary>
    internal void SkipFrom(int[] resumeIndices, bool rerunPreviousAction)
    {
        if (IsSkipping || IsSwitchedOff() || !HasRegistry())
            return;
        ResetList();
        IsSkipping = true;
        Registry.AddToList(this, false, 0);
        StartBranches(resumeIndices, haveRun: !rerunPreviousAction);
    }

    /// <summary>Stops all branches and resets the actions, without changing the list's record.</summary>
    public void ResetList()
    {
        StopWork();
        _hasWaited = false;
        _skipped = 0;
        _isPausing = false;
        _resumeIndices.Clear();
        IsSkipping = false;
        foreach (Action? action in actions)
            action?.Reset(this);
    }

    /// <summary>Makes a list that reacts to clicks or contacts detectable, by moving it to the hotspot layer.</summary>
    public void TurnOn() => GameObject.MoveToLayer(KickStarter.settingsManager.hotspotLayer);

    public void TurnOff() => GameObject.MoveToLayer(KickStarter.settingsManager.deactivatedLayer);

    private void BeginActionList(int index, bool addToSkipQueue)
    {
        if (!HasRegistry())
            return;
        Registry.AddToList(this, addToSkipQueue, index);
        EventManager.Call_OnBeginActionList(this, Asset, index, IsSkipping);
        // A listener may have killed the list.
        if (Registry?.Find(this) is not null)
            StartBranch(index);
    }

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

    private void Restart(int index, bool addToSkipQueue)
    {
        ResetList();
        ForgetLastOutputs();
        BeginActionList(index, addToSkipQueue);
    }

    private void StartLater(bool addToSkipQueue)
    {
        _delayedStart = StartRoutine(WaitAndStart());

        IEnumerator WaitAndStart()
        {
            yield return new Wait(triggerTime);
            Restart(0, addToSkipQueue);
        }
    }

    private void StopWork()
    {
        _run++;
        _branches = 0;
        StopRoutines();
    }

    private void ForgetLastOutputs()
    {
        foreach (Action? action in actions)
            action?.ResetLastResult();
    }
}
