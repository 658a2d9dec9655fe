namespace TLW;

/// <summary>Keeps a record of every action list that runs in the scene, and skips cutscenes.</summary>
public class ActionListManager : Component
{
    public bool ignoreNextConversationSkip;

    public List<ActiveList> ActiveLists { get; } = [];

    public void AddToList(ActionList actionList, bool addToSkipQueue, int startIndex) => throw new NotImplementedException();
    public void AddToList(ActiveList activeList) => throw new NotImplementedException();
    public void EndList(ActionList? actionList) => throw new NotImplementedException();
    public void EndList(ActiveList activeList) => throw new NotImplementedException();
    public bool IsListRunning(ActionList? actionList) => throw new NotImplementedException();
    public bool IsListRegistered(ActionList? actionList) => throw new NotImplementedException();
    public void Resume(ActionList actionList, bool rerunPausedActions) => throw new NotImplementedException();
    public void KillAllLists() => throw new NotImplementedException();
    public static void KillAll() => throw new NotImplementedException();
    public void KillAllFromScene(int sceneIndex) => throw new NotImplementedException();
    public void KillAllFromScene(string sceneName) => throw new NotImplementedException();

    public bool IsGameplayBlocked(Action? actionToIgnore = null, bool showSaveDebug = false) => throw new NotImplementedException();
    public bool IsGameplayBlockedAndUnfrozen() => throw new NotImplementedException();
    public void VariableChanged() => throw new NotImplementedException();

    public bool IsInSkippableCutscene() => throw new NotImplementedException();
    public void EndCutscene() => throw new NotImplementedException();
    public void ResetSkippableData() => throw new NotImplementedException();
    public void RegisterCutsceneSpawnedObject(GameObject spawned) => throw new NotImplementedException();

    public string GetSaveData(SubScene? subScene = null) => throw new NotImplementedException();
    public void LoadData(string text, SubScene? subScene = null) => throw new NotImplementedException();
    public void DrawStatus() => throw new NotImplementedException();
}
