namespace TLW;

/// <summary>How hotspots are found.</summary>
public enum HotspotDetection
{
    MouseOver,
    PlayerVicinity,
    CustomScript,
}
