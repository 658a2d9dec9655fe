namespace TLW;

/// <summary>An action list that belongs to no scene. It never runs itself: each run is a <see cref="RuntimeActionList"/> of its own.</summary>
public class ActionListAsset : DataAsset
{
    public List<Action> actions = [];
    public bool isSkippable = true;
    public ActionListType actionListType;
    public bool unfreezePauseMenus = true;
    public bool useParameters;
    public bool canRunMultipleInstances;
    public bool canSurviveSceneChanges;
    public bool revertToDefaultParametersAfterRunning;
    public List<ActionParameter> parameters = [];
    public int tagID;

    public List<ActionParameter> DefaultParameters { get => parameters; set => parameters = value; }
    public int NumParameters => throw new NotImplementedException();
    public bool IsSkippable() => throw new NotImplementedException();

    public RuntimeActionList? Interact() => throw new NotImplementedException();
    public RuntimeActionList? Interact(List<ActionParameter> newParameters) => throw new NotImplementedException();
    public RuntimeActionList? Interact(int parameterID, int parameterValue) => throw new NotImplementedException();
    public RuntimeActionList? RunFromIndex(int index) => throw new NotImplementedException();

    public ActionParameter? GetParameter(int ID) => throw new NotImplementedException();
    public ActionParameter? GetParameter(string label) => throw new NotImplementedException();
    public List<ActionParameter>? GetParameters() => throw new NotImplementedException();
    public void AssignParameterValues(List<ActionParameter> newParameters) => throw new NotImplementedException();
    public void ResetParameters() => throw new NotImplementedException();
}
