namespace TLW;

/// <summary>A word that joins the names in a hotspot's label.</summary>
public class HotspotPrefix
{
    public string label = "";
    public int lineID = -1;

    public HotspotPrefix() { }

    public HotspotPrefix(string label) => this.label = label;
}
