namespace TLW;

/// <summary>One entry of a catalogue of action kinds, which may name and group them otherwise than they do themselves.</summary>
public class ActionType
{
    /// <summary>The class of the kind.</summary>
    public string fileName = "";
    public ActionCategory category;
    public string title = "";
    public string description = "";
    public bool isEnabled = true;
    public Color color = new(1, 1, 1);
}
