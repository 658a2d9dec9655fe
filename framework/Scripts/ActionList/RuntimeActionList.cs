namespace TLW;

/// <summary>One run of an action-list asset, on a scene object that lives as long as the run.</summary>
public class RuntimeActionList : ActionList
{
    public ActionListAsset? assetSource;
}
