namespace TLW;

/// <summary>Where a hotspot's icon comes from.</summary>
public enum HotspotIcon
{
    Texture,
    UseIcon,
}
