namespace TLW;

/// <summary>How a click on a hotspot becomes an interaction.</summary>
public class PlayerInteraction : Component
{
    /// <summary>The player is on his way to what he was told to do.</summary>
    public bool inPreInteractionCutscene;
    public Hotspot? hotspotMovingTo;

    public bool IsMouseOverHotspot() => false;
    public void DeselectHotspot(bool isInstant = false) { }
    public void StopMovingToHotspot() => hotspotMovingTo = null;
    public void UpdateInteractionLabel() { }
    public void UpdateInteraction() { }
    public void UpdateInventory() { }
}
