namespace TLW;

/// <summary>What opens the interaction menu.</summary>
public enum SeeInteractions
{
    ClickOnHotspot,
    CursorOverHotspot,
    ViaScriptOnly,
}
