namespace TLW;

/// <summary>When an open interaction menu closes.</summary>
public enum CancelInteractions
{
    CursorLeavesMenuOrHotspot,
    CursorLeavesMenu,
    ClickOffMenu,
    ViaScriptOnly,
}
