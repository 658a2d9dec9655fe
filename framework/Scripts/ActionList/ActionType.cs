namespace TLW;

/// <summary>An entry in the catalogue of action types, which may override a type's own name and category.</summary>
public class ActionType
{
    /// <summary>The action's class name.</summary>
    public string fileName = "";
    public ActionCategory category;
    public string title = "";
}
