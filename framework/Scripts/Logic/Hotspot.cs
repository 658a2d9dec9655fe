namespace TLW;

/// <summary>A place in a scene that the player can examine and use. Not built yet: what the player can do with it.</summary>
public class Hotspot : RegisteredComponent
{
    public string hotspotName = "";
    public int lineID = -1;
    public Marker? walkToMarker;
    public Highlight? highlight;

    public string GetName(int languageNumber) =>
        KickStarter.runtimeLanguages.GetTranslation(
            hotspotName.Length > 0 ? hotspotName : Name,
            lineID,
            languageNumber,
            TLW_TextType.Hotspot
        );

    public void TurnOn()
    {
        GameObject.MoveToLayer(KickStarter.settingsManager.hotspotLayer);
        EventManager.Call_OnTurnHotspot(this, true);
    }

    public void TurnOff()
    {
        GameObject.MoveToLayer(KickStarter.settingsManager.deactivatedLayer);
        EventManager.Call_OnTurnHotspot(this, false);
    }

    // Hotspots have neither icons nor interactions yet: there is nothing to draw, to hide or to brighten.
    public void UpdateIcon() { }

    public void DrawHotspotIcon(bool inWorldSpace = false) { }

    public bool UpdateUnhandledVisibility() => true;

    public void UpdateProximity(DetectHotspots? detectHotspots) { }

    public void SetProximity(bool isGameplay) { }
}
