namespace TLW;

/// <summary>A label that stands beside its hotspot on the screen. Not built yet.</summary>
public class HotspotLabelData { }
