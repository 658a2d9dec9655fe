namespace TLW;

/// <summary>One of the states that an objective can be in.</summary>
public class ObjectiveState
{
    public int ID;
    public string label = "";
}
