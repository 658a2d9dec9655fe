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

    private ListTarget _target;
    private bool _isSkipping;

    public override ActionCategory Category => ActionCategory.ActionList;
    public override string Title => "Check running";
    public override string Description => "Checks whether an action list is running.";

    // Also asked of an asset's original action, whose values are never assigned because only its copies run.
    private bool IsTargetSkippable =>
        listSource == ListSource.InScene
            ? (_target.List ?? actionList)?.IsSkippable() == true
            : (_target.Asset ?? actionListAsset)?.IsSkippable() == true;

    public static ActionCheckActionList CreateNew_CheckSelfIsSkipping() => new() { checkSelfSkipping = true };

    public static ActionCheckActionList CreateNew_CheckOther(ActionList actionList) => new() { actionList = actionList };

    public static ActionCheckActionList CreateNew_CheckOther(ActionListAsset actionListAsset) =>
        new() { listSource = ListSource.AssetFile, actionListAsset = actionListAsset };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _target = AssignList(parameters, parameterID, listSource, constantID, actionList, actionListAsset);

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
        return _target.IsRunning;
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
