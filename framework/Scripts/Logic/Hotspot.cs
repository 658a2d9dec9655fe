namespace TLW;

/// <summary>A place in a scene that the player can examine and use.</summary>
public class Hotspot : Component
{
    public string hotspotName = "";
    public int lineID = -1;
    public Highlight? highlight;
    public Marker? walkToMarker;

    public virtual string GetName(int languageNumber) => throw new NotImplementedException();
    public void TurnOn() => throw new NotImplementedException();
    public void TurnOff() => throw new NotImplementedException();
    public void UpdateIcon() => throw new NotImplementedException();
    public void DrawHotspotIcon(bool inWorldSpace = false) => throw new NotImplementedException();
    public void SetProximity(bool isGameplay) => throw new NotImplementedException();
    public void UpdateProximity(DetectHotspots? detectHotspots) => throw new NotImplementedException();
    public bool UpdateUnhandledVisibility() => throw new NotImplementedException();
}
