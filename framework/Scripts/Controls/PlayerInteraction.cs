namespace TLW;

/// <summary>How a click on a hotspot becomes an interaction. Not built yet: hotspots; nothing is ever under the cursor.</summary>
public class PlayerInteraction : Component
{
    /// <summary>The player is on his way to what he was told to do.</summary>
    public bool inPreInteractionCutscene;
    public Hotspot? hotspotMovingTo;

    public bool IsMouseOverHotspot() => false;

    public void DeselectHotspot(bool isInstant = false) { }

    /// <summary>Takes the player off his way to what he was told to do.</summary>
    public void StopMovingToHotspot()
    {
        KickStarter.player?.EndPath();
        hotspotMovingTo = null;
        inPreInteractionCutscene = false;
    }

    public void UpdateInteractionLabel() { }

    public void UpdateInteraction() { }

    public void UpdateInventory() { }
}
