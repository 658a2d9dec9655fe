namespace TLW;

/// <summary>Keeps a record of every run of an action-list asset, across scenes.</summary>
public class ActionListAssetManager : Component
{
    public List<ActiveList> ActiveLists { get; } = [];

    public bool IsListRunning(ActionListAsset? asset) => throw new NotImplementedException();
    public int GetNumInstances(ActionListAsset asset) => throw new NotImplementedException();
    public int EndAssetList(ActionListAsset? asset, Action? action = null, bool forceEndAll = false) => throw new NotImplementedException();
    public void EndAssetList(RuntimeActionList runtimeActionList) => throw new NotImplementedException();
    public RuntimeActionList[] Pause(ActionListAsset asset) => throw new NotImplementedException();
    public void Resume(ActionListAsset asset, bool rerunPausedActions) => throw new NotImplementedException();

    public string GetSaveData() => throw new NotImplementedException();
    public void LoadData(string text) => throw new NotImplementedException();
    public void DrawStatus() => throw new NotImplementedException();
}
