namespace TLW;

/// <summary>Starts another list, optionally waits for it, and can set its parameters first.</summary>
public class ActionRunActionList : Action
{
    public ListSource listSource;
    public ActionList? actionList;
    public int constantID;
    public int parameterID = -1;
    public ActionListAsset? invActionList;
    public int assetParameterID = -1;

    public bool runFromStart = true;
    public int jumpToAction;
    public int jumpToActionParameterID = -1;

    /// <summary>Unless set, this list ends at this action.</summary>
    public bool runInParallel;

    /// <summary>Keeps the other list out of the skip queue, as a skippable parent list does by itself.</summary>
    public bool isSkippable;

    public RunMode runMode;

    /// <summary>Superseded by <see cref="runMode"/>.</summary>
    public bool setParameters;

    /// <summary>Values for the other list's parameters, matched by ID.</summary>
    public List<ActionParameter> localParameters = [];

    /// <summary>For each value, the ID of a parameter of this list that supplies it instead; -1 for none.</summary>
    public List<int> parameterIDs = [];

    private RuntimeActionList? _run;

    /// <summary>The action to start at when code names it directly; preferred over <see cref="jumpToAction"/>.</summary>
    public Action? jumpToActionActual { get; set; }

    public override ActionCategory Category => ActionCategory.ActionList;
    public override string Title => "Run";
    public override string Description => "Runs another action list, and can set its parameters.";

    /// <summary>The values were entered for one particular list, so they are not sent to a list from a parameter with an ID above 0.</summary>
    private RunMode EffectiveRunMode =>
        (listSource == ListSource.InScene ? parameterID : assetParameterID) > 0 ? RunMode.RunOnly : runMode;

    public static ActionRunActionList CreateNew(ActionList actionList, int startingActionIndex = 0) =>
        new()
        {
            actionList = actionList,
            jumpToAction = startingActionIndex,
            runFromStart = startingActionIndex < 1,
            runInParallel = true,
        };

    public static ActionRunActionList CreateNew(ActionListAsset actionListAsset, int startingActionIndex = 0) =>
        new()
        {
            listSource = ListSource.AssetFile,
            invActionList = actionListAsset,
            jumpToAction = startingActionIndex,
            runFromStart = startingActionIndex < 1,
            runInParallel = true,
        };

    public override void Upgrade()
    {
        base.Upgrade();
        if (!runInParallel && endings.Count > 0)
            endings[0].resultAction = ResultAction.Stop;
        runInParallel = true;
        if (setParameters)
            runMode = RunMode.SetParametersAndRun;
        setParameters = false;
    }

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        if (listSource == ListSource.InScene)
        {
            actionList = AssignFile(parameters, parameterID, constantID, actionList);
            jumpToAction = AssignInteger(parameters, jumpToActionParameterID, jumpToAction);
        }
        else
            invActionList = AssignObject(parameters, assetParameterID, invActionList);

        for (int i = 0; i < localParameters.Count && i < parameterIDs.Count; i++)
            if (GetParameterWithID(parameters, parameterIDs[i]) is { } parameter)
                localParameters[i].CopyValues(parameter);
    }

    public override float Run()
    {
        if (!isRunning && !Start(isSkipping: false))
            return 0;
        return WaitWhile(willWait && IsOtherListRunning());
    }

    public override void Skip() => Start(isSkipping: true);

    /// <summary>False when the other list has not been started.</summary>
    private bool Start(bool isSkipping)
    {
        // Skipping this list runs the other one again, so that must not be in the skip queue as well.
        bool addToSkipQueue = !isSkippable && ParentList?.IsSkippable() != true;
        return listSource == ListSource.InScene ? StartList(isSkipping, addToSkipQueue) : StartAsset(isSkipping, addToSkipQueue);
    }

    private bool StartList(bool isSkipping, bool addToSkipQueue)
    {
        if (actionList.OrNull() is not { } list || IsIn(list))
        {
            LogWarning("Could not find ActionList to run.");
            return false;
        }
        SendParameters(list.useParameters ? list.parameters : null, toAsset: list.source == ActionListSource.AssetFile);
        if (EffectiveRunMode == RunMode.SetParametersOnly)
            return false;

        RunHistory history = BeginCall(isSkipping);
        if (isSkipping)
        {
            list.SkipRun(GetStartIndex(list.actions), history);
            return true;
        }
        if (KickStarter.actionListManager.IsListRunning(list))
            KickStarter.actionListManager.EndList(list);
        list.Interact(GetStartIndex(list.actions), addToSkipQueue, history);
        return true;
    }

    private bool StartAsset(bool isSkipping, bool addToSkipQueue)
    {
        if (invActionList.OrNull() is not { } asset || IsIn(asset))
        {
            LogWarning("Could not find ActionList asset to run");
            return false;
        }
        SendParameters(asset.GetParameters(), toAsset: true);
        if (EffectiveRunMode == RunMode.SetParametersOnly)
            return false;

        RunHistory history = BeginCall(isSkipping);
        if (!asset.canRunMultipleInstances && !(isSkipping && (asset.IsSkippable() || !history.IsEmpty)))
            KickStarter.actionListAssetManager.EndAssetList(asset);
        _run = RuntimeActionList.Start(asset, GetStartIndex(asset.actions), history, isSkipping, addToSkipQueue);
        return true;
    }

    private RunHistory BeginCall(bool isSkipping) =>
        ParentList?.History.Call(this, ActionVisit.OwnCall, isSkipping) ?? new RunHistory();

    private int GetStartIndex(List<Action> actions)
    {
        if (runFromStart)
            return 0;
        int index = jumpToActionActual is null ? -1 : actions.IndexOf(jumpToActionActual);
        return index >= 0 ? index : jumpToAction;
    }

    private void SendParameters(List<ActionParameter>? target, bool toAsset)
    {
        if (target is null || EffectiveRunMode == RunMode.RunOnly)
            return;
        GUIData values = SetParametersBase.SyncLists(target, new GUIData(localParameters, parameterIDs));
        SetParametersBase.BulkAssignParameterValues(target, values.fromParameters, toAsset, isAssetFile);
    }

    private bool IsOtherListRunning()
    {
        if (listSource == ListSource.InScene)
            return actionList.Alive() && (actionList.IsAboutToStart || KickStarter.actionListManager.IsListRunning(actionList));
        return invActionList is { canRunMultipleInstances: true }
            ? KickStarter.actionListManager.IsListRunning(_run)
            : KickStarter.actionListAssetManager.IsListRunning(invActionList);
    }
}

/// <summary>Whether an action sets the parameters of another list, runs that list, or does both.</summary>
public enum RunMode
{
    RunOnly,
    SetParametersAndRun,
    SetParametersOnly,
}
