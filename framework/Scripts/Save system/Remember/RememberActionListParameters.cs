/*
 * Wraps the text from the action list's GetParameterData in a record, and hands it back to
 * SetParameterData on load. Without an action list it saves an empty text.
 */
namespace TLW;

/// <summary>Saves the parameter values of an action list.</summary>
public class RememberActionListParameters : Remember
{
    private ActionList? ActionList => GameObject.Get<ActionList>();

    public override string SaveData() =>
        ActionList is { } list ? Write(new ActionListParamData { paramData = list.GetParameterData() }) : "";

    public override void LoadData(string stringData)
    {
        if (ActionList is { } list && Read<ActionListParamData>(stringData) is { } data)
            list.SetParameterData(data.paramData);
    }
}
