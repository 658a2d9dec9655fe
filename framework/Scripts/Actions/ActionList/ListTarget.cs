namespace TLW;

/// <summary>The list that an action works on: one of the scene or an asset. The other is null, as is a missing one.</summary>
internal readonly record struct ListTarget(ActionList? List, ActionListAsset? Asset)
{
    public bool IsRunning =>
        Asset is null
            ? KickStarter.actionListManager.IsListRunning(List)
            : KickStarter.actionListAssetManager.IsListRunning(Asset);
}
