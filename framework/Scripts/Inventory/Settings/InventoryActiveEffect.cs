namespace TLW;

/// <summary>How the selected item's graphic shows that it can be used.</summary>
public enum InventoryActiveEffect
{
    None,
    Simple,
    Pulse,
}
