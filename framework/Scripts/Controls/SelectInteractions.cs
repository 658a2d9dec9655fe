namespace TLW;

/// <summary>How an interaction is chosen once its hotspot is.</summary>
public enum SelectInteractions
{
    ClickingMenu,
    CyclingMenuAndClickingHotspot,
    CyclingCursorAndClickingHotspot,
}
