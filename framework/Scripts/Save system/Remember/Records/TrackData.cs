namespace TLW;

/// <summary>Which snap points of a drag track are enabled. Not built yet: <c>RememberTrack</c>, which needs drag tracks.</summary>
public class TrackData : RememberData
{
    public bool isOn;
    public string enabledStates = "";
}
