namespace TLW;

/// <summary>Which icon shows when a hotspot is selected again.</summary>
public enum WhenReselectHotspot
{
    RestoreHotspotIcon,
    ResetIcon,
}
