namespace TLW;

/// <summary>Runs another list beside this one, or waits for it, and can fill its parameters first.</summary>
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

    public RunMode runMode;

    /// <summary>Values for the other list's parameters, which are told apart by their IDs.</summary>
    public List<ActionParameter> localParameters = [];

    /// <summary>For each value, the ID of a parameter of this list that supplies it instead; -1 for none.</summary>
    public List<int> parameterIDs = [];

    private ActionList? _list;
    private ActionListAsset? _asset;
    private RuntimeActionList? _run;
    private RunMode _runMode;
    private int _startIndex;

    public override ActionCategory Category => ActionCategory.ActionList;
    public override string Title => "Run";
    public override string Description => "Runs another action list, and can set its parameters.";

    public static ActionRunActionList CreateNew(ActionList actionList, int startingActionIndex = 0) =>
        new()
        {
            actionList = actionList,
            jumpToAction = startingActionIndex,
            runFromStart = startingActionIndex < 1,
        };

    public static ActionRunActionList CreateNew(ActionListAsset actionListAsset, int startingActionIndex = 0) =>
        new()
        {
            listSource = ListSource.AssetFile,
            invActionList = actionListAsset,
            jumpToAction = startingActionIndex,
            runFromStart = startingActionIndex < 1,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        if (listSource == ListSource.InScene)
            _list = AssignFile(parameters, parameterID, constantID, actionList);
        else
            _asset = AssignObject(parameters, assetParameterID, invActionList);
        _startIndex = runFromStart ? 0 : AssignInteger(parameters, jumpToActionParameterID, jumpToAction);

        // The values are meant for the list that their author saw, not for whatever a parameter brings; only one that
        // parameter 0 brings gets them all the same.
        bool isGivenByParameter = (listSource == ListSource.InScene ? parameterID : assetParameterID) > 0;
        _runMode = isGivenByParameter ? RunMode.RunOnly : runMode;
        for (int i = 0; i < localParameters.Count && i < parameterIDs.Count; i++)
            if (GetParameterWithID(parameters, parameterIDs[i]) is { } parameter)
                localParameters[i].CopyValues(parameter);
    }

    public override float Run()
    {
        if (!isRunning)
        {
            if (!FindList() || !SetParameters())
                return 0;
            isRunning = true;
            // Skipping this list would run the other one again: it must not be in the skip queue as well.
            bool addToSkipQueue = ParentList is null || !ParentList.IsSkippable();
            if (listSource == ListSource.InScene)
                RunList(addToSkipQueue);
            else
                RunAsset(addToSkipQueue);
        }
        if (willWait && IsListRunning())
            return defaultPauseTime;
        isRunning = false;
        return 0;
    }

    public override void Skip()
    {
        if (!FindList() || !SetParameters())
            return;
        if (listSource == ListSource.InScene)
            _list!.Skip(_startIndex);
        else
            TaleGame.SkipActionListAsset(_asset, _startIndex);
    }

    private bool FindList()
    {
        if (listSource == ListSource.InScene)
        {
            if (_list.Alive() && !IsIn(_list))
                return true;
            LogWarning("Could not find ActionList to run.");
        }
        else
        {
            if (_asset.Alive() && !IsIn(_asset))
                return true;
            LogWarning("Could not find ActionList asset to run");
        }
        return false;
    }

    /// <summary>False when that was all there is to do.</summary>
    private bool SetParameters()
    {
        if (_runMode == RunMode.RunOnly)
            return true;

        bool isAsset = listSource == ListSource.AssetFile;
        List<ActionParameter>? target =
            isAsset ? _asset!.GetParameters()
            : _list!.useParameters ? _list.parameters
            : null;
        if (target is not null)
        {
            List<ActionParameter> values = SetParametersBase
                .SyncLists(target, new GUIData(localParameters, parameterIDs))
                .fromParameters;
            bool sendsToAsset = isAsset || _list!.source == ActionListSource.AssetFile;
            SetParametersBase.BulkAssignParameterValues(target, values, sendsToAsset, isAssetFile);
        }
        return _runMode != RunMode.SetParametersOnly;
    }

    private void RunList(bool addToSkipQueue)
    {
        if (KickStarter.actionListManager.IsListRunning(_list))
            KickStarter.actionListManager.EndList(_list);
        _list!.Interact(_startIndex, addToSkipQueue);
    }

    private void RunAsset(bool addToSkipQueue)
    {
        if (!_asset!.canRunMultipleInstances)
            KickStarter.actionListAssetManager.EndAssetList(_asset);
        _run = TaleGame.RunActionListAsset(_asset, _startIndex, addToSkipQueue);
    }

    private bool IsListRunning()
    {
        if (listSource == ListSource.InScene)
            return _list!.IsAboutToStart || KickStarter.actionListManager.IsListRunning(_list);
        return _asset!.canRunMultipleInstances
            ? KickStarter.actionListManager.IsListRunning(_run)
            : KickStarter.actionListAssetManager.IsListRunning(_asset);
    }
}

/// <summary>Whether an action fills the parameters of another list, runs that list, or does both.</summary>
public enum RunMode
{
    RunOnly,
    SetParametersAndRun,
    SetParametersOnly,
}
