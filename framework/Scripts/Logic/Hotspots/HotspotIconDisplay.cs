namespace TLW;

/// <summary>When hotspots show their icons.</summary>
public enum HotspotIconDisplay
{
    Never,
    Always,
    OnlyWhenHighlighting,
    OnlyWhenFlashing,
    ViaScriptOnly,
}
