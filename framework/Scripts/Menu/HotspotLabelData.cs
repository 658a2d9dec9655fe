namespace TLW;

/// <summary>A label that stands beside its hotspot on the screen.</summary>
public class HotspotLabelData
{
}
