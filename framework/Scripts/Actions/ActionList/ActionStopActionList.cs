/*
 * Ends a list that may be running elsewhere, either one of the scene or an asset. AssignValues
 * resolves the choice into a single target, and Run ends whichever kind that target holds, so
 * values must be assigned before the action runs.
 */
namespace TLW;

/// <summary>Ends another list now.</summary>
public class ActionStopActionList : Action
{
    public ListSource listSource;
    public ActionList? actionList;
    public ActionListAsset? invActionList;
    public int constantID;
    public int parameterID = -1;
    /// <summary>
    /// Counts for assets alone: it goes to the asset manager, while a scene list is killed
    /// regardless of it.
    /// </summary>
    public bool killAllInstances;

    private ListTarget _target;

    public override ActionCategory Category => ActionCategory.ActionList;
    public override string Title => "Kill";
    public override string Description => "Ends another action list now.";

    public static ActionStopActionList CreateNew(ActionList actionList) => new() { actionList = actionList };

    public static ActionStopActionList CreateNew(ActionListAsset actionListAsset) =>
        new() { listSource = ListSource.AssetFile, invActionList = actionListAsset };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _target = AssignList(parameters, parameterID, listSource, constantID, actionList, invActionList);

    public override float Run()
    {
        // The target holds one list at most, and a missing one leaves both parts null, so the
        // action then does nothing.
        _target.List?.Kill();
        if (_target.Asset is { } asset)
            KickStarter.actionListAssetManager.EndAssetList(asset, null, killAllInstances);
        return 0;
    }
}
