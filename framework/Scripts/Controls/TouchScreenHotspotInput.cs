namespace TLW;

/// <summary>Which touch uses a hotspot.</summary>
public enum TouchScreenHotspotInput
{
    TouchDown,
    TouchTwice,
    TouchUp,
}
