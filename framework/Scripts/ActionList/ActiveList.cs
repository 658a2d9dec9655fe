namespace TLW;

/// <summary>
/// The record of one run of an action list: kept while it runs, and afterwards as long as it can be taken up again or skipped.
/// </summary>
public partial class ActiveList
{
    /// <summary>None in a record that was read from a saved game, until the run is taken up again.</summary>
    public ActionList? actionList;

    /// <summary>The asset, when it is a run of one.</summary>
    public ActionListAsset? actionListAsset;
    public int startIndex;

    /// <summary>Whether it belongs to the cutscene that the player can skip now.</summary>
    public bool inSkipQueue;
    public bool isRunning;

    /// <summary>The positions at which it was paused.</summary>
    public int[] resumeIndices = [];
    public Conversation? conversationOnEnd;

    /// <summary>What the list's parameters become when the run is taken up again; empty when they stay as they are.</summary>
    public string parameterData = "";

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
        _gamePausedWhenStarted = IsGamePaused;
    }

    public bool IsRunning() => isRunning && actionList.Alive();

    public bool IsPaused => resumeIndices.Length > 0 && !isRunning;

    /// <summary>What is not necessary is dropped at the next purge.</summary>
    public bool IsNecessary() => IsRunning() || inSkipQueue || resumeIndices.Length > 0;

    public void ClearNecessity() => resumeIndices = [];

    public bool IsFor(ActionList? list) => list is not null && list == actionList;

    public bool IsFor(ActionListAsset? asset) => asset is not null && asset == actionListAsset;

    public bool BlocksGameplay => IsRunning() && actionList!.actionListType == ActionListType.PauseGameplay;

    public bool CanResetSkipVars() => !isRunning && !inSkipQueue;

    /// <summary>Whether it makes the pause menu wait, under which it was started.</summary>
    public bool CanUnfreezePauseMenus() =>
        actionListAsset is { unfreezePauseMenus: true, actionListType: ActionListType.PauseGameplay } && _gamePausedWhenStarted;

    /// <summary>Stops the run where it is. The scene object of an asset's run goes.</summary>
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

    /// <summary>Ends the run, and returns to the conversation it came from unless it has only paused.</summary>
    public void End()
    {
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
        if (_resumedAt.Length > 0)
        {
            if (actionListAsset is not null && !IsRunning())
                actionList = NewRun(actionListAsset);
            actionList.OrNull()?.SkipFrom(_resumedAt, _resumedWithRerun);
            inSkipQueue = false;
        }
        else if (actionListAsset is null || IsRunning())
        {
            actionList.OrNull()?.Skip(startIndex);
        }
        else
        {
            // The run has ended, and its scene object with it.
            TaleGame.SkipActionListAsset(actionListAsset, startIndex, conversationOnEnd);
            inSkipQueue = false;
        }
    }

    /// <summary>Takes the run up where it was paused, in a new scene object when it is a run of an asset.</summary>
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
        _gamePausedWhenStarted = IsGamePaused;
        actionList.Resume(startIndex, _resumedAt, parameters, rerunPausedActions);
    }

    /// <summary>A scene object in which this run of the asset can go on.</summary>
    internal RuntimeActionList NewRun(ActionListAsset asset)
    {
        RuntimeActionList run = RuntimeActionList.Create(asset);
        run.DownloadActions(asset, conversationOnEnd, startIndex, false, inSkipQueue, dontRun: true);
        return run;
    }

    public void SetResumeIndices(int[] indices)
    {
        resumeIndices = [.. indices];
        // A scene's list keeps its parameters; an asset's run goes, and takes its own along.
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
