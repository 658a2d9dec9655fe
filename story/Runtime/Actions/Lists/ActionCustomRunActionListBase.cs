namespace Corvel;

/// <summary>Runs one of the library's action lists, to which the content binds it.</summary>
public abstract class ActionCustomRunActionListBase(string actionListName) : ActionRunActionList
{
    public string ActionListName { get; } = actionListName;

    public ActionParameter GetLocalParameter(string paramName) =>
        localParameters.Find(parameter => parameter.label == paramName)
        ?? throw new InvalidOperationException($"Local param \"{paramName}\" not found on list \"{ActionListName}\"");
}
