namespace TLW;

/// <summary>
/// An action list that belongs to no scene. Each run is a separate <see cref="RuntimeActionList"/>, which starts with the
/// parameter values that callers have set here.
/// </summary>
public class ActionListAsset : DataAsset
{
    public List<Action> actions = [];
    public ActionListType actionListType;

    /// <summary>Applies only to lists that block gameplay.</summary>
    public bool isSkippable = true;

    /// <summary>
    /// Whether a run started under a pause menu unpauses the game until it ends; otherwise it runs in real time.
    /// </summary>
    public bool unfreezePauseMenus = true;
    public bool canRunMultipleInstances;
    public bool canSurviveSceneChanges;
    public bool useParameters;
    public bool revertToDefaultParametersAfterRunning;

    /// <summary>The parameters with their default values.</summary>
    public List<ActionParameter> parameters = [];
    public int tagID; // for authoring tools; not read at run time

    private readonly List<ActionParameter> _runtimeParameters = [];

    public List<ActionParameter> DefaultParameters
    {
        get => parameters;
        set
        {
            parameters = value;
            _runtimeParameters.Clear();
        }
    }

    public int NumParameters => useParameters ? parameters.Count : 0;

    public bool IsSkippable() => isSkippable && actionListType == ActionListType.PauseGameplay;

    public RuntimeActionList? Interact() => TaleGame.RunActionListAsset(this);

    public RuntimeActionList? Interact(List<ActionParameter> newParameters)
    {
        AssignParameterValues(newParameters);
        return Interact();
    }

    public RuntimeActionList? Interact(int parameterID, int parameterValue) =>
        TaleGame.RunActionListAsset(this, parameterID, parameterValue);

    public RuntimeActionList? RunFromIndex(int index) => TaleGame.RunActionListAsset(this, index, true);

    public ActionParameter? GetParameter(int ID) => GetParameters() is { } current ? ActionList.GetParameter(ID, current) : null;

    public ActionParameter? GetParameter(string label) =>
        GetParameters() is { } current ? ActionList.GetParameter(label, current) : null;

    /// <summary>The values for the next run, in the order of <see cref="parameters"/>; null if it takes no parameters.</summary>
    public List<ActionParameter>? GetParameters()
    {
        if (!useParameters)
            return null;
        for (int i = _runtimeParameters.Count; i < parameters.Count; i++)
            _runtimeParameters.Add(new ActionParameter(parameters[i], alsoCopyValues: true));
        return _runtimeParameters;
    }

    public void AssignParameterValues(List<ActionParameter> newParameters)
    {
        foreach (ActionParameter parameter in newParameters)
            GetParameter(parameter.ID)?.CopyValues(parameter);
    }

    /// <summary>Restores the default values.</summary>
    public void ResetParameters()
    {
        for (int i = 0; i < _runtimeParameters.Count; i++)
            _runtimeParameters[i].CopyValues(parameters[i]);
    }

    /// <summary>Called after a run has copied the values.</summary>
    public void AfterDownloading()
    {
        if (revertToDefaultParametersAfterRunning)
            ResetParameters();
    }

    public RuntimeActionList[] GetRuntimeInstances() => KickStarter.Optional.actionListAssetManager?.RunsOf(this).ToArray() ?? [];

    public void KillAllInstances()
    {
        if (KickStarter.Optional.actionListAssetManager is not { } manager)
            return;
        int count = manager.EndAssetList(this, null, forceEndAll: true);
        TLWDebug.Log($"Ended {count} instances of the ActionList Asset '{Name}'", this);
    }
}
