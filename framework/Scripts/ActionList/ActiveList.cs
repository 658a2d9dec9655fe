namespace TLW;

/// <summary>The record of one run of an action list: kept while it runs, and afterwards while it can be resumed or skipped.</summary>
public class ActiveList
{
    public ActionList? actionList;
    public ActionListAsset? actionListAsset;
    public int startIndex;
    public bool inSkipQueue;
    public bool isRunning;
    public int[] resumeIndices = [];
    public Conversation? conversationOnEnd;
    public string parameterData = "";

    public ActiveList() { }
    public ActiveList(ActionList actionList, bool inSkipQueue, int startIndex) => throw new NotImplementedException();

    public bool IsRunning() => throw new NotImplementedException();
    public bool IsFor(ActionList? list) => throw new NotImplementedException();
    public bool IsFor(ActionListAsset? asset) => throw new NotImplementedException();
    public void Reset(bool removeFromSkipQueue) => throw new NotImplementedException();
    public void Resume(RuntimeActionList? runtimeActionList = null, bool rerunPausedActions = false) => throw new NotImplementedException();
}
