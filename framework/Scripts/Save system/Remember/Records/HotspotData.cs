namespace TLW;

/// <summary>A hotspot's on state, enabled buttons and name.</summary>
public class HotspotData : RememberData
{
    public bool isOn;
    public string buttonStates = "";
    public int displayLineID;
    public string hotspotName = "";
}
