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
    public bool rerunPausedActions;

    private ActionList? _list;
    private ActionListAsset? _asset;
    private RuntimeActionList[] _runs = [];

    public override ActionCategory Category => ActionCategory.ActionList;
    public override string Title => "Pause or resume";
    public override string Description => "Pauses another action list, or takes it up again.";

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

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        if (listSource == ListSource.InScene)
            _list = AssignFile(parameters, parameterID, constantID, actionList);
        else
            _asset = AssignObject(parameters, parameterID, actionListAsset);
    }

    public override float Run()
    {
        if (isRunning)
            return WaitWhile(IsStillRunning());

        _runs = [];
        if (pauseResume == PauseResume.Resume)
            Resume();
        else if (listSource == ListSource.InScene)
            PauseList();
        else
            PauseAsset();
        return WaitWhile(willWait && IsStillRunning());
    }

    private void Resume()
    {
        if (listSource == ListSource.InScene)
        {
            if (_list.Alive() && !IsIn(_list))
                KickStarter.actionListManager.Resume(_list, rerunPausedActions);
        }
        else if (_asset.Alive() && !IsIn(_asset))
        {
            KickStarter.actionListAssetManager.Resume(_asset, rerunPausedActions);
        }
    }

    private void PauseList()
    {
        if (!_list.Alive())
            return;
        if (IsIn(_list))
            LogWarning("An ActionList cannot Pause itself - it must be performed indirectly.");
        else
            _list.Pause();
    }

    private void PauseAsset()
    {
        if (!_asset.Alive())
            return;
        if (IsIn(_asset))
            LogWarning("An ActionList Asset cannot Pause itself - it must be performed indirectly.");
        else
            _runs = KickStarter.actionListAssetManager.Pause(_asset);
    }

    /// <summary>A pause takes effect when the list's running actions have finished.</summary>
    private bool IsStillRunning()
    {
        if (pauseResume == PauseResume.Resume)
            return false;
        if (listSource == ListSource.InScene)
            return _list.Alive() && !IsIn(_list) && KickStarter.actionListManager.IsListRunning(_list);
        foreach (RuntimeActionList run in _runs)
            if (KickStarter.actionListManager.IsListRunning(run))
                return true;
        return false;
    }
}

/// <summary>What an action does to another list.</summary>
public enum PauseResume
{
    Pause,
    Resume,
}
