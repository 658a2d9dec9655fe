namespace TLW;

/// <summary>The shared word for objectives in one kind of state.</summary>
public class ObjectiveStateLabel
{
    public string label = "";
    public int lineID = -1;
}
