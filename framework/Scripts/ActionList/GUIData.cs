namespace TLW;

/// <summary>Values to assign to a list's parameters, in parameter order.</summary>
public class GUIData
{
    public List<ActionParameter> fromParameters = [];

    /// <summary>For each value, the ID of a parameter of the calling list that supplies it instead; -1 for none.</summary>
    public List<int> parameterIDs = [];

    public GUIData() { }

    public GUIData(GUIData other)
        : this(other.fromParameters, other.parameterIDs) { }

    public GUIData(List<ActionParameter> fromParameters, List<int> parameterIDs)
    {
        this.fromParameters = [.. fromParameters.Select(parameter => new ActionParameter(parameter, alsoCopyValues: true))];
        this.parameterIDs = [.. parameterIDs];
    }
}
