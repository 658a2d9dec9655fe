namespace TLW;

/// <summary>What a selected item changes.</summary>
public enum InventoryHandling
{
    ChangeCursor,
    ChangeHotspotLabel,
    ChangeCursorAndHotspotLabel,
    DoNothing,
}
