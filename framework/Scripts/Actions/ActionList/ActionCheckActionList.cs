namespace TLW;

/// <summary>Checks whether another list is running, or whether its own list is being skipped.</summary>
public class ActionCheckActionList : ActionCheck
{
    public bool checkSelfSkipping;
    public ListSource listSource;
    public ActionList? actionList;
    public ActionListAsset? actionListAsset;
    public int constantID;
    public int parameterID = -1;

    private ActionList? _list;
    private ActionListAsset? _asset;
    private bool _isSkipping;

    public override ActionCategory Category => ActionCategory.ActionList;
    public override string Title => "Check running";
    public override string Description => "Checks whether an action list is running.";

    // An asset's own action, of which only copies run, has nothing resolved.
    private bool IsTargetSkippable =>
        listSource == ListSource.InScene
            ? (_list ?? actionList)?.IsSkippable() == true
            : (_asset ?? actionListAsset)?.IsSkippable() == true;

    public static ActionCheckActionList CreateNew_CheckSelfIsSkipping() => new() { checkSelfSkipping = true };

    public static ActionCheckActionList CreateNew_CheckOther(ActionList actionList) => new() { actionList = actionList };

    public static ActionCheckActionList CreateNew_CheckOther(ActionListAsset actionListAsset) =>
        new() { listSource = ListSource.AssetFile, actionListAsset = actionListAsset };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        if (listSource == ListSource.InScene)
            _list = AssignFile(parameters, parameterID, constantID, actionList);
        else
            _asset = AssignObject(parameters, parameterID, actionListAsset);
    }

    public override float Run()
    {
        _isSkipping = false;
        return 0;
    }

    public override void Skip() => _isSkipping = true;

    public override bool CheckCondition()
    {
        if (checkSelfSkipping)
            return _isSkipping;
        // The skip ends that list too.
        if (_isSkipping && IsTargetSkippable)
            return false;
        return listSource == ListSource.InScene
            ? KickStarter.actionListManager.IsListRunning(_list)
            : KickStarter.actionListAssetManager.IsListRunning(_asset);
    }

    /// <summary>Where a skip changes the answer, the check is made again instead of repeating its last output.</summary>
    public override void SetLastResult(int output)
    {
        if (checkSelfSkipping || IsTargetSkippable)
            ResetLastResult();
        else
            base.SetLastResult(output);
    }
}
