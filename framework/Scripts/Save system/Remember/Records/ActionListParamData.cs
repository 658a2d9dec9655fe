namespace TLW;

/// <summary>An action list's parameter values.</summary>
public class ActionListParamData : RememberData
{
    public string paramData = "";
}
