namespace TLW;

/// <summary>Ends another list now.</summary>
public class ActionStopActionList : Action
{
    public ListSource listSource;
    public ActionList? actionList;
    public ActionListAsset? invActionList;
    public int constantID;
    public int parameterID = -1;
    public bool killAllInstances;

    private ActionList? _list;
    private ActionListAsset? _asset;

    public override ActionCategory Category => ActionCategory.ActionList;
    public override string Title => "Kill";
    public override string Description => "Ends another action list now.";

    public static ActionStopActionList CreateNew(ActionList actionList) => new() { actionList = actionList };

    public static ActionStopActionList CreateNew(ActionListAsset actionListAsset) =>
        new() { listSource = ListSource.AssetFile, invActionList = actionListAsset };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        if (listSource == ListSource.InScene)
            _list = AssignFile(parameters, parameterID, constantID, actionList);
        else
            _asset = AssignObject(parameters, parameterID, invActionList);
    }

    public override float Run()
    {
        if (listSource == ListSource.InScene)
            _list.OrNull()?.Kill();
        else
            KickStarter.actionListAssetManager.EndAssetList(_asset, null, killAllInstances);
        return 0;
    }
}
