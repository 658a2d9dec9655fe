namespace TLW;

/// <summary>Whether a trigger is on.</summary>
public class TriggerData : RememberData
{
    public bool isOn;
}
