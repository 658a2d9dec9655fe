namespace TLW;

/// <summary>
/// The record of one run of an action list, kept while it runs and for as long as it can be resumed or skipped.
/// </summary>
public partial class ActiveList
{
    /// <summary>Null in a record loaded from a saved game, until the run is resumed.</summary>
    public ActionList? actionList;

    /// <summary>The asset being run, if any.</summary>
    public ActionListAsset? actionListAsset;
    public int startIndex;

    /// <summary>Whether it belongs to the cutscene that the player can skip now.</summary>
    public bool inSkipQueue;
    public bool isRunning;

    /// <summary>The action indices at which it was paused.</summary>
    public int[] resumeIndices = [];
    public Conversation? conversationOnEnd;

    /// <summary>The parameter values to restore on resume; empty to leave them unchanged.</summary>
    public string parameterData = "";

    private RunHistory _history = new();
    private bool _gamePausedWhenStarted;

    // Where a resumed run joined the current cutscene, which is where skipping it has to begin.
    private int[] _resumedAt = [];
    private bool _resumedWithRerun;

    public ActiveList() { }

    public ActiveList(ActionList actionList, bool inSkipQueue, int startIndex)
    {
        this.actionList = actionList;
        this.inSkipQueue = inSkipQueue;
        this.startIndex = startIndex;
        actionListAsset = (actionList as RuntimeActionList)?.assetSource;
        conversationOnEnd = actionList.conversation;
        isRunning = true;
        _history = actionList.History;
        _gamePausedWhenStarted = IsGamePaused;
    }

    public bool IsRunning() => isRunning && actionList.Alive();

    /// <summary>The frame in which the run began, or was last resumed.</summary>
    internal long StartFrame { get; private set; } = Time.Frame;

    public bool IsPaused => resumeIndices.Length > 0 && !isRunning;

    internal bool IsPausedOrPausing => IsPaused || (isRunning && actionList is { IsPausing: true });

    /// <summary>False if the next purge may drop the record.</summary>
    public bool IsNecessary() => IsRunning() || inSkipQueue || resumeIndices.Length > 0;

    public void ClearNecessity() => resumeIndices = [];

    public bool IsFor(ActionList? list) => list is not null && list == actionList;

    public bool IsFor(ActionListAsset? asset) => asset is not null && asset == actionListAsset;

    public bool BlocksGameplay => IsRunning() && actionList!.actionListType == ActionListType.PauseGameplay;

    public bool CanResetSkipVars() => !isRunning && !inSkipQueue;

    /// <summary>Whether the run unpauses the game under the pause menu that started it.</summary>
    public bool CanUnfreezePauseMenus() =>
        actionListAsset is { unfreezePauseMenus: true, actionListType: ActionListType.PauseGameplay } && _gamePausedWhenStarted;

    /// <summary>Stops the run. An asset run's scene object is destroyed.</summary>
    public void Reset(bool removeFromSkipQueue)
    {
        isRunning = false;
        if (removeFromSkipQueue)
            inSkipQueue = false;
        if (!actionList.Alive())
            return;
        actionList.ResetList();
        (actionList as RuntimeActionList)?.DestroySelf();
    }

    /// <summary>
    /// Called when another run has taken its place. A new one has ended it for good, and so has a skip of this very run by its
    /// caller; a skip that repeats an older one has not.
    /// </summary>
    internal void GiveWayTo(ActionList successor) => inSkipQueue &= !successor.History.IsEmpty && successor.History != _history;

    /// <summary>Ends the run and, unless it is only paused, returns to its conversation.</summary>
    public void End()
    {
        bool isSkipUnderWay = KickStarter.Optional.actionListManager?.AreAnyListsSkipping() == true;
        if (resumeIndices.Length == 0 && !isSkipUnderWay)
            _history.HasEnded = true;
        Reset(false);
        if (IsPaused || !conversationOnEnd.Alive())
            return;
        KickStarter.Optional.actionListManager?.ResetSkipVars(false);
        RunConversation();
    }

    public void RunConversation()
    {
        Conversation? conversation = conversationOnEnd;
        conversationOnEnd = null;
        conversation.OrNull()?.Interact();
    }

    public Conversation? GetConversationOnEnd() => conversationOnEnd;

    /// <summary>Runs the queued list to its end at once.</summary>
    public void Skip()
    {
        if (!inSkipQueue)
            return;
        // An asset run that has ended has lost its scene object.
        if (actionListAsset is not null && !IsRunning())
            actionList = NewRun(actionListAsset);
        if (!actionList.Alive())
            return;

        // A run that has ended has returned to its conversation already.
        Conversation? conversation = actionList.conversation;
        actionList.conversation = conversationOnEnd;
        try
        {
            if (_resumedAt.Length > 0)
                actionList.SkipFrom(_resumedAt, _resumedWithRerun, _history);
            else
                actionList.SkipRun(startIndex, _history);
        }
        finally
        {
            actionList.conversation = conversation;
        }
        (actionList as RuntimeActionList)?.DestroyUnlessStarted();
        inSkipQueue = false;
    }

    /// <summary>Resumes the run where it was paused; an asset run gets a new scene object.</summary>
    public void Resume(RuntimeActionList? runtimeActionList = null, bool rerunPausedActions = false)
    {
        if (runtimeActionList is not null)
            actionList = runtimeActionList;
        if (!actionList.Alive() || actionList.IsSwitchedOff())
            return;

        string parameters = parameterData;
        _resumedAt = resumeIndices;
        _resumedWithRerun = rerunPausedActions;
        resumeIndices = [];
        parameterData = "";
        inSkipQueue = KickStarter.Optional.actionListManager?.CanAddToSkipQueue(actionList, true) ?? false;
        isRunning = true;
        StartFrame = Time.Frame;
        _gamePausedWhenStarted = IsGamePaused;
        actionList.Resume(startIndex, _resumedAt, parameters, rerunPausedActions);
        _history = actionList.History;
    }

    /// <summary>A scene object in which this run of the asset can go on.</summary>
    internal RuntimeActionList NewRun(ActionListAsset asset)
    {
        RuntimeActionList run = RuntimeActionList.Create(asset);
        run.DownloadActions(asset, conversationOnEnd, startIndex, false, inSkipQueue, dontRun: true);
        // The asset's own values are those of its last run.
        if (actionList is not null)
            run.parameters = actionList.parameters;
        return run;
    }

    public void SetResumeIndices(int[] indices)
    {
        resumeIndices = [.. indices];
        // A scene's list keeps its parameters; an asset run's would be lost with its object.
        if (actionList is RuntimeActionList)
            UpdateParameterData();
    }

    /// <summary>Keeps the list's current parameter values for the resume.</summary>
    public void UpdateParameterData() => parameterData = actionList?.GetParameterData() ?? parameterData;

    public void ShowGUI()
    {
        if (IsRunning())
            Gui.Label(actionList!.Name);
    }

    private static bool IsGamePaused => KickStarter.Optional.stateHandler?.IsPaused() ?? false;
}
