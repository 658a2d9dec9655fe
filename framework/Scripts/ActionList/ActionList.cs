namespace TLW;

/// <summary>An ordered list of actions on a scene object, and what runs them.</summary>
public class ActionList : Component
{
    public const string parameterSeparator = "{PARAM_SEP}";

    public List<Action> actions = [];
    public bool isSkippable = true;
    public float triggerTime;
    public bool autosaveAfter;
    public ActionListType actionListType;
    public Conversation? conversation;
    public ActionListAsset? assetFile;
    public ActionListSource source;
    public bool unfreezePauseMenus = true;
    public bool useParameters;
    public List<ActionParameter> parameters = [];
    public int tagID;
    public bool syncParamValues = true;

    public bool IsSkipping => throw new NotImplementedException();
    public int NumParameters => throw new NotImplementedException();

    public virtual void Interact() => Interact(0, true);
    public void Interact(int index, bool addToSkipQueue) => throw new NotImplementedException();
    public void RunFromIndex(int index) => Interact(index, true);
    public void Skip() => Skip(0);
    public void Skip(int index) => throw new NotImplementedException();
    public virtual void Kill() => throw new NotImplementedException();
    public void Pause() => throw new NotImplementedException();
    public void Resume(int startIndex, int[] resumeIndices, string parameterData, bool rerunPreviousAction = false) => throw new NotImplementedException();
    public void ResetList() => throw new NotImplementedException();

    public List<Action>? GetActions() => throw new NotImplementedException();
    public bool IsSkippable() => throw new NotImplementedException();
    public bool AreActionsRunning() => throw new NotImplementedException();

    public ActionParameter? GetParameter(int ID) => throw new NotImplementedException();
    public ActionParameter? GetParameter(string label) => throw new NotImplementedException();
    public string GetParameterData() => throw new NotImplementedException();
    public void SetParameterData(string text) => throw new NotImplementedException();

    public void TurnOn() => throw new NotImplementedException();
    public void TurnOff() => throw new NotImplementedException();
}
