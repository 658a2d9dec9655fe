namespace TLW;

/// <summary>How an interaction is chosen after its hotspot.</summary>
public enum SelectInteractions
{
    ClickingMenu,
    CyclingMenuAndClickingHotspot,
    CyclingCursorAndClickingHotspot,
}
