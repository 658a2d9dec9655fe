namespace TLW;

/// <summary>Which snap points of a drag track are enabled.</summary>
public class TrackData : RememberData
{
    public bool isOn;
    public string enabledStates = "";
}
